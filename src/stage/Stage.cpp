/*
 * Drives everything that plays, from the machine's ticks and pointer calls. tick() runs the
 * waiting events, then playheads and their frame scripts, tweens, the follower and the onEnter
 * handlers, and counts now_ up last, so that all of them see the same time. Pointer calls find the
 * clip that is hit and send the event from it up through its parents. Handlers may change the tree
 * at will, because lists of clips are copied before they are walked and a Call keeps dropped clips
 * alive until the outermost one ends.
 */
#include "stage/Stage.h"

#include <algorithm>
#include <iostream>

#include "stage/MovieReader.h"
#include "stage/ScriptRunner.h"

namespace {

Stage* running = nullptr;

// Clips without a name are left out: "menu", an unnamed one and "ok" below each other give
// "menu.ok".
std::string pathOf(const Clip* clip) {
    std::string path;
    for (; clip; clip = clip->parent())
        if (!clip->name().empty()) path = clip->name() + (path.empty() ? "" : ".") + path;
    return path;
}

// Drawing without a name is part of the object that holds it.
Clip* objectOf(const std::shared_ptr<Clip>& target) {
    return target && target->name().empty() ? target->holder() : target.get();
}

} // namespace

Stage& stage() { return *running; }

Stage::Stage(Machine& machine, std::string movieFolder, std::uint32_t seed)
    : machine(machine), random(seed), movieFolder_(std::move(movieFolder)) {
    running = this;
    root_ = std::make_shared<Clip>();
}

Stage::~Stage() {
    // Ends after the body but before the members go, so dropped clips are freed while the stage
    // still has its lists.
    Call call(*this);
    root_->drop();
    root_.reset();
    tweens_.clear();
}

Stage::Call::~Call() {
    // The swap empties gone_ before the clips are destroyed, so their destructors can add to it;
    // the loop then frees those too.
    if (--stage_.depth_ > 0) return;
    // What is freed may let go of more.
    while (!stage_.gone_.empty()) std::vector<std::shared_ptr<Clip>>().swap(stage_.gone_);
}

// --- Movies

void Stage::read(const std::string& movie) {
    MovieFile file = MovieFile::read(std::filesystem::path(movieFolder_) / (movie + ".movie"));
    MovieReader reader(pictures, library, movie);
    // The pictures of all files are added before any clips, and the movie is entered in movies_
    // only at the end, so a read that throws leaves file() as it was.
    for (const auto& [name, text] : file.files) reader.addPicture(name, text);
    for (const auto& [name, text] : file.files) reader.addClips(name, text);
    reader.finish();
    movies_[movie] = std::move(file);
}

void Stage::load(const std::string& movie, std::function<void(Loaded)> done) {
    later([this, movie, done = std::move(done)] {
        Loaded result = Loaded::Yes;
        try {
            read(movie);
        } catch (const MovieError& error) {
            std::cerr << "Festwyn: " << error.what() << '\n';
            result = error.refused ? Loaded::Refused : Loaded::Failed;
        }
        done(result);
    });
}

const std::string* Stage::file(const std::string& name) const {
    // Movies are searched in the order of their names and the first hit counts.
    for (const auto& [movie, content] : movies_)
        if (const auto found = content.files.find(name); found != content.files.end()) return &found->second;
    return nullptr;
}

// --- Time

void Stage::tick() {
    Call call(*this);
    // An event that calls later() adds to the new, empty list and so waits for the next tick.
    for (const auto& event : std::exchange(events_, {})) event();
    movePlayheads();
    moveTweens();
    placeFollower();
    tellAll(&Clip::onEnter);
    showLook();
    ++now_;
}

std::vector<std::shared_ptr<Clip>> Stage::displayed() const {
    std::vector<std::shared_ptr<Clip>> all;
    all.push_back(root_);
    const auto collect = [&all](const auto& again, const Clip& clip) -> void {
        for (const auto& child : clip.children()) {
            all.push_back(child);
            again(again, *child);
        }
    };
    collect(collect, *root_);
    return all;
}

// All playheads move before the first script in due_ runs, so a script finds the other clips
// already in their new frames.
void Stage::movePlayheads() {
    moving_ = true;
    for (const auto& clip : displayed())
        if (!clip->dropped_) clip->advance();
    moving_ = false;
    for (const Due& due : std::exchange(due_, {})) {
        if (due.clip->dropped_) continue;
        // An earlier script may have sent this clip on; its visit number then differs and the
        // script of the frame it left is not run.
        if (due.clip->visit_ == due.visit) due.clip->runFrame();
        if (due.created) due.clip->created();
    }
}

