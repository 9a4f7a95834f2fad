#pragma once

#include <memory>

class Clip;

// A light handle to a clip that may be gone or never have been there. Whatever is done to nobody has
// no effect, so "where present" needs no test.
//
// It keeps the clip alive. Hold one as a member only for what the holder itself takes off and puts
// back; look children up by name whenever they are needed.
class Ref {
public:
    Ref() = default;
    Ref(std::shared_ptr<Clip> clip) : clip_(std::move(clip)) {}

    explicit operator bool() const { return clip_ != nullptr; }
    Clip* operator->() const { return &get(); }
    Clip& operator*() const { return get(); }
    const std::shared_ptr<Clip>& shared() const { return clip_; }

    friend bool operator==(const Ref&, const Ref&) = default;

private:
    Clip& get() const;

    std::shared_ptr<Clip> clip_;
};
