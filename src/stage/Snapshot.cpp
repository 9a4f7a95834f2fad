/*
 * Keeps a clip's picture by letting it draw once into a Recorder, a canvas that stores each call
 * as a function instead of painting. Snapshot::draw() plays these functions back in their order,
 * each with its recorded paint seen through the new one, so later changes to the clip do not show.
 */
#include "stage/Snapshot.h"

#include "stage/Clip.h"
#include "stage/Stage.h"

namespace {

// Opacities multiply, so 0.5 within 0.5 gives 0.25; a glow of the inner paint goes before the
// outer one.
Paint through(const Paint& outer, const Paint& inner) {
    return {outer.where * inner.where, outer.opacity * inner.opacity, inner.glow ? inner.glow : outer.glow};
}

class Recorder : public Canvas {
public:
    std::vector<std::function<void(Canvas&, const Paint&)>> drawn;

    void picture(const std::shared_ptr<const Picture>& picture, const Paint& paint) override {
        // Captured by value: the shared pointer keeps the picture alive for as long as the
        // snapshot.
        drawn.push_back([=](Canvas& canvas, const Paint& outer) { canvas.picture(picture, through(outer, paint)); });
    }
    void living(const void*, const std::shared_ptr<const Shapes>& shapes, const Paint& paint) override {
        drawn.push_back(
            [=](Canvas& canvas, const Paint& outer) { canvas.living(shapes.get(), shapes, through(outer, paint)); });
    }
    void words(const Words& words, const Paint& paint) override {
        drawn.push_back([=](Canvas& canvas, const Paint& outer) { canvas.words(words, through(outer, paint)); });
    }
    void fill(const Box& box, Colour colour, const Paint& paint) override {
        drawn.push_back([=](Canvas& canvas, const Paint& outer) { canvas.fill(box, colour, through(outer, paint)); });
    }
    void clip(const std::optional<Box>& box) override {
        drawn.push_back([=](Canvas& canvas, const Paint& outer) {
            canvas.clip(box ? std::optional(outer.where * *box) : std::nullopt);
        });
    }
};

} // namespace

Snapshot::Snapshot(const Clip& clip) {
    // Starts from an empty ground, as Stage::draw() does.
    stage().ground = {};
    Recorder recorder;
    clip.draw(recorder, {});
    drawn_ = std::move(recorder.drawn);
}

Box Snapshot::box() const { return stageBox; }

void Snapshot::draw(Canvas& canvas, const Paint& paint, int) const {
    canvas.fill(stageBox, {255, 255, 255}, paint);
    for (const auto& again : drawn_) again(canvas, paint);
}
