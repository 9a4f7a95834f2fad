/*
 * Runs a tree of clips, each following a shared plan that says which children stand on which
 * frames and which script a frame has. Entering a frame first brings the children in line with the
 * plan and then runs the frame's script; while the stage is moving, that second half is queued in
 * due_ instead. Parents own their children and children point back without owning, so a clip that
 * is taken off is handed to the stage's gone_ list. The order of children_ is the drawing order,
 * and hits are sought through it backwards.
 */
#include "stage/Clip.h"

#include <algorithm>
#include <cmath>

#include "stage/Members.h"
#include "stage/ScriptRunner.h"
#include "stage/Stage.h"

namespace {

const Members noMembers;
const std::shared_ptr<const ClipPlan> noPlan = std::make_shared<ClipPlan>();
const std::string noWord;

} // namespace

Clip& Ref::get() const {
    if (clip_) return *clip_;
    // Everything done to nobody ends here, and the next one finds it untouched.
    static std::shared_ptr<Clip> nobody;
    // This lets go of the clip given out before, so a reference got from an empty Ref holds only
    // until the next such call.
    nobody = std::make_shared<Clip>();
    return *nobody;
}

Clip::Clip() : plan_(noPlan), members_(&noMembers) {}

Clip::~Clip() {
    // A child can outlive its parent through another owner and must not keep a pointer to it.
    for (const auto& child : children_) child->parent_ = nullptr;
}

const std::string& Clip::className() const { return plan_->name; }
const Members& Clip::members() const { return *members_; }
int Clip::frames() const { return plan_->frames; }

// Kept in whole steps of 1/256, rounded down: 0.5 becomes 128, and anything below 1/256 becomes 0,
// which draw skips altogether.
void Clip::opacity(double value) { opacity_ = static_cast<int>(std::floor(std::clamp(value, 0.0, 1.0) * 256)); }

Clip* Clip::holder() const {
    Clip* above = parent_;
    while (above && above->name_.empty() && !above->members_->isLevel()) above = above->parent_;
    return above;
}

Clip* Clip::level() {
    Clip* clip = this;
    while (clip && !clip->members_->isLevel()) clip = clip->parent_;
    return clip;
}

// Having a parent is not enough: a clip inside a branch that was taken off still has one, but its
// topmost clip is not the root.
bool Clip::onDisplay() const {
    const Clip* top = this;
    while (top->parent_) top = top->parent_;
    return top == &stage().root();
}

// --- Children

Ref Clip::child(std::string_view path) const {
    if (path.empty()) return {};
    const std::size_t dot = path.find('.');
    const std::string_view first = path.substr(0, dot);
    // A direct child with the first name settles the search: for "panel.ok", if that panel has no
    // ok, the result is empty and no other branch is tried.
    for (const auto& child : children_)
        if (child->name_ == first) return dot == path.npos ? Ref(child) : child->child(path.substr(dot + 1));
    // Clips without a name are transparent to paths, so the whole path is tried again inside them.
    for (const auto& child : children_)
        if (child->name_.empty() && !child->children_.empty())
            if (const Ref found = child->child(path)) return found;
    return {};
}

int Clip::positionOf(const Ref& child) const {
    const auto found = std::find(children_.begin(), children_.end(), child.shared());
    return found == children_.end() ? -1 : static_cast<int>(found - children_.begin());
}

void Clip::insert(const std::shared_ptr<Clip>& child, std::size_t position) {
    if (!child || child.get() == this) return;
    // The child leaves first, so within the same parent the position counts without it: moving a
    // to 2 in a, b, c gives b, c, a.
    if (child->parent_) child->leave();
    child->parent_ = this;
    children_.insert(children_.begin() + static_cast<std::ptrdiff_t>(std::min(position, children_.size())), child);
}

void Clip::add(const Ref& child) { insert(child.shared(), children_.size()); }

void Clip::add(const Ref& child, int position) {
    insert(child.shared(), static_cast<std::size_t>(std::max(0, position)));
}

Ref Clip::addNew(const std::string& className, const std::string& name) {
    // What all share names what is in the movie of who uses it.
    const Clip* user = this;
    while (user->parent_ && (user->plan_->movie.empty() || user->plan_->movie == Library::shared)) user = user->parent_;
    const std::shared_ptr<const ClipPlan> plan = stage().library.plan(className, user->plan_->movie);
    return plan ? addMade(plan, name) : Ref();
}

