#pragma once

#include "game/UIUtilities/KVNButton.h"

#include <vector>

namespace game {

// Buttons of which one is picked at a time.
class KVNRadioButton {
public:
    explicit KVNRadioButton(const std::vector<std::shared_ptr<rt::MovieClip>>& buttonClips);

    void activate(int selectedButton = -1);
    void deactivate();
    void addSelectHandler(std::function<void()> handler) { mSelectHandler = std::move(handler); } // after each click

    int currentPick() const { return mCurrentPick; } // -1: none
    void setCurrentPick(int index);                  // changes no look when there is no such button

private:
    void onSelect(const std::string& name);

    std::vector<std::unique_ptr<KVNButton>> mButtons;
    int mCurrentPick = -1;
    std::function<void()> mSelectHandler;
};

} // namespace game
