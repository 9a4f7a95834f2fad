#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "pictures/PictureBook.h"
#include "stage/ClipPlan.h"

// Makes a clip anew with other words, and with it all clips that it is made of: the same about somebody else.
class Rewording {
public:
    using FindClip = std::function<std::shared_ptr<const ClipPlan>(const std::string&)>;

    // What is to be replaced, one whole word or several, by what.
    Rewording(std::map<std::string, std::string> with, const PictureBook& pictures, FindClip findClip)
        : with_(std::move(with)), pictures_(pictures), findClip_(std::move(findClip)) {}

    std::string of(const std::string& text) const;
    // The same one, if none of the words is in it.
    std::shared_ptr<const ClipPlan> of(const std::shared_ptr<const ClipPlan>& plan);
    bool reword(Placement& child); // whether any of the words is in it

private:
    bool reword(std::string& text) const;
    bool reword(Address& address) const;
    bool reword(Script& script) const;
    bool reword(Test& test) const;

    std::map<std::string, std::string> with_;
    const PictureBook& pictures_;
    FindClip findClip_;
    std::map<std::shared_ptr<const ClipPlan>, std::shared_ptr<const ClipPlan>> done_;
};
