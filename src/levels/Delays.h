#pragma once

#include <functional>
#include <utility>
#include <vector>

// What happens after so many ticks of the running level, each with a count of its own.
class Delays {
public:
    void after(int ticks, std::function<void()> then) { steps_.push_back({ticks, std::move(then)}); }

    void clear() { steps_.clear(); }

    void tick() {
        std::vector<Step> due;
        for (Step& step : steps_) --step.ticks;
        for (auto step = steps_.begin(); step != steps_.end();) {
            if (step->ticks > 0) {
                ++step;
            } else {
                due.push_back(std::move(*step));
                step = steps_.erase(step);
            }
        }
        for (const Step& step : due) step.then();
    }

private:
    struct Step {
        int ticks;
        std::function<void()> then;
    };

    std::vector<Step> steps_;
};
