#include "episodes/amberlo/Step5_Amberlo.h"

#include <algorithm>

Step5_Amberlo::Step5_Amberlo() : AmberloLevel({.clockSecond = 31, .wrongDropCosts = false, .early = false}) {
    deeds = {{&quenby_, "dropLeaf", "leaf", "hitLeaf", [this] {
                  show("leaf1");
                  cue("RDROP");
                  dry_ = {"p1", "p2", "p3", "p4", "p5", "p6", "p7", "p8"};
                  praise("GOOD", [this] { next("dropGlue", "glue"); });
              }, Hint::Thing},
             {&quenby_, "dropSmiley", "smiley", "hitSmiley", [this] {
                  show("smiley1");
                  cue("RDROP");
                  hasSmiley_ = true;
                  dry_ = {"p1", "p2", "p3", "p4", "p5", "p6", "p7"};
                  for (const std::string& petal : dry_) send(petal, "framed");
                  praise("SUPERB", [this] { next("dropGlue", "glue"); });
              }, Hint::Thing}};
    for (const std::string petal : {"p1", "p2", "p3", "p4", "p5", "p6", "p7", "p8"})
        rubs.push_back({&quenby_, "dropGlue", "glue", petal, 1, [=, this] { spreadGlue(petal); },
                        [=, this] { return std::find(dry_.begin(), dry_.end(), petal) != dry_.end(); }});
    for (const std::string number : {"5", "6", "7", "1", "2", "3", "4"})
        deeds.push_back({nobody, "dropPhoto", "photo", "p" + number, [=, this] { stickPhoto(bare_.front()); }, Hint::Thing,
                         [=, this] { return std::find(bare_.begin(), bare_.end(), number) != bare_.end(); }});
    picks = {{.thing = "glue", .keeps = true, .picked = [this] {
                  for (const std::string& petal : dry_) glow(petal);
                  cue("GLOW");
              }},
             {.thing = "photo", .origin = StepsOn, .picked = [this] { glow("p" + bare_.front()); }}};
}

void Step5_Amberlo::init() {
    quenby_.settle("quenby");
    after(30, [this] { next("dropLeaf", "leaf"); });
}

// What is to be taken next shakes.
void Step5_Amberlo::next(const std::string& wish, const std::string& thing) {
    if (thing != "photo") send(thing, "shakes");
    glow(thing);
    cue("SHAKE");
    quenby_.expect(wish);
}

void Step5_Amberlo::praise(const std::string& sound, Then then) { tell({{&quenby_, "claps", sound}}, std::move(then)); }

// --- Glue stays in the hand until it is on every petal. A stroke runs on to the next one.

void Step5_Amberlo::spreadGlue(const std::string& from) {
    auto petal = std::find(dry_.begin(), dry_.end(), from);
    for (int i = 0; i < 2 && !dry_.empty(); ++i) {
        if (petal == dry_.end()) petal = dry_.begin();
        child(*petal)->glow.reset();
        send(*petal, hasSmiley_ ? "glued" : "sticks");
        petal = dry_.erase(petal);
    }
    cue("RDROP");
    if (!dry_.empty()) return;
    grant(quenby_);
    putBack();
    send("glue", "lies");
    after(20, [this] { hasSmiley_ ? next("dropPhoto", "photo") : next("dropSmiley", "smiley"); });
}

void Step5_Amberlo::stickPhoto(const std::string& petal) {
    bare_.erase(bare_.begin());
    child("p" + petal)->glow.reset();
    show("photo" + petal);
    cue("RDROP");
    if (!bare_.empty()) return glow("photo");
    grant(quenby_);
    cue("GLOW1");
    after(25, [this] {
        praise("AWESOME", [this] { tell({{&quenby_, "laugh"}}, [this] { nextScene(); }); });
    });
}

void Step5_Amberlo::wrongDrop() {
    static const char* const words[] = {"OOPS", "FOCUS", "COMEON"};
    tell({{&quenby_, "surprised", words[missed_++ % 3]}});
}
