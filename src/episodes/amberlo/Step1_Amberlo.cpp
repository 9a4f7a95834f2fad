#include "episodes/amberlo/Step1_Amberlo.h"

Step1_Amberlo::Step1_Amberlo() : AmberloLevel({.seconds = 360, .barSteps = 3, .early = false}) {
    deeds = {
        // The new boy is presented, and everybody tells him her name.
        {&teacher_, "wantDovan", &dovan_, "dovan2", [this] {
             score(0, 7);
             tell({{&teacher_, "shows", "TDOVAN", "dovan"}}, dovan_.asks("clickMe-dovan"));
         }},
        {&dovan_, "clickMe-dovan", "", &dovan_, [this] {
             tell({{&dovan_, "waves", "DOVAN", "dovan"}, {oldPupils_, "claps", "GCLAP"}}, teacher_.asks("placeDovan"));
         }},
        {&teacher_, "placeDovan", &dovan_, {"dovan1", "hitTable5"}, [this] {
             tell({{&teacher_, "talks", "TINTRODUCE", "names"}}, [this] { introduceNext(); });
         }},

        // Worksheets
        {&teacher_, "clickMe-teacher", "", &teacher_, [this] {
             tell({teacher_.says("work"), {children_, "thumbUp", "ALLOK"}, teacher_.says("help"), {&quenby_, "thumbUp", "HOK"}},
                  teacher_.asks("keepAside"));
         }},
        {&teacher_, "keepAside", "", "paper", [this] {
             change("paper", "tidied", "left4", [this] {
                 show("pWeight");
                 handOutNext();
             });
         }},
        {&quenby_, "clickPaper", "", "paper1", [this] { nextScene(); }},

        // After the quiz: as soon as the teacher is gone, Quenby has an idea.
        {&teacher_, "wannaGo", "", &teacher_, [this] {
             goOut(teacher_, "", [this] {
                 teacher_.hold("");
                 quenby_.act("thinks", "", quenby_.asks("clickMe-quenby"));
             });
         }},
        {&quenby_, "clickMe-quenby", "", &quenby_, [this] {
             tell({quenby_.says("friends"), {{&quenby_, &dovan_}, "highFive"}, {&dovan_, "smiles", "DOVANTHANKS"}},
                  dovan_.asks("goHome"));
         }},
        {&dovan_, "goHome", &dovan_, "dovan2", [this] { goOut(dovan_, "", quenby_.asks("toFront")); }},
        {&quenby_, "toFront", &quenby_, "quenby2", [this] {
             tell({quenby_.says("surprise")}, [this] {
                 quenby_.act("laugh");
                 tell({{friends_, "cheers", "CHEER"}}, [this] { finale(oldPupils_); });
             });
         }},
    };
    for (const auto& [who, name, table, paper] : unknown_) {
        deeds.push_back({&teacher_, "intro-" + who->name(), "", who, [=, this] {
                             tell({{who, "waves", name, who->name()}}, [this] { introduceNext(); });
                         }});
        deeds.push_back({&teacher_, "paper-" + who->name(), "paper", table, [=, this] {
                             show(paper);
                             handOutNext();
                         }});
        deeds.push_back({&teacher_, "collectPaper", paper, &teacher_, [this] { collectNext(); }, Hint::None});
    }
    picks = {{.thing = "paper", .origin = StepsOn}};
}

void Step1_Amberlo::init() {
    friends_.settle("*");
    quenby_.settle("quenby1");
    dovan_.settle("dovan1");
    cue("AMB");
    if (scene() == 0) {
        return after(5, [this] {
            comeIn(teacher_, "teacher", "", [this] { tell({{&teacher_, "waves"}}, teacher_.asks("wantDovan")); });
        });
    }
    teacher_.settle("teacher");
    send("paper", "left0");
    show("pWeight", "paper1", "paper2", "paper3", "paper4");
    after(3, [this] { showWork(); });
}

void Step1_Amberlo::introduceNext() {
    if (unknown_.empty()) return teacher_.ask("clickMe-teacher");
    teacher_.expect("intro-" + drawOne(unknown_).who->name());
}

void Step1_Amberlo::handOutNext() {
    if (!withoutPaper_.empty()) return teacher_.ask("paper-" + drawOne(withoutPaper_).who->name());
    glow("paper1"); // of four that look the same
    quenby_.ask("clickPaper");
}

// --- After the quiz

void Step1_Amberlo::showWork() {
    tell({{{&quenby_, &dovan_}, "boo"}}, [this] {
        takePhoto("PhotoOfTwo", [this] {
            tell({quenby_.says("work"), {&teacher_, "claps", "TGOOD", "good"}}, [this] {
                applaud({&quenby_, &dovan_}, friends_, [this] {
                    change("bell", "rings", "still", teacher_.asks("collectPaper"));
                });
            });
        });
    });
}

void Step1_Amberlo::collectNext() {
    teacher_.hold(++collected_ == 1 ? "worksheet" : "worksheet-pile");
    teacher_.ask(collected_ == 4 ? "wannaGo" : "collectPaper");
}
