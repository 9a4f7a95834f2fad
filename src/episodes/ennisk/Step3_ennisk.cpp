#include "episodes/ennisk/Step3_ennisk.h"

namespace {

constexpr double barSteps = 2.5;
const char* const cream[] = {"less creamed", "little creamed", "no little creamed"}; // after each stroke with the tissue

}

Step3_ennisk::Step3_ennisk() : PartyLevel({.happyPause = 10, .lastLaugh = 10, .barSteps = barSteps}) {
    deeds = {
        {&boy3_, "blastBaloon", "stick", {&boy3_, "baloon"}, boy3_.acts("strikes", [this] { conjureCake(); }), Hint::Thing},
        {&quenby_, "clickMe", "", {"cake", &quenby_}, [this] { blowCandles(); }, Hint::Thing},
        {&quenby_, "wantKnife", "knife", {&quenby_, "cake"}, [this] { cutSlice(); }},
        {&quenby_, "wantCake", "cake", &quenby_, [this] {
             crowd("laugh", {"LAUGH1", "LAUGH2", "JLAUGH", "MLAUGH"}, "laugh");
             quenby_.act("eatsCake", quenby_.acts("laugh", calmDown(girl1_.asks("wantGift"))));
         }, Hint::Thing},

        {&girl1_, "wantGift", "gift2", {&girl1_, &quenby_}, [this] {
             boy3_.act("makesRoom");
             giveGift(girl1_, "given2", {130, 392}, boy3_.asks("wantGift1"));
         }},
        {&boy3_, "wantGift1", "gift1", {&boy3_, &quenby_}, [this] {
             giveGift(boy3_, "given1", {80, 414}, quenby_.acts("laugh", boy3_.asks("applyCream")));
         }},
        {&boy3_, "applyCream", "", {&boy3_, &quenby_, "cake"}, [this] { throwCream(); }, Hint::Thing},
        {&quenby_, "revange", "", {&quenby_, &boy3_, "cake"}, [this] { payBack(); }, Hint::Thing},

        {&quenby_, "wantKnife1", "knife", {&quenby_, "cake"}, [this] { cutForAll(); }},
        {&quenby_, "pickMe", &quenby_, "atGifts", quenby_.asks("wantToPick"), Hint::Thing},
        {&quenby_, "wantToPick", "", {"present", &quenby_}, [this] {
             hide("present");
             quenby_.hold("gift-green");
             tell({{&boy3_, "calls", "TALK2", "dance"}}, quenby_.asks("dropGift"));
         }, Hint::Thing},
        {&quenby_, "dropGift", "", &quenby_, [this] {
             show("present");
             quenby_.hold("");
             quenby_.ask("takeMe");
         }, Hint::Thing},
        {&quenby_, "takeMe", &quenby_, {"hitPlace1", "quenby"}, quenby_.asks("wantDj"), Hint::Thing},
        {&quenby_, "wantDj", "", "musicBox", [this] {
             dance("musicBox", "MUSIC_INGAME3", "CLAP");
             after(10, [this] {
                 cue("BLAST");
                 show("wishes");
             });
         }, Hint::Thing},
    };
    for (Character* who : {&boy1_, &boy2_, &boy3_, &boy4_, &girl1_, &girl2_, &magician_, &juggler_, &quenby_}) {
        deeds.push_back({&quenby_, "hat-" + who->name(), "hats", who, [=, this] {
                             who->wear("party hat");
                             who == &quenby_ ? allHaveHats() : nextHat();
                         }, Hint::Thing});
        deeds.push_back({&quenby_, "muffin-" + who->name(), "muffins", who, [=, this] {
                             if (who == &quenby_) return seeGifts();
                             who->act("eats", "EAT");
                             nextMuffin(who);
                         }, Hint::Thing});
    }
    for (Character* who : {&quenby_, &boy3_}) rubs.push_back({who, "cleanFace", "tissue", who, 2, [=, this] { wipe(*who); }});
    picks = {
        {.thing = "hats", .origin = StepsOn, .twin = "Dhat"},
        {.thing = "muffins", .origin = StepsOn, .twin = "Dmuffin"},
        {.thing = "cake", .origin = Stays, .twin = "Dslice", .keeps = true, .picked = [this] { send("cake", "cut"); }},
        {.thing = "tissue", .origin = Stays, .keeps = true, .picked = [this] {
             if (!std::exchange(hasTissue_, true)) score(100, barSteps);
         }},
    };
}

