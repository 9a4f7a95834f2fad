#pragma once

#include <string>
#include <utility>
#include <vector>

#include "stage/Machine.h"

// A machine that does nothing but write down what it is asked.
class FakeMachine : public Machine {
public:
    struct Device {
        std::string processor = "ARM";
        int width = 800;
        int height = 480;
        Orientation orientation = Orientation::TurnedLeft;
        bool tracker = true;
        bool browser = true; // opens the pages that it is asked for
    };

    struct Request {
        std::string what; // page, screen, keepAwake, quit
        std::string words;

        friend bool operator==(const Request&, const Request&) = default;
    };

    explicit FakeMachine(Device device) : device(std::move(device)) {}

    Device device;
    PointerLook pointer = PointerLook::Arrow;

    // What it was asked since the last time.
    std::vector<Request> asked() { return std::exchange(asked_, {}); }

    std::string processor() const override { return device.processor; }
    int screenWidth() const override { return device.width; }
    int screenHeight() const override { return device.height; }
    Orientation orientation() const override { return device.orientation; }

    bool openPage(const std::string& address) override {
        asked_.push_back({"page", address});
        return device.browser;
    }

    bool hasTracker() const override { return device.tracker; }
    void track(const std::string& screenView) override { asked_.push_back({"screen", screenView}); }
    void keepAwake() override { asked_.push_back({"keepAwake", ""}); }
    void quit() override { asked_.push_back({"quit", ""}); }
    void showPointer(PointerLook look) override { pointer = look; }

private:
    std::vector<Request> asked_;
};
