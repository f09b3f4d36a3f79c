#include "game/Helpers/TutorialHelper.h"

#include "game/Backend/Core.h"
#include "game/Backend/UserStorage/UserStorage.h"

namespace game {

bool TutorialHelper::isTutorialComplete()
{
    return Core::userStorage() && Core::userStorage()->userData()["TUTORIAL_COMPLETE"].asBool();
}

} // namespace game
