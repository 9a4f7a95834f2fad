#include "episodes/amberlo/Step1_Amberlo.h"

Step1_Amberlo::Step1_Amberlo() : AmberloLevel({.seconds = 360, .barSteps = 3, .early = false}) {
    deeds = {
        {&teacher_, "wantDovan", &dovan_, "dovan2", [this] {
             score(0, 7);
             tell({{&teacher_, "shows", "TDOVAN", "dovan"}}, dovan_.asks("clickMe"));
         }, Hint::Thing},
        {&dovan_, "clickMe", "", &dovan_, [this] {
             tell({{&dovan_, "waves", "DOVAN", "dovan"}, {{&quenby_, &pomrey_, &renjo_, &pirra_}, "claps", "GCLAP"}},
                  teacher_.asks("placeDovan"));
         }, Hint::Thing},
        {&teacher_, "placeDovan", &dovan_, {"dovan1", "hitTable5"}, [this] {
             tell({{&teacher_, "talks", "TINTRODUCE", "names"}}, [this] { introduceNext(); });
         }, Hint::Thing},
        {&teacher_, "clickMe", "", &teacher_, [this] { explainWork(); }, Hint::Thing},
        {&teacher_, "keepAside", "", "paper", [this] {
             send("paper", "tidied", [this] {
                 send("paper", "four");
                 show("pWeight");
                 handOutNext();
             });
         }, Hint::Thing},
        {&quenby_, "clickPaper", "", "paper1", [this] { nextScene(); }, Hint::Thing},

        {&teacher_, "wannaGo", "", &teacher_, [this] { teacherLeaves(); }, Hint::Thing},
        {&quenby_, "clickMe", "", &quenby_, [this] { planParty(); }, Hint::Thing},
        {&dovan_, "goHome", &dovan_, "dovan2", [this] {
             goOut(dovan_, "", quenby_.asks("toFront"));
         }, Hint::Thing},
        {&quenby_, "toFront", &quenby_, "quenby2", [this] { cheer(); }, Hint::Thing},
    };
    const std::pair<Character*, const char*> names[] = {
        {&quenby_, "QUENBY"}, {&pomrey_, "POMREY"}, {&renjo_, "RENJO"}, {&pirra_, "PIRRA"}};
    for (const auto& [who, name] : names)
        deeds.push_back({&teacher_, "intro-" + who->name(), "", who, [=, this] {
                             tell({{who, "waves", name, who->name()}}, [this] { introduceNext(); });
                         }, Hint::Thing});
    for (const Desk& desk : desks_) {
        deeds.push_back({&teacher_, "paper-" + desk.who->name(), "paper", desk.zone, [=, this] {
                             show(desk.paper);
                             handOutNext();
                         }, Hint::Thing});
        deeds.push_back({&teacher_, "collectPaper", desk.paper, &teacher_, [this] { collectNext(); }, Hint::None,
                         [=, this] { return isLeft(desk.paper); }});
    }
    picks = {{.thing = "paper", .origin = StepsOn}};
}

void Step1_Amberlo::init() {
    for (Character* who : friends_) who->settle(who->name());
    quenby_.settle("quenby1");
    dovan_.settle("dovan1");
    cue("AMB");
    if (scene() == 0) {
        after(5, [this] { teacherComes(); });
    } else {
        teacher_.settle("teacher");
        send("paper", "none");
        for (const Desk& desk : desks_) show(desk.paper);
        after(3, [this] { showWork(); });
    }
}

// --- The new boy is presented, and everybody tells him her name.

void Step1_Amberlo::teacherComes() {
    comeIn(teacher_, "teacher", "", [this] { tell({{&teacher_, "waves"}}, teacher_.asks("wantDovan")); });
}

void Step1_Amberlo::introduceNext() {
    if (unknown_.empty()) return teacher_.ask("clickMe");
    teacher_.ask("intro-" + drawOne(unknown_)->name());
}

// --- Worksheets

void Step1_Amberlo::explainWork() {
    tell({teacher_.says("work"), {children_, "thumbUp", "ALLOK"}, teacher_.says("help"), {&quenby_, "thumbUp", "HOK"}},
         teacher_.asks("keepAside"));
}

void Step1_Amberlo::handOutNext() {
    if (empty_.empty()) {
        glow("paper1"); // of four that look the same
        return quenby_.ask("clickPaper");
    }
    teacher_.ask("paper-" + drawOne(empty_).who->name());
}

// --- After the quiz

void Step1_Amberlo::showWork() {
    tell({{{&quenby_, &dovan_}, "boo"}}, [this] {
        takePhoto("two", [this] {
            tell({quenby_.says("work"), {&teacher_, "claps", "TGOOD", "good"}}, [this] {
                applaud({&quenby_, &dovan_}, friends_, [this] { ringBell(); });
            });
        });
    });
}

void Step1_Amberlo::ringBell() {
    send("bell", "rings");
    cue("BELL");
    after(20, [this] {
        send("bell", "still");
        silence("BELL");
        teacher_.ask("collectPaper");
    });
}

void Step1_Amberlo::collectNext() {
    teacher_.hold(++collected_ == 1 ? "worksheet" : "worksheet-pile");
    teacher_.ask(collected_ == 4 ? "wannaGo" : "collectPaper");
}

// --- As soon as she is gone, Quenby has an idea.

void Step1_Amberlo::teacherLeaves() {
    goOut(teacher_, "", [this] {
        teacher_.hold("");
        quenby_.act("thinks", "", quenby_.asks("clickMe"));
    });
}

void Step1_Amberlo::planParty() {
    tell({quenby_.says("friends"), {{&quenby_, &dovan_}, "highFive"}, {&dovan_, "smiles", "DOVANTHANKS"}},
         dovan_.asks("goHome"));
}

void Step1_Amberlo::cheer() {
    tell({quenby_.says("surprise")}, [this] {
        quenby_.act("laugh");
        tell({{friends_, "cheers", "CHEER"}}, [this] { finale({&quenby_, &pomrey_, &renjo_, &pirra_}); });
    });
}
