/*
 * Keeps the current look of the player's character and sorts the available clothes into lists by
 * type and gender. init() must run first, because characterLook() dereferences the look that it
 * loads. A save goes to the backend, and the look held here changes when the save event comes
 * back; then GlobalEvents tells the others.
 */
#include "game/Controllers/CharacterCustomizationController.h"

#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/CharacterCustomization/Events/CharacterCustomizationEvents.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Enums/GenderTypes.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <utility>

namespace game {

void CharacterCustomizationController::init()
{
    ICharacterCustomizationManager& looks = *QWBackend::characterCustomization();
    looks.addEventListener(CharacterCustomizationEvents::SAVE_CHARACTER_EVENT, this,
                           &CharacterCustomizationController::onSaveCharacter);
    mCharacterLook = looks.localCharacterLook();
    // Noted before the base look takes the empty place, since afterwards the pointer no longer
    // tells whether there is a character.
    mCharacterExists = mCharacterLook != nullptr;
    if (!mCharacterExists) mCharacterLook = looks.baseCharLook();
    for (ClothingItemData* item : QWBackend::items()->getAvailableItemsByType<ClothingItemData>())
        getClothingItems(item->type(), item->isMaleItem() ? GenderTypes::MALE : GenderTypes::FEMALE).push_back(item);
}

void CharacterCustomizationController::saveCharacter(const std::string& characterName, const std::string& gender,
                                                     const CharacterDescription& maleDesc,
                                                     const CharacterDescription& femaleDesc)
{
    // The look carries the descriptions of both genders, along with the chosen one.
    rt::Json look = rt::Json::object(
        {{"gender", gender}, {GenderTypes::MALE, maleDesc.data()}, {GenderTypes::FEMALE, femaleDesc.data()}});
    QWBackend::characterCustomization()->requestSaveCharacter(characterName,
                                                              std::make_shared<const CharLookData>(std::move(look)));
}

CharacterDescription CharacterCustomizationController::getCharacterLookByGender(const std::string& gender) const
{
    if (const auto own = mCharacterLook->getCharDescByGender(gender)) return *own;
    // value() throws when there is nothing in it, so the base look must describe every gender that
    // is asked for.
    return QWBackend::characterCustomization()->baseCharLook()->getCharDescByGender(gender).value();
}

void CharacterCustomizationController::onSaveCharacter(SaveCharacterEvent& event)
{
    mCharacterLook = event.characterLook;
    // exchange sets the flag and returns what it was: false at the first save, so isNew is true
    // once. Listeners of both events already find characterExists() true.
    const bool isNew = !std::exchange(mCharacterExists, true);
    GlobalEvents::dispatch(CHAR_LOOK_CHANGE_EVENT);
    if (isNew) GlobalEvents::dispatch(CHAR_CREATED_EVENT);
}

} // namespace game
