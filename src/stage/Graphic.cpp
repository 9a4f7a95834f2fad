#include "stage/Graphic.h"

#include "stage/Stage.h"

namespace {

constexpr double beyond = 40; // stage units that a gesture may reach out of its box

// Its registration point says whether it stands on something: it is the middle of its lower edge.
bool stands(const Picture& picture) {
    const Box& box = picture.box();
    return std::abs(box.y + box.height) < 3 && std::abs(box.x + box.width / 2) < 0.08 * box.width;
}

} // namespace

void PictureGraphic::draw(Canvas& canvas, const Paint& paint, int age) const {
    Stage& stage = ::stage();
    const std::shared_ptr<const Picture> picture = paint.dressed ? stage.pictures.dressed(picture_) : picture_;
    const auto shade = [&](Point at, double width, double lift) {
        stage.ground.shade(canvas, stage.pictures.find("ground-shadow"), paint, at, width, lift);
    };
    if (const Figure* figure = picture->figure(); figure && !paint.still) {
        // Who waits beyond the edge, as twins do that can be carried, draws nobody's eyes there.
        const Box seen = paint.where * picture->box();
        if (!stageBox.meets({seen.x - beyond, seen.y - beyond, seen.width + 2 * beyond, seen.height + 2 * beyond})) return;
        const auto shapes = stage.troupe.play(role_, *figure, paint.where, age, stage.now());
        if (figure->stands()) shade({role_.middle() * figure->build().size, 0}, figure->breadth(), role_.lift());
        return canvas.living(this, shapes, paint);
    }

    if (const auto floor = picture->floor()) stage.ground.begin((paint.where * Point{0, *floor}).y);
    Paint moved = paint;
    const Matrix motion = picture->motionAt(age);
    moved.where = paint.where * motion;
    if (const Box& drawn = picture->drawn(); paint.rests || stands(*picture))
        shade({drawn.x + drawn.width / 2, drawn.y + drawn.height}, drawn.width, std::max(0.0, -motion.dy));
    canvas.picture(picture, moved);
}
