#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/events/Owner.h"

namespace game {

class ChapterEvent;
class IQuest;
class IQuestsBar;
class QuestCountdown;

// A quest on the bar: its picture, or its chapter's while the player has yet to begin that, a sign on
// what is new, and the time left of a daily quest.
class QuestsBarItem : public rt::Owner, public IItemsContainerItem {
public:
    static constexpr const char* COMING_SOON = "mockQuest"; // the entry after the last quest

    explicit QuestsBarItem(IQuestsBar& logic);
    ~QuestsBarItem() override;

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;

    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItem; }
    const Buttons& buttons() const override { return mButtons; }

private:
    void showComingSoon();
    void showQuest();
    void showChapterIcon(bool shown);
    void indicate(const char* indication, bool shown);
    void onChapterViewed(ChapterEvent& event);
    void onTap();
    void onLooksChanged();

    IQuestsBar& mLogic;
    ItemObject mItem{std::string()};
    IQuest* mQuest = nullptr; // none: coming soon
    std::shared_ptr<rt::MovieClip> mClip;
    Buttons mButtons;
    LoadedHandler mOnLoaded;
    std::unique_ptr<QuestCountdown> mCountdown;
};

} // namespace game
