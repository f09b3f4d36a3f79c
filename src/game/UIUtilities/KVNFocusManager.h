#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <string>
#include <vector>

namespace rt {
class KeyboardEvent;
}

namespace game {

// Moves the keyboard's focus through the named fields of a screen with the Tab key.
class KVNFocusManager : public rt::Owner {
public:
    KVNFocusManager(std::shared_ptr<rt::Sprite> container, std::vector<std::string> names);

    void activate(); // the first field gets the focus
    void deactivate();

private:
    void focusNext();
    void onKeyDown(rt::KeyboardEvent& event);
    void onFocusIn(rt::Event& event);

    std::shared_ptr<rt::Sprite> mContainer;
    std::vector<std::string> mNames;
    int mActive = -1; // before the first
};

} // namespace game
