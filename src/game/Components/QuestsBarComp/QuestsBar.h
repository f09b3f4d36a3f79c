#pragma once

#include "game/Components/QuestsBarComp/IQuestsBar.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <vector>

namespace rt {
class MovieClip;
}

namespace game {

class NewQuestsAvailable;
class QuestsBarUIBase;

// The quests that the player can work on, always at hand on the HUD. After the last one there is an
// entry that tells of more to come.
class QuestsBar : public rt::Owner, public IQuestsBar {
public:
    explicit QuestsBar(std::shared_ptr<rt::MovieClip> bar);
    ~QuestsBar() override;

    void setVisible(bool visible) override;
    void questInteraction(IQuest& quest) override;
    void endOfContentInteraction() override;
    void close() override;
    void open() override;
    bool isOpen() const override;

private:
    void onNewQuest(NewQuestsAvailable& event);
    void onTutorialComplete();
    void onNoMoreQuests();
    bool add(IQuest& quest); // false when it is there, or complete
    void remove(IQuest& quest);
    void showList();

    std::vector<IQuest*> mQuests; // as shown
    bool mIsContentComplete = false;
    std::unique_ptr<QuestsBarUIBase> mView;
};

} // namespace game
