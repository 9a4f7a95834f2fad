/*
 * Gives movie texts to a TestStage and checks what becomes of them: the mistakes told by
 * MovieError, and the clips that come from inheritance, bracketed names, piles and things. A wrong
 * text makes the TestStage constructor throw, so these tests catch the error around the
 * declaration. The Files tests take another way: they write packed movies into a folder, load them
 * by name and get a Loaded value instead of an exception.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "TestStage.h"

// A movie with a mistake is refused, with its file and line.
struct MistakeCase {
    const char* line; // the fourth of the movie
    const char* why;
};

// GoogleTest finds this by the type of its argument and prints the movie line for a failing case,
// not the bytes of the struct.
void PrintTo(const MistakeCase& test, std::ostream* out) { *out << test.line; }

class Mistake : public testing::TestWithParam<MistakeCase> {};

TEST_P(Mistake, IsToldWithFileAndLine) {
    // Three lines stand before the tested one, which makes it the 4 in "test.yaml:4:". Its
    // indentation decides where it belongs: four spaces make it another child beside tv, two
    // spaces a key of Level itself.
    const std::string movie = std::string("Level:\n  children:\n    tv: Tv_\n") + GetParam().line +
                              "\nTv_: {looks: {off: zone 0 0 1 1, on: zone 0 0 1 1}}\n";
    try {
        TestStage test(movie);
        // Reached only if the constructor did not throw. FAIL leaves the test function and throws
        // nothing, so the handler below does not see it.
        FAIL() << "it was taken";
    } catch (const MovieError& error) {
        // The whole text is compared, so a case must cause one mistake and no second one that
        // follows from it.
        EXPECT_EQ(std::string(error.what()), std::string("test.yaml:4: ") + GetParam().why);
    }
}

// The lists of what there is come from the movie above and from Notebook::describe, and they are
// sorted: registered as note, cue, silence, dropBox, the operations are told as cue, dropBox,
// note, silence. A new operation, field or sound in Notebook therefore changes the texts expected
// here.
INSTANTIATE_TEST_SUITE_P(Movies, Mistake, testing::Values(
    MistakeCase{"    a: Nobody_", "there is no clip \"Nobody_\"; there are Level, Tv_"},
    MistakeCase{"    a: zone 1 2", "a number is missing behind \"zone\""},
    MistakeCase{"    a: zone 1 2 3 4, shiny", "there is no option \"shiny\""},
    MistakeCase{"  2: tv > loud", "there is no label \"loud\"; there are off, on"},
    MistakeCase{"  2: radio > on", "there is no child \"radio\" in Level; there is tv"},
    MistakeCase{"  2: cue dong", "there is no sound \"dong\"; there is ding"},
    MistakeCase{"  2: call nothing", "there is no operation \"nothing\"; there are cue, dropBox, note, silence"},
    MistakeCase{"  2: add money", "there is no field \"money\"; there are count, flag, word"},
    MistakeCase{"  2: if in Level then call nothing", "there is no operation \"nothing\"; there are cue, dropBox, note, silence"},
    MistakeCase{"  2: if not in Level then call nothing else add money", "there is no field \"money\"; there are count, flag, word"},
    MistakeCase{"  2: \"count := {money}\"", "there is no field \"money\"; there are count, flag, word"},
    MistakeCase{"  2: \"if word = {word then stop\"", "a brace is missing in \"{word\""},
    MistakeCase{"  2: if count >= many then stop", "\"many\" is no number"},
    MistakeCase{"  2: after many count", "\"many\" is no number"},
    MistakeCase{"  99999999999: stop", "\"99999999999\" is no frame, label or key"},
    MistakeCase{"  0: stop", "\"0\" is no frame, label or key"},
    MistakeCase{"  loops: sometimes", "behind \"loops\" belongs true or false"},
    MistakeCase{"    a: {waits: true, loops: true}", "a clip that waits does not loop: it would stop on its first frame again"},
    MistakeCase{"    a: {looks: {on: Tv_, points radio}}", "\"points radio\" is no name for a look; words with a comma need quotes in {...}"},
    MistakeCase{"  looks: [off, on]", "here belong keys with values"},
    MistakeCase{"    tv: zone 1 2 3 4", "there are two children \"tv\""},
    MistakeCase{"    a: {like: Tv_, at: 3 4, hidden}", "\"hidden\" is no frame, label or key; words with a comma need quotes in {...}"},
    MistakeCase{"  2: dance wildly", "\"dance\" begins no step; steps are as \"tv > on\", \"cue BELL\", \"show tv\""},
    MistakeCase{"  2: if flag call note x", "\"then\" is missing"},
    MistakeCase{"  2: {tv: on}", "behind a frame belong steps, as \"tv > on\""},
    MistakeCase{"  wiats: true", "\"wiats\" is no frame, label or key; there is waits"},
    MistakeCase{"  colour: stop", "\"colour\" is no frame, label or key"},
    MistakeCase{"  like: Level", "\"Level\" contains itself"}));

TEST(Movie, ClipsAreLikeOthersButForWhatTheySay) {
    TestStage test(R"(
Level: {children: {a: Mine_}}
Base_:
  waits: true
  children: {_back: zone 0 0 10 10, hint: zone 0 0 10 10, front: zone 0 0 10 10}
  4 ready: stop, call note base
Mine_:
  like: Base_
  children: {_back: zone 0 0 20 10, hint: zone 0 0 90 10}
  6: call note mine
)");
    // Children are matched by name: _back and hint take the place of those in Base_, and front is
    // inherited. Simply adding them up would give 5.
    EXPECT_EQ(test.at("a").children().size(), 3u);
    EXPECT_EQ(test.at("a.hint").box().width, 90);
    // The clip inherited "waits", so it has to be played. From here it shows frame 2 in tick 1, 3
    // in tick 2 and 4 in tick 3, which gives "3:base". The inherited stop holds it there, so the
    // note on frame 6 does not come.
    test.at("a").playFrom(2);
    test.tick(9);
    EXPECT_EQ(test.notes(), "3:base");
    EXPECT_EQ(test.at("a").label(), "ready");
}

// One that is told for several: each has its own word, also in the clips that it is made of.
TEST(Movie, WhatIsToldForOneHoldsForTheOthersInTheirWords) {
    // A bracket stands for one entry per word: "Lamp-(red blue)" makes Lamp-red and Lamp-blue.
    // Lamp_ itself speaks only of red; where it is used for blue, its look "red" is called "blue",
    // which the labels below show.
    TestStage test(R"(
Level:
  children:
    (red blue): Lamp_ at 0 0
    other: Lamp-blue at 0 0
    D(red blue): carried Lamp_
    sign: {looks: {show-(red blue): "zone 0 0 5 5", off: }}
Lamp_: {looks: {red: zone 0 0 10 10, off: }}
Lamp-(red blue): {like: Lamp_}
)");
    EXPECT_EQ(test.at("red").label(), "red");
    for (const char* lamp : {"blue", "other"}) EXPECT_EQ(test.at(lamp).label(), "blue") << lamp;
    // Carried clips wait to the left of the stage, so their x is negative before anything moves
    // them.
    for (const char* twin : {"Dred", "Dblue"}) EXPECT_LT(test.at(twin).x, 0) << twin;
    for (const char* look : {"show-red", "show-blue", "off"}) EXPECT_TRUE(test.at("sign").has(look)) << look;
}

TEST(Movie, APileHasOneLessFromLookToLook) {
    TestStage test("Level: {children: {pile: Pile_}}\n"
                   "Pile_: {pile: [zone 0 0 30 10, zone 0 0 20 10, zone 0 0 10 10]}\n");
    // Three drawings make four looks. The number in the label is what is left: left3 shows the
    // first drawing, 30 wide, and left0 is the added empty look with width 0.
    for (const auto& [look, width] : {std::pair{"left3", 30}, {"left2", 20}, {"left1", 10}, {"left0", 0}}) {
        EXPECT_EQ(test.at("pile").label(), look);
        EXPECT_EQ(test.at("pile").box().width, width) << look;
        test.at("pile").next();
    }
}

TEST(Movie, AllMistakesAreToldAtOnce) {
    try {
        TestStage test(R"(
Level:
  children:
    a: zone 1 2
    b: Nobody_
    c: {looks: {one: zone 0 0 1 1, two: zone 1}}
  2: a > two, c > three, b > any
Other_: {like: Nobody_, 4: sing}
)");
        FAIL() << "it was taken";
    } catch (const MovieError& error) {
        EXPECT_EQ(std::string(error.what()), "test.yaml:4: a number is missing behind \"zone\"\n"
                                             "test.yaml:5: there is no clip \"Nobody_\"; there are Level, Other_\n"
                                             "test.yaml:6: a number is missing behind \"zone\"\n"
                                             "test.yaml:7: there is no label \"three\"; there are one, two\n"
                                             "test.yaml:8: there is no clip \"Nobody_\"; there are Level, Other_");
    }
}

TEST(Movie, ThingsHaveATwinOffStage) {
    TestStage test("Level: {children: {Dpen: zone 0 0 5 5, pen: thing Cup_, cup: thing Cup_ at 60 440, wall: zone 0 0 9 9}}\n"
                   "Cup_: {looks: {full: zone 0 0 20 20, empty: zone 0 0 20 20}}");
    // The twin is called "D" and the name of the thing. It keeps the height of 440 but stands at
    // -300, off the stage.
    EXPECT_EQ(test.at("Dcup").place(), (Point{-300, 440}));
    EXPECT_EQ(test.at("Dcup").frames(), 2);
    EXPECT_EQ(test.level().children().back()->name(), "Dcup");
    EXPECT_EQ(test.at("Dpen").frames(), 1) << "its own one";
    // Four children are told and one is added, Dcup. The pen gets no second twin because the movie
    // has a Dpen already, and wall is no thing.
    EXPECT_EQ(test.level().children().size(), 5u);
}

// Gives each test a folder that is removed afterwards. The process number in its name keeps test
// programs that run at the same time out of each other's files.
class Files : public testing::Test {
protected:
    Files() : folder(std::filesystem::temp_directory_path() / ("festwyn-" + std::to_string(getpid()))) {
        std::filesystem::create_directory(folder);
    }
    ~Files() override { std::filesystem::remove_all(folder); }

    // Loads a movie on a stage of its own, so nothing is left over from the call before. The
    // callback may not come inside Stage::load, only with the tick that follows; if it does not
    // come then either, value() throws and the test fails.
    Loaded load(const std::string& movie) {
        NoMachine machine;
        Stage stage(machine, folder.string(), 1);
        std::optional<Loaded> result;
        stage.load(movie, [&](Loaded loaded) { result = loaded; });
        EXPECT_FALSE(result) << "the result comes as an event of its own";
        stage.tick();
        return result.value();
    }

    std::filesystem::path folder;
};

TEST_F(Files, AreLoadedOrRefusedButNeverCrash) {
    MovieFile movie;
    movie.files["clips.yaml"] = "Ball_: {shows: zone 0 0 5 5}";
    // A sound without a single byte is still a valid entry: the movie has to load with it.
    movie.files["sounds/empty"] = "";
    movie.write(folder / "Good.movie");
    EXPECT_EQ(load("Good"), Loaded::Yes);
    EXPECT_EQ(load("Missing"), Loaded::Failed);

    std::ifstream in(folder / "Good.movie", std::ios::binary);
    const std::string good{std::istreambuf_iterator<char>(in), {}};
    // Writes the bytes over Bad.movie and loads that. The stream is closed before load() opens the
    // file, as it lives only for its own statement.
    const auto damaged = [&](const std::string& bytes) {
        std::ofstream(folder / "Bad.movie", std::ios::binary) << bytes;
        return load("Bad");
    };
    EXPECT_EQ(damaged(""), Loaded::Failed);
    // Cuts the file after 1, 8, 15 bytes and so on, so that the end falls into different parts of
    // it. The whole length is left out by the condition, as that movie is good.
    for (std::size_t size = 1; size < good.size(); size += 7) EXPECT_EQ(damaged(good.substr(0, size)), Loaded::Failed);
    std::string changed = good;
    // Here the length is right and a single byte is wrong. This needs the text of the clips to
    // stand readable in the file; otherwise find() returns npos, which is no valid index.
    changed[good.find("zone")] = 'Z';
    EXPECT_EQ(damaged(changed), Loaded::Failed);
}
