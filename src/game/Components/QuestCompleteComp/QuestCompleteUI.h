#pragma once

#include "game/UIUtilities/KVNButton.h"
#include "runtime/loop/Loop.h"

namespace game {

class IQuest;

// A pop-up of the HUD that tells how a quest has ended. It goes by itself, or when it is closed.
class QuestCompleteUI : public rt::Owner {
public:
    QuestCompleteUI(std::shared_ptr<rt::MovieClip> clip, std::function<void()> onClosed);

    void activate(const IQuest& quest);
    void hideMessage();
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

protected:
    std::shared_ptr<rt::MovieClip> mClip;

private:
    void keepClearOfPlayer();

    KVNButton mCloseButton;
    std::function<void()> mOnClosed;
    rt::Timer mHideTimer;
    rt::Point mUsualPlace;
};

// The same for daily quests, which can also end by running out of time.
class DailyQuestUI : public QuestCompleteUI {
public:
    using QuestCompleteUI::QuestCompleteUI;
    void complete(const IQuest& quest) { show(quest, "complete", "expired"); }
    void expired(const IQuest& quest);

private:
    void show(const IQuest& quest, const char* sign, const char* otherSign);
};

} // namespace game
