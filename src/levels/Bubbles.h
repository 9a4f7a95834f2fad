#pragma once

#include <map>
#include <string>

#include "stage/Ref.h"

class Character;
class Level;

// Where bubbles hang, and who is seen where.
class Bubbles {
public:
    explicit Bubbles(Level& level) : level_(level) {}

    bool isFree(const std::string& bubble); // it goes to the head of who wishes
    void place(const Ref& bubble, const Character& who) const;
    void showOnce();

private:
    Level& level_;
    std::map<std::string, bool> free_;
};
