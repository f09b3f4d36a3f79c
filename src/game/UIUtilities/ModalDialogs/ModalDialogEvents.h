#pragma once

#include "runtime/events/Event.h"

namespace game {

struct ModalDialogEvents {
    static constexpr const char* MODAL_DIALOG_OPENED = "MODAL_DIALOG_OPENED";
    static constexpr const char* MODAL_DIALOG_CLOSED = "MODAL_DIALOG_CLOSED";
    // Another window came into view, or none: what the GPU draws for a window shows only with it.
    static constexpr const char* TOP_MODAL_DIALOG_CHANGED = "TOP_MODAL_DIALOG_CHANGED";
};

// The first window is about to open: the stack is still empty.
struct ModalDialogOpenedEvent : rt::Event {
    ModalDialogOpenedEvent() : Event(ModalDialogEvents::MODAL_DIALOG_OPENED) {}
};

// The last window has closed.
struct ModalDialogClosedEvent : rt::Event {
    ModalDialogClosedEvent() : Event(ModalDialogEvents::MODAL_DIALOG_CLOSED) {}
};

} // namespace game
