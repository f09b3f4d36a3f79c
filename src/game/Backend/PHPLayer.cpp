/*
 * Sends commands to the game server and hands each element of a reply to its handler. fetchUrl()
 * drops, collects or numbers a command and then passes it to the queue or straight to the download
 * manager; both ways lead to handleReply(). Commands fetched during a transaction wait until the
 * outermost endTransaction() and leave in groups. All this shares one State, made at first use and
 * discarded by reset().
 */
#include "game/Backend/PHPLayer.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Quests/PHP/QuestsPHP.h"
#include "game/Backend/ReplyTable.h"
#include "game/Backend/URLQueue.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Secrets.h"
#include "game/utils/SessionEnd.h"
#include "runtime/events/UncaughtErrors.h"
#include "runtime/loop/Log.h"

#include <cctype>
#include <cstdint>
#include <memory>

namespace game {
namespace {

void handleReply(const PHPCommand& command, std::string_view reply);

struct State {
    URLQueue queue{handleReply};
    bool blocked = false;
    std::uint32_t counter = 0;
    int openTransactions = 0;
    std::vector<PHPCommand> collected;
};

std::unique_ptr<State>& current()
{
    static std::unique_ptr<State> state;
    return state;
}

State& state()
{
    if (!current()) {
        // Each new State registers its own clean-up, also one that is made after a reset.
        current() = std::make_unique<State>();
        atSessionEnd(&PHPLayer::reset);
    }
    return *current();
}

// False when nobody could.
bool handleElement(const rt::Json& element)
{
    const std::string& sender = element["sender"].asText();
    std::string folder = sender;
    if (!folder.empty()) folder[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(folder[0])));
    // Sender "quests" with request "requestQuests" gives
    // "Backend.Quests.PHP.requestQuestsMessage".
    const std::string className = "Backend." + folder + ".PHP." + element["request"].asText() + "Message";
    const ReplyHandler handle = findReplyHandler(className);
    // An empty sender also equals its folder and is refused here.
    if (!handle || sender == folder) { // no manager's name begins with a capital letter
        Core::error()->reportError(ErrorManager::SEVERITY_ERROR, className + " msg class not supported");
        return false;
    }
    try {
        handle(element);
        return true;
    } catch (const std::exception& error) {
        Core::error()->reportError(ErrorManager::SEVERITY_ERROR, className + " could not be handled: " + error.what());
        return false;
    }
}

void handleReply(const PHPCommand& command, std::string_view reply)
{
    rt::Json elements;
    try {
        elements = rt::Json::parse(reply, command.script);
    } catch (const std::exception&) {
        return Core::error()->dispatchInconsistentStateError(command.description(), withoutSecrets(reply));
    }
    // A command that awaits somebody goes on only if an element of that sender, or of "error", was
    // handled without failure.
    bool goesOn = command.awaits.empty();
    const auto take = [&](const rt::Json& element) {
        const std::string& sender = element["sender"].asText();
        if (handleElement(element) && (sender == command.awaits || sender == "error")) goesOn = true;
    };
    // The elements may come as a list or as members of an object, so both are walked. Each is
    // guarded by itself, so that one failure doesn't cost the others.
    for (const rt::Json& element : elements.items()) rt::guarded([&] { take(element); });
    for (const auto& [key, element] : elements.members()) rt::guarded([&] { take(element); });
    if (!goesOn)
        Core::error()->dispatchErrorConnect(command.awaits + " is missing in the reply to " + command.description());
}

// The server takes at most this many commands at once.
constexpr std::size_t TRANSACTION_SLOTS = 5;

void sendTogether(const std::vector<PHPCommand>& commands)
{
    if (commands.size() == 1) return PHPLayer::fetchUrl(commands.front());
    // Groups have at most five commands, so the letters run from A to E.
    for (std::size_t i = 0; i < commands.size(); ++i)
        rt::log(std::string("FETCHING TRANS ") + static_cast<char>('A' + i) + ":" + commands[i].description());
    // The bundle passes through fetchUrl() like a single command. It isn't collected again, since
    // the transaction count is 0 by now.
    PHPLayer::fetchUrl(QuestsPHP::createTransactionalURL(commands));
}

} // namespace

void PHPLayer::fetchUrl(PHPCommand command, bool useQueue)
{
    State& now = state();
    // After clearAllDueToError() commands are dropped silently until reset().
    if (now.blocked) return;
    if (now.openTransactions > 0) {
        now.collected.push_back(std::move(command));
        return;
    }
    // Numbered only on leaving: collected commands have no number yet, and a bundle gets one for
    // itself.
    command.parameters.emplace_back("c", now.counter++);
    if (useQueue) return now.queue.fetchUrl(std::move(command));
    // Holds a copy of the command, because the reply comes after this call has returned.
    const auto replied = [command](const Content& reply) { handleReply(command, reply.text()); };
    Core::download()->loadText(command.address(), &now.queue, replied, command.parameters,
                               Core::configuration()->defaultRequestMethod());
}

void PHPLayer::beginTransaction() { ++state().openTransactions; }

void PHPLayer::endTransaction()
{
    State& now = state();
    if (now.openTransactions == 0)
        return Core::error()->reportError(ErrorManager::SEVERITY_ERROR,
                                          "endTransaction() called without beginTransaction()");
    // Transactions nest: after two begins the first end leaves 1 and sends nothing, the second
    // sends.
    if (--now.openTransactions > 0) return;
    const std::vector<PHPCommand> collected = std::exchange(now.collected, {});
    // Eleven commands leave as groups of 5, 5 and 1, in the order in which they were fetched.
    for (std::size_t first = 0; first < collected.size(); first += TRANSACTION_SLOTS) {
        const std::size_t last = std::min(first + TRANSACTION_SLOTS, collected.size());
        sendTogether({collected.begin() + static_cast<std::ptrdiff_t>(first),
                      collected.begin() + static_cast<std::ptrdiff_t>(last)});
    }
}

bool PHPLayer::hasWaiting() { return state().queue.hasWaiting(); }
bool PHPLayer::isSending() { return !state().blocked && state().queue.isSending(); }

void PHPLayer::clearAllDueToError()
{
    // Blocked first, so that a command fetched while the queue is being cleared is dropped.
    state().blocked = true;
    state().queue.clear();
}

// Also lifts the block and forgets open transactions; the next use starts with counter 0.
void PHPLayer::reset() { current().reset(); }

Transaction::~Transaction()
{
    // An exception that left a destructor would end the program.
    rt::guarded([] { PHPLayer::endTransaction(); });
}

} // namespace game
