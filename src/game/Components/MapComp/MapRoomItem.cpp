/*
 * Shows one room as a cell of the map's list and hands its name to a callback when it is tapped.
 * activate() fills in the title, lets showState() pick between locked, current and open, and then
 * loads the thumbnail, which reports back through onLoaded. Only an open room that isn't the
 * current one gets a button, so the other cells can't be chosen. deactivate() gives the button up
 * again.
 */
#include "game/Components/MapComp/MapRoomItem.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Helpers/MapHelper.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

MapRoomItem::MapRoomItem(std::string currentRoom, Action onChosen)
    : mCurrentRoom(std::move(currentRoom)), mOnChosen(std::move(onChosen))
{
}

void MapRoomItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded)
{
    mRoom = itemData;
    mClip = itemMC ? std::move(itemMC) : Symbols::getSymbol("MapItemSymbol");
    if (const auto title = mClip->find<rt::TextField>("venueTitle.venueNameTF")) {
        // A room without data is shown under its id.
        const RoomData* room = QWBackend::rooms()->getRoomData(mRoom.itemId());
        Utilities::setDefaultTextFieldStyle(title.get());
        Utilities::fitTextToField(*title, room ? room->displayName() : mRoom.itemId());
    }
    showState();

    const auto folder = mClip->find<rt::Sprite>("imageFolder.imageContainer");
    const auto placeholder = folder->find("tmpImage");
    if (placeholder) placeholder->setAlpha(0.01); // keeps its size
    // The placeholder may be null, and is hidden only once the picture has arrived.
    IconLoader(folder, IconData::mapThumb(mRoom.itemId()), this, [this, placeholder, onLoaded = std::move(onLoaded)] {
        if (placeholder) placeholder->setVisible(false);
        if (onLoaded) onLoaded(*this);
    });
}

// The first matching case wins: a room locked by both quest and level shows just the quest
// message, and the current room is looked for only among those that aren't locked.
void MapRoomItem::showState()
{
    const std::string& name = mRoom.itemId();
    if (MapHelper::isDistrictQuestLocked(name))
        return showLock(StringsTranslator::getString(StringTable::MAP_ROOM_QUEST_LOCK));
    if (MapHelper::isDistrictLevelLocked(name)) {
        const unsigned level = QWBackend::rooms()->getRoomData(name)->minLevel();
        return showLock(StringsTranslator::getString(StringTable::MAP_ROOM_LVL_LOCK, {{"LEVEL", level}}));
    }
    if (name == mCurrentRoom) return mClip->gotoAndStop("mouseOver");
    const auto button = std::make_shared<KVNButton>(mClip);
    button->setClickHandler([this, name](rt::MouseEvent&) { mOnChosen(name); });
    mButtons.push_back(button);
}

void MapRoomItem::showLock(const std::string& text)
{
    // The frame changes first, as the children of a clip, the message among them, depend on the
    // frame it stands on.
    mClip->gotoAndStop("disabled");
    const auto message = mClip->find<rt::TextField>("locked.lockMessage");
    if (!message) return;
    message->setAutoSize("center");
    message->setHtmlText(text);
    Utilities::setTextFieldStyle(*message);
}

void MapRoomItem::deactivate()
{
    for (const auto& button : mButtons) button->deactivate();
    mButtons.clear();
}

} // namespace game
