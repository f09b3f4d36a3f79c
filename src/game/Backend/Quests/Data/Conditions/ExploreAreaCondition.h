#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"

namespace game {

class getRoomOpenCellsEvent;

// A piece of the safehouse's ground, or any, has been cleared of the gloom.
class ExploreAreaCondition : public BaseCondition {
public:
    static constexpr const char* ANY = "ANY";

    explicit ExploreAreaCondition(const ConditionSource& source) : BaseCondition(source) {}
    std::string cellId() const { return attribute("cellId"); } // column, "x", row; or ANY
    bool isArrowVisible() const { return !attributeIs("isArrowVisible", "false"); }

protected:
    void measure() override;
    void listen() override;

private:
    void onOpenCells(const getRoomOpenCellsEvent& event);
};

} // namespace game
