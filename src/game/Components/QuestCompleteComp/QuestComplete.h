#pragma once

#include "game/Components/QuestCompleteComp/QuestCompleteUI.h"

#include <vector>

namespace game {

// Tells of the quests that have ended, one at a time, the latest first, and never over a window.
class QuestComplete : public rt::Owner {
public:
    QuestComplete(std::shared_ptr<rt::MovieClip> popUp, std::shared_ptr<rt::MovieClip> dailyPopUp);

private:
    struct Ended {
        const IQuest* quest;
        bool hasExpired; // or is complete
    };

    void add(Ended ended);
    void showUnlessWindows();
    void showNext();
    void onClosed();
    void onRoomLoaded();
    void onWindowsClosed();

    QuestCompleteUI mPopUp;
    DailyQuestUI mDailyPopUp;
    QuestCompleteUI* mShown = nullptr; // one of them
    std::vector<Ended> mWaiting;
    bool mWaitsForWindows = false;
};

} // namespace game
