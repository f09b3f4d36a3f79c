#pragma once

#include "game/Backend/PHPCommand.h"
#include "runtime/events/Owner.h"
#include "runtime/loop/Loop.h"

#include <deque>
#include <functional>
#include <string_view>

namespace game {

class Content;

// Sends commands one after another: the next one leaves when the reply has been handled.
// A command without a reply stops the queue for good.
class URLQueue : public rt::Owner {
public:
    using ReplyHandler = std::function<void(const PHPCommand&, std::string_view reply)>;

    explicit URLQueue(ReplyHandler handler);
    void fetchUrl(PHPCommand command);
    void clear() { mWaiting.clear(); } // the one in flight isn't recalled

    bool hasWaiting() const { return !mWaiting.empty(); } // behind the one in flight
    bool isSending() const { return mInFlight && !mHasGivenUp; }

private:
    void startNext();
    void received(const PHPCommand& command, const Content& reply);
    void endSilence();

    ReplyHandler mHandler;
    std::deque<PHPCommand> mWaiting;
    bool mInFlight = false;
    bool mHasGivenUp = false;
    rt::Timer mSilence; // since the command in flight left
};

} // namespace game
