#include "episodes/brannock/Brannock_Step2.h"

Brannock_Step2::Brannock_Step2() : BrannockLevel({.seconds = 300}) {
    const Then soaps = changes("sponge", "soaps", "soapy", quenby_.asks("fr_rubSponge"));
    deeds = {
        // --- Into the tub
        {&quenby_, "fr_removeCloth", "hitClothes", "basket", [this] {
             send("basket", "full");
             quenby_.ask("fr_onWater");
         }, Hint::Thing},
        {&quenby_, "fr_onWater", "", "tap", [this] { fillTub(); }},
        {&quenby_, "fr_offWater", "", "tap", [this] { stopWater(); }},
        {&quenby_, "fr_tobrin", &tobrin_, {"inTub", "hitTub"}, [this] { splash(); }},
        {&quenby_, "fr_protector", "cap", &tobrin_, quenby_.acts("putsCap", [this] {
             tobrin_.wear("bath visor");
             tobrin_.act("looksUp");
             quenby_.act("claps", "CLAP", [this] {
                 tobrin_.show("normal");
                 quenby_.ask("fr_bubbleSoap");
             });
         })},

        // --- Foam, and a turtle
        {&quenby_, "fr_bubbleSoap", "bubbleSoap", "hitTub", [this] { makeBubbles(); }},
        {&quenby_, "fr_liquidSoap", "soap", "sponge", soaps},
        {&quenby_, "fr_liquidSoap", "sponge", "soap", {appears("sponge"), [this] { hide("soap"); }, soaps}, Hint::None},
        {&quenby_, "fr_turtle", "toy", "hitTub", [this] { swimTurtle(); }},

        // --- Clean and dry
        {&quenby_, "fr_shower", "showerHead", {"inTub", "hitTub"},
         {tobrin_.wears("no lathered, wet"), [this] { shower(quenby_.asks("fr_shampoo")); }}},
        {&quenby_, "fr_shampoo", "shampoo", {"inTub", "hitTub"}, [this] {
             takeStrip();
             quenby_.act("pours", "LIQUIDDROP", quenby_.asks("fr_rubShampoo"));
         }},
        {&quenby_, "fr_shower2", "showerHead", {"inTub", "hitTub"},
         {tobrin_.wears("no shampooed"), [this] { shower(quenby_.asks("fr_tobrin2")); }}},
        {&quenby_, "fr_tobrin2", &tobrin_, {"outside", "hitRug", &quenby_}, quenby_.asks("fr_towel")},
        {&quenby_, "fr_takeCap", "hitCap", {"visor", "hitVisor"}, quenby_.asks("fr_bathrobe"), Hint::Thing},
        {&quenby_, "fr_bathrobe", "bathrobe", &tobrin_,
         {tobrin_.wears("bathrobe"), quenby_.acts("laugh", [this] { nextScene(); })}},
    };
    picks = {{.thing = "hitClothes", .origin = Stays, .twin = "Dclothes", .picked = tobrin_.wears("nappy, barefoot")},
             {.thing = "hitCap", .origin = Stays, .twin = "Dcap", .picked = tobrin_.wears("no bath visor")}};
    rubs = {{&quenby_, "fr_rubSponge", "sponge", {&tobrin_, &quenby_}, 3, [this] { rubSponge(); }},
            {&quenby_, "fr_rubHand", "", &tobrin_, 10, [this] { rubTears(); }},
            {&quenby_, "fr_rubShampoo", "", &tobrin_, 1, [this] { rubShampoo(); }},
            {&quenby_, "fr_towel", "towel", {&tobrin_, &quenby_}, 6, [this] { dryOff(); }}};
    calm = {"fr_rubSponge"};
}

void Brannock_Step2::init() {
    quenby_.settle("atTub");
    tobrin_.settle("outside");
    after(5, [this] {
        tobrin_.show("looks");
        tell({{&quenby_, "talks", "LETMEBATHE", "bath"}, {&tobrin_, "nods", "TOBRINHAPPY"}}, quenby_.asks("fr_removeCloth"));
    });
}

// --- Into the tub

void Brannock_Step2::fillTub() {
    send("tap", "open");
    cue("WATERFILLING");
    both_.show("looks");
    play("water", quenby_.asks("fr_offWater"));
}

void Brannock_Step2::stopWater() {
    send("tap", "shut");
    silence("WATERFILLING");
    tell({{both_, "laugh"}}, quenby_.asks("fr_tobrin"));
}

void Brannock_Step2::splash() {
    tobrin_.act("splashes");
    tell({{&quenby_, "laugh"}, {&quenby_, "kiss"}}, [this] { bringStrip({"cap", "bubbleSoap"}, quenby_.asks("fr_protector")); });
}

// --- Foam, and tears

void Brannock_Step2::makeBubbles() {
    takeStrip();
    quenby_.act("foams", "LIQUIDDROP", [this] {
        send("foam", "much");
        both_.act("catches");
        play("bubbles",
             tells({{both_, "laugh"}}, [this] { bringStrip({"soap", "toy", "shampoo"}, quenby_.asks("fr_liquidSoap")); }));
    });
}

// Each stroke is seen. True after the last one.
bool Brannock_Step2::isRubbed(const std::vector<std::string>& looks) {
    tobrin_.wear(looks[rubbed_++]);
    if (rubbed_ < std::ssize(looks)) return false;
    rubbed_ = 0;
    return true;
}

// He does not like it.
void Brannock_Step2::rubSponge() {
    if (!isRubbed({"less lathered", "lathered"})) {
        tobrin_.act("crying");
        quenby_.show("tense");
        return score(100, 2);
    }
    putBack();
    quenby_.ask("fr_rubHand", "tense");
}

void Brannock_Step2::rubTears() {
    if (++rubbed_ < 3) return tobrin_.act(rubbed_ == 1 ? "tense" : "watch");
    rubbed_ = 0;
    grant(quenby_);
    tobrin_.act("normal");
    quenby_.ask("fr_turtle");
}

void Brannock_Step2::swimTurtle() {
    tobrin_.show("toTurtle");
    cue("WATERMOVEMENT");
    play("turtle", [this] {
        silence("WATERMOVEMENT");
        tobrin_.act("catches", "TOBRINCLAP");
        quenby_.act("laugh", [this] {
            tobrin_.show("normal");
            quenby_.ask("fr_shower");
        });
    });
}

// --- Clean and dry

void Brannock_Step2::shower(Then then) {
    tobrin_.act("showered", "SHOWER");
    quenby_.act("showers", [=, this] {
        show("showerHead");
        score(100, 2);
        tell({{both_, "laugh"}}, then);
    });
}

void Brannock_Step2::rubShampoo() {
    if (!isRubbed({"little shampooed", "less shampooed", "shampooed"})) return;
    grant(quenby_);
    quenby_.ask("fr_shower2");
}

void Brannock_Step2::dryOff() {
    if (!isRubbed({"less wet", "little wet", "no wet"})) return;
    putBack();
    grant(quenby_);
    quenby_.ask("fr_takeCap");
}
