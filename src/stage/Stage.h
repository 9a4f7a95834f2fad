#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "pictures/PictureBook.h"
#include "pictures/Troupe.h"
#include "stage/Clip.h"
#include "stage/Ground.h"
#include "stage/Library.h"
#include "stage/Machine.h"
#include "stage/MovieFile.h"
#include "stage/Random.h"
#include "stage/Tween.h"

constexpr int ticksPerSecond = 25;
constexpr Box stageBox{0, 0, 800, 480};

enum class Loaded { Yes, Failed, Refused };

// The sounds that movies start and silence by name; "all" are all effects, "music" is the music.
class SoundBoard {
public:
    virtual ~SoundBoard() = default;
    virtual void sound(const std::string& name) = 0;
    virtual void silence(const std::string& name) = 0;
};

// What everything plays on: the tick clock, the pointer, the loaded movies. There is one at a time,
// reached by stage().
class Stage {
public:
    Stage(Machine& machine, std::string movieFolder, std::uint32_t seed);
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    Machine& machine;
    Random random;
    PictureBook pictures;
    Troupe troupe;
    Library library;
    // What code has named and the movies do not have: looks, children, sounds. Nothing happens then, but no level
    // that is finished leaves any.
    std::set<std::string> mistakes;
    SoundBoard* sounds = nullptr;                       // the running episode's
    std::function<void(const std::string&)> openLink;   // what "open" in a movie does

    // --- Movies
    // A movie is called by its file's name without the ending, and so is its main class.
    // Reads it at once; throws MovieError.
    void read(const std::string& movie);
    // Reads it and tells the result in a later tick.
    void load(const std::string& movie, std::function<void(Loaded)> done);
    // A file that a loaded movie brought along, as a font or a sound; null if there is none.
    const std::string* file(const std::string& name) const;

    // --- Time
    void tick();
    long now() const { return now_; }
    // At the start of the next tick.
    void later(std::function<void()> event) { events_.push_back(std::move(event)); }
    std::shared_ptr<Tween> tween(Tween::Plan plan);

    // --- Pointer, in stage units. What is told is the target as a path of names.
    // A screen has changed: presses do nothing for half a second, since small fingers tap twice.
    void rest() { restsUntil_ = now_ + ticksPerSecond / 2 + 1; }
    bool rests() const { return now_ < restsUntil_; }
    std::string down(Point at);
    std::string up(Point at);
    std::string move(Point at);
    Ref targetAt(Point at); // whom a press there would reach
    Point pointer() const { return pointer_; }
    bool finger = false; // that is what points, and no mouse
    // The clip follows the pointer, its registration point on it, and takes nothing meanwhile.
    void follow(const Ref& clip);
    void unfollow();
    void showPointer(bool shown) { pointerShown_ = shown; }
    bool pointerShown() const { return pointerShown_; }

    // --- What the machine tells
    void backKey() { tellAll(&Clip::onBackKey); }
    void activate() { tellAll(&Clip::onActivate); }
    void deactivate() { tellAll(&Clip::onDeactivate); }
    // Whether the device may turn the picture this way.
    bool mayTurn(Orientation to) const { return !turnGuard || turnGuard(to); }
    std::function<bool(Orientation)> turnGuard;

    // --- Display
    Clip& root() { return *root_; }
    void draw(Canvas& canvas);
    Ground ground; // while it is drawn

private:
    friend class Clip;

    // While one is there, dropped clips stay alive; the outermost one frees them.
    class Call {
    public:
        explicit Call(Stage& stage) : stage_(stage) { ++stage_.depth_; }
        ~Call();

    private:
        Stage& stage_;
    };

    struct Due {
        std::shared_ptr<Clip> clip;
        long visit;
        bool created;
    };

    using Handler = void (Clip::*)(const PointerEvent&);

    std::vector<std::shared_ptr<Clip>> displayed() const;
    void tellAll(void (Clip::*handler)());
    void movePlayheads();
    void moveTweens();
    void placeFollower();
    void send(const std::shared_ptr<Clip>& target, Handler handler, bool press = false);
    void showLook();

    std::string movieFolder_;
    std::shared_ptr<Clip> root_;
    std::map<std::string, MovieFile> movies_;
    std::vector<std::function<void()>> events_;
    std::vector<std::shared_ptr<Tween>> tweens_;
    std::vector<Due> due_; // scripts of the frames that the playheads have just entered
    std::vector<std::shared_ptr<Clip>> gone_;
    Ref follower_;
    std::shared_ptr<Clip> over_;
    std::shared_ptr<Clip> pressed_;
    Point pointer_;
    bool pointerShown_ = true;
    PointerLook look_ = PointerLook::Arrow;
    bool moving_ = false;
    int depth_ = 0;
    long now_ = 1;
    long restsUntil_ = 0;
    long visits_ = 0;
};

// The running stage.
Stage& stage();
