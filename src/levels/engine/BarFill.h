#pragma once

// Moves the happiness bar for a while after a good deed. A deed while it still runs does not lengthen
// it, and where it was in its step is carried into the next run.
class BarFill {
public:
    void start() { runs_ = true; }

    // Whether the bar takes a step in this tick.
    bool steps(int every, int window) {
        if (!runs_) return false;
        if (++ticks_ >= window) {
            ticks_ = 0;
            runs_ = false;
            return false;
        }
        const bool now = phase_ % every == 0;
        phase_ = now ? 1 : phase_ + 1;
        return now;
    }

private:
    bool runs_ = false;
    int ticks_ = 0;
    int phase_ = 0;
};
