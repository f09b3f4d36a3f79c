#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <initializer_list>
#include <string_view>

namespace rt {
class Shape;
class Stage;
class TextField;
} // namespace rt

namespace game {

// A panel for developers at the bottom of the stage that collects lines. A click on its title
// bar folds it. There is one at a time.
class Output : public rt::Sprite {
public:
    static std::shared_ptr<Output> create(rt::Stage& stage, double textHeight = 155);
    ~Output() override;

    // The values, joined by commas. Shows the panel.
    static void trace(std::initializer_list<std::string_view> values);
    static void clear();
    static void toggleCollapse();

    static inline bool enabled = true;
    static inline bool autoExpand = true; // a new line unfolds the panel

private:
    explicit Output(double textHeight);
    void layOut(double stageWidth, double stageHeight);

    static inline Output* mInstance = nullptr;

    double mTextHeight;
    std::shared_ptr<rt::Sprite> mTitleBar;
    std::shared_ptr<rt::Shape> mBackground;
    std::shared_ptr<rt::TextField> mClearButton;
    std::shared_ptr<rt::TextField> mText;
};

} // namespace game
