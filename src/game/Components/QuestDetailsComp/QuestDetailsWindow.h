#pragma once

#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// A window of the quest details, made for one showing.
class QuestDetailsWindow : public rt::Owner {
public:
    void open(bool closesOnTapOut);
    void deactivate() { mDialog.close(); } // closes it
    const std::shared_ptr<rt::MovieClip>& mc() const { return mDialog.mc(); }

protected:
    QuestDetailsWindow(IQuestDetails& logic, const std::string& symbol);

    IQuestDetails& mLogic;
    ModalDialog mDialog;
};

} // namespace game
