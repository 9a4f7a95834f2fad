#pragma once

#include "episodes/brannock/BrannockLevel.h"

// The dressing table: a new gown, and from near, nails and make-up.
class Brannock_Step4 : public BrannockLevel {
public:
    Brannock_Step4();

protected:
    void init() override;
    void step() override;

private:
    struct Tool;
    struct MakeUp;

    void chooseDress();

    void offer(const std::string& tool);

    void openNails();
    void treat(int tool, const std::string& nail);
    void nextNail(int tool);
    void dryNails();
    void closeNails();

    void openMakeUp();
    void nextMakeUp(int tool);
    void makeUp(int tool);
    void closeMakeUp();

    void lookIntoMirror();

    std::string offered_;
    int blinks_ = 0; // ticks
    static const Tool tools_[];
    static const MakeUp makeUp_[];
};
