#pragma once

#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/Components/QuestDetailsComp/IQuestDetailsWindow.h"
#include "runtime/events/Owner.h"

namespace game {

class IQuest;

// Stand-in. The chapter is null for a quest without one.
class QuestDetailsUI : public rt::Owner, public IQuestDetailsWindow {
public:
    explicit QuestDetailsUI(IQuestDetails& logic) {}
    virtual void activate(IQuest& quest, const rt::Json& chapter) {}
    void deactivate() override {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
};

} // namespace game
