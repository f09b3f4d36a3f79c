/*
 * Builds a fresh preview of the character's look each time the window-open event arrives and hands
 * it to the view, whose buttons call back into this class.
 */
#include "game/Components/ProfileComp/Profile.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/utils/GlobalEvents.h"

namespace game {

Profile::Profile() : mView(*this)
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_PROFILE_WINDOW_OPEN, this, &Profile::open);
}

void Profile::open()
{
    const auto look = AppKernel::characterCustomization()->characterLook().description();
    // With no look to draw, the window stays shut.
    if (!look) return;
    mPreview = std::make_shared<CharacterView>("", 1);
    mPreview->activate();
    mPreview->setDesc(*look);
    mView.activate(mPreview);
}

void Profile::rotateAvatar() { mPreview->rotateAnimation(); }

void Profile::avatarWindowOpen()
{
    // The profile is closed before the avatar window is asked for.
    profileWindowClose();
    GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_AVATAR_WINDOW_OPEN));
}

} // namespace game
