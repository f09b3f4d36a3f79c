#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <deque>

namespace rt {
class Json;
}

namespace game {

class ChapterEvent;

// The window at the end of a chapter. It lets others finish first, such as what somebody says about
// the last quest. It hands out the chapter's rewards when it opens, and may take
// the player to another room when it closes.
class EndChapter : public rt::Owner {
public:
    EndChapter();

private:
    void onEndChapter(ChapterEvent& event);
    void onWindowsClosed();
    void openNext();
    void show(rt::MovieClip& window, const rt::Json& chapter);
    void onClosed();

    std::deque<int> mChapters; // that have ended; the first may be in the window
    ModalDialog mDialog;
};

} // namespace game
