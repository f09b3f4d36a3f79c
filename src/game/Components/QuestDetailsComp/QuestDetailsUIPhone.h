#pragma once

#include "game/Components/HUDComp/HiddenHud.h"
#include "game/Components/QuestDetailsComp/QuestDetailsUI.h"

namespace game {

// The same on phones: it takes the HUD's place, and a list of goals that is longer than the screen
// is dragged up and down.
class QuestDetailsUIPhone : public QuestDetailsUI {
public:
    explicit QuestDetailsUIPhone(IQuestDetails& logic);
    void activate(IQuest& quest, const rt::Json& chapter) override;

private:
    void addCloseButtons() override { addCloseButton("closeButton"); }
    std::string goalsPath() const override { return "scrollContainer."; }
    std::string narratorPath() const override { return "narrator"; }
    void grow(double height) override;

    const HiddenHud mHiddenHud;
    double mLargestGrowth = 0; // until the window fills the screen
};

} // namespace game
