#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "stage/ClipPlan.h"
#include "stage/Ref.h"

class Stage;
class Members;

// What happened to the pointer: where, and over whom. The target is the innermost object that takes
// the pointer; `name` is its instance name or, for drawing without a name, that of its holder.
struct PointerEvent {
    Ref target;
    std::string name;
    Point at;             // in stage units
    bool pressed = false; // a button or finger is down
    bool finger = false;  // it is no mouse
};

enum class Story {
    None, // pictures, and what goes on for ever
    Runs,
    Ended
};

// An object on the stage: a timeline with frames, labels, scripts and children, something it draws
// itself, or both. A movie says what is seen and when; a C++ class derived from this adds rules.
class Clip : public std::enable_shared_from_this<Clip> {
public:
    Clip();
    virtual ~Clip();
    Clip(const Clip&) = delete;
    Clip& operator=(const Clip&) = delete;

    // Place and look. Code may change them at any time; the timeline then leaves them alone, unless
    // the movie moves the child on that frame.
    double x = 0;
    double y = 0;
    double scaleX = 1; // -1 mirrors
    double scaleY = 1;
    double rotation = 0; // degrees
    bool visible = true;
    Taps taps;
    bool button = false;
    std::optional<Colour> glow;
    std::optional<Box> zone;     // its own box for hits, in its own units, whatever it draws
    std::optional<Box> cutTo;    // what lies outside this part of it is not seen
    bool still = false;          // people in it hold their pose, as on a photo
    bool dressed = false;        // people in it wear and hold what code has given them, else only what their words say

    // Kept in steps of 1/256, cut downwards.
    double opacity() const { return opacity_ / 256.0; }
    void opacity(double value);

    // --- Who it is
    const std::string& name() const { return name_; }
    void name(std::string name) { name_ = std::move(name); }
    const std::string& className() const;
    const Members& members() const;

    // --- Around it
    Clip* parent() const { return parent_; }
    // The nearest named clip above, or the level; what a movie calls "the holder".
    Clip* holder() const;
    // The clip itself or the nearest level or screen above it; none outside of both.
    Clip* level();
    template <class T>
    T* above() const {
        for (Clip* clip = parent_; clip; clip = clip->parent_)
            if (T* found = dynamic_cast<T*>(clip)) return found;
        return nullptr;
    }
    bool onDisplay() const;

    // --- Children. Names lead through children without a name; "a.b.c" goes deeper.
    Ref child(std::string_view path) const;
    const std::vector<std::shared_ptr<Clip>>& children() const { return children_; }
    // Puts the child on top, at a position counted from the back, or next to a sibling. One that is
    // here already only moves.
    void add(const Ref& child);
    void add(const Ref& child, int position);
    // A new clip of this class on top. Unlike one that the library makes, it stands here before its frame 1
    // runs, so its scripts reach all that is above it. Nobody if there is no such class.
    Ref addNew(const std::string& className, const std::string& name);
    Ref addAnother(const Clip& like, const std::string& name);
    void addOver(const Ref& child, const Ref& sibling);
    void addUnder(const Ref& child, const Ref& sibling);
    int positionOf(const Ref& child) const;
    // Takes this clip off the display. It rests and can be put back as it was.
    void leave();
    // Takes it off for good: it and all below it are stopped, and none of their scripts runs again.
    void drop();
    bool dropped() const { return dropped_; }

    // --- Playhead
    int frame() const { return frame_; }
    int frames() const;
    const std::string& label() const;
    bool at(std::string_view wanted) const { return label() == wanted; }
    bool playing() const { return playing_; }
    void play() { playing_ = true; }
    void stop() { playing_ = false; }
    // To a label or a frame number, then stand there, or play on. An unknown label is no jump.
    void go(const std::string& label) { jump(label, false); }
    void go(int frame) { jump(frame, false); }
    void playFrom(const std::string& label) { jump(label, true); }
    void playFrom(int frame) { jump(frame, true); }
    // To a label, from its beginning, also if it is shown already: what is seen there only is made anew.
    void goAnew(const std::string& label);
    bool has(const std::string& label) const;
    // Whether a story is told in it: a clip that plays to its last frame and rests there.
    Story story() const;
    void next() { jump(frame_ + 1, false); }
    void back() { jump(frame_ - 1, false); }

