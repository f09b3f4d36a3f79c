#include "game/Backend/URLQueue.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Secrets.h"
#include "runtime/Runtime.h"
#include "runtime/events/UncaughtErrors.h"

namespace game {
namespace {

void trace(const std::string& text)
{
    if (Core::configuration()->isDebug()) rt::log(text);
}

} // namespace

void URLQueue::fetchUrl(PHPCommand command)
{
    mWaiting.push_back(std::move(command));
    startNext();
}

void URLQueue::startNext()
{
    if (mWaiting.empty() || mInFlight) return;
    mInFlight = true;
    const PHPCommand command = std::move(mWaiting.front());
    mWaiting.pop_front();
    trace("FETCHING|" + rt::numberToText(rt::runtime().clock->now()) + "|" + command.description());
    const auto replied = [this, command](const Content& reply) {
        if (!reply) return Core::error()->dispatchErrorConnect("unable to load:" + command.description());
        trace("RECEIVED|" + withoutSecrets(reply.text()));
        rt::guarded([&] { mHandler(command, reply.text()); });
        mInFlight = false;
        startNext();
    };
    Core::download()->loadText(command.address(), this, replied, command.parameters,
                               Core::configuration()->defaultRequestMethod());
}

} // namespace game
