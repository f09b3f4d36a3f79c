#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "game/utils/GlobalEvents.h"

#include <string_view>

namespace game::scripts {

// Waits for one event. Whoever needs the player's taps on the room meanwhile gets them.
class EventListenerCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;

protected:
    enum class RoomClicks { asTheyAre, whileWaiting };
    using Accepts = std::function<bool(rt::Event&)>;

    // `Bus`: anything with listen and unlisten.
    template <class Bus>
    void waitOn(Bus& bus, std::string_view type, Accepts accepts, RoomClicks clicks = {})
    {
        begin(clicks);
        mListener = bus.listen(type, this, [this, &bus, accepts = std::move(accepts), clicks](rt::Event& event) {
            if (accepts && !accepts(event)) return;
            bus.unlisten(mListener);
            end(clicks);
        });
    }
    void waitFor(std::string_view type, Accepts accepts = nullptr, RoomClicks clicks = {});

private:
    static void begin(RoomClicks clicks);
    void end(RoomClicks clicks);

    rt::ListenerId mListener{};
};

} // namespace game::scripts
