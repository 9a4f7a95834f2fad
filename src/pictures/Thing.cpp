/*
 * Reads the line that names a drawing and its width, with options after them in any order, and
 * then fits a drawing to it, centred on the origin. Reading lets only widths above zero through.
 */
#include "pictures/Thing.h"

#include <sstream>
#include <stdexcept>

ThingLine ThingLine::read(const std::string& text) {
    ThingLine line;
    std::istringstream in(text);
    if (!(in >> line.drawing >> line.width) || line.width <= 0)
        throw std::runtime_error("a thing is a drawing and its width");
    for (std::string word; in >> word;) {
        if (word == "mirrored") line.mirrored = true;
        else if (word != "turned" || !(in >> line.degrees))
            throw std::runtime_error("a thing is turned by degrees or mirrored, not \"" + word + "\"");
    }
    return line;
}

SvgDrawing ThingLine::apply(const SvgDrawing& drawing) const {
    const Box& from = drawing.viewBox;
    const double scale = width / from.width;
    const Point middle{from.x + from.width / 2, from.y + from.height / 2};
    Shapes shapes;
    // The matrices work from right to left: the middle goes to the origin first, so she scales,
    // mirrors and turns about it. A box 36 wide at width 60 gives a scale of 1.67.
    shapes.add(drawing.shapes,
               Matrix::placed({}, mirrored ? -scale : scale, scale, degrees) * Matrix::placed({-middle.x, -middle.y}));
    // Turned, it keeps its box: these drawings are round enough, and corners would only widen the target.
    const double height = scale * from.height;
    return {{-width / 2, -height / 2, width, height}, std::move(shapes), {}};
}
