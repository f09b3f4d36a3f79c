#pragma once

#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/Components/QuestDetailsComp/IQuestDetailsWindow.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class ChapterDetailsUI : public rt::Owner, public IQuestDetailsWindow {
public:
    explicit ChapterDetailsUI(IQuestDetails& logic) {}
    void activate(int chapterIndex, const rt::Json& chapter, bool firstTimeChapterView, bool isPageNavigation = false)
    {
    }
    void deactivate() override {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
};

} // namespace game
