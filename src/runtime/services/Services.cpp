#include "runtime/services/Services.h"

#include "runtime/Settings.h"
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

Services::Services(Loop& loop, const Settings& settings)
{
    for (const auto& [name, answers] : serviceAnswers()) {
        mServices.try_emplace(name, loop, answers);
        steer(name, settings.text("service." + name, "accept"));
    }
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
                                                            {"unsupported", Service::Mode::unsupported}};
    const auto found = modes.find(mode);
    if (found == modes.end())
        throw std::invalid_argument("service '" + name + "' can't be '" + mode +
                                    "', expected accept, refuse, silent or unsupported");
    (*this)[name].mode = found->second;
}

} // namespace rt
