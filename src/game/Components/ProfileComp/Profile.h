#pragma once

#include "game/Components/ProfileComp/IProfile.h"
#include "game/Components/ProfileComp/ProfileUI.h"

namespace game {

// The player's character beside what he owns. Only pages of the news and scripts open it.
class Profile : public rt::Owner, public IProfile {
public:
    Profile();

    void rotateAvatar() override;
    void profileWindowClose() override { mView.deactivate(); }
    void avatarWindowOpen() override;

private:
    void open();

    ProfileUI mView;
    std::shared_ptr<CharacterView> mPreview; // while the window is open
};

} // namespace game
