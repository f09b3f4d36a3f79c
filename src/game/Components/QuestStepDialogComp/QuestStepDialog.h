#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <deque>
#include <string>

namespace game {

class StartInteractionEvent;

// What people of the story say while the player works on something for a quest. It is chosen when
// a step begins and said, one after the other, when a step has ended.
class QuestStepDialog : public rt::Owner {
public:
    QuestStepDialog();
    void closeQuestStepDialogWindow() { mDialog.close(); }

private:
    struct Speech {
        std::string narrator;
        std::string text;
        std::string buttonText;
    };
    void onStartInteraction(StartInteractionEvent& event);
    void showNext();
    void fitButton(rt::MovieClip& window) const;

    std::deque<Speech> mSpeeches; // the first is being said while the window is open
    ModalDialog mDialog;
};

} // namespace game
