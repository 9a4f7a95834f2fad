#pragma once

#include <functional>
#include <string>

// What an episode asks of the shell above it.
class Host {
public:
    virtual ~Host() = default;

    virtual void backBtn_Press() = 0;                        // takes the episode away and shows the menu
    virtual void trackScreen(const std::string& screentype) = 0;
    virtual void showPopup() = 0;

    virtual void closeGame() = 0;                            // once the player has agreed

    // A panel asks, with the look `what`; `then` follows if the player agrees. A running level stands still meanwhile.
    virtual void ask(const std::string& what, std::function<void()> then) = 0;
    virtual bool asks() const = 0; // it lies over the episode
};
