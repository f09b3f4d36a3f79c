#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"

#include <string>

namespace rt {
class DisplayObject;
class MovieClip;
class TextField;
} // namespace rt

namespace game {

// A text beside the pointer. The background grows with it; long texts wrap.
class GenericTooltip : public IMovieClipContainer {
public:
    GenericTooltip() : GenericTooltip("DynamicTooltipSymbol") {}
    ~GenericTooltip() override;

    void setForceMultiLine(bool force) { mForceMultiLine = force; } // for the texts set afterwards
    virtual void setText(const std::string& text);
    std::string text() const;
    std::shared_ptr<rt::Sprite> mc() const override;

protected:
    explicit GenericTooltip(const std::string& symbol);
    void write(rt::TextField& field, const std::string& text) const;
    void fitBackground(const rt::TextField& lowest, double width); // of its texts

    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::TextField> mToolTip;

private:
    std::shared_ptr<rt::DisplayObject> mBackground;
    bool mForceMultiLine = false;
};

} // namespace game
