#pragma once

#include <string>

namespace rt {
class Json;
}

namespace game {

class IQuestGoal;
class ItemData;
struct CraftingWindowItemData;

// What the windows about quests ask of their logic. What leads away from them closes them first.
class IQuestDetails {
public:
    virtual ~IQuestDetails() = default;
    virtual void closeQuestDetailsWindow() = 0;
    virtual void navigateToRoom(const std::string& roomName, const IQuestGoal& goal) = 0; // "Home": the player's own
    virtual void unlockGoal(const IQuestGoal& goal) = 0;
    virtual void openRogueWindow() = 0;
    virtual void openCraftingWindow(const CraftingWindowItemData& target) = 0;
    virtual void openInventoryWindow(const rt::Json& target) = 0; // {"cat", "itemId"}
    virtual void openStorageWindow(const std::string& itemId) = 0;
    virtual void openStoreWindow(const std::string& itemId) = 0;
    virtual void inviteFriends() = 0;
    virtual void askFriends(const ItemData& item) = 0;
    virtual void showItemInRoom(const std::string& id) = 0; // of an object or a gloom cell
    virtual void markChapterAsViewd(int chapterIndex) = 0;  // and begins the quest
    virtual void viewChapterInfo(int chapterIndex) = 0;
    virtual void viewQuestDetails(int chapterIndex) = 0;
    virtual void openAvatarCouture(const std::string& category) = 0;
    virtual const rt::Json& getChapterByIndex(int chapterIndex) const = 0; // null when there is none

    // The percentage now, which is remembered; and the one remembered before, for an animation
    // between the two when there was progress.
    virtual int getChapterPCT(int chapterIndex) = 0;
    virtual bool isProgressUpdate() const = 0;
    virtual int getLastChapterPCT() const = 0;
};

} // namespace game
