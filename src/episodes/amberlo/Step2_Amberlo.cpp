#include "episodes/amberlo/Step2_Amberlo.h"

Step2_Amberlo::Step2_Amberlo() : AmberloLevel({.clockSecond = 31, .wrongDropCosts = false, .wisherTakes = false}) {
    for (const std::string option : {"option1", "option2", "option3"}) {
        deeds.push_back({&quenby_, "match", option, &worker_, [this] { work(); }, Hint::Goal,
                         [=, this] { return now_.tool == option; }});
        picks.push_back({.thing = option, .twin = "Dtool", .keeps = true, .picked = [this] { // who needs it shines now
                             for (const char* other : {"option1", "option2", "option3"}) child(other)->glow.reset();
                             glow("figure");
                             after(1, dovan_.acts("normal")); // he says no more about a wrong one, also if it is put back
                         }});
    }
}

void Step2_Amberlo::init() {
    worker_.settle("figure");
    ask(chef_);
    after(10, [this] {
        quenby_.settle("quenby");
        dovan_.settle("dovan");
        quenby_.act("comes", "POPAPPEAR");
        dovan_.act("comes");
    });
}

void Step2_Amberlo::ask(const Profession& profession) {
    now_ = profession;
    worker_.wear(now_.clothes);
    worker_.show(now_.name);
    if (now_.name == "fire") cue("FIREL");
    after(35, [this] {
        cue("OPTAPPEAR");
        for (const std::string number : {"1", "2", "3"}) {
            send("option" + number, now_.name);
            show("option" + number);
            hide("wrong" + number);
        }
        tell({{&quenby_, "talks", "HMATCH", "match"}}, [this] {
            for (const char* option : {"option1", "option2", "option3"}) glow(option);
            quenby_.expect("match");
        });
    });
}

// A wrong tool is crossed out, and Dovan has a good word.
void Step2_Amberlo::tapped(const std::string& name) {
    if (!quenby_.wants("match") || !name.starts_with("option")) return;
    const std::string mark = "wrong" + name.substr(6);
    if (child(mark)->visible) return;
    show(mark);
    child(name)->glow.reset();
    cue("WRONG");
    tell({++wrong_ % 2 ? Line{&dovan_, "talks", "KTRY", "again"} : Line{&dovan_, "thinks", "KTHINK", "think"}});
}

void Step2_Amberlo::work() {
    child("figure")->glow.reset();
    hide("option1", "option2", "option3", "wrong1", "wrong2", "wrong3");
    after(12, [this] { tell({{now_.who, "talks", now_.says, now_.name}}); });
    send("figure", now_.work, [this] {
        afterAll({now_.who}, [this] {
            if (now_.name == "doctor") return nextScene();
            ask(others_.empty() ? doctor_ : drawOne(others_));
        });
    });
}
