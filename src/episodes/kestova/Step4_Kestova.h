#pragma once

#include "episodes/kestova/KestovaLevel.h"

// The opening scene, which comes before Step1: two friends meet at the beach and go to fetch Quenby.
class Step4_Kestova : public KestovaLevel {
public:
    Step4_Kestova();

protected:
    void init() override;
};
