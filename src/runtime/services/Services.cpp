#include "runtime/services/Services.h"

#include "runtime/Settings.h"
#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"
#include "runtime/loop/Loop.h"
#include "runtime/services/ServiceAnswers.h"

#include <stdexcept>

namespace rt {
namespace {

constexpr double ANSWER_AFTER_MS = 100;

const std::string& valueOf(const ServiceValues& values, const std::string& name)
{
    static const std::string none;
    const auto found = values.find(name);
    return found == values.end() ? none : found->second;
}

} // namespace

const std::string& ServiceEvent::operator[](const std::string& name) const { return valueOf(values, name); }
const std::string& Service::Call::operator[](const std::string& name) const { return valueOf(values, name); }
const std::string& Service::state(const std::string& name) const { return valueOf(mState, name); }

double Service::utc() const { return mLoop.clock().utc(); }

void Service::call(const std::string& operation, ServiceValues values)
{
    if (!supported()) return;
    const Call call{operation, std::move(values)};
    mCalls.push_back(call);
    const auto answer = mAnswers.find(operation);
    if (answer != mAnswers.end() && mode != Mode::silent) answer->second(*this, call, mode == Mode::accept);
}

void Service::raise(const std::string& type, ServiceValues values)
{
    mLoop.after(ANSWER_AFTER_MS, this,
                [this, type, values = std::move(values)] { dispatchEvent(ServiceEvent(type, values)); });
}

void Service::setState(const std::string& name, const std::string& value)
{
    if (std::exchange(mState[name], value) != value && onStateChanged) onStateChanged();
}

Services::Services(Loop& loop, const Settings& settings, Path file) : mFile(std::move(file))
{
    for (const auto& [name, answers] : serviceAnswers()) {
        mServices.try_emplace(name, loop, answers);
        steer(name, settings.text("service." + name, "accept"));
    }
    if (mFile.empty()) return;
    readStates();
    for (auto& [name, service] : mServices) service.onStateChanged = [this] { writeStates(); };
}

void Services::readStates()
{
    const auto text = readTextFile(mFile);
    if (!text) return;
    try {
        const Json all = Json::parse(*text, mFile.string());
        for (auto& [name, service] : mServices)
            for (const auto& [state, value] : all[name].members()) service.setState(state, value.asText());
    } catch (const std::exception& error) {
        log(error.what()); // the services begin anew
    }
}

void Services::writeStates() const
{
    Json all = Json::object();
    for (const auto& [name, service] : mServices) {
        Json states = Json::object();
        for (const auto& [state, value] : service.states()) states.set(state, value);
        if (states.size() > 0) all.set(name, std::move(states));
    }
    replaceFile(mFile, asBytes(all.dump()));
}

Service& Services::operator[](const std::string& name)
{
    const auto found = mServices.find(name);
    if (found == mServices.end()) throw std::out_of_range("there is no service '" + name + "'");
    return found->second;
}

void Services::showAdsWith(const std::function<void(Service::Watched)>& screen)
{
    for (auto& [name, service] : mServices) service.showAd = screen;
}

void Services::steer(const std::string& name, const std::string& mode)
{
    static const std::map<std::string, Service::Mode> modes{{"accept", Service::Mode::accept},
                                                            {"refuse", Service::Mode::refuse},
                                                            {"silent", Service::Mode::silent},
                                                            {"disabled", Service::Mode::disabled},
                                                            {"unsupported", Service::Mode::unsupported}};
    const auto found = modes.find(mode);
    if (found == modes.end())
        throw std::invalid_argument("service '" + name + "' can't be '" + mode +
                                    "', expected accept, refuse, silent, disabled or unsupported");
    (*this)[name].mode = found->second;
}

} // namespace rt
