#pragma once

#include "episodes/brannock/BrannockLevel.h"

// From near: a house of four cards, and three toys that go into it.
class Brannock_MiniStep : public BrannockLevel {
public:
    Brannock_MiniStep();

protected:
    void init() override;

private:
    void build(int part);
};
