#pragma once

#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/Components/QuestDetailsComp/IQuestDetailsWindow.h"
#include "runtime/events/Owner.h"

namespace game {

class IQuest;

// Stand-in.
class CommunityQuestDetailsUI : public rt::Owner, public IQuestDetailsWindow {
public:
    explicit CommunityQuestDetailsUI(IQuestDetails& logic) {}
    void activate(IQuest& quest) {}
    void deactivate() override {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
};

} // namespace game
