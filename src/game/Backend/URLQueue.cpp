/*
 * Sends server commands one after another: fetchUrl queues, startNext loads the first, and
 * received hands the reply to the handler before the next one leaves. mInFlight guards this order.
 * A failed load reports the error and leaves mInFlight set, so startNext sends nothing further.
 * Ten seconds without an answer are announced once, and the end of the load takes that back.
 */
#include "game/Backend/URLQueue.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Events/LineEvents.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/Secrets.h"
#include "runtime/Runtime.h"
#include "runtime/events/UncaughtErrors.h"

namespace game {
namespace {

constexpr double LONGEST_SILENCE_MS = 10'000;

void trace(const std::string& text)
{
    if (Core::configuration()->isDebug()) rt::log(text);
}

} // namespace

URLQueue::URLQueue(ReplyHandler handler)
    : mHandler(std::move(handler)), mSilence(*rt::runtime().loop, LONGEST_SILENCE_MS, 1)
{
    mSilence.onTick(this, [] { GlobalEvents::dispatch(LineEvents::LINE_SILENT); });
}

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
    mSilence.restart();
    Core::download()->loadText(
        command.address(), this, [this, command](const Content& reply) { received(command, reply); },
        command.parameters, Core::configuration()->defaultRequestMethod());
}

void URLQueue::received(const PHPCommand& command, const Content& reply)
{
    mHasGivenUp = !reply;
    endSilence();
    if (mHasGivenUp) return Core::error()->dispatchErrorConnect("unable to load:" + command.description());
    trace("RECEIVED|" + withoutSecrets(reply.text()));
    // mInFlight is still set here, so commands that the handler adds wait until it is done.
    rt::guarded([&] { mHandler(command, reply.text()); });
    mInFlight = false;
    // A listener may fetch at once; the startNext below then finds that command in flight and
    // returns.
    if (mWaiting.empty()) GlobalEvents::dispatch(LineEvents::LINE_IDLE);
    startNext();
}

void URLQueue::endSilence()
{
    // The timer fires once and then stops, so finding it stopped means that LINE_SILENT went out.
    const bool wasNoticed = !mSilence.running();
    mSilence.stop();
    if (wasNoticed) GlobalEvents::dispatch(LineEvents::LINE_ANSWERED);
}

} // namespace game
