#pragma once

#include <string>

// What an episode asks of the shell above it.
class Host {
public:
    virtual ~Host() = default;

    virtual void backBtn_Press() = 0;                        // takes the episode away and shows the menu
    virtual void trackScreen(const std::string& screentype) = 0;
    virtual void showPopup() = 0;

    virtual void closeGame() = 0;                            // once the player has agreed

    // A question lies over the episode.
    virtual bool asks() const = 0;
};
