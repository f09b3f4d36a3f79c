/*
 * Gives a character the look of a named player. init() requests the look, and onLook() builds the
 * character from the answer before initExtraData() lets a subclass add its own parts.
 */
#include "game/Components/NPCManagerComponent/PlayerNPCObject.h"

#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/CharacterCustomization/Events/CharacterCustomizationEvents.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "game/QWBackend.h"

namespace game {

PlayerNPCObject::PlayerNPCObject(std::string id, std::string playerUserName, double scaleParam)
    : BaseNPCObject(std::move(id), scaleParam), mPlayerUserName(std::move(playerUserName))
{
}

void PlayerNPCObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    BaseNPCObject::init(std::move(desc), std::move(callback));
    ICharacterCustomizationManager& looks = *QWBackend::characterCustomization();
    // Listening starts before the request, so an answer that comes at once isn't missed.
    looks.addEventListener(CharacterCustomizationEvents::CHARACTER_LOOK_READY, this, &PlayerNPCObject::onLook);
    looks.requestCharacterLook(mPlayerUserName);
}

void PlayerNPCObject::onLook(CharacterLookReadyEvent& event)
{
    // Answers for other players arrive here too. One without a look changes nothing, and the
    // listener stays.
    if (event.userName != mPlayerUserName || !event.charLook) return;
    QWBackend::characterCustomization()->removeEventListener(CharacterCustomizationEvents::CHARACTER_LOOK_READY, this,
                                                             &PlayerNPCObject::onLook);
    initCharacterWithDesc(*event.charLook->description());
    initExtraData();
}

} // namespace game
