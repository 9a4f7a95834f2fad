#pragma once

#include <concepts>
#include <functional>
#include <initializer_list>
#include <utility>
#include <vector>

// What is to follow: a function, or several steps in a row: {quenby_.wears("cape"), mom_.asks("scissors")}.
class Then {
public:
    Then() = default;
    template <std::invocable Does>
    Then(Does does) : does_(std::move(does)) {}
    Then(std::initializer_list<Then> steps)
        : does_([all = std::vector<Then>(steps)] {
              for (const Then& step : all)
                  if (step) step();
          }) {}

    explicit operator bool() const { return bool(does_); }
    void operator()() const { does_(); }

private:
    std::function<void()> does_;
};