Ref Clip::addAnother(const Clip& like, const std::string& name) { return addMade(like.plan_, name); }

Ref Clip::addMade(const std::shared_ptr<const ClipPlan>& plan, const std::string& name) {
    const std::shared_ptr<Clip> child = stage().library.raw(*plan);
    child->name_ = name;
    // Name and parent are set before begin, as begin can run a script and created(), which may
    // look for them.
    insert(child, children_.size());
    child->begin(plan, &stage().library.members(*plan));
    return child;
}

void Clip::addOver(const Ref& child, const Ref& sibling) {
    if (!sibling || child == sibling || sibling->parent_ != this) return;
    // Leaving comes before positionOf, or the sibling's place would be one too high whenever the
    // child stood below it.
    child->leave();
    add(child, positionOf(sibling) + 1);
}

void Clip::addUnder(const Ref& child, const Ref& sibling) {
    if (!sibling || child == sibling || sibling->parent_ != this) return;
    child->leave();
    add(child, positionOf(sibling));
}

void Clip::leave() {
    if (!parent_) return;
    // The parent's share may be the last one, so without this the clip could be destroyed in the
    // middle of its own method.
    const std::shared_ptr<Clip> self = shared_from_this();
    std::erase(parent_->children_, self);
    parent_ = nullptr;
    // A handler of this clip may be what takes it off.
    stage().gone_.push_back(self);
}

// Unlike leave, this ends the clip for good: the whole branch stops playing, and runFrame no
// longer runs its scripts.
void Clip::drop() {
    leave();
    const auto stopAll = [](const auto& again, Clip& clip) -> void {
        clip.dropped_ = true;
        clip.playing_ = false;
        for (const auto& child : clip.children_) again(again, *child);
    };
    stopAll(stopAll, *this);
}

// --- Playhead

const std::string& Clip::label() const {
    // The label in force is the last one at or before the frame: with labels on frames 1 and 10,
    // frame 12 has that of 10. Before the first label it is the empty word.
    auto after = plan_->labels.upper_bound(frame_);
    return after == plan_->labels.begin() ? noWord : std::prev(after)->second;
}

void Clip::begin(std::shared_ptr<const ClipPlan> plan, const Members* members) {
    plan_ = std::move(plan);
    members_ = members;
    taps = placement_ && placement_->taps ? *placement_->taps : plan_->taps;
    button = plan_->button;
    standsUntil_ = stage().now_;
    visit_ = ++stage().visits_;
    // Children begin in here, so their scripts and created() run, or are queued, before those of
    // this clip.
    placeChildren();
    runFrame();
    if (stage().moving_)
        stage().due_.back().created = true;
    else
        created();
}

void Clip::jump(const std::string& label, bool playOn, bool itself) {
    if (const std::optional<int> frame = plan_->frameOf(label)) jump(*frame, playOn, itself);
}

void Clip::jump(int frame, bool playOn, bool itself) {
    playing_ = playOn;
    frame = std::clamp(frame, 1, frames());
    // Going to the frame it is on changes only whether it plays; the script does not run again.
    // goAnew is there for that.
    if (frame == frame_) return;
    // advance moves on only once now_ is past this value: after a jump at 5 it can move at 6, or
    // at 7 if `itself` is set. It is set before enter, as the frame's script may jump again and
    // its value has to stand.
    standsUntil_ = stage().now_ + (itself ? 1 : 0);
    enter(frame);
}

bool Clip::has(const std::string& label) const { return plan_->frameOf(label).has_value(); }

void Clip::goAnew(const std::string& label) {
    const std::optional<int> frame = plan_->frameOf(label);
    // An unknown label also differs from frame_ and ends in jump, which ignores it, so below here
    // the frame has a value.
    if (frame != frame_) return jump(label, false);
    for (std::size_t i = 0; i < plan_->children.size(); ++i) {
        const Placement& placement = plan_->children[i];
        if (placement.first != frame_ || placement.last != frame_) continue;
        // Only children that stand on this single frame are made anew; those that span more frames
        // stay. Without clearing the mark, placeChildren would take the dropped ones for removed
        // by code and leave them out.
        placed_[i] = false;
        for (const std::shared_ptr<Clip>& child : std::vector(children_))
            if (child->placement_ == &placement) child->drop();
    }
    playing_ = false;
    standsUntil_ = stage().now_;
    enter(*frame);
}

