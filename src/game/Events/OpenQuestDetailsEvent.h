/*
 * Carries a quest's id as text rather than a pointer, so whoever handles the request has to look
 * the quest up itself.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

// Opens the details of a quest.
class OpenQuestDetailsEvent : public rt::Event {
public:
    static constexpr const char* EventType = "OpenQuestDetailsEvent";

    explicit OpenQuestDetailsEvent(std::string questId) : Event(EventType), mQuestId(std::move(questId)) {}
    const std::string& questId() const { return mQuestId; }

private:
    std::string mQuestId;
};

} // namespace game
