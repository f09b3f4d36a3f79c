/*
 * Creates the dialog from the given symbol, opens it on request and tells the logic when it has
 * closed, whichever way that came about.
 */
#include "game/Components/QuestDetailsComp/QuestDetailsWindow.h"

#include "runtime/display/MovieClip.h"

namespace game {

QuestDetailsWindow::QuestDetailsWindow(IQuestDetails& logic, const std::string& symbol) : mLogic(logic)
{
    mDialog.create(symbol);
    mDialog.onClosed([this] { mLogic.closeQuestDetailsWindow(); });
}

void QuestDetailsWindow::open(bool closesOnTapOut) { mDialog.open({.closesOnTapOut = closesOnTapOut}); }

} // namespace game
