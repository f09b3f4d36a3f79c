/*
 * Keeps one button of a group picked. A click goes through onSelect, which looks buttons up by
 * clip name and then tells the handler, while setCurrentPick works by index and tells nobody.
 */
#include "game/UIUtilities/KVNRadioButton.h"

namespace game {

KVNRadioButton::KVNRadioButton(const std::vector<std::shared_ptr<rt::MovieClip>>& buttonClips)
{
    for (const auto& clip : buttonClips) {
        KVNButton& button = *mButtons.emplace_back(std::make_unique<KVNButton>(clip));
        button.setClickHandler([this, &button](rt::MouseEvent&) { onSelect(button.name()); });
    }
}

void KVNRadioButton::activate(int selectedButton)
{
    for (const auto& button : mButtons) {
        button->activate();
        button->unPick();
    }
    setCurrentPick(selectedButton);
}

void KVNRadioButton::deactivate()
{
    for (const auto& button : mButtons) button->deactivate();
}

void KVNRadioButton::setCurrentPick(int index)
{
    // Cleared before the range check, so the default -1 of activate ends with no pick; activate
    // has already unpicked the buttons by then.
    mCurrentPick = -1;
    if (index < 0 || index >= std::ssize(mButtons)) return;
    for (const auto& button : mButtons) button->unPick();
    mButtons[static_cast<std::size_t>(index)]->pick();
    mCurrentPick = index;
}

// Clips of the same name are picked together.
void KVNRadioButton::onSelect(const std::string& name)
{
    for (std::size_t i = 0; i < mButtons.size(); ++i) {
        if (mButtons[i]->name() == name) {
            mButtons[i]->pick();
            // With clips of one name at 0 and 2, both look picked and the index ends as 2.
            mCurrentPick = static_cast<int>(i);
        } else {
            mButtons[i]->unPick();
        }
    }
    if (const auto handler = mSelectHandler) handler();
}

} // namespace game
