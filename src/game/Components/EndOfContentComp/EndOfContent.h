#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// Tells the player who has done all quests that the story will go on.
class EndOfContent : public rt::Owner {
public:
    EndOfContent();

private:
    void open();
    void showTexts(rt::MovieClip& window) const;
    void showLastChapter(rt::MovieClip& window);

    ModalDialog mDialog;
};

} // namespace game
