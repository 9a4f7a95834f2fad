#pragma once

#include <functional>
#include <vector>

#include "stage/Graphic.h"

class Clip;

// A still picture of a clip and all in it as they are drawn now, on a white ground as large as the stage.
class Snapshot : public Graphic {
public:
    explicit Snapshot(const Clip& clip);

    Box box() const override;
    void draw(Canvas& canvas, const Paint& paint, int age) const override;

private:
    // What was drawn, to be drawn again through another paint.
    std::vector<std::function<void(Canvas&, const Paint&)>> drawn_;
};
