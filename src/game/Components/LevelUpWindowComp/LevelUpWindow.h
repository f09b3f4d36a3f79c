#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class LevelData;
class UserLevelUpEvent;

// Congratulates the player on a new level.
class LevelUpWindow : public rt::Owner {
public:
    LevelUpWindow();

private:
    void onLevelUp(UserLevelUpEvent& event);
    void fill(const rt::MovieClip& clip, const LevelData& level);

    ModalDialog mWindow;
};

} // namespace game
