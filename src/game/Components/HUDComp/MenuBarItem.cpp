/*
 * Presents a button that already exists as an entry of the menu's list; the clip and the handler
 * passed in are not used.
 */
#include "game/Components/HUDComp/MenuBarItem.h"

#include "game/UIUtilities/KVNButton.h"

namespace game {

void MenuBarItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip>, LoadedHandler)
{
    mItem = itemData;
    mButtons = {itemData.as<const MenuEntry>()->button};
}

// Valid only after activate(), since front() needs a button in the list.
std::shared_ptr<rt::MovieClip> MenuBarItem::mc() const { return mButtons.front()->mc(); }

} // namespace game