Story Clip::story() const {
    Story all = Story::None;
    // Its own frames count only if the plan rests at the end. Halted on frame 1 it has not begun;
    // halted on a later one it has ended.
    if (plan_->rest == Rest::AtEnd && frames() > 1)
        all = playing_ ? Story::Runs : frame_ > 1 ? Story::Ended : Story::None;
    for (const auto& child : children_) {
        if (all == Story::Runs) break;
        const Story inside = child->story();
        // One running child makes the whole run, whatever has ended beside it.
        if (inside != Story::None) all = inside;
    }
    return all;
}

void Clip::enter(int frame) {
    frame_ = frame;
    visit_ = ++stage().visits_;
    placeChildren();
    runFrame();
}

void Clip::placeChildren() {
    const auto shows = [this](const Placement& placement) {
        return frame_ >= placement.first && frame_ <= placement.last;
    };
    // Goes through a copy, as drop takes the child out of children_.
    for (const std::shared_ptr<Clip>& child : std::vector(children_))
        if (child->placement_ && !shows(*child->placement_)) child->drop();

    placed_.resize(plan_->children.size());
    std::size_t position = 0;
    for (std::size_t i = 0; i < plan_->children.size(); ++i) {
        const Placement& placement = plan_->children[i];
        const bool here = shows(placement);
        const bool isNew = here && !placed_[i];
        // Remembers that the placement was served, even if code has since removed the child. For
        // frames 3 to 8, a child removed on 5 is not made again on 6, but it is once the playhead
        // has been outside that range and returns.
        placed_[i] = here;
        if (isNew) {
            const std::shared_ptr<Clip> child = made(placement);
            // New children go right after the last one found from the plan, which keeps the plan's
            // order among clips that code has added. They are moved before they begin, so their
            // scripts see them in place.
            insert(child, position++);
            move(placement, *child);
            const std::shared_ptr<const ClipPlan>& plan = placement.clip ? placement.clip : noPlan;
            child->begin(plan, &stage().library.members(*plan));
            continue;
        }
        // What code has taken off stays off.
        const auto there = std::find_if(children_.begin(), children_.end(),
                                        [&](const auto& child) { return child->placement_ == &placement; });
        if (there == children_.end()) continue;
        position = static_cast<std::size_t>(there - children_.begin()) + 1;
        move(placement, **there);
    }
}

std::shared_ptr<Clip> Clip::made(const Placement& placement) const {
    const std::shared_ptr<Clip> child =
        placement.clip ? stage().library.raw(*placement.clip) : std::make_shared<Clip>();
    child->name_ = placement.name;
    // Children are recognised by this address, so the plan's list must not change while clips are
    // made from it.
    child->placement_ = &placement;
    child->mute_ = placement.mute;
    child->visible = placement.visible;
    child->zone = placement.zone;
    if (placement.graphic) child->graphic_ = placement.graphic();
    child->x = placement.look.x;
    child->y = placement.look.y;
    child->scaleX = placement.look.scaleX;
    child->scaleY = placement.look.scaleY;
    child->rotation = placement.look.rotation;
    child->opacity(placement.look.opacity);
    return child;
}

// Brings a child to where the movie has it on this frame.
void Clip::move(const Placement& placement, Clip& child) const {
    child.unseen_ = frame_ < placement.seenFrom || frame_ > placement.seenTo;
    // Without motions, the place and look that code has given the child are left alone; with them,
    // they are overwritten on each frame.
    if (placement.motions.empty()) return;
    // Starts from the placement and replays the motions each time, so the result depends on the
    // frame alone and jumps come out right. With x at 100 and a motion to 200 over frames 10 to
    // 20, frame 15 gives 150; a later motion starts from what the earlier ones gave.
    Look look = placement.look;
    for (const Motion& motion : placement.motions) {
        if (frame_ < motion.from) continue;
        const double part = motion.to <= motion.from
                                ? 1
                                : std::min(1.0, static_cast<double>(frame_ - motion.from) / (motion.to - motion.from));
        const auto towards = [part](double& value, double end) { value += (end - value) * part; };
        switch (motion.kind) {
        case Motion::Kind::Place:
            towards(look.x, motion.x);
            towards(look.y, motion.y);
            break;
        case Motion::Kind::Scale:
            towards(look.scaleX, motion.x);
            towards(look.scaleY, motion.y);
            break;
        case Motion::Kind::Turn: towards(look.rotation, motion.x); break;
        case Motion::Kind::Fade: towards(look.opacity, motion.x); break;
        }
    }
    child.x = look.x;
    child.y = look.y;
    child.scaleX = look.scaleX;
    child.scaleY = look.scaleY;
    child.rotation = look.rotation;
    child.opacity(look.opacity);
}

