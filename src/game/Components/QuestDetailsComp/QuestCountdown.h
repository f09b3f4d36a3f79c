#pragma once

#include "runtime/loop/Loop.h"

#include <functional>
#include <memory>

namespace rt {
class TextField;
}

namespace game {

class IQuest;

// Shows how long a daily quest can still be played, as a clock. `onChanged`: after each second.
class QuestCountdown : public rt::Owner {
public:
    QuestCountdown(std::shared_ptr<rt::TextField> text, const IQuest& quest, std::function<void()> onChanged = nullptr);

private:
    void show();

    std::shared_ptr<rt::TextField> mText;
    const IQuest& mQuest;
    std::function<void()> mOnChanged;
    rt::Timer mTimer;
};

} // namespace game