    // --- Text, and whatever else it draws itself
    std::string text() const;
    void text(const std::string& words);
    void graphic(std::unique_ptr<Graphic> graphic) { graphic_ = std::move(graphic); }
    Graphic* graphic() const { return graphic_.get(); }

    // --- Boxes and points, in stage units. Hidden clips keep their boxes.
    Matrix toStage() const;
    Point place() const { return toStage() * Point{}; }
    Point fromStage(Point p) const { return toStage().inverse() * p; }
    Box box() const;
    bool holds(Point p) const { return box().holds(p); }
    bool meets(const Clip& other) const { return box().meets(other.box()); }

    // `around` is the paint of the parent.
    void draw(Canvas& canvas, const Paint& around) const;

    // Shown, as far as it is up to the clip itself.
    bool seen() const { return visible && !unseen_; }

    // A silent copy, or part of one: its scripts reach nobody but itself.
    bool mute() const { return mute_ || (parent_ && parent_->mute()); }

protected:
    // Called once: the children of frame 1 are there and its script has run.
    virtual void created() {}

    // Pointer events travel up from their target through all its parents.
    virtual void onDown(const PointerEvent&) {}
    virtual void onUp(const PointerEvent&) {}
    virtual void onMove(const PointerEvent&) {}
    virtual void onOver(const PointerEvent&) {}
    virtual void onOut(const PointerEvent&) {}
    virtual void onClick(const PointerEvent&) {}

    // These reach every clip on the display, holders before what they hold.
    virtual void onEnter() {} // once a tick
    virtual void onActivate() {}
    virtual void onDeactivate() {}
    virtual void onBackKey() {}

private:
    friend class Stage;
    friend class Library;
    friend class ScriptRunner;

    void begin(std::shared_ptr<const ClipPlan> plan, const Members* members);
    Ref addMade(const std::shared_ptr<const ClipPlan>& plan, const std::string& name);
    // A clip that jumps itself stays a tick longer where it arrives, unless it is sent on meanwhile.
    void jump(const std::string& label, bool playOn, bool itself = false);
    void jump(int frame, bool playOn, bool itself = false);
    void enter(int frame);
    void placeChildren();
    std::shared_ptr<Clip> made(const Placement& placement) const;
    void move(const Placement& placement, Clip& child) const;
    void runFrame();
    void advance();
    std::shared_ptr<Clip> hit(Point p);
    bool drawingHolds(Point p) const;
    Matrix matrix() const { return Matrix::placed({x, y}, scaleX, scaleY, rotation); }
    Box boxIn(const Matrix& where) const;
    void insert(const std::shared_ptr<Clip>& child, std::size_t position);

    std::string name_;
    Clip* parent_ = nullptr;
    std::vector<std::shared_ptr<Clip>> children_;
    std::vector<bool> placed_; // which children of the plan the timeline has placed and not yet dropped
    std::shared_ptr<const ClipPlan> plan_;
    const Members* members_;
    const Placement* placement_ = nullptr; // where the holder's timeline placed it
    std::unique_ptr<Graphic> graphic_;
    int frame_ = 1;
    bool playing_ = true;
    bool unseen_ = false;  // on this frame of its holder
    bool mute_ = false;
    bool dropped_ = false;
    bool follows_ = false; // the pointer
    int opacity_ = 256;
    int passes_ = 0;       // of a story that is told several times
    int age_ = 0;          // ticks on the display
    long standsUntil_ = 0; // no step of the playhead before this tick
    long visit_ = 0;       // tells this stay on the frame from others
};
