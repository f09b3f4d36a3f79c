#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <functional>
#include <string>

namespace game {

class InteractiveObject;

// Stand-in.
class InteractiveObjectTooltip : public rt::Owner {
public:
    explicit InteractiveObjectTooltip(InteractiveObject& object) {}
    void setClickHandler(std::function<void()> handler) {}
    void setTitle(const std::string& title) {}
    void setActivity(const std::string& activity) {}
    void setEnergy(const std::string& costItemId, double count) {}
    void setProgress(int current, int total) {}
    void setTimeToReset(int seconds) {}
    void updateDisplay() {}
    std::shared_ptr<rt::Sprite> mc() const { return nullptr; }
};

} // namespace game
