#pragma once

#include "runtime/data/Json.h"

#include <stdexcept>
#include <string_view>

namespace game {

using ReplyHandler = void (*)(const rt::Json& element);

// Who handles the elements of a reply class, by the class's full name; null for an unknown one.
// The table is in the source file: one line an entry.
ReplyHandler findReplyHandler(std::string_view className);

namespace reply_table {

template <class Manager, class Message>
void call(Manager* manager, void (Manager::*handler)(const Message&), const rt::Json& element)
{
    if (!manager) throw std::runtime_error("its manager doesn't exist yet");
    (manager->*handler)(Message(element));
}

// Makes the reply object that the manager's handler takes, and passes it on.
template <auto getManager, auto handler>
void handle(const rt::Json& element)
{
    call(getManager(), handler, element);
}

} // namespace reply_table
} // namespace game
