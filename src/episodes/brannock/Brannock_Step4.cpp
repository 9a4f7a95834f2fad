#include "episodes/brannock/Brannock_Step4.h"

#include <algorithm>

namespace {

const std::vector<std::string> nails{"nails.nail1", "nails.nail2", "nails.nail3", "nails.nail4", "nails.nail5"};
constexpr int blink = 14, blinkAgain = 34; // ticks

} // namespace

// What every nail gets, one tool after the other. A nail's look tells what was done last.
struct Brannock_Step4::Tool {
    const char* wish;
    const char* thing;
    const char* before;
    const char* after;
    bool stays; // in the hand, until all nails are done
};
const Brannock_Step4::Tool Brannock_Step4::tools_[] = {{"fr_coverNail", "tips", "bare", "covered", false},
                                                       {"fr_paintNail", "brush", "covered", "painted", true},
                                                       {"fr_pencil", "pen", "painted", "decorated", true}};

struct Brannock_Step4::MakeUp {
    const char* wish;
    const char* thing; // and how her face looks meanwhile
    std::vector<const char*> goals;
    const char* clothes;
    int points;
};
const Brannock_Step4::MakeUp Brannock_Step4::makeUp_[] = {
    {"fr_eyeShadow", "shadow", {"makeup.hitEyes"}, "eye shadow", 200},
    {"fr_eyeLiner", "liner", {"makeup.hitEyes"}, "eyeliner", 100},
    {"fr_mascara", "mascara", {"makeup.hitEyes"}, "lashes", 100},
    {"fr_blush", "blush", {"makeup.hitCheek1", "makeup.hitCheek2"}, "blush", 200},
    {"fr_lipstic", "lipstick", {"makeup.hitLips"}, "pink lipstick", 100},
    {"fr_lipsPencil", "lipPencil", {"makeup.hitLips"}, "pink lip line", 100}};

Brannock_Step4::Brannock_Step4() : BrannockLevel({.seconds = 360, .barSteps = 1.4}) {
    deeds = {
        // --- A dress for the party
        {&quenby_, "fr_horse", "pony", &quenby_,
         {[this] { score(0, 4.6); },
          quenby_.uses("pony", "combs",
                       tells({{&quenby_, "talks", "ISHOULDQUICKLY", "wardrobe"}}, quenby_.expects("fr_cupboardOpen")))}},
        {&quenby_, "fr_cupboardOpen", "", "wardrobe", [this] {
             open("wardrobe");
             quenby_.expect("fr_cupboard");
             tell({quenby_.says("toWardrobe")});
         }, Hint::Thing},
        {&quenby_, "fr_cupboard", &quenby_, {"atWardrobe", "hitDoors"}, [this] { chooseDress(); }, Hint::Thing},
        {&quenby_, "fr_cupboard", "", "hitDoors", // who taps the dresses wants her there
         {quenby_.settles("atWardrobe"), [this] { chooseDress(); }}, Hint::None},
        {&quenby_, "fr_gift", "gift", &quenby_, quenby_.uses("gown", "opens", quenby_.acts("laugh", quenby_.asks("fr_dress")))},
        {&quenby_, "fr_dress", "gown", &quenby_,
         {quenby_.wears("yellow gown"), quenby_.acts("laugh", quenby_.asks("fr_mirror"))}, Hint::Thing},
        {&quenby_, "fr_mirror", &quenby_, {"atTable", "hitMirror"}, quenby_.asks("fr_CloseDoor"), Hint::Thing},
        {&quenby_, "fr_CloseDoor", "", "hitDoors", [this] {
             shut("wardrobe");
             quenby_.ask("fr_nailbox");
         }, Hint::Thing},

        // --- Nails and make-up
        {&quenby_, "fr_nailbox", "", "nailbox", [this] { openNails(); }},
        {&quenby_, "fr_fan", "nails.fan", "nails.hitHand", [this] { dryNails(); }, Hint::Thing},
        {&quenby_, "fr_makeupBox", "", "makeupBox", [this] { openMakeUp(); }},
        {&quenby_, "fr_clickMe", "", {"hitMirror", &quenby_}, [this] { lookIntoMirror(); }, Hint::Thing},
        {&quenby_, "fr_clickQuenby", "", &quenby_, [this] {
             score(0, 5.6);
             nextScene();
         }, Hint::Thing},
    };
    for (int tool = 0; tool < std::ssize(tools_); ++tool)
        for (const std::string& nail : nails)
            deeds.push_back({&quenby_, tools_[tool].wish, std::string("nails.") + tools_[tool].thing, nail,
                             [=, this] { treat(tool, nail); }, Hint::Thing,
                             [=, this] { return shows(nail, tools_[tool].before); }});
    const auto isBare = [this](const std::string& nail) { return shows(nail, tools_[0].before); };
    for (const std::string& nail : nails) // who has covered one and taps the next wants one there, too
        deeds.push_back({&quenby_, tools_[0].wish, "", nail, [=, this] { treat(0, nail); }, Hint::None,
                         [=] { return isBare(nail) && !std::ranges::all_of(nails, isBare); }});
    for (int tool = 0; tool < std::ssize(makeUp_); ++tool)
        for (const char* goal : makeUp_[tool].goals)
            deeds.push_back({&quenby_, makeUp_[tool].wish, std::string("makeup.") + makeUp_[tool].thing, goal,
                             [=, this] { makeUp(tool); }, Hint::Thing, {}, makeUp_[tool].points});
    picks = {{.thing = "pony", .early = false, .keeps = false}, {.thing = "gift", .keeps = false}};
}

