#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/events/Owner.h"

#include <string>

namespace game {

// A room in the world map's list: its picture, its name, and whether it can be entered.
class MapRoomItem : public rt::Owner, public IItemsContainerItem {
public:
    using Action = std::function<void(const std::string& roomName)>;

    // `onChosen` is called when the player taps a room that is open.
    MapRoomItem(std::string currentRoom, Action onChosen);

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;

    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mRoom; }
    const Buttons& buttons() const override { return mButtons; }

private:
    void showState();
    void showLock(const std::string& text);

    std::string mCurrentRoom;
    Action mOnChosen;
    ItemObject mRoom{std::string()};
    std::shared_ptr<rt::MovieClip> mClip;
    Buttons mButtons;
};

} // namespace game