std::shared_ptr<Tween> Stage::tween(Tween::Plan plan) {
    tweens_.push_back(std::make_shared<Tween>(std::move(plan), now_));
    return tweens_.back();
}

void Stage::moveTweens() {
    // Goes over a copy, as an ended callback may start a new tween and so grow the list.
    for (const auto& tween : std::vector(tweens_)) tween->move(now_);
    std::erase_if(tweens_, [](const auto& tween) { return !tween->running(); });
}

void Stage::tellAll(void (Clip::*handler)()) {
    Call call(*this);
    // Asked just before each call, since an earlier handler may have taken the clip away.
    for (const auto& clip : displayed())
        if (clip->onDisplay()) (clip.get()->*handler)();
}

// --- Pointer

std::string Stage::down(Point at) {
    Call call(*this);
    troupe.pointerMoved(at, now_);
    pointer_ = at;
    placeFollower();
    const std::shared_ptr<Clip> target = targetAt(at).shared();
    const std::string path = pathOf(target.get());
    // During the rest after a change of screen the target is still told, but no clip hears of the
    // press.
    if (rests()) return path;
    pressed_ = target;
    send(pressed_, &Clip::onDown, true);
    return path;
}

std::string Stage::up(Point at) {
    Call call(*this);
    pointer_ = at;
    placeFollower();
    const std::shared_ptr<Clip> target = targetAt(at).shared();
    // Cleared before onUp is sent, so the event already says that nothing is pressed.
    const std::shared_ptr<Clip> pressed = std::exchange(pressed_, nullptr);
    const std::string path = pathOf(target.get());
    send(target, &Clip::onUp);
    // Objects are compared, not clips: pressing one unnamed drawing and letting go over another of
    // the same holder is still a click.
    if (pressed && objectOf(target) == objectOf(pressed)) send(target, &Clip::onClick);
    return path;
}

std::string Stage::move(Point at) {
    Call call(*this);
    if (at != pointer_) troupe.pointerMoved(at, now_);
    pointer_ = at;
    placeFollower();
    const std::shared_ptr<Clip> target = targetAt(at).shared();
    const std::string path = pathOf(target.get());
    const std::shared_ptr<Clip> left = std::exchange(over_, target);
    // Passing between unnamed drawings of one object tells neither onOut nor onOver, just onMove.
    if (!left || objectOf(left) != objectOf(target)) {
        if (left) send(left, &Clip::onOut);
        send(target, &Clip::onOver);
    }
    send(target, &Clip::onMove);
    return path;
}

Ref Stage::targetAt(Point at) {
    const std::shared_ptr<Clip> found = root_->hit(at);
    return found ? found : root_;
}

void Stage::send(const std::shared_ptr<Clip>& target, Handler handler, bool press) {
    std::vector<std::shared_ptr<Clip>> way;
    // The way up to the root is fixed before the first handler runs, so all on it are told even if
    // one of them changes the tree.
    for (Clip* clip = target.get(); clip; clip = clip->parent()) way.push_back(clip->shared_from_this());
    const Clip* named = objectOf(target);
    const PointerEvent event{target, named ? named->name() : "", pointer_, pressed_ != nullptr, finger};
    for (const auto& clip : way) {
        if (press) ScriptRunner(*clip).run(clip->plan_->tapped);
        (clip.get()->*handler)(event);
    }
}

void Stage::follow(const Ref& clip) {
    unfollow();
    follower_ = clip;
    if (clip) clip->follows_ = true;
    placeFollower();
}

void Stage::unfollow() {
    if (follower_) follower_->follows_ = false;
    follower_ = {};
}

void Stage::placeFollower() {
    if (!follower_ || !follower_->parent()) return;
    const Point here = follower_->parent()->fromStage(pointer_);
    follower_->x = here.x;
    follower_->y = here.y;
}

void Stage::showLook() {
    bool button = false;
    // A button anywhere above the clip that is hit is enough for the hand. The machine is told
    // only when the look changes.
    if (const std::shared_ptr<Clip> under = root_->hit(pointer_))
        for (const Clip* clip = under.get(); clip; clip = clip->parent()) button = button || clip->button;
    const PointerLook look = !pointerShown_ ? PointerLook::Hidden : button ? PointerLook::Hand : PointerLook::Arrow;
    if (look != std::exchange(look_, look)) machine.showPointer(look);
}

// --- Display

void Stage::draw(Canvas& canvas) {
    ground = {};
    canvas.clip(std::nullopt);
    root_->draw(canvas, {});
}