void Brannock_Step4::init() {
    quenby_.wear("pink bow, pink shoes");
    quenby_.settle("atTable");
    quenby_.ask("fr_horse");
}

// --- A dress for the party

void Brannock_Step4::chooseDress() {
    tell({{&quenby_, "chooses"}, {&quenby_, "talks", "NEWPARTYDRESS", "newDress"}}, [this] {
        show("gift");
        send("gift", "comes");
        quenby_.act("excited", "SHOCK", quenby_.asks("fr_gift"));
    });
}

// The tool that is needed next blinks until it is taken.
void Brannock_Step4::offer(const std::string& tool) {
    offered_ = tool;
    blinks_ = 0;
}

void Brannock_Step4::step() {
    for (const std::string& nail : nails) { // those that still need what is in the hand shine
        const auto needs = [&](const Tool& tool) { return carried() == tool.thing && shows(nail, tool.before); };
        child(nail)->glow.reset();
        if (std::ranges::any_of(tools_, needs)) glow(nail);
    }
    if (!quenby_.wishes()) offered_.clear(); // it has been used
    const Ref tool = child(offered_);
    if (!tool || !tool->visible) return;
    if (blinks_ == 0) {
        cue("ICONHIGHLIGHT");
        glow(offered_);
    }
    if (blinks_ == blink) tool->glow.reset();
    blinks_ = (blinks_ + 1) % blinkAgain;
}

// --- Nails. The tools lie in any order.

void Brannock_Step4::openNails() {
    show("nails");
    cue("ICONSAPPEAR2");
    std::vector<std::string> slots{"nails.slot1", "nails.slot2", "nails.slot3", "nails.slot4"};
    for (const char* thing : {"nails.tips", "nails.brush", "nails.fan", "nails.pen"}) lay(thing, drawOne(slots));
    nextNail(0);
}

void Brannock_Step4::treat(int tool, const std::string& nail) {
    if (tool == 0) cue("OBJECTPLACED");
    find(std::string("nails.") + tools_[tool].thing)->glow.reset();
    send(nail, tools_[tool].after, [=, this] { nextNail(tool); });
}

void Brannock_Step4::nextNail(int tool) {
    const Tool& now = tools_[tool];
    const std::string thing = std::string("nails.") + now.thing;
    const auto left = std::count_if(nails.begin(), nails.end(), [&](const std::string& nail) { return shows(nail, now.before); });
    if (left > 0) {
        quenby_.expect(now.wish);
        if (now.stays && left < std::ssize(nails)) return carry(thing);
        show(thing);
        return offer(thing);
    }
    show(thing);
    if (tool == 0) return nextNail(1);
    if (tool == 2) return after(40, [this] { closeNails(); }); // so that one can look at them
    quenby_.expect("fr_fan");
    offer("nails.fan");
}

void Brannock_Step4::dryNails() {
    cue("FAN");
    play("nails.wind", [this] {
        silence("FAN");
        show("nails.fan");
        nextNail(2);
    });
}

void Brannock_Step4::closeNails() {
    hide("nails");
    cue("ICONSAPPEAR2");
    tell({{&quenby_, "wow", "ATTRACTIVENAILART", "nails"}, {&quenby_, "claps", "CLAP"}}, quenby_.asks("fr_makeupBox"));
}

// --- Make-up

void Brannock_Step4::openMakeUp() {
    show("makeup");
    cue("ICONSAPPEAR2");
    std::vector<std::string> slots{"makeup.slot1", "makeup.slot2", "makeup.slot3",
                                   "makeup.slot4", "makeup.slot5", "makeup.slot6"};
    for (const MakeUp& tool : makeUp_) lay(std::string("makeup.") + tool.thing, drawOne(slots));
    quenby_.settle("makeup.face");
    nextMakeUp(0);
}

void Brannock_Step4::nextMakeUp(int tool) {
    if (tool == std::ssize(makeUp_)) return quenby_.act("kiss", [this] { closeMakeUp(); });
    quenby_.expect(makeUp_[tool].wish);
    offer(std::string("makeup.") + makeUp_[tool].thing);
}

void Brannock_Step4::makeUp(int tool) {
    const MakeUp& now = makeUp_[tool];
    const Then next = [=, this] { nextMakeUp(tool + 1); };
    quenby_.use(std::string("makeup.") + now.thing, now.thing,
                {quenby_.wears(now.clothes), now.wish == std::string("fr_mascara") ? quenby_.acts("laugh", next) : next});
}

void Brannock_Step4::closeMakeUp() {
    hide("makeup");
    cue("ICONSAPPEAR2");
    quenby_.settle("atTable");
    quenby_.act("thanks", "THANKYOU", quenby_.asks("fr_clickMe"));
}

// --- Mom has an idea.

void Brannock_Step4::lookIntoMirror() {
    send("mirror", "face");
    tell({{&quenby_, "mirror"}, {&quenby_, "kiss"}, {&quenby_, "talks", "NICEMAKEUP", "heart"}, {&quenby_, "laugh"}}, [this] {
        send("mirror", "empty");
        quenby_.show("toMom");
        comeIn(mom_, "momInside", "",
               tells({{&mom_, "talks", "HAIRSTYLEFORYOU", "hair"}, {&quenby_, "nods", "OKMOM"},
                      {&mom_, "thinks", "", "startWithHer"}},
                     quenby_.expects("fr_clickQuenby")));
    });
}
