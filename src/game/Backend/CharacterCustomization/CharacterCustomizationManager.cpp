/*
 * Keeps the characters' names and looks by user name. A request is answered from mCharacters or
 * sent to the server, whose reply is stored there first; both ways end in announce, so listeners
 * get the same event. The local player's entry is the one under the authentication manager's
 * current user name, and saving replaces it before the server is told.
 */
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/CharacterCustomization/Events/CharacterCustomizationEvents.h"
#include "game/Backend/CharacterCustomization/PHP/CharacterCustomizationPHP.h"
#include "game/Backend/CharacterCustomization/PHP/loadCharacterMessage.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "runtime/Runtime.h"

#include <stdexcept>

namespace game {

void CharacterCustomizationManager::onInitManager()
{
    // Else the player would make a new character, and it would take the place of the saved one.
    const Character* player = findLocalCharacter();
    // BaseManager::checkDataLoaded catches this, reports it and leaves the manager unready. A
    // player without an entry passes, since only an unreadable look is an error here.
    if (player && player->isBroken) throw std::runtime_error("the player's look can't be read");
    const rt::Json& clothes = Core::contentLoader()->getJsonFileContent("Items/clothes.json");
    for (const auto& [id, record] : clothes["items"].members())
        Core::items()->addItemDefintion(std::make_unique<ClothingItemData>(id, record));
}

void CharacterCustomizationManager::requestCharacterLook(const std::string& userName)
{
    if (mCharacters.contains(userName))
        rt::runtime().loop->post(this, [this, userName] { announce(userName); });
    else
        PHPLayer::fetchUrl(CharacterCustomizationPHP::buildRequestCharacterLookURL(userName));
}

void CharacterCustomizationManager::handle_loadCharacter(const loadCharacterMessage& reply)
{
    // A broken look is stored as well, with its flag; that is how onInitManager can notice it.
    mCharacters[reply.username] = {reply.characterName, reply.characterLook, reply.isBroken};
    announce(reply.username);
}

void CharacterCustomizationManager::announce(const std::string& userName)
{
    // The entry must exist, as it does for both callers: operator[] would add an empty one and
    // announce that.
    const Character& character = mCharacters[userName];
    dispatchEvent(CharacterLookReadyEvent(userName, character.name, character.look));
}

// What listeners tell the server travels in the same transaction.
void CharacterCustomizationManager::requestSaveCharacter(const std::string& characterName,
                                                         std::shared_ptr<const CharLookData> look)
{
    // Stored before the event goes out, so a listener that asks for the local look gets the new
    // one. No answer is awaited.
    mCharacters[Core::authentication()->getUsername()] = {characterName, look};
    {
        // The transaction lasts to the closing brace, so the dispatch must stay inside the block,
        // while the metrics are reported after it.
        const Transaction transaction;
        // `look` is dereferenced here and must not be null.
        PHPLayer::fetchUrl(CharacterCustomizationPHP::buildSaveCharacterURL(characterName, look->jsonString()));
        dispatchEvent(SaveCharacterEvent(characterName, look));
    }
    Core::swrveMetrics()->reportCharacterSaved();
}

const rt::Json& CharacterCustomizationManager::getNPCLook(const std::string& visualType) const
{
    std::string name = visualType;
    const std::string_view mark = InteractiveObjectDesc::NPC_MARK;
    // Cuts out only the first mark, wherever it stands. If the mark were "npc_", "npc_smith" would
    // be looked up as "smith"; a name without it is used as it is.
    if (const std::size_t at = name.find(mark); at != std::string::npos) name.erase(at, mark.size());
    return Core::contentLoader()->getJsonFileContent("npcs.json")[name];
}

const CharacterCustomizationManager::Character* CharacterCustomizationManager::findLocalCharacter() const
{
    const auto found = mCharacters.find(Core::authentication()->getUsername());
    // Null as long as nothing has been loaded or saved under the current user name; the two
    // getters below turn that into a null look and an empty name.
    return found == mCharacters.end() ? nullptr : &found->second;
}

std::shared_ptr<const CharLookData> CharacterCustomizationManager::localCharacterLook() const
{
    const Character* character = findLocalCharacter();
    return character ? character->look : nullptr;
}

std::string CharacterCustomizationManager::localCharacterName() const
{
    const Character* character = findLocalCharacter();
    return character ? character->name : "";
}

std::shared_ptr<const CharLookData> CharacterCustomizationManager::baseCharLook() const
{
    // Builds a new object at each call, so callers don't share it.
    return std::make_shared<const CharLookData>(Core::contentLoader()->getJsonFileContent("baseCharLook.json"));
}

} // namespace game
