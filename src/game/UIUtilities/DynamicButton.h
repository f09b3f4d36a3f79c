#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"

#include <string>

namespace game {

// The clip of a button made from a skin, with a text of its own.
class DynamicButton : public IMovieClipContainer {
public:
    // `skin`: a symbol's full name. With `resize` it grows to hold its text. Throws
    // std::invalid_argument when the skin lacks a part.
    DynamicButton(const std::string& skin, const std::string& name, const std::string& displayName = "",
                  bool resize = false);

    std::shared_ptr<rt::Sprite> mc() const override { return mButton; }

private:
    std::shared_ptr<rt::Sprite> mButton;
};

} // namespace game
