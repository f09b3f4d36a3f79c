#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace rt {
class MovieClip;
}

namespace game {

class ExploreAreaWindowItem;
class ItemCount;
class KVNButton;
class OpenGloomRequestEvent;

// What it takes to clear a piece of the gloom, and the button that does it.
class ExploreAreaWindow : public rt::Owner {
public:
    ExploreAreaWindow();
    ~ExploreAreaWindow() override;

private:
    void onOpenRequest(OpenGloomRequestEvent& event);
    void open();
    void buyMissing(const std::string& itemId, int count);
    void unlock();
    void close();
    void showComplete();
    void closeComplete();

    std::string mCellId;
    std::function<void()> mOnBuyCB;
    std::vector<ItemCount> mCosts;

    std::shared_ptr<rt::MovieClip> mUIComponent; // null while closed
    std::shared_ptr<rt::MovieClip> mExploreCompleteWindow;
    std::vector<std::unique_ptr<KVNButton>> mButtons; // of the window that is open
    std::vector<std::unique_ptr<ExploreAreaWindowItem>> mCostItems;
};

} // namespace game
