#pragma once

#include <string>

#include "stage/Stage.h"

// A machine that does nothing.
class NoMachine : public Machine {
public:
    std::string processor() const override { return ""; }
    int screenWidth() const override { return 800; }
    int screenHeight() const override { return 480; }
    Orientation orientation() const override { return Orientation::Upright; }
    bool openPage(const std::string&) override { return true; }
    bool hasTracker() const override { return false; }
    void track(const std::string&) override {}
    void keepAwake() override {}
    void quit() override {}
    void showPointer(PointerLook look) override { this->look = look; }

    PointerLook look = PointerLook::Arrow;
};

// A level whose clips write down what happens: "note X" adds the tick and X.
class Notebook : public Clip {
public:
    static void describe(Members& members);

    void note(const std::string& what);
    void dropBox() { child("box")->drop(); }

    std::string notes;
    int count = 0;
    std::string word;
    bool flag = false;

protected:
    void onDown(const PointerEvent& event) override;
    void onUp(const PointerEvent& event) override;
    void onMove(const PointerEvent& event) override;
    void onOver(const PointerEvent& event) override;
    void onOut(const PointerEvent& event) override;
    void onClick(const PointerEvent& event) override;

private:
    void tell(const char* what, const PointerEvent& event);
};

// A stage with one small movie, whose clip "Level" is a Notebook and stands on the stage.
class TestStage {
public:
    explicit TestStage(const std::string& movie);

    void tick(int count = 1);
    // What was noted since the last time.
    std::string notes();
    Clip& at(const std::string& path) { return *level().child(path); }
    Notebook& level() { return static_cast<Notebook&>(*level_); }

    NoMachine machine;
    Stage stage{machine, "", 1};

private:
    Ref level_;
};
