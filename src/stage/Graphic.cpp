#include "stage/Graphic.h"

#include "stage/Stage.h"

void PictureGraphic::draw(Canvas& canvas, const Paint& paint, int age) const {
    const std::shared_ptr<const Picture> picture = stage().pictures.dressed(picture_);
    if (const Figure* figure = picture->figure())
        return canvas.living(this, stage().troupe.play(role_, *figure, paint.where, age, stage().now()), paint);
    Paint moved = paint;
    moved.where = paint.where * picture->motionAt(age);
    canvas.picture(picture, moved);
}
