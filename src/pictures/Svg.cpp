#include "pictures/Svg.h"

#include <cctype>
#include <cstdlib>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {

constexpr double pi = 3.14159265358979323846;

// Numbers one after the other, with or without anything between them.
class Numbers {
public:
    explicit Numbers(const std::string& text) : at_(text.c_str()) {}
    Numbers(std::string&&) = delete;

    bool more() {
        while (*at_ == ' ' || *at_ == ',' || *at_ == '\n' || *at_ == '\t' || *at_ == '\r') ++at_;
        return *at_ != 0;
    }

    double next() {
        more();
        char* end = nullptr;
        const double value = std::strtod(at_, &end);
        if (end == at_) throw std::runtime_error("a shape lacks a number");
        at_ = end;
        return value;
    }

    // Of an arc, which may stand without a space before the next number.
    bool flag() {
        more();
        return *at_++ == '1';
    }

    char letter() { return std::isalpha(static_cast<unsigned char>(*at_)) ? *at_++ : '\0'; }

private:
    const char* at_;
};

class PathReader {
public:
    PathReader(const std::string& path, Shapes& shapes) : numbers_(path), shapes_(shapes) {}

    void read() {
        while (numbers_.more()) {
            if (const char letter = numbers_.letter()) command_ = letter;
            step();
        }
    }

private:
    Point point() {
        const double x = numbers_.next();
        return Point{x, numbers_.next()} + origin_;
    }

    void lineTo(Point to) { shapes_.line(pen_ = to); }

    void curveTo(Point first, Point second, Point to) {
        shapes_.curve(first, second, to);
        handle_ = second;
        pen_ = to;
    }

    void softTo(Point handle, Point to) {
        curveTo(pen_ + (handle - pen_) * (2.0 / 3), to + (handle - to) * (2.0 / 3), to);
        handle_ = handle;
    }

    void step() {
        const bool relative = std::islower(static_cast<unsigned char>(command_));
        const char command = static_cast<char>(std::toupper(static_cast<unsigned char>(command_)));
        origin_ = relative ? pen_ : Point{};
        // Where a curve goes on that follows another one of its kind.
        const bool follows = command == 'S' ? before_ == 'C' || before_ == 'S' : before_ == 'Q' || before_ == 'T';
        const Point onwards = follows ? pen_ * 2 - handle_ : pen_;
        before_ = command;
        switch (command) {
        case 'M':
            shapes_.move(start_ = pen_ = point());
            command_ = relative ? 'l' : 'L';
            break;
        case 'L': lineTo(point()); break;
        case 'H': lineTo({origin_.x + numbers_.next(), pen_.y}); break;
        case 'V': lineTo({pen_.x, origin_.y + numbers_.next()}); break;
        case 'C': {
            const Point first = point();
            const Point second = point();
            curveTo(first, second, point());
            break;
        }
        case 'S': {
            const Point second = point();
            curveTo(onwards, second, point());
            break;
        }
        case 'Q': {
            const Point handle = point();
            softTo(handle, point());
            break;
        }
        case 'T': softTo(onwards, point()); break;
        case 'A': arc(); break;
        case 'Z':
            shapes_.close();
            pen_ = start_;
            break;
        default: throw std::runtime_error(std::string("a path has an unknown command ") + command_);
        }
    }

    // In quarters at most, each drawn as a curve.
    void arc() {
        double rx = std::abs(numbers_.next());
        double ry = std::abs(numbers_.next());
        const Matrix turn = Matrix::placed({}, 1, 1, numbers_.next());
        const bool large = numbers_.flag();
        const bool sweep = numbers_.flag();
        const Point to = point();
        if (rx == 0 || ry == 0) return lineTo(to);

        const Point half = turn.inverse() * ((pen_ - to) * 0.5);
        const double far = std::hypot(half.x / rx, half.y / ry);
        if (far == 0) return;
        if (far > 1) {
            rx *= far;
            ry *= far;
        }
        const double off = std::sqrt(std::max(0.0, 1 / std::min(1.0, far * far) - 1)) * (large == sweep ? -1 : 1);
        const Point middle{off * half.y * rx / ry, -off * half.x * ry / rx};
        const Point centre = turn * middle + (pen_ + to) * 0.5;
        const auto angle = [&](Point p) { return std::atan2((p.y - middle.y) / ry, (p.x - middle.x) / rx); };
        const double from = angle(half);
        double way = angle(half * -1) - from;
        if (sweep && way < 0) way += 2 * pi;
        if (!sweep && way > 0) way -= 2 * pi;

        const int count = static_cast<int>(std::ceil(std::abs(way) / (pi / 2) - 1e-6));
        const double part = way / count;
        const double soft = 4.0 / 3 * std::tan(part / 4);
        const auto at = [&](double x, double y) { return turn * Point{x * rx, y * ry} + centre; };
        for (int i = 0; i < count; ++i) {
            const double a = from + i * part;
            const double b = a + part;
            curveTo(at(std::cos(a) - soft * std::sin(a), std::sin(a) + soft * std::cos(a)),
                    at(std::cos(b) + soft * std::sin(b), std::sin(b) - soft * std::cos(b)),
                    i + 1 == count ? to : at(std::cos(b), std::sin(b)));
        }
    }

