/*
 * Makes a stage from a movie text, with a level that writes down what happens to it. Steps and
 * pointer events both add to the one string Notebook::notes, separated by spaces, and
 * TestStage::notes takes it out and leaves it empty.
 */
#include "TestStage.h"

#include "stage/MovieReader.h"

void Notebook::describe(Members& members) {
    members.leads();
    members.operation("note", &Notebook::note);
    // Sounds are noted like calls, at their start and at their end: "2-4: cue ding" gives "2:ding
    // 4:ding".
    members.operation("cue", &Notebook::note);
    members.operation("silence", &Notebook::note);
    members.operation("dropBox", &Notebook::dropBox);
    members.field("count", &Notebook::count);
    members.field("word", &Notebook::word);
    members.field("flag", &Notebook::flag);
    members.sounds({"ding"});
}

void Notebook::note(const std::string& what) {
    notes += (notes.empty() ? "" : " ") + std::to_string(stage().now()) + ":" + what;
}

void Notebook::tell(const char* what, const PointerEvent& event) {
    notes += (notes.empty() ? "" : " ") + std::string(what) + ":" + event.name;
}

void Notebook::onDown(const PointerEvent& event) { tell("down", event); }
void Notebook::onUp(const PointerEvent& event) { tell("up", event); }
void Notebook::onMove(const PointerEvent& event) { tell("move", event); }
void Notebook::onOver(const PointerEvent& event) { tell("over", event); }
void Notebook::onOut(const PointerEvent& event) { tell("out", event); }
void Notebook::onClick(const PointerEvent& event) { tell("click", event); }

TestStage::TestStage(const std::string& movie) {
    // Comes before the reading, so that steps can be checked against the names in describe(). It
    // also makes the level a Notebook, which the cast in level() relies on.
    stage.library.native<Notebook>("Level");
    MovieReader reader(stage.pictures, stage.library, "Level");
    reader.addClips("test.yaml", movie);
    reader.finish();
    level_ = stage.library.make("Level");
    stage.root().add(level_);
}

void TestStage::tick(int count) {
    for (int i = 0; i < count; ++i) stage.tick();
}

std::string TestStage::notes() { return std::exchange(level().notes, ""); }
