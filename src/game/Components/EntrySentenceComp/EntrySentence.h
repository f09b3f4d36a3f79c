#pragma once

#include "runtime/loop/Loop.h"

#include <memory>
#include <string>
#include <vector>

namespace rt {
class TextField;
}

namespace game {

// Something to read while the game downloads: one sentence after another on the splash screen.
class EntrySentence : public rt::Owner {
public:
    EntrySentence();

    void activate(std::shared_ptr<rt::TextField> textField);
    void deactivate();

private:
    void showNext();

    std::vector<std::string> mSentences;
    std::size_t mNext = 0;
    std::shared_ptr<rt::TextField> mTextField;
    rt::Timer mTimer;
};

} // namespace game
