#include "episodes/kestova/Step4_Kestova.h"

Step4_Kestova::Step4_Kestova() : KestovaLevel({.seconds = 0}) {
    deeds = {
        {&lusette_, "clickLusette", "", &lusette_, tells({lusette_.says("party")}, varra_.asks("clickVarra")),
         Hint::Thing, {}, 0},
        {&varra_, "clickVarra", "", &varra_,
         tells({varra_.says("quenby")}, [this] { offerWay(quenby_.expects("clickIcon")); }), Hint::Thing, {}, 0},
        {&quenby_, "clickIcon", "", "btnIcon", [this] {
             takeWay([this] {
                 People{&lusette_, &varra_}.act("laugh");
                 after(40, [this] { end(); });
             });
         }, Hint::Thing, {}, 0},
    };
}

void Step4_Kestova::init() {
    lusette_.wear("yellow dress, orange shoes, no garland");
    varra_.wear("blue dress, white shoes");
    cue("BEACH");
    after(5, [this] {
        lusette_.settle("lusette");
        tell({{&lusette_, "comes", "APPEAR"}, {&lusette_, "greets", "", "hello"}}, [this] {
            varra_.settle("varra");
            tell({{&varra_, "comes", "APPEAR"}, {&varra_, "greets", "", "hello"}}, lusette_.asks("clickLusette"));
        });
    });
}