void Step3_ennisk::init() {
    dressUp();
    settleGuests();
    quenby_.settle("quenby");
    after(8, boy3_.asks("blastBaloon"));
}

// --- The balloon bursts; no cake is in it, but there is a magician.

void Step3_ennisk::conjureCake() {
    show("stick");
    crowd("laugh", {"CLAP"}, "claps");
    cue("FWISH");
    quenby_.act("laugh");
    after(30, calmDown(tells({quenby_.says("cake"), {&magician_, "waves"}}, [this] {
        show("cake");
        change("cake", "appears", "lit", [this] {
            crowd("claps", {"CLAP", "JLAUGH", "MLAUGH"}, "laugh");
            quenby_.act("claps", "LAUGH", calmDown(quenby_.acts("thinks", "WATCH", [this] { nextHat(); })));
        });
    })));
}

// --- Party hats for everybody; Quenby gets the last one.

void Step3_ennisk::nextHat() { quenby_.ask("hat-" + (bare_.empty() ? &quenby_ : drawOne(bare_))->name()); }

void Step3_ennisk::allHaveHats() {
    crowd("claps", {"CLAP"});
    quenby_.act("laugh", calmDown(tells({boy3_.says("clickMe")}, quenby_.asks("clickMe"))));
}

void Step3_ennisk::blowCandles() {
    crowd("claps", {"CLAP"});
    cue("FWISH");
    for (Character* guest : {&boy1_, &boy2_, &boy4_}) tell({{guest, "", "", "heart", 24}});
    quenby_.act("blows", "BLOW", [this] {
        send("cake", "out");
        boy3_.act("bangs", "BLAST");
        crowd("cheers", {"CHEER", "CLAP"}, "claps");
        quenby_.act("laugh");
        after(36, calmDown(tells({quenby_.says("slice")}, quenby_.asks("wantKnife"))));
    });
}

void Step3_ennisk::cutSlice() {
    crowd("claps", {"CLAP"}, "claps");
    cue("FWISH");
    quenby_.use("knife", "cuts", calmDown([this] {
        send("cake", "sliced");
        quenby_.ask("wantCake");
    }));
}

// --- Two presents, and cream in the face

void Step3_ennisk::giveGift(Character& who, const std::string& gift, Point to, Then then) {
    who.act("gives");
    quenby_.act("takesGift", [=, this] {
        fly(gift, to);
        then();
    });
}

void Step3_ennisk::throwCream() {
    boy3_.act("throwsCream", {quenby_.wears("creamed"), quenby_.asks("revange", "tense")});
}

void Step3_ennisk::payBack() {
    quenby_.act("throwsCream", [this] {
        boy3_.wear("creamed");
        crowd("laugh", {"LAUGH1", "LAUGH2", "JLAUGH", "MLAUGH"}, "laugh");
        quenby_.act("laugh", calmDown([this] { People{&quenby_, &boy3_}.ask("cleanFace"); }));
    });
}

void Step3_ennisk::wipe(Character& who) {
    who.wear(cream[wiped_[&who]]);
    if (++wiped_[&who] < std::ssize(cream)) return;
    grant(who);
    if (quenby_.wants("cleanFace") || boy3_.wants("cleanFace")) return;
    putBack();
    quenby_.ask("wantKnife1");
}

// --- Muffins for everybody

void Step3_ennisk::cutForAll() {
    quenby_.use("knife", "cuts", [this] {
        send("cake", "served");
        show("muffins");
        crowd("claps", {"CLAP"}, "claps");
        quenby_.act("claps", "LAUGH", calmDown(tells({quenby_.says("muffins")}, [this] { nextMuffin(nobody); })));
    });
}

// The guests first, then the magician, the juggler and Quenby.
void Step3_ennisk::nextMuffin(const Character* last) {
    const Character* artist = last == &magician_ ? &juggler_ : last == &juggler_ ? &quenby_ : &magician_;
    quenby_.ask("muffin-" + (hungry_.empty() ? artist : drawOne(hungry_))->name());
}

// --- There are presents to be opened, but first they dance.

void Step3_ennisk::seeGifts() {
    tell({{&quenby_, "eatsMuffin"}, quenby_.says("gifts")}, calmDown(quenby_.asks("pickMe")));
}
