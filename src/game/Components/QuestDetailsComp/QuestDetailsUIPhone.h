#pragma once

#include "game/Components/QuestDetailsComp/QuestDetailsUI.h"

namespace game {

// Stand-in.
class QuestDetailsUIPhone : public QuestDetailsUI {
public:
    using QuestDetailsUI::QuestDetailsUI;
};

} // namespace game
