#pragma once

#include "runtime/events/Owner.h"

#include <memory>
#include <string>

namespace rt {
class MovieClip;
}

namespace game {

class ItemStorageEvent;
class KVNButton;

// A button of the player's own safehouse that takes what waits in storage: the item that was told last.
class ItemStorage : public rt::Owner {
public:
    explicit ItemStorage(std::shared_ptr<rt::MovieClip> clip);
    ~ItemStorage() override;

private:
    void onStorageUpdate(ItemStorageEvent& event);
    void showWhereUsable();

    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<KVNButton> mButton; // null while nothing waits
    std::string mItemId;
};

} // namespace game
