#pragma once

#include <memory>
#include <string>
#include <vector>

#include "levels/engine/Pick.h"
#include "stage/Ref.h"
#include "stage/Tween.h"

class Clip;

// What the player has on the pointer: the drag twin of a thing or of a character. One press takes it,
// the next one puts it down.
class Carrying {
public:
    explicit Carrying(Clip& level) : level_(level) {}

    bool isEmpty() const { return thing_.empty(); }
    bool isFlying() const { return !flight_.empty(); }
    bool keeps() const { return pick_.keeps; }
    // The name of the thing, or `herself` of a character: then `twin` tells whose.
    const std::string& thing() const { return thing_; }
    const std::string& twin() const { return pick_.twin; }

    // `origin` is where the thing lies; nobody if it comes from nowhere or stays as it is.
    void take(const Pick& pick, const Ref& origin);
    // It is where it belongs. What has been delivered does not come back by itself.
    void deliver();
    // Back to where it came from, in 0.4 seconds; until then nothing else can be taken.
    void flyBack();
    // Back at once.
    void putBack();

private:
    Clip& level_;
    Pick pick_;
    std::string thing_;
    Ref origin_;
    std::vector<std::shared_ptr<Tween>> flight_;
};
