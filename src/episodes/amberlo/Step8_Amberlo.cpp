#include "episodes/amberlo/Step8_Amberlo.h"

namespace {

constexpr int arrival = 44; // ticks, as long as an outing comes into view

} // namespace

Step8_Amberlo::Step8_Amberlo() : AmberloLevel({.seconds = 600}) {
    deeds = {
        {&quenby_, "wantBalloon", "balloon", &quenby_, [this] {
             score(0, 5);
             quenby_.act("watchesBalloon");
             change("bus.balloon", "rises", "flies", [this] {
                 tell({{&quenby_, "laugh"}}, [this] { stopAt("stall", teacher_); });
             });
         }},
        {&teacher_, "clickMe-teacher", "", &teacher_, [this] {
             tell({teacher_.says("gifts"), {children_, "cheers", "ALLOK"}}, [this] { nextGift(); });
         }},
        {&teacher_, "saeDiag", "", {"bus.teacher", "present"}, [this] { describeOwner(); }}, // the hand points at her
        {&quenby_, "openBox", "", "present", [this] {
             change("present", "opens", "open", [this] {
                 send("toy", gift_.owner->name());
                 show("toy");
                 teacher_.ask("gift-" + gift_.owner->name());
             });
         }},
    };
    for (const Gift& gift : gifts_) {
        const std::string& name = gift.owner->name();
        deeds.push_back({&teacher_, "gift-" + name, "toy", gift.owner, [this] {
                             score(100, 2); // she has guessed it, too
                             gift_.owner->act("plays", gift_.sound, [this] {
                                 show(gift_.toy);
                                 nextGift();
                             });
                         }});
        deeds.push_back({&teacher_, "ears-" + name, "ears", gift.owner, [=, this] {
                             gift.owner->wear("bunny ears");
                             gift.owner->act("cheers", [] {});
                             nextEars();
                         }});
    }
    picks = {{.thing = "toy", .keeps = true},
             {.thing = "ears", .origin = StepsOn, .keeps = true}};
}

void Step8_Amberlo::init() {
    cue("BUSAMMB");
    all_.settle("bus.*");
    if (scene() < 4)
        for (Character* who : all_) who->act("sings", "SING");
    if (scene() == 0) {
        for (Character* who : children_) who->wear("no wristband"); // that was another day
        return after(25, quenby_.asks("wantBalloon", "normal"));
    }
    hide("balloon");
    if (scene() == 2)
        return after(25, [this] {
            all_.show("normal");
            teacher_.ask("clickMe-teacher", "normal");
        });
    for (const Gift& gift : gifts_) show(gift.toy);
    show("tray", "ears");
    cue("POPAPPEAR1");
    after(5, [this] { nextEars(); });
}

void Step8_Amberlo::halt() {
    child("road")->stop();
    for (const char* wheel : {"bus.wheel1", "bus.wheel2"}) send(wheel, "stands");
    all_.show("normal");
}

// Something comes into view beside the bus, it halts, and who saw it first tells the others.
void Step8_Amberlo::stopAt(const std::string& place, Character& who) {
    stage().tween({child("bus"), Tween::Property::X, 0, -310, arrival / 25.0});
    send("outing", place, [=, this, &who] {
        halt();
        tell({who.says(place)}, [this] { after(10, [this] { nextScene(); }); });
    });
}

// --- Whose gift is it?

void Step8_Amberlo::nextGift() {
    hide("tray", "present");
    if (gifts_.empty()) return stopAt("ship", pirra_);
    gift_ = drawOne(gifts_);
    show("tray", "present");
    send("present", "shut");
    cue("POPAPPEAR1");
    teacher_.ask("saeDiag");
}

void Step8_Amberlo::describeOwner() {
    const std::string& name = gift_.owner->name();
    tell({{&teacher_, "talks", gift_.described, "hair-" + name}, {gift_.know, "talks", gift_.answer, name}}, [this] {
        const auto open = [this] {
            send("present", "waits");
            glow("present");
            quenby_.expect("openBox");
        };
        if (gift_.owner == &quenby_) return applaud({&quenby_, &teacher_}, classmates_, open);
        tell({{gift_.owner == &pirra_ ? all_ : People{gift_.owner}, "laugh"}}, open);
    });
}

// --- Ears for everybody, a photo, and the carnival is over.

void Step8_Amberlo::nextEars() {
    if (!withoutEars_.empty()) return teacher_.ask("ears-" + drawOne(withoutEars_)->name());
    hide("tray", "ears");
    tell({{all_, "smiles"}}, [this] {
        takePhoto("PhotoWithEars", [this] {
            halt();
            send("party", "rises");
            send("ribbon", "unrolls");
            send("confetti", "falls");
            tell({{all_, "cheers", "CHEER"}, {children_, "waves", "WISH", "friends"}}, [this] { finale(all_); });
        });
    });
}
