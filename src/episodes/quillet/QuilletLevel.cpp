#include "episodes/quillet/QuilletLevel.h"

void QuilletLevel::addJuice(Character& who, const std::string& open, const std::string& left, Then served) {
    deeds.push_back({&who, "openCap", "", "jug1",
                     {sends("jug1", open), appears("cap"), who.asks("fillGlass")}, Hint::Thing});
    deeds.push_back({&who, "fillGlass", "jug1", "glass1", [=, this, &who] {
                         send("glass1", "pours");
                         who.act("looksOn", [=, this, &who] {
                             send("glass1", "full");
                             send("jug1", left);
                             show("jug1");
                             hide("cap");
                             who.ask("giveJuice");
                         });
                     }});
    deeds.push_back({&who, "giveJuice", "glass1", &who,
                     {who.acts("drinks", {sends("glass1", "empty"), appears("glass1")}), served}});
}
