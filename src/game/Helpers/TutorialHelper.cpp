/*
 * Keeps the tutorial's completion as a flag in the user data; the check answers false while there
 * is no storage, but the setter needs it.
 */
#include "game/Helpers/TutorialHelper.h"

#include "game/Backend/Core.h"
#include "game/Backend/UserStorage/UserStorage.h"

namespace game {

bool TutorialHelper::isTutorialComplete()
{
    return Core::userStorage() && Core::userStorage()->userData()["TUTORIAL_COMPLETE"].asBool();
}

void TutorialHelper::setTutorialComplete()
{
    Core::userStorage()->userData().set("TUTORIAL_COMPLETE", true);
    Core::userStorage()->userData().remove("TUTORIAL_STEP");
    Core::userStorage()->saveUserData();
}

} // namespace game