    Numbers numbers_;
    Shapes& shapes_;
    char command_ = 'M';
    char before_ = 'M';
    Point pen_, start_, handle_, origin_;
};

Ink readInk(const std::string& text) {
    static const std::map<std::string, Ink> names{{"none", noInk}, {"black", 0}, {"white", 0xffffff}, {"azure", 0xf0ffff}};
    if (const auto named = names.find(text); named != names.end()) return named->second;
    if (text.starts_with('{') && text.ends_with('}'))
        for (std::size_t i = 0; i < dyeNames.size(); ++i)
            if (text.compare(1, text.size() - 2, dyeNames[i]) == 0) return ink(static_cast<Dye>(i));
    char* end = nullptr;
    const Ink colour = text.starts_with('#') ? static_cast<Ink>(std::strtoul(text.c_str() + 1, &end, 16)) : 0;
    if (!end || *end || (text.size() != 4 && text.size() != 7))
        throw std::runtime_error("\"" + text + "\" is no colour");
    if (text.size() == 7) return colour;
    return (colour >> 8 & 0xf) * 0x110000 + (colour >> 4 & 0xf) * 0x1100 + (colour & 0xf) * 0x11;
}

Matrix readTransform(const std::string& text) {
    Matrix all;
    for (std::size_t open = text.find('('), from = 0; open != text.npos; open = text.find('(', from)) {
        std::string name = text.substr(from, open - from);
        std::erase_if(name, [](char letter) { return !std::isalpha(static_cast<unsigned char>(letter)); });
        const std::size_t close = text.find(')', open);
        const std::string inside = text.substr(open + 1, close - open - 1);
        Numbers in(inside);
        from = close + 1;
        const double first = in.next();
        const auto next = [&in](double otherwise) { return in.more() ? in.next() : otherwise; };
        if (name == "translate") {
            all = all * Matrix::placed({first, next(0)});
        } else if (name == "scale") {
            all = all * Matrix::placed({}, first, next(first));
        } else if (name == "rotate") {
            const double x = next(0);
            const Point middle{x, next(0)};
            all = all * Matrix::placed(middle, 1, 1, first) * Matrix::placed(middle * -1);
        } else if (name == "matrix") {
            Matrix m{first};
            for (double* value : {&m.b, &m.c, &m.d, &m.dx, &m.dy}) *value = in.next();
            all = all * m;
        } else {
            throw std::runtime_error("a shape can not be moved by \"" + name + "\"");
        }
    }
    return all;
}

using Attributes = std::map<std::string, std::string>;

Attributes readAttributes(const std::string& tag) {
    Attributes all;
    for (std::size_t equals = tag.find('='); equals != tag.npos;) {
        const std::size_t name = tag.find_last_of(" \n\t\r", equals) + 1;
        const std::size_t end = tag.find(tag[equals + 1], equals + 2);
        if (end == tag.npos) throw std::runtime_error("a value has no end");
        all[tag.substr(name, equals - name)] = tag.substr(equals + 2, end - equals - 2);
        equals = tag.find('=', end);
    }
    return all;
}

class ShapeReader {
public:
    Shapes read(const std::string& text) {
        for (std::size_t open = text.find('<'); open != text.npos; open = text.find('<', open + 1)) {
            const std::string tag = text.substr(open + 1, text.find('>', open) - open - 1);
            const std::string name = tag.substr(0, tag.find_first_of(" /\n\t\r", 1));
            if (name == "/g") groups_.pop_back();
            else if (name[0] != '/' && name[0] != '!') readTag(name, readAttributes(tag), tag.ends_with('/'));
            if (groups_.empty()) throw std::runtime_error("a group ends that has not begun");
        }
        return std::move(shapes_);
    }

private:
    struct Group {
        Shapes::Style style;
        Matrix where;
    };

