/*
 * Lets a step wait for an event and, if asked, opens the room to clicks meanwhile. waitFor()
 * passes the global events to waitOn() as the source.
 */
#include "game/Controllers/Scripts/Listeners/EventListenerCommand.h"

#include "game/Renderer/HardwareRoomDisplay.h"

namespace game::scripts {
namespace {

// Gives the static functions of GlobalEvents the form of an object, which waitOn() takes.
struct GlobalBus {
    static rt::ListenerId listen(std::string_view type, const rt::Owner* owner, std::function<void(rt::Event&)> call)
    {
        return GlobalEvents::listen(type, owner, std::move(call));
    }
    static void unlisten(rt::ListenerId id) { GlobalEvents::unlisten(id); }
};

GlobalBus globalBus;

} // namespace

void EventListenerCommand::waitFor(std::string_view type, Accepts accepts, RoomClicks clicks)
{
    waitOn(globalBus, type, std::move(accepts), clicks);
}

void EventListenerCommand::begin(RoomClicks clicks)
{
    if (clicks == RoomClicks::whileWaiting) HardwareRoomDisplay::instance()->setClickEnabled(true);
}

void EventListenerCommand::end(RoomClicks clicks)
{
    // Comes before complete(), whose handler may start a step that wants the clicks on.
    if (clicks == RoomClicks::whileWaiting) HardwareRoomDisplay::instance()->setClickEnabled(false);
    complete();
}

} // namespace game::scripts
