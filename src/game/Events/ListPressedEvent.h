#pragma once

#include "runtime/events/Event.h"

namespace rt {
class DisplayObject;
}

namespace game {

// A finger rests on an entry of a list, or has tapped it. Such entries show as copies, which no pointer enters or
// leaves.
class ListPressedEvent : public rt::Event {
public:
    static constexpr const char* LIST_PRESSED = "LIST_PRESSED";

    explicit ListPressedEvent(const rt::DisplayObject* part = nullptr) : Event(LIST_PRESSED), mPart(part) {}
    const rt::DisplayObject* part() const
    {
        return mPart;
    } // of the entry; null beside them, or once the list is pushed

private:
    const rt::DisplayObject* mPart;
};

} // namespace game
