#include "episodes/tovrin/Step1_Tovrin.h"

#include <algorithm>

Step1_Tovrin::Step1_Tovrin() : TovrinLevel({.barSteps = 3.5, .bonus = 8}) {
    const auto wears = [this](const char* jewel, const char* look, const char* next) {
        return [=, this] {
            quenby_.wear(jewel);
            quenby_.act(look, quenby_.asks(next));
        };
    };
    const Then thinksOfDresses = [this] { tell({quenby_.says("which")}, [this] { nextDress(); }); };
    deeds = {
        {&quenby_, "h_Dremote", "remote", {"atHome", "plane"}, [this] { flyPlane(); }},
        {&quenby_, "h_Dsalad", "salad", &quenby_, [this] {
             quenby_.use("salad", "eats", [this] {
                 send("salad", "eaten");
                 nextWish();
             });
         }},

        // --- The phone
        {&quenby_, "h_Dmobile", "mobile", &quenby_, [this] { momCalls(); }},
        {&quenby_, "h_click_mobile", "", &quenby_, [this] { openPhone(); }, Hint::Thing},
        {&quenby_, "browse", "", "phone.btnBrowse", [this] {
             send("phone", "choose");
             for (const char* paper : {"phone.ppr1", "phone.ppr2"}) glow(paper);
             quenby_.expect("paper");
         }},
        {&quenby_, "paper", "", "phone.ppr1", [this] { choosePaper("balloons"); }},
        {&quenby_, "paper", "", "phone.ppr2", [this] { choosePaper("flowers"); }},
        {&quenby_, "sendPaper", "", "phone.btnSend", [this] { chooseContacts(); }},
        {&quenby_, "contacts", "", "phone.btnSend1", [this] { sendInvitations(); }, {}, [this] { return !chosen_.empty(); }},
        {&quenby_, "again", "", "phone.btnBack", [this] { openPhone(); }},

        // --- The wardrobe
        {&quenby_, "h_door1", "", "door", [this] {
             send("door", "open");
             cue("DOORO");
             quenby_.ask("h_baby1");
         }, Hint::Thing},
        {&quenby_, "h_baby1", &quenby_, {"atWardrobe", "hitBaby2"}, thinksOfDresses, Hint::Thing},
        {&quenby_, "h_baby1", "", {"dressY", "dressR", "dressB"}, [=, this] {
             comeIn(quenby_, "atWardrobe", "", thinksOfDresses);
         }},
        {&quenby_, "h_DdressY", "dressY", &quenby_, [this] {
             putOn("dressY", "yellow dress");
             quenby_.act("turns", [this] { nextDress(); });
         }},
        {&quenby_, "h_DdressR", "dressR", &quenby_, [this] {
             putOn("dressR", "red dress");
             tell({{&quenby_, "refuses", "NO"}, {&quenby_, "refuses", "TALK", "notRed"}}, [this] { nextDress(); });
         }},
        {&quenby_, "h_DdressB", "dressB", &quenby_, [this] {
             putOn("dressB", "blue dress");
             tell({{&quenby_, "wow", "WOW"}, {&quenby_, "laugh"}}, quenby_.asks("h_baby2"));
         }},
        {&quenby_, "h_baby2", &quenby_, {"atTable", "hitBaby3"}, [this] {
             send("door", "chosen");
             quenby_.ask("h_door2");
         }, Hint::Thing},
        {&quenby_, "h_door2", "", "door", [this] {
             send("door", "closed");
             cue("DOORC");
             nextMakeUp();
         }, Hint::Thing},

        // --- The dressing table
        {&quenby_, "h_Dpowder", "powder", {"mirror", &quenby_}, [this] {
             quenby_.use("powder", "powders", [this] {
                 quenby_.wear("powdered");
                 quenby_.ask("h_Dbrush");
             });
         }, Hint::None},
        {&quenby_, "h_Dbrush", "brush", {"mirror", &quenby_}, [this] {
             quenby_.use("brush", "blushes", [this] {
                 quenby_.wear("no powdered, blush");
                 nextMakeUp();
             });
         }, Hint::None},
        {&quenby_, "h_Dlipstick", "lipstick", {"mirror", &quenby_}, [this] {
             quenby_.use("lipstick", "paintsLips", [this] {
                 quenby_.wear("lipstick");
                 quenby_.act("laugh", [this] { nextMakeUp(); });
             });
         }, Hint::None},
        {&quenby_, "h_Dnecklace", "necklace", {"mirror", &quenby_}, wears("necklace", "wow", "h_Dearring"), Hint::None},
        {&quenby_, "h_Dearring", "earring", {"mirror", &quenby_}, wears("flower earrings", "claps", "h_Dclip"), Hint::None},
        {&quenby_, "h_Dclip", "clip", {"mirror", &quenby_}, wears("pink bow", "smiles", "h_baby3"), Hint::None},
        {&quenby_, "h_baby3", &quenby_, {"atHome", "hitBaby1"}, quenby_.asks("h_Dshoe"), Hint::Thing},
        {&quenby_, "h_Dshoe", "shoe", "hitShoe", [this] {
             quenby_.act("putsOn", [this] {
                 quenby_.wear("shoes");
                 finale(&quenby_, "endLaugh");
             });
         }},
    };
    for (const std::string& contact : contacts_)
        deeds.insert(deeds.begin(),
                     {&quenby_, "contacts", "", "phone." + contact, [=, this] { choose(contact); }, {},
                      [=, this] { return std::find(contacts_.begin(), contacts_.end(), contact) != contacts_.end(); }});
    for (Deed& deed : deeds) // the open phone clicks whenever one of its buttons does something
        if (deed.to.path().starts_with("phone.")) deed.then = {cues("KEYPRESS"), deed.then};
    takeOnlyForWish({"powder", "brush", "lipstick", "necklace", "earring", "clip"});
    for (const char* dress : {"dressY", "dressR", "dressB"})
        picks.push_back({.thing = dress, .when = [this] { return quenby_.isAt("atWardrobe") && !quenby_.wants("h_baby2"); }});
}

