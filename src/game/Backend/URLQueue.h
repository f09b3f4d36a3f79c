#pragma once

#include "game/Backend/PHPCommand.h"
#include "runtime/events/Owner.h"

#include <deque>
#include <functional>
#include <string_view>

namespace game {

// Sends commands one after another: the next one leaves when the reply has been handled.
// A command without a reply stops the queue for good.
class URLQueue : public rt::Owner {
public:
    using ReplyHandler = std::function<void(const PHPCommand&, std::string_view reply)>;

    explicit URLQueue(ReplyHandler handler) : mHandler(std::move(handler)) {}
    void fetchUrl(PHPCommand command);
    void clear() { mWaiting.clear(); } // the one in flight isn't recalled

private:
    void startNext();

    ReplyHandler mHandler;
    std::deque<PHPCommand> mWaiting;
    bool mInFlight = false;
};

} // namespace game
