#pragma once

#include "runtime/events/EventDispatcher.h"
#include "runtime/files/Files.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace rt {

class Loop;
class Settings;

using ServiceValues = std::map<std::string, std::string>;

class ServiceEvent : public Event {
public:
    ServiceEvent(std::string type, ServiceValues values_) : Event(std::move(type)), values(std::move(values_)) {}
    ServiceValues values;
    const std::string& operator[](const std::string& name) const; // empty when absent
};

// A platform service that doesn't exist on this machine: billing, game services, an ad
// network. It takes calls by name and answers later, through ServiceEvents, as the real one
// does. What each call is answered with stands in ServiceAnswers.cpp.
class Service : public EventDispatcher {
public:
    enum class Mode { accept, refuse, silent, disabled, unsupported };
    struct Call {
        std::string operation;
        ServiceValues values;
        const std::string& operator[](const std::string& name) const; // empty when absent
    };
    using Answer = std::function<void(Service& service, const Call& call, bool accepted)>;
    using Watched = std::function<void(bool toTheEnd)>;

    Service(Loop& loop, std::map<std::string, Answer> answers) : mLoop(loop), mAnswers(std::move(answers)) {}

    bool supported() const { return mode != Mode::unsupported; }
    bool available() const { return supported() && mode != Mode::disabled; } // not switched off, nor too old for it
    void call(const std::string& operation, ServiceValues values = {});
    // What can be asked at once, as "signedIn"; "true" and "false" are its truth values.
    const std::string& state(const std::string& name) const;
    bool is(const std::string& name) const { return state(name) == "true"; }

    // For the answers, and for tests and journeys that steer the service.
    Mode mode = Mode::accept;
    void setState(const std::string& name, const std::string& value);
    const ServiceValues& states() const { return mState; }
    void raise(const std::string& type, ServiceValues values = {}); // later, in order
    const std::vector<Call>& calls() const { return mCalls; }
    double utc() const;
    // Shows an advertisement to the player; without a screen it counts as watched.
    std::function<void(Watched)> showAd = [](const Watched& watched) { watched(true); };
    std::function<void()> onStateChanged;

private:
    Loop& mLoop;
    std::map<std::string, Answer> mAnswers;
    ServiceValues mState;
    std::vector<Call> mCalls;
};

// All services by name. The setting "service.NAME" (accept, refuse, silent, disabled, unsupported)
// tells how one begins. What they know of the player outlives the game in a file, if there is one.
class Services {
public:
    Services(Loop& loop, const Settings& settings, Path file = {});
    Service& operator[](const std::string& name);                 // throws std::out_of_range for an unknown name
    void steer(const std::string& name, const std::string& mode); // throws std::invalid_argument
    void showAdsWith(const std::function<void(Service::Watched)>& screen);

private:
    void readStates();
    void writeStates() const;

    std::map<std::string, Service> mServices;
    Path mFile;
};

} // namespace rt
