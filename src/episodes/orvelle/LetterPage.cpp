#include "episodes/orvelle/LetterPage.h"

#include <cmath>
#include <map>
#include <numbers>

namespace {

using Corners = std::vector<Point>;

// In the order in which they are written.
const std::map<char, std::vector<Corners>> letters{
    {'x', {{{-74, -100}, {74, 100}}, {{74, -100}, {-74, 100}}}},
    {'y', {{{-74, -100}, {0, -4}}, {{74, -100}, {0, -4}, {0, 100}}}},
    {'z', {{{-74, -100}, {74, -100}}, {{74, -100}, {-74, 100}}, {{-74, 100}, {74, 100}}}}};

constexpr double pace = 9;    // from point to point
constexpr double reach = 38;  // a finger may be so far from the line
constexpr int arrowEvery = 5; // points
constexpr int handRests = 12; // ticks at the end of its way, of which it goes a point a tick

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

std::vector<Point> pointsOf(const Corners& corners) {
    std::vector<Point> points{corners.front()};
    for (std::size_t i = 1; i < corners.size(); ++i) {
        const Point from = corners[i - 1];
        const Point to = corners[i];
        const int steps = static_cast<int>(distance(from, to) / pace);
        for (int step = 1; step <= steps; ++step)
            points.push_back({from.x + (to.x - from.x) * step / steps, from.y + (to.y - from.y) * step / steps});
    }
    return points;
}

} // namespace

void LetterPage::begin(char letter) {
    while (!children().empty()) children().back()->drop();
    strokes_.clear();
    for (const Corners& corners : letters.at(letter)) strokes_.push_back(pointsOf(corners));
    for (const auto& stroke : strokes_)
        for (const Point at : stroke) lay("LetterGround", at);
    stroke_ = 0;
    beginStroke();
}

Ref LetterPage::lay(const char* clip, Point at, double turned) {
    const Ref picture = addNew(clip, "");
    picture->x = at.x;
    picture->y = at.y;
    picture->rotation = turned;
    return picture;
}

void LetterPage::beginStroke() {
    for (const Ref& guide : guides_) guide->drop();
    guides_.clear();
    next_ = 0;
    ticks_ = 0;
    if (isTraced()) return;
    const std::vector<Point>& stroke = strokes_[stroke_];
    const auto guide = [&](const char* clip, std::size_t i) { // shows where it goes on
        const double turned = std::atan2(stroke[i + 1].y - stroke[i].y, stroke[i + 1].x - stroke[i].x);
        guides_.push_back(lay(clip, stroke[i], turned * 180 / std::numbers::pi));
    };
    for (std::size_t i = arrowEvery; i + 1 < stroke.size(); i += arrowEvery) guide("LetterArrow", i);
    guide("LetterStart", 0);
}

// A tap may skip some of the way, but not all of it.
void LetterPage::touch(Point at) {
    if (isTraced()) return;
    const Point here = fromStage(at);
    const std::vector<Point>& stroke = strokes_[stroke_];
    const std::size_t last = std::min(stroke.size(), next_ + stroke.size() / 2);
    std::size_t reached = next_;
    for (std::size_t i = next_; i < last; ++i)
        if (distance(stroke[i], here) < reach) reached = i + 1;
    for (; next_ < reached; ++next_) lay("LetterInk", stroke[next_]);
    if (next_ < stroke.size()) return;
    ++stroke_;
    beginStroke();
}

std::vector<Point> LetterPage::way() const {
    std::vector<Point> way;
    if (!isTraced())
        for (std::size_t i = next_; i < strokes_[stroke_].size(); ++i) way.push_back(toStage() * strokes_[stroke_][i]);
    return way;
}

void LetterPage::onEnter() {
    const Ref hand = parent()->child("hand");
    hand->visible = !isTraced();
    if (isTraced()) return;
    const std::vector<Point>& stroke = strokes_[stroke_];
    const std::size_t left = stroke.size() - next_;
    const std::size_t step = static_cast<std::size_t>(ticks_++);
    if (step >= left + handRests) ticks_ = 0;
    const Point at = hand->parent()->fromStage(toStage() * stroke[next_ + std::min(step, left - 1)]);
    hand->x = at.x;
    hand->y = at.y;
}
