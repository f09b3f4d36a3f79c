#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"

#include <functional>

namespace game {

// A window that its owner opens on the modal stack and closes again.
class IModalDialogWindow : public IMovieClipContainer {
public:
    virtual void setOnCloseHandler(std::function<void()> handler) = 0;
    virtual void activate() = 0;
    virtual void deactivate() = 0;
};

} // namespace game
