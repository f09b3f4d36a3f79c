/*
 * Brings a manager up. The constructor waits for the internal login event, polls at once if there
 * is no authentication manager yet, or leaves the start to the subclass. Each poll checks the
 * manager's data and the managers it waits for; when both are ready, polling ends and
 * onInitManager runs.
 */
#include "game/Backend/BaseManager.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/Events/AuthenticationEvents.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "runtime/Runtime.h"

#include <cxxabi.h>

#include <exception>
#include <memory>
#include <typeinfo>

namespace game {
namespace {

constexpr double POLL_MS = 50;

std::string className(const BaseManager& manager)
{
    int status = 0;
    // The demangled name is allocated with malloc, hence std::free. On failure it is null and the
    // raw type name serves.
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(manager).name(), nullptr, nullptr, &status), std::free);
    return name ? name.get() : typeid(manager).name();
}

} // namespace

BaseManager::BaseManager(Polls polls) : mPollTimer(*rt::runtime().loop, POLL_MS)
{
    if (polls == Polls::whenAsked) return;
    if (auto* authentication = Core::authentication())
        authentication->addEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT_INTERNAL, this,
                                         &BaseManager::startAfterLogin);
    else
        startCheckForDataLoaded();
}

void BaseManager::startAfterLogin()
{
    // Each accepted login sends this event, so without the removal a later one would start the
    // poll again.
    Core::authentication()->removeEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT_INTERNAL, this,
                                                &BaseManager::startAfterLogin);
    startCheckForDataLoaded();
}

void BaseManager::startCheckForDataLoaded()
{
    mPollTimer.onTick(this, [this] { checkDataLoaded(); });
    mPollTimer.start();
}

void BaseManager::checkDataLoaded()
{
    if (!isDataLoaded() || !mManagerSync.areManagersReady()) return;
    // Polling ends before the initialisation, so one that throws isn't tried again.
    mPollTimer.clearListener();
    mPollTimer.stop();
    try {
        onInitManager();
        // Skipped when onInitManager throws: the manager then stays unready.
        mIsReady = true;
    } catch (const std::exception& error) {
        // The start-up waits for this manager and would stand still without a word.
        Core::error()->dispachError("GENERIC_ERROR");
        Core::error()->reportError("Error", className(*this) + " could not start: " + error.what());
    }
}

} // namespace game
