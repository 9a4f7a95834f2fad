#include "episodes/amberlo/Step10_Amberlo.h"

namespace {

constexpr int allHearts = 5;
constexpr int heartTicks = 200;
constexpr int moodTicks = allHearts * heartTicks / 4; // the worst mood is seen before the last heart goes

// Two of each, in one of these orders
const std::vector<std::vector<std::string>> orderLists{{"burger", "drink", "muffin", "muffin", "burger", "drink"},
                                                       {"burger", "drink", "muffin", "drink", "burger", "muffin"},
                                                       {"burger", "muffin", "drink", "muffin", "burger", "drink"},
                                                       {"drink", "burger", "burger", "muffin", "drink", "muffin"},
                                                       {"muffin", "drink", "burger", "drink", "muffin", "burger"}};

} // namespace

Step10_Amberlo::Step10_Amberlo() : AmberloLevel({.barSteps = 4, .wrongDropCosts = false, .helpsAfter = 50}) {
    const auto serves = [this] { serve(); };
    const auto isFilled = [this] { return child("cup")->visible || carried() == "cup"; };
    for (const Customer& customer : customers_) {
        Character* who = customer.who;
        who->parts.patience = moodTicks;
        deeds.push_back({who, "burger", "food", who, serves, {}, [this] { return shows("food", "bun2"); }});
        deeds.push_back({who, "muffin", "food", who, serves, {}, [this] { return shows("food", "creamed"); }});
        deeds.push_back({who, "drink", "cup", who, serves, {}, isFilled});
    }
    addLayer("burger", "bun1", "none");
    addLayer("burger", "lettuce", "bun1");
    addLayer("burger", "patti", "lettuce");
    addLayer("burger", "sauce", "patti");
    addLayer("burger", "bun2", "sauce");
    addLayer("muffin", "muffin", "none");
    addLayer("muffin", "cream", "muffin");
    deeds.push_back({nobody, "drink", "glass", "machine", [this] {
                         change("machine", "fills", "ready", [this] { show("cup"); });
                     }, {}, [this] { return !child("cup")->visible && shows("machine", "ready"); }});
    for (const char* tray : {"bun1", "lettuce", "patti", "bun2", "muffin", "glass"})
        picks.push_back({.thing = tray, .origin = Stays});
    for (const char* served : {"food", "cup"}) picks.push_back({.thing = served, .keeps = true});
}

// Each goes on the one that lies there.
void Step10_Amberlo::addLayer(const std::string& order, const std::string& layer, const std::string& on) {
    deeds.push_back({nobody, order, layer, "hitPlate", [=, this] {
                         fillHearts();
                         const auto back = [=, this] { show(layer); }; // the bottle and the tube that have been used
                         layer == "cream" ? change("food", "cream", "creamed", back) : send("food", layer, back);
                     }, {}, [=, this] { return shows("food", on); }});
}

void Step10_Amberlo::init() {
    cue("NATURE");
    std::vector<std::vector<std::string>> lists = orderLists;
    orders_ = drawOne(lists);
    after(10, [this] { callNext(); });
}

// --- The customers

void Step10_Amberlo::callNext() {
    if (customers_.empty()) return nextScene();
    customer_ = drawOne(customers_);
    order_ = orders_.front();
    orders_.erase(orders_.begin());
    comeIn(*customer_.who, customer_.who->name(), "", [this] {
        customer_.who->ask(order_);
        send("order", order_);
        show("order");
        cue("OPTAPPEAR");
        after(4, cues("POPAPPEAR1"));
        fillHearts();
    });
}

void Step10_Amberlo::serve() {
    hearts_ = 0;
    hide("heart", "order");
    customer_.who->hold(order_ == "muffin" ? "cream-muffin" : order_ == "drink" ? "paper-cup-full" : "stall-burger");
    const Line thanks{customer_.who, "smiles", customer_.thanks, "thanks"};
    const Line yummy{customer_.who, "enjoys", customer_.yummy, "thanks"};
    tell({order_ == "muffin" ? yummy : thanks}, [this] { leave("goes"); });
}

void Step10_Amberlo::giveUp() {
    hide("heart", "order");
    score(-50, -2);
    customer_.who->hush();
    putBack();
    tell({{customer_.who, "angry"}}, [this] { leave("storms"); });
}

void Step10_Amberlo::leave(const std::string& how) {
    send("food", "none");
    show("food");
    send("machine", "ready");
    hide("cup");
    customer_.who->act(how, [this] {
        customer_.who->hold("");
        customer_.who->leave();
        after(10, [this] { callNext(); });
    });
}

// --- Hearts go one by one. Who sees her food grow has all of them again.

void Step10_Amberlo::fillHearts() {
    hearts_ = allHearts;
    waited_ = 0;
    send("heart", "h5");
    show("heart");
}

void Step10_Amberlo::step() {
    if (hearts_ == 0 || ++waited_ < heartTicks) return;
    waited_ = 0;
    if (--hearts_ > 0)
        send("heart", "h" + std::to_string(hearts_));
    else
        giveUp();
}
