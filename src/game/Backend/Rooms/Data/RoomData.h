#pragma once

#include "content/Rooms.h"
#include "game/Backend/Rooms/Data/ExpansionCost.h"
#include "game/BackendInterfaces/IRoomData.h"

namespace pugi {
class xml_node;
}

namespace game {

// One room of the world, as its element in the rooms file describes it. There is one for the
// whole run: what is changed in it is found again at the next visit.
class RoomData : public IRoomData {
public:
    // The element's document must outlive the room.
    explicit RoomData(const pugi::xml_node& element);

    bool isPrivate() const { return mRoomName.starts_with(content::SAFEHOUSE); } // every player's safehouse
    bool bossRoom() const override;
    bool available() const override { return mAvailable; }
    void setAvailable(bool available) { mAvailable = available; }
    const Table<DynamicPlacementObjectDesc>& objects() const override { return mObjects; }
    std::shared_ptr<DynamicPlacementObjectDesc> getObjectById(const std::string& id) const override;
    // Null as well when the object has no steps to offer, like a building.
    std::shared_ptr<InteractiveObjectDesc> getInteractiveObjectDesc(const std::string& id) const;
    void setObjectById(const std::string& id, std::shared_ptr<DynamicPlacementObjectDesc> description) override;
    const std::vector<std::string>& objectsThatMustBeLoadedPriorToJoin() const override { return mAwaitedObjects; }
    const std::string& roomType() const override { return mRoomType; }
    unsigned minLevel() const override { return mMinLevel; }
    const std::string& description() const override { return mDescription; }
    const std::string& displayName() const override { return mDisplayName; }
    const std::string& displayLocation() const override { return mDisplayLocation; }
    const std::string& roomName() const override { return mRoomName; }
    const std::string& dependsQuest() const override { return mDependsQuest; }
    rt::Point avatarStartPosTile() const override { return mAvatarStartPosTile; }
    unsigned roomWidth() const override { return mRoomWidth; }
    unsigned roomLength() const override { return mRoomLength; }
    const Table<InteractiveObjectDesc>& depletables() const override { return mDepletables; }
    const std::vector<ExpansionCost>& getExpansionCostsForCell(const std::string& cellId) const override;

    // The gloom cells that are open from the start; one empty id when the file names none.
    const std::vector<std::string>& openCells() const { return mOpenCells; }
    unsigned cellSize() const { return mCellSize; } // side of a gloom cell in tiles; 0: no gloom
    int resetTime() const { return mResetTime; }    // in seconds
    unsigned pixelWidth() const { return mPixelWidth; }
    unsigned pixelHeight() const { return mPixelHeight; }
    const std::string& visualType() const { return mVisualType; } // names the room's art

private:
    void readObjects(const pugi::xml_node& element);

    std::string mRoomName;
    std::string mRoomType;
    std::string mDisplayName;
    std::string mDisplayLocation;
    std::string mDependsQuest;
    std::string mDescription;
    std::string mVisualType;
    unsigned mMinLevel;
    unsigned mRoomWidth;
    unsigned mRoomLength;
    unsigned mCellSize;
    unsigned mPixelHeight;
    unsigned mPixelWidth;
    int mResetTime;
    rt::Point mAvatarStartPosTile;
    bool mAvailable = false;
    std::vector<std::string> mOpenCells;
    std::vector<std::string> mAwaitedObjects;
    Table<DynamicPlacementObjectDesc> mObjects;
    Table<InteractiveObjectDesc> mDepletables;
    std::map<std::string, std::vector<ExpansionCost>> mExpansionCosts;
};

} // namespace game
