#include "pictures/Svg.h"

#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <sstream>
#include <stdexcept>

namespace {

// The value of an attribute in a tag, or nothing.
std::optional<std::string> attribute(const std::string& tag, const std::string& name) {
    for (std::size_t found = tag.find(name); found != tag.npos; found = tag.find(name, found + 1)) {
        const std::size_t quote = found + name.size() + 1;
        const bool whole = found > 0 && std::isspace(static_cast<unsigned char>(tag[found - 1]));
        if (!whole || quote >= tag.size() || tag[quote - 1] != '=') continue;
        return tag.substr(quote + 1, tag.find(tag[quote], quote + 1) - quote - 1);
    }
    return {};
}

double number(const std::string& tag, const std::string& name) {
    const std::optional<std::string> value = attribute(tag, name);
    return value ? std::atof(value->c_str()) : 0;
}

// Follows the commands of a path and gathers every point that its curves are made of.
class PathExtent {
public:
    explicit PathExtent(const std::string& path) : at_(path.c_str()) {}

    Box measure() {
        while (skip()) {
            if (std::isalpha(static_cast<unsigned char>(*at_))) command_ = *at_++;
            step();
        }
        return {left_, top_, right_ - left_, bottom_ - top_};
    }

private:
    bool skip() {
        while (*at_ == ' ' || *at_ == ',' || *at_ == '\n') ++at_;
        return *at_ != 0;
    }

    double next() {
        skip();
        char* end = nullptr;
        const double value = std::strtod(at_, &end);
        if (end == at_) throw std::runtime_error("a path lacks a number");
        at_ = end;
        return value;
    }

    void take(double x, double y) {
        left_ = std::min(left_, x);
        right_ = std::max(right_, x);
        top_ = std::min(top_, y);
        bottom_ = std::max(bottom_, y);
    }

    void step() {
        const bool relative = std::islower(static_cast<unsigned char>(command_));
        const Point origin = relative ? pen_ : Point{};
        const auto points = [&](int count) {
            for (int i = 0; i < count; ++i) {
                pen_.x = origin.x + next();
                pen_.y = origin.y + next();
                take(pen_.x, pen_.y);
            }
        };
        switch (std::toupper(static_cast<unsigned char>(command_))) {
        case 'M':
            points(1);
            start_ = pen_;
            command_ = relative ? 'l' : 'L';
            break;
        case 'L':
        case 'T': points(1); break;
        case 'Q':
        case 'S': points(2); break;
        case 'C': points(3); break;
        case 'H': take(pen_.x = origin.x + next(), pen_.y); break;
        case 'V': take(pen_.x, pen_.y = origin.y + next()); break;
        case 'A': {
            const double reach = std::max(next(), next());
            const Point from = pen_;
            for (int flag = 0; flag < 3; ++flag) next();
            points(1);
            const Point middle{(from.x + pen_.x) / 2, (from.y + pen_.y) / 2};
            take(middle.x - reach, middle.y - reach);
            take(middle.x + reach, middle.y + reach);
            break;
        }
        case 'Z': pen_ = start_; break;
        default: throw std::runtime_error(std::string("a path has an unknown command ") + command_);
        }
    }

    const char* at_;
    char command_ = 'M';
    Point pen_, start_;
    double left_ = 1e9, top_ = 1e9, right_ = -1e9, bottom_ = -1e9;
};

Box shapeExtent(const std::string& name, const std::string& tag) {
    if (name == "circle" || name == "ellipse") {
        const double rx = number(tag, name == "circle" ? "r" : "rx");
        const double ry = number(tag, name == "circle" ? "r" : "ry");
        return {number(tag, "cx") - rx, number(tag, "cy") - ry, 2 * rx, 2 * ry};
    }
    if (name == "rect") return {number(tag, "x"), number(tag, "y"), number(tag, "width"), number(tag, "height")};
    if (name == "path") return PathExtent(attribute(tag, "d").value_or("")).measure();
    throw std::runtime_error("<" + name + "> can not be part of a figure");
}

} // namespace

SvgDrawing readSvg(const std::string& text) {
    const std::size_t open = text.find("<svg");
    const std::size_t body = open == text.npos ? open : text.find('>', open);
    const std::size_t close = text.rfind("</svg>");
    if (body == text.npos || close == text.npos || close < body) throw std::runtime_error("this is no SVG drawing");
    SvgDrawing drawing;
    std::istringstream numbers(attribute(text.substr(open, body - open), "viewBox").value_or(""));
    Box& box = drawing.viewBox;
    if (!(numbers >> box.x >> box.y >> box.width >> box.height) || box.empty())
        throw std::runtime_error("the drawing has no viewBox of four numbers");
    drawing.shapes = text.substr(body + 1, close - body - 1);
    return drawing;
}

std::string writeSvg(const SvgDrawing& drawing) {
    const Box& box = drawing.viewBox;
    const std::string width = svgNumber(box.width);
    const std::string height = svgNumber(box.height);
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + width + "\" height=\"" + height + "\" viewBox=\"" +
           svgNumber(box.x) + " " + svgNumber(box.y) + " " + width + " " + height + "\">" + drawing.shapes + "</svg>";
}

Box extentOf(const std::string& shapes) {
    Box all;
    for (std::size_t open = shapes.find('<'); open != shapes.npos; open = shapes.find('<', open + 1)) {
        const std::string tag = shapes.substr(open + 1, shapes.find('>', open) - open - 1);
        const std::string name = tag.substr(0, tag.find_first_of(" /\n"));
        if (name.empty()) continue;
        if (attribute(tag, "transform")) throw std::runtime_error("a part of a figure can not have a transform");
        Box box = shapeExtent(name, tag);
        const double edge = attribute(tag, "stroke") ? std::max(1.0, number(tag, "stroke-width")) / 2 : 0;
        all = all.joined({box.x - edge, box.y - edge, box.width + 2 * edge, box.height + 2 * edge});
    }
    return all;
}

std::string svgNumber(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", value);
    std::string number = text;
    number.erase(number.find_last_not_of('0') + 1);
    if (number.back() == '.') number.pop_back();
    return number == "-0" ? "0" : number;
}
