#pragma once

#include "runtime/events/EventDispatcher.h"

#include <map>
#include <string>
#include <vector>

namespace rt {

// A platform service that doesn't exist on this machine. It takes calls by name and
// answers later, through events, as the real one does; what it answers can be set.
class ServiceEvent : public Event {
public:
    ServiceEvent(std::string type, std::map<std::string, std::string> values_)
        : Event(std::move(type)), values(std::move(values_))
    {
    }
    std::map<std::string, std::string> values;
};

} // namespace rt
