#include "game/Components/AvatarCustomizationComp/AvatarCustomization.h"

#include "game/Application/AppKernel.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Enums/GenderTypes.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game {

AvatarCustomization::AvatarCustomization()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_AVATAR_WINDOW_OPEN, this, &AvatarCustomization::onWindowOpen);
}

void AvatarCustomization::onWindowOpen()
{
    rt::runtime().loop->post(this, [] {
        CharacterCustomizationController& looks = *AppKernel::characterCustomization();
        if (looks.characterExists()) return;
        const auto male = looks.getCharacterLookByGender(GenderTypes::MALE);
        const auto female = looks.getCharacterLookByGender(GenderTypes::FEMALE);
        if (male && female) looks.saveCharacter("Citizen", looks.characterLook().gender(), *male, *female);
    });
}

} // namespace game
