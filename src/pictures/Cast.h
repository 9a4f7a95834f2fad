#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "pictures/Movement.h"
#include "pictures/Shapes.h"

// What people are made of and what they can do, as the files of movies/cast/ tell it. Figures are
// measured in units of their own, with the hips at (0, 0). Places in a list lie on a soft closed curve, drawings in
// a list are seen in turn.

// How long the parts of a body are.
struct Build {
    double size = 1;
    double torso = 30;
    double legs = 45;
    double arms = 38;
    double broad = 1;
    double head = 1;
};

struct Hair {
    Shapes back;        // behind head and body
    Shapes front;       // over the forehead
    Shapes alone;       // in place of `back` if nothing but the head is seen
    bool bald = false;  // seen from behind
};

// Something worn. A person wears one garment in each place.
struct Garment {
    std::string place;
    bool alone = false;    // without anything on the legs
    bool overLegs = false; // the skirt, when she sits
    std::string colour;    // if none is named
    Shapes top;            // from the shoulders to the hips
    Shapes skirt;          // from the hips down
    Shapes head, neck, hips;
    Shapes behind;         // on the back
    double sleeves = 0;    // how far they reach down the arms, 0 to 1
    double trousers = 0;
    double boots = 0;  // how far they reach up the legs, 0 to 1
    bool shoes = false;
    double gloves = 0; // and up the arms from the hands
    Shapes wrist;      // round that of one arm, which comes from above
};

struct Person {
    std::string build = "toddler";
    std::string hair;
    Palette colours;
    std::string wears;
};

struct Feature {
    Shapes still;
    Shapes moving;  // the pupils, which follow the look
};

struct Face {
    std::vector<std::string> brows, eyes, mouth, tears;
    std::string arms;  // the action that comes with it
    std::string movement;
    std::vector<Point> look; // places where the eyes go in turn
    int ticks = 4;

    bool isSad() const { return !brows.empty() && brows.front() == "pleading"; }
};

enum class Spot { Ground, Hips, Belly, Chest, Shoulders, Mouth, Eyes, Crown };

// Where a hand goes, from a place on the body: outwards, and down. On the body of somebody else, to the right.
struct Reach {
    Spot from = Spot::Hips;
    Point offset;
    bool hers = false;  // who the action is done to
};

struct Action {
    std::vector<Reach> hand;
    std::vector<Reach> other;  // of the second hand; without it the first one acts alone
    enum class Thing { None, Possible, Needed, Somebody } takes = Thing::None;
    double size = 0;  // of the thing, at most
    Point at;         // its middle, from the hand, or from between both
    std::vector<double> turned;
    int circling = 0;             // so many of the thing fly in a circle
    bool under = false;           // it lies under the hands
    bool grips = false;           // the hand is where `grips` says; else the thing's middle
    std::string withPerson;       // the action instead, if the thing is somebody
    Point beside;                 // where she stands then
    bool around = false;          // the first arm goes round her back
    std::string tool;             // the picture that is used for it
    std::string answers;          // what she does meanwhile
    std::string draws;            // a feature in the hand if there is no thing
    bool busy = false;            // it needs the hands: they can hold nothing else
    std::optional<Point> finger;  // stretched out, from the hand
    std::string face;             // that comes with it
    std::string movement;         // of the body, unless posture or face have their own
    double ticks = 4;
};

struct Posture {
    enum class Shows { All, Half, Head } shows = Shows::All;
    std::vector<std::array<Point, 2>> feet;
    Reach base;                  // the registration point
    std::optional<Point> knees;  // where the legs begin if they come towards us, over the clothes
    std::string shoes = "front";
    Point skirt{1, 1};
    double leans = 0;
    double look = 0;
    std::string arms;  // the action that comes with it
    std::string movement;
    std::vector<std::string> draws;  // over the figure
    double ticks = 4;
};

struct Cast {
    std::map<std::string, std::array<Ink, 3>> colours;  // the colour, a light and a dark one
    std::map<std::string, Build> builds;
    std::map<std::string, Hair> hair;
    std::map<std::string, Garment> clothes;
    std::map<std::string, Feature> features;
    std::map<std::string, Face> faces;
    std::map<std::string, Action> actions;
    std::map<std::string, Posture> postures;
    std::map<std::string, Movement> movements;
    std::map<std::string, Person> people;
    std::map<std::string, std::string> synonyms;
    std::map<std::string, std::vector<Point>> views;  // where eyes go: to the right, down
    // Where a thing is held, as a share of its width and height, and its turn in the hand.
    std::map<std::string, std::array<double, 3>> grips;

    // The name of who is meant by the first of some words, empty for nobody.
    std::string personName(const std::string& words) const;
    // Who that is, null for nobody.
    const Person* person(const std::string& words) const;

    // Takes in one file if its name is that of a list here. Throws std::runtime_error with file and
    // line for what it can not understand.
    bool read(const std::string& file, const std::string& text);
};
