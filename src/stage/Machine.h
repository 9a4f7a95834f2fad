#pragma once

#include <string>

enum class Orientation { Upright, UpsideDown, TurnedLeft, TurnedRight };

enum class PointerLook { Hidden, Arrow, Hand };

// What the game asks of the machine that it runs on.
class Machine {
public:
    virtual ~Machine() = default;

    // As the device reports them; the processor is "ARM" on phones and tablets.
    virtual std::string processor() const = 0;
    virtual int screenWidth() const = 0;
    virtual int screenHeight() const = 0;

    // Which way the device is held now.
    virtual Orientation orientation() const = 0;

    // Opens a page in the system browser; false when the address or the system refuses it.
    virtual bool openPage(const std::string& address) = 0;

    // The analytics tracker, if there is one.
    virtual bool hasTracker() const = 0;
    virtual void track(const std::string& screenView) = 0;

    virtual void keepAwake() = 0;
    virtual void quit() = 0;
    virtual void showPointer(PointerLook look) = 0;
};
