#pragma once

#include "runtime/events/Owner.h"

#include <memory>

namespace rt {
class DisplayObject;
class MovieClip;
} // namespace rt

namespace game {

class IQuest;

// What a quest's window says about it: title and summary. Pointing at the light bulb shows the hint
// in place of the summary; a quest without one has no bulb.
class QuestTexts : public rt::Owner {
public:
    QuestTexts(const rt::MovieClip& window, const IQuest& quest);

private:
    void showHint(bool shown);

    std::shared_ptr<rt::MovieClip> mHint;
    std::shared_ptr<rt::DisplayObject> mSummaryText, mHintText;
};

} // namespace game
