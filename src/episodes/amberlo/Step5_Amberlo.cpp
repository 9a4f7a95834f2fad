#include "episodes/amberlo/Step5_Amberlo.h"

namespace {

const std::set<std::string> petals{"p1", "p2", "p3", "p4", "p5", "p6", "p7"};
const std::string heart = "p8"; // in their middle

} // namespace

Step5_Amberlo::Step5_Amberlo() : AmberloLevel({.clockSecond = 31, .wrongDropCosts = false, .early = false}) {
    deeds = {{&quenby_, "dropLeaf", "leaf", {"leaf1", "hitLeaf"}, [this] {
                  cue("RDROP");
                  dry_ = petals;
                  dry_.insert(heart);
                  tell({{&quenby_, "claps", "GOOD"}}, [this] { next("dropGlue", "glue"); });
              }},
             {&quenby_, "dropSmiley", "smiley", {"smiley1", "hitFlower"}, [this] {
                  cue("RDROP");
                  hasSmiley_ = true;
                  dry_ = petals;
                  for (const std::string& petal : petals) send(petal, "framed");
                  tell({{&quenby_, "claps", "SUPERB"}}, [this] { next("dropGlue", "glue"); });
              }}};
    for (const std::string& number : bare_)
        deeds.push_back({nobody, "dropPhoto", "photo", {"p" + number, "hitFlower"}, [this] { stickPhoto(); }, {},
                         [=, this] { return !child("photo" + number)->visible; }});
    for (const std::string petal : {"p1", "p2", "p3", "p4", "p5", "p6", "p7", "p8"})
        rubs.push_back({&quenby_, "dropGlue", "glue", petal, 1, [=, this] { spreadGlue(petal); },
                        [=, this] { return dry_.contains(petal); }});
    picks = {{.thing = "leaf", .origin = StepsOn},
             {.thing = "smiley", .origin = StepsOn},
             {.thing = "glue", .origin = StepsOn, .keeps = true, .picked = [this] {
                  for (const std::string& petal : dry_) glow(petal);
                  cue("GLOW");
              }},
             {.thing = "photo", .origin = StepsOn, .picked = [this] { glow("p" + bare_.front()); }}};
}

void Step5_Amberlo::init() {
    cue("SWISH");
    quenby_.settle("quenby");
    after(30, [this] { next("dropLeaf", "leaf"); });
}

// What is to be taken next shakes until it is.
void Step5_Amberlo::next(const std::string& wish, const std::string& thing) {
    thing == "photo" ? play("photo.face") : send(thing, "shakes");
    glow(thing);
    quenby_.expect(wish);
}

// Glue stays in the hand until it is on every petal. A stroke runs on to the next one.
void Step5_Amberlo::spreadGlue(const std::string& from) {
    auto petal = dry_.find(from);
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
    child("glue")->glow.reset();
    after(20, [this] { hasSmiley_ ? next("dropPhoto", "photo") : next("dropSmiley", "smiley"); });
}

void Step5_Amberlo::stickPhoto() {
    child("p" + bare_.front())->glow.reset();
    show("photo" + bare_.front());
    bare_.erase(bare_.begin());
    cue("RDROP");
    if (!bare_.empty()) return next("dropPhoto", "photo");
    grant(quenby_);
    cue("GLOW1");
    after(25, [this] {
        tell({{&quenby_, "claps", "AWESOME"}}, [this] {
            quenby_.act("laugh");
            after(70, [this] { nextScene(); });
        });
    });
}

void Step5_Amberlo::wrongDrop() {
    const Line words[] = {{&quenby_, "talks", "OOPS"}, {&quenby_, "thinks", "FOCUS"}, {&quenby_, "thumbUp", "COMEON"}};
    tell({words[missed_++ % 3]});
}
