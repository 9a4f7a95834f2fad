#include "episodes/amberlo/Step7_Amberlo.h"

#include "stage/Members.h"

namespace {

struct Design {
    std::string name;
    std::string band;
    std::vector<std::string> pieces;
};

// With six pieces there is a heart in the middle of the band.
const std::vector<Design> designs{{"fr_1", "pink wristband", {"F", "R", "I", "E", "N", "D"}},
                                  {"fr_2", "blue wristband", {"star", "flower", "clover", "drop", "butterfly", "heart"}},
                                  {"fr_3", "yellow wristband", {"S", "U", "N", "flower", "moon", "sun", "butterfly"}},
                                  {"fr_4", "green wristband", {"flower", "moon", "clover", "sun", "butterfly", "heart"}}};
constexpr std::size_t mostPieces = 7;
const std::vector<std::string> bands{"friendBand", "DfriendBand", "tied.band"}; // on the mat, in the hand, round a wrist

std::string pieceOf(std::size_t number) { return "piece" + std::to_string(number + 1); }

std::string beadOf(std::size_t number, std::size_t all) {
    return "bead" + std::to_string(number + (all < mostPieces && number >= all / 2 ? 2 : 1));
}

} // namespace

void Step7_Amberlo::describe(Members& members) {
    AmberloLevel::describe(members);
    members.field("guest", &Step7_Amberlo::guest_);
}

Step7_Amberlo::Step7_Amberlo() : AmberloLevel({.wrongDropCosts = false}) {
    quenby_.parts.patience = 60;
    deeds = {{nobody, "chooseBand", "bandBox", "hitMat", [this] { layBand(); }},
             {&quenby_, "wantJuice", "juice", &quenby_, [this] {
                  quenby_.use("emptyGlass", "drinks", [this] {
                      after(20, [this] {
                          hide("tray", "emptyGlass");
                          openBox();
                      });
                  });
              }},
             {&quenby_, "wantCandy", "candy", &quenby_, [this] {
                  hide("tray");
                  quenby_.act("eats", [this] { openBox(); });
              }}};
    picks = {{.thing = "friendBand", .keeps = true}};
    for (std::size_t i = 0; i < mostPieces; ++i) {
        deeds.push_back({nobody, "decorate", pieceOf(i), {"hitBead", "hitMat"}, [=, this] { place(i); }});
        picks.push_back({.thing = pieceOf(i), .picked = [=, this] {
                             glow(placeOf(i));
                             lay("hitBead", placeOf(i));
                         }});
    }
    for (const Design& design : designs)
        deeds.push_back({&quenby_, design.name, "friendBand", children_, [this] { tieBand(); }});
}

void Step7_Amberlo::init() {
    cue("SWISH");
    quenby_.settle("quenby");
    treats_ = {[this] { serve("juice", "wantJuice"); }, [this] { serve("candy", "wantCandy"); }};
    after(5, [this] { tell({quenby_.says("bands")}, [this] { openBox(); }); });
}

// --- The box with the four designs

void Step7_Amberlo::openBox() {
    cue("POPAPPEAR1");
    show("panel", "bandBox");
    turnTo(0);
    quenby_.expect("chooseBand");
}

void Step7_Amberlo::turnTo(std::size_t design) {
    design_ = design;
    send("bandBox", designs[design].name);
    child("Prev")->visible = design > 0;
    child("Next")->visible = design + 1 < designs.size();
}

void Step7_Amberlo::tapped(const std::string& name) {
    if (!quenby_.wants("chooseBand")) return;
    if (name == "Prev") turnTo(design_ - 1);
    if (name == "Next") turnTo(design_ + 1);
}

void Step7_Amberlo::layBand() {
    const auto& [name, worn, pieces] = designs[design_];
    placed_ = 0;
    hide("Prev", "Next");
    for (const std::string& band : bands) {
        send(band + ".band", name);
        for (std::size_t i = 1; i <= mostPieces; ++i) send(band + ".bead" + std::to_string(i), "none");
        for (std::size_t i = 0; i < pieces.size(); ++i) send(band + "." + beadOf(i, pieces.size()), "free");
    }
    show("friendBand");
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        send(pieceOf(i), pieces[i]);
        show(pieceOf(i));
    }
    cue("POPAPPEAR1");
    quenby_.expect("decorate");
}

// Each piece finds its own place on the band, which shines while it is carried.
std::string Step7_Amberlo::placeOf(std::size_t piece) const {
    return "friendBand." + beadOf(piece, designs[design_].pieces.size());
}

void Step7_Amberlo::place(std::size_t piece) {
    const std::vector<std::string>& pieces = designs[design_].pieces;
    for (const std::string& band : bands) send(band + "." + beadOf(piece, pieces.size()), pieces[piece]);
    child(placeOf(piece))->glow.reset();
    cue("RDROP");
    if (++placed_ < pieces.size()) return;
    quenby_.hush();
    hide("panel");
    tell({{&quenby_, "thumbUp", drawOne(praise_)}}, [this] { friendComes(); });
}

// --- One friend after the other

void Step7_Amberlo::friendComes() {
    friend_ = drawOne(guests_);
    guest_ = friend_.who->name();
    comeIn(*friend_.who, guest_, "", quenby_.asks(designs[design_].name));
}

void Step7_Amberlo::tieBand() {
    quenby_.act("ties");
    play("tied", [this] {
        friend_.who->wear(designs[design_].band);
        const std::string& band = designs[design_].name;
        tell({{&quenby_, "waves", "HAMB", band}, {friend_.who, "laugh", friend_.greets, band}}, [this] {
            goOut(*friend_.who, "", [this] { next(); });
        });
    });
}

// Something sweet after the first and the third band
void Step7_Amberlo::next() {
    if (guests_.empty()) return tell({{&quenby_, "laugh"}}, [this] { nextScene(); });
    if (guests_.size() % 2) return drawOne(treats_)();
    openBox();
}

void Step7_Amberlo::serve(const std::string& food, const std::string& wish) {
    tell({quenby_.says(wish)}, [=, this] {
        cue("POPAPPEAR1");
        show("tray");
        show(food);
        quenby_.expect(wish);
    });
}
