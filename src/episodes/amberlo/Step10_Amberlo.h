#pragma once

#include "episodes/amberlo/AmberloLevel.h"

// The food stall, where the bus stops before it comes to the swinging ship (Step9): six customers, one after the other.
// Who waits too long goes away angry.
class Step10_Amberlo : public AmberloLevel {
public:
    Step10_Amberlo();

protected:
    void init() override;
    void step() override;

private:
    struct Customer {
        Character* who;
        const char* thanks;
        const char* yummy;
    };

    void addLayer(const std::string& order, const std::string& layer, const std::string& on);
    void callNext();
    void serve();
    void giveUp();
    void leave(const std::string& how);
    void fillHearts();

    std::vector<Customer> customers_{{&quenby_, "THANKS", "HYUMMY"}, {&dovan_, "KTHANKS", "KYUMMY"},
                                     {&pomrey_, "JTHANK", "JYUMMY"}, {&renjo_, "ATHANX", "AYUMMY"},
                                     {&pirra_, "MTHANK", "MYUMMY"},  {&teacher_, "TTHANK", "TYUMMY"}};
    Customer customer_{};
    std::vector<std::string> orders_;
    std::string order_;
    int hearts_ = 0; // that the customer has left
    int waited_ = 0; // ticks, for this heart
};
