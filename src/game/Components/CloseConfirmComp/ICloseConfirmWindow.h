#pragma once

namespace game {

// What the buttons of the quit window do.
class ICloseConfirmWindow {
public:
    virtual ~ICloseConfirmWindow() = default;
    virtual void cancel() = 0;
    virtual void quit() = 0;
};

} // namespace game