    void readTag(const std::string& name, const Attributes& tag, bool ends) {
        Group group = groups_.back();
        const auto number = [&tag](const char* key, double otherwise) {
            const auto found = tag.find(key);
            return found == tag.end() ? otherwise : std::atof(found->second.c_str());
        };
        const auto choose = [&tag](const char* key, auto& value, auto read) {
            if (const auto found = tag.find(key); found != tag.end()) value = read(found->second);
        };
        Shapes::Style& style = group.style;
        choose("fill", style.fill, readInk);
        choose("stroke", style.stroke, readInk);
        style.width = number("stroke-width", style.width);
        style.dash = number("stroke-dasharray", style.dash);
        style.opacity *= number("opacity", 1) * number("fill-opacity", 1);
        choose("fill-rule", style.evenOdd, [](const std::string& rule) { return rule == "evenodd"; });
        choose("stroke-linecap", style.ends, [](const std::string& ends) {
            return ends == "round" ? Shapes::Ends::Round : ends == "square" ? Shapes::Ends::Square : Shapes::Ends::Butt;
        });
        choose("stroke-linejoin", style.corners, [](const std::string& corners) {
            return corners == "round"   ? Shapes::Corners::Round
                   : corners == "bevel" ? Shapes::Corners::Bevel
                                        : Shapes::Corners::Mitre;
        });
        if (const auto found = tag.find("transform"); found != tag.end())
            group.where = group.where * readTransform(found->second);

        if (name == "g") {
            if (!ends) groups_.push_back(group);
            return;
        }
        const double x = number("x", 0), y = number("y", 0);
        const double width = number("width", 0), height = number("height", 0);
        if (name == "circle" || name == "ellipse") {
            const bool round = name == "circle";
            shapes_.ellipse({number("cx", 0), number("cy", 0)}, number(round ? "r" : "rx", 0), number(round ? "r" : "ry", 0));
        } else if (name == "rect") {
            const double rx = std::min(width / 2, number("rx", number("ry", 0)));
            rectangle({x, y, width, height}, rx, std::min(height / 2, number("ry", rx)));
        } else if (name == "path") {
            if (const auto path = tag.find("d"); path != tag.end()) PathReader(path->second, shapes_).read();
        } else {
            throw std::runtime_error("<" + name + "> can not be drawn");
        }
        shapes_.paint(style, group.where);
    }

    void rectangle(const Box& box, double rx, double ry) {
        const double right = box.x + box.width, bottom = box.y + box.height;
        constexpr double rest = 1 - 0.5522847498;
        shapes_.move({box.x + rx, box.y});
        shapes_.line({right - rx, box.y});
        if (rx > 0) shapes_.curve({right - rx * rest, box.y}, {right, box.y + ry * rest}, {right, box.y + ry});
        shapes_.line({right, bottom - ry});
        if (rx > 0) shapes_.curve({right, bottom - ry * rest}, {right - rx * rest, bottom}, {right - rx, bottom});
        shapes_.line({box.x + rx, bottom});
        if (rx > 0) shapes_.curve({box.x + rx * rest, bottom}, {box.x, bottom - ry * rest}, {box.x, bottom - ry});
        shapes_.line({box.x, box.y + ry});
        if (rx > 0) shapes_.curve({box.x, box.y + ry * rest}, {box.x + rx * rest, box.y}, {box.x + rx, box.y});
        shapes_.close();
    }

    std::vector<Group> groups_{{}};
    Shapes shapes_;
};

} // namespace

SvgDrawing readSvg(const std::string& text) {
    const std::size_t open = text.find("<svg");
    const std::size_t body = open == text.npos ? open : text.find('>', open);
    const std::size_t close = text.rfind("</svg>");
    if (body == text.npos || close == text.npos || close < body) throw std::runtime_error("this is no SVG drawing");
    const Attributes tag = readAttributes(text.substr(open, body - open));
    SvgDrawing drawing;
    std::istringstream numbers(tag.contains("viewBox") ? tag.at("viewBox") : "");
    Box& box = drawing.viewBox;
    if (!(numbers >> box.x >> box.y >> box.width >> box.height) || box.empty())
        throw std::runtime_error("the drawing has no viewBox of four numbers");
    if (const auto floor = tag.find("data-floor"); floor != tag.end()) drawing.floor = std::atof(floor->second.c_str());
    drawing.shapes = readShapes(text.substr(body + 1, close - body - 1));
    return drawing;
}

Shapes readShapes(const std::string& text) { return ShapeReader().read(text); }
