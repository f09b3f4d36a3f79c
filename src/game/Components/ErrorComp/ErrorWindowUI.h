#pragma once

#include <functional>
#include <memory>
#include <string>

namespace rt {
class MovieClip;
}

namespace game {

class KVNButton;

// A window that tells of a failure and that the player can't get past: it has one button at most.
class ErrorWindowUI {
public:
    // Its texts are part of the symbol unless setTexts replaces them.
    explicit ErrorWindowUI(const std::string& symbol);
    ~ErrorWindowUI();

    void setTexts(const std::string& title, const std::string& message);
    // Without an action the button is hidden.
    void setButton(const std::string& name, std::function<void()> action);
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<KVNButton> mButton;
};

} // namespace game
