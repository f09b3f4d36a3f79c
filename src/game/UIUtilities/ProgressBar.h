#pragma once

#include "runtime/events/Owner.h"

#include <memory>
#include <string>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

// A value of a total, drawn by a clip whose frames are the fill levels. The fill moves a frame
// at a time; a new total takes it once around.
class ProgressBar : public rt::Owner {
public:
    static constexpr const char* CURRENT_VALUE_FORMAT = "{current}";
    static constexpr const char* TOTAL_VALUE_FORMAT = "{total}";

    // The clip may hold an "effect" with the labels "start" and "end". Throws
    // std::invalid_argument for a text format without the current value.
    explicit ProgressBar(std::shared_ptr<rt::MovieClip> progressClip,
                         std::shared_ptr<rt::TextField> textField = nullptr, std::string textFormat = "");

    void activate();
    void deactivate();
    void setValues(unsigned current, unsigned total, bool showAnimation = true); // nothing for a total of 0

    unsigned currentValue() const { return mCurrentValue; }
    unsigned totalValue() const { return mTotalValue; }
    std::string text() const;

private:
    void onFrame();
    void showText();

    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::MovieClip> mEffect;
    std::shared_ptr<rt::TextField> mText;
    std::string mFormat;
    unsigned mCurrentValue = 0;
    unsigned mTotalValue = 0;
    int mDestination = 0; // a frame; beyond the last one while the fill has yet to go around
    int mDirection = 0;
};

} // namespace game
