#pragma once

#include <map>
#include <string>
#include <vector>

#include "pictures/Geometry.h"
#include "stage/Ref.h"

class Character;
class Level;

// Where bubbles hang, and who is seen where.
class Bubbles {
public:
    struct Cover {
        Box what;
        double matters;
    };

    explicit Bubbles(Level& level) : level_(level) {}

    bool isFree(const std::string& bubble); // it goes to the head of who wishes
    void place(const Ref& bubble, const Character& who) const;
    void showOnce();

private:
    std::vector<Cover> coveredBy(const Ref& bubble, const Character& who) const;

    Level& level_;
    std::map<std::string, bool> free_;
};