void Step1_Tovrin::init() {
    quenby_.wear("barefoot");
    quenby_.settle("atHome");
    after(6, [this] { nextWish(); });
}

// The mirror shows her as long as she sits before it.
void Step1_Tovrin::step() {
    child("mirror")->visible = quenby_.isAt("atTable");
    if (quenby_.isAt("atTable") && !shows("mirror", quenby_.look())) send("mirror", quenby_.look());
}

// Three wishes in any order, then she wants to dress up.
void Step1_Tovrin::nextWish() {
    if (wishes_.empty())
        return tell({{&quenby_, "thinks", "", "party"}, quenby_.says("dresses")}, quenby_.asks("h_door1"));
    const std::string next = drawOne(wishes_);
    if (next == "h_Dmobile") send("mobile", "rings");
    quenby_.ask(next);
}

void Step1_Tovrin::flyPlane() {
    quenby_.act("steers");
    change("plane", "flies", "stands", [this] {
        show("remote");
        quenby_.show("normal");
        nextWish();
    });
}

// --- Mom calls, and Quenby thinks of her friends.

void Step1_Tovrin::momCalls() {
    send("mobile", "still");
    quenby_.hold("mobile");
    tell({{&quenby_, "listens", "LAUGHM", "mom"}, {&quenby_, "thanks", "THANX"}, {&quenby_, "thinks", "", "friends"},
          quenby_.says("party")},
         quenby_.asks("h_click_mobile"));
}

// --- The invitations: a picture for them, and whom they are for. What can be tapped next shines.

void Step1_Tovrin::openPhone() {
    quenby_.show("typing");
    send("phone", "browse");
    glow("phone.btnBrowse");
    quenby_.expect("browse");
}

void Step1_Tovrin::choosePaper(const std::string& paper) {
    send("phone.message", paper);
    send("phone", "wallpaper");
    glow("phone.btnSend");
    quenby_.expect("sendPaper");
}

void Step1_Tovrin::chooseContacts() {
    send("phone", "contacts");
    for (const std::string& contact : contacts_) glow("phone." + contact);
    quenby_.expect("contacts");
}

void Step1_Tovrin::choose(const std::string& contact) {
    std::erase(contacts_, contact);
    chosen_.push_back("phone." + contact);
    send("phone." + contact, "chosen");
    glow("phone.btnSend1");
    quenby_.expect("contacts");
}

void Step1_Tovrin::sendInvitations() {
    send("phone", "sending");
    for (const std::string& contact : chosen_) send(contact, "gets");
    send(chosen_.front(), "gets", [this] {
        for (const std::string& contact : chosen_) send(contact, "invited");
        chosen_.clear();
        cue("MSGSENT");
        send("phone.sent_mark", "sent", [this] {
            if (!contacts_.empty()) {
                send("phone", "again");
                glow("phone.btnBack");
                return quenby_.expect("again");
            }
            send("phone", "closed");
            quenby_.hold("");
            show("mobile");
            quenby_.act("laugh", [this] { nextWish(); });
        });
    });
}

// --- At the wardrobe: two dresses in any order, then the blue one

void Step1_Tovrin::nextDress() { quenby_.ask(dresses_.empty() ? "h_DdressB" : drawOne(dresses_)); }

// The one that she had on hangs in the wardrobe again.
void Step1_Tovrin::putOn(const std::string& dress, const std::string& clothes) {
    if (!dress_.empty()) show(dress_);
    dress_ = dress;
    quenby_.wear(clothes);
}

// --- At the dressing table: make-up in any order, then her jewels

void Step1_Tovrin::nextMakeUp() { quenby_.ask(makeUp_.empty() ? "h_Dnecklace" : drawOne(makeUp_)); }
