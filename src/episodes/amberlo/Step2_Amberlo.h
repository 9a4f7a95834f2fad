#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// A quiz: which tool fits the picture?
class Step2_Amberlo : public AmberloLevel {
public:
    Step2_Amberlo();

protected:
    void init() override;
    void step() override { watchClock(); }
    void tapped(const std::string& name) override;

private:
    struct Profession {
        std::string name;
        const char* clothes;
        std::string tool; // the choice that is right
        const char* work;
        Character* who;   // names it
        const char* says;
    };

    void ask(const Profession& profession);
    void work();

    const Profession chef_{"chef", "chef hat, apron", "option2", "cooks", &quenby_, "HSHEF"};
    const Profession doctor_{"doctor", "no hat, white coat, white shoes", "option3", "examines", &quenby_, "HDOCTOR"};
    std::vector<Profession> others_{
        {"farmer", "green shirt, blue dungarees, straw hat, brown boots, no apron", "option1", "digs", &dovan_, "HFARMER"},
        {"painter", "white shirt, blue trousers, red beret, white shoes, no apron", "option3", "paints", &quenby_, "HPAINTER"},
        {"fire", "red coat, red helmet, black boots, no apron", "option1", "putsOut", &dovan_, "HFIRE"}};
    Profession now_ = chef_;
    int wrong_ = 0;

    Character worker_{*this, {.name = "boy1", .voice = "", .patience = 0}};
};
