#include "platform/TickClock.h"

#include <gtest/gtest.h>

TEST(TickClockTest, KeepsTimeAndForgetsASleep) {
    TickClock clock(25, 1000);
    const struct {
        std::uint64_t now;
        int due;
        int wait;
    } moments[] = {
        {1000, 1, 40}, // at once
        {1039, 0, 1},
        {1045, 1, 35}, // a little late: the next one is not
        {1080, 1, 40},
        {1205, 3, 35}, // three have been missed
        {9205, 3, 35}, // the machine slept
        {9240, 1, 40},
    };
    for (const auto& moment : moments) {
        EXPECT_EQ(clock.due(moment.now), moment.due) << moment.now;
        EXPECT_EQ(clock.untilNext(moment.now), moment.wait) << moment.now;
    }
}