void Clip::runFrame() {
    if (stage().moving_) {
        stage().due_.push_back({shared_from_this(), visit_, false});
        return;
    }
    // Halts before the script runs, so a script that plays on has the last word.
    if (plan_->rest == Rest::Everywhere || (plan_->rest == Rest::AtEnd && frame_ == frames())) playing_ = false;
    const auto script = plan_->scripts.find(frame_);
    if (script != plan_->scripts.end() && !dropped_) ScriptRunner(*this).run(script->second);
}

void Clip::advance() {
    // Age counts on while the playhead stands, as graphics are drawn by it.
    ++age_;
    if (!playing_ || frames() == 1 || standsUntil_ >= stage().now_) return;
    enter(frame_ < frames() ? frame_ + 1 : 1);
}

// --- Text

std::string Clip::text() const {
    const auto* words = dynamic_cast<const TextGraphic*>(graphic_.get());
    return words ? words->text() : std::string();
}

void Clip::text(const std::string& words) {
    if (auto* field = dynamic_cast<TextGraphic*>(graphic_.get())) field->text(words);
}

// --- Boxes, hits and drawing

Matrix Clip::toStage() const {
    Matrix all = matrix();
    // Outer matrices go on the left, so the clip's own is applied first and the root's last.
    for (const Clip* above = parent_; above; above = above->parent_) all = above->matrix() * all;
    return all;
}

Box Clip::box() const { return boxIn(toStage()); }

Box Clip::boxIn(const Matrix& where) const {
    // A zone replaces the drawing and all children, in size as well as in hits.
    if (zone) return where * *zone;
    Box all = graphic_ ? where * graphic_->box() : Box{};
    for (const auto& child : children_)
        if (!child->unseen_) all = all.joined(child->boxIn(where * child->matrix()));
    return all;
}

// Whether a point of the stage lies on something that the clip, or anything in it, shows.
bool Clip::drawingHolds(Point p) const {
    if (!seen()) return false;
    if (zone) return box().holds(p);
    if (graphic_ && (toStage() * graphic_->box()).holds(p)) return true;
    return std::any_of(children_.begin(), children_.end(), [p](const auto& child) { return child->drawingHolds(p); });
}

std::shared_ptr<Clip> Clip::hit(Point p) {
    if (!seen() || follows_) return nullptr;
    // A clip that does not let taps through answers for everything in it as one, whatever its
    // children would take.
    if (!taps.lets) return taps.takes && drawingHolds(p) ? shared_from_this() : nullptr;
    // From the front backwards, so that what is drawn last is hit first.
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        const std::shared_ptr<Clip> found = (*child)->hit(p);
        if (!found) continue;
        // Drawing without a name is the clip's own.
        const bool own = found->name_.empty() && found->holder() == this;
        // If the clip does not take taps, its own unnamed drawing is passed over and the children
        // behind it still get their chance.
        if (!own || taps.takes) return found;
    }
    const bool holds = zone ? box().holds(p) : graphic_ && (toStage() * graphic_->box()).holds(p);
    return taps.takes && holds ? shared_from_this() : nullptr;
}

void Clip::draw(Canvas& canvas, const Paint& around) const {
    if (!seen() || opacity_ == 0) return;
    // Opacities multiply, so 0.5 inside 0.5 is drawn at 0.25. The clip's own glow beats the one
    // around it, while rests, still and dressed, once set, hold for everything inside.
    const Paint here{around.where * matrix(), around.opacity * opacity(), glow ? glow : around.glow,
                     around.rests || (placement_ && placement_->rests), around.still || still, around.dressed || dressed};
    if (cutTo) canvas.clip(here.where * *cutTo);
    if (graphic_) graphic_->draw(canvas, here, age_);
    for (const auto& child : children_) child->draw(canvas, here);
    if (cutTo) canvas.clip(std::nullopt);
}
