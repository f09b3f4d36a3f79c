/*
 * Plays the game on behalf of the test at the other end of the wire. run() looks each request up
 * in the command table and sends back one answer, either done or a problem. Game time comes from a
 * stepped clock: frame() moves it by one frame, runs what is due and then the stage, and settle()
 * waits in real time for transfers and workers while the game's clock stands still. Log lines,
 * events and clock times travel over the same wire while a request is being carried out.
 */
#include "GameSide.h"

#include "Lesson.h"
#include "RoomEyes.h"
#include "Wanderer.h"
#include "Words.h"

#include "game/Application/AppKernel.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/FocusOnObjectEvent.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/GameSession.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/gpu/Context3D.h"
#include "runtime/net/Http.h"
#include "runtime/services/Services.h"
#include "runtime/window/FrameLoop.h"
#include "runtime/window/MakeRuntime.h"
#include "runtime/window/Window.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <ctime>
#include <linux/capability.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <thread>
#include <unistd.h>

namespace journey {
namespace {

using rt::Json;

// Real time, not the game's; settle() gives up after it.
constexpr double LONGEST_SETTLE_MS = 60'000;

// The administrator may write to read-only files; a player may not.
void giveUpFilePrivileges()
{
    // Version 3 of this interface takes two sets of 32 bits each. Both privileges have low
    // numbers, so only the first set changes.
    __user_cap_header_struct header{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct sets[2]{};
    if (::syscall(SYS_capget, &header, sets) != 0) return;
    constexpr unsigned PRIVILEGES = 1u << CAP_DAC_OVERRIDE | 1u << CAP_DAC_READ_SEARCH;
    sets[0].effective &= ~PRIVILEGES;
    // Without this the process could make the privileges effective again.
    sets[0].permitted &= ~PRIVILEGES;
    ::syscall(SYS_capset, &header, sets);
}

double processorMs(clockid_t whose)
{
    timespec used{};
    clock_gettime(whose, &used);
    return static_cast<double>(used.tv_sec) * 1e3 + static_cast<double>(used.tv_nsec) / 1e6;
}

// The words from `first` on, each name=value.
rt::ServiceValues valuesFrom(const Json& words, std::size_t first)
{
    rt::ServiceValues values;
    for (std::size_t i = first; i < words.size(); ++i) {
        const std::string& word = words.at(i).asText();
        // Only the first sign splits, so a=b=c is the value b=c under the name a. A name given
        // twice keeps its last value.
        const auto equals = word.find('=');
        if (equals == std::string::npos) throw Problem("'" + word + "' stands where name=value was expected");
        values[word.substr(0, equals)] = word.substr(equals + 1);
    }
    return values;
}

} // namespace

const std::vector<GameSide::Command>& GameSide::commands()
{
    // A request's first word is looked up here, so a new method can't be reached until it has a
    // row.
    static const std::vector<Command> table{
        {"hello", &GameSide::hello},         {"step", &GameSide::step},     {"tap", &GameSide::tap},
        {"drag", &GameSide::drag},           {"type", &GameSide::type},     {"key", &GameSide::key},
        {"suspend", &GameSide::suspend},     {"resume", &GameSide::resume}, {"lose", &GameSide::lose},
        {"disk", &GameSide::disk},           {"clip", &GameSide::clip},     {"text", &GameSide::text},
        {"tree", &GameSide::tree},           {"shot", &GameSide::shot},     {"opened", &GameSide::opened},
        {"ended", &GameSide::ended},         {"end", &GameSide::end},       {"service", &GameSide::service},
        {"called", &GameSide::called},       {"cores", &GameSide::cores},   {"visit", &GameSide::visit},
        {"neighbour", &GameSide::neighbour}, {"wander", &GameSide::wander}, {"follow", &GameSide::follow},
        {"focus", &GameSide::focus},         {"wheel", &GameSide::wheel},   {"pinch", &GameSide::pinch},
    };
    return table;
}

GameSide::GameSide(rt::Settings settings, Wire& wire) : mWire(wire)
{
    // Comes first because Linux keeps capabilities per thread: threads started from here on
    // inherit the smaller set.
    giveUpFilePrivileges();
    rt::setLogSink([this](std::string_view line) { mWire.send(Json::object({{"log", line}})); });
    game::GlobalEvents::witness = [this](const rt::Event& event) {
        mWire.send(Json::object({{"event", event.type()}}));
    };
    auto clock = std::make_unique<rt::SteppedClock>(settings.number("utc", 0));
    // The runtime takes ownership of the clock below; this pointer is kept to move the time on.
    mClock = clock.get();
    const auto width = static_cast<int>(settings.number("screenWidth", 1024));
    const auto height = static_cast<int>(settings.number("screenHeight", 768));
    settings.set("openLinks", "false");
    settings.set("sound", "none");

    mRuntime = rt::makeRuntime(std::move(settings), std::move(clock));
    // The local settings have been moved away by now, so the seed is read from the runtime's.
    mRuntime->random.seed(static_cast<unsigned>(mRuntime->settings.number("seed", 1)));
    mFrames = std::make_unique<rt::FrameLoop>(*mRuntime, rt::makeOffscreenWindow(width, height));
    // The hands get frame() to let time pass within a gesture.
    mHands = std::make_unique<Hands>(*mRuntime->stage, [this] { frame(); });
    mSession = std::make_unique<game::GameSession>();
}

GameSide::~GameSide()
{
    // Both callbacks hold this object, so they must be gone before its members are.
    game::GlobalEvents::witness = nullptr;
    rt::setLogSink(nullptr);
}

void GameSide::run()
{
    // The flag is looked at before receive(), which would otherwise wait for a request after the
    // end.
    while (const auto request = mIsOver ? std::nullopt : mWire.receive()) {
        Json answer = Json::object();
        try {
            for (const Command& command : commands())
                if ((*request).at(0).asText() == command.name) answer.set("done", (this->*command.run)(*request));
            if (!answer.has("done")) throw Problem("the game's side knows no '" + request->at(0).asText() + "'");
        } catch (const std::exception& problem) {
            // A failed request is answered too, and the loop goes on with the next one.
            answer = Json::object({{"problem", problem.what()}});
        }
        mWire.send(answer);
    }
}

rt::Point GameSide::place(const std::string& target)
{
    // "@" marks something in the room and is cut off; other targets are looked up by the hands.
    return target.starts_with('@') ? placeInRoom(*mHands, target.substr(1)) : mHands->place(target);
}

void GameSide::frame()
{
    // Lets a gesture or a step that is under way when the game quits run out without playing on.
    if (mRuntime->exitRequested) return;
    pass();
    // Set anew in each frame, since shot() and cores() leave it on.
    watch(false); // the picture is drawn only for a shot
    mRuntime->stage->runFrame();
    settle();
}

void GameSide::pass()
{
    mClock->advance(1000 / mRuntime->stage->frameRate);
    // Sent before the due work runs, so that events from this frame reach the other side after its
    // time. At 25 frames a second the clock moves by 40 ms.
    mWire.send(Json::object({{"clock", mClock->now()}}));
    mRuntime->loop->runDue();
}

void GameSide::watch(bool isWatched)
{
    if (rt::Context3D* context = mRuntime->stage3D->context3D()) context->isWatched = isWatched;
}

int GameSide::askDelayed()
{
    // The other side must reply with a bare number at once, as the next message is taken for it,
    // not for a request.
    mWire.send(Json::object({{"delayed", true}}));
    return static_cast<int>(mWire.receive().value_or(Json()).asNumber());
}

void GameSide::settle()
{
    // The number is kept from the frame before. If it isn't zero, some of those transfers may have
    // ended since, and a stale count would hide work that has to be waited for.
    if (mDelayed > 0) mDelayed = askDelayed();
    for (double waited = 0; waited < LONGEST_SETTLE_MS;) {
        const bool didSomething = mRuntime->loop->runDue() > 0;
        // With two delayed requests, two pending pieces of work are enough to go on and three are
        // not.
        if (mRuntime->loop->pendingWork() + mRuntime->http->pending() <= mDelayed) return;
        // Finished work may have queued more, so it is run again without a pause. Only idle rounds
        // count towards the limit: 3000 of them at 20 ms.
        if (didSomething) continue;
        constexpr double PAUSE_MS = 20;
        mRuntime->loop->waitForPost(PAUSE_MS);
        waited += PAUSE_MS;
        // More requests may have been delayed during the pause.
        mDelayed = askDelayed();
    }
    throw Problem("transfers or workers don't come to an end");
}

Json GameSide::hello(const Json&) { return true; }

Json GameSide::step(const Json& words)
{
    const double until = mClock->now() + words.at(1).asNumber();
    // At least one frame is played, even for 0 ms, and the last may overshoot: 100 ms at 40 ms a
    // frame takes three frames, 120 ms.
    do frame();
    while (mClock->now() < until && !mRuntime->exitRequested);
    return true;
}

Json GameSide::tap(const Json& words)
{
    mHands->tap(place(words.at(1).asText()));
    return true;
}

Json GameSide::drag(const Json& words)
{
    // The goal is the last word, so words in between are passed over.
    mHands->drag(place(words.at(1).asText()), place(words.at(words.size() - 1).asText()));
    return true;
}

Json GameSide::wheel(const Json& words)
{
    mHands->wheel(words.at(1).asNumber());
    return true;
}

Json GameSide::pinch(const Json& words)
{
    // The scale arrives as text here, unlike the wheel's number.
    mHands->pinch(place(words.at(1).asText()), rt::textToNumber(words.at(2).asText()));
    return true;
}

Json GameSide::type(const Json& words)
{
    mHands->type(words.at(1).asText());
    return true;
}

Json GameSide::key(const Json& words)
{
    mHands->key(words.at(1).asText());
    return true;
}

// Answers how many deeds are left when the player has quit the game.
Json GameSide::wander(const Json& words)
{
    // The same seed does something else at another time, so that a repeated line isn't a repeated play.
    std::seed_seq seed{static_cast<unsigned>(words.at(1).asNumber()), static_cast<unsigned>(mClock->now())};
    Wanderer wanderer(*mHands, *mRuntime->stage, seed);
    double left = words.at(2).asNumber();
    // If the player quits during the third of ten deeds, that deed is still counted and the answer
    // is 7.
    for (; left > 0 && !mRuntime->exitRequested; --left) {
        wanderer.act();
        // step() reads its time from the second word, so the request is built with its name in
        // front.
        step(Json::array({"step", wanderer.pauseMs()}));
    }
    return left;
}

// The guide, for so many deeds or until the tutorial is over, which it answers.
Json GameSide::follow(const Json& words)
{
    constexpr double THINKING_MS = 1200;
    // Kept between requests, so that the next follow goes on with the same lesson.
    if (!mLesson) mLesson = std::make_unique<Lesson>(*mHands);
    const bool isCounted = words.size() > 1;
    double left = isCounted ? rt::textToNumber(words.at(1).asText()) : 0;
    while (!Lesson::isOver() && (!isCounted || left > 0)) {
        // A round in which the lesson does nothing costs no deed, though time passes all the same.
        if (mLesson->act()) --left;
        step(Json::array({"step", THINKING_MS}));
        mLesson->check();
    }
    return Lesson::isOver();
}

Json GameSide::suspend(const Json&)
{
    mRuntime->dispatchEvent(rt::Event("deactivate"));
    return true;
}

Json GameSide::resume(const Json&)
{
    mRuntime->dispatchEvent(rt::Event("activate"));
    return true;
}

Json GameSide::lose(const Json&)
{
    mRuntime->stage3D->loseContext();
    // One frame, so that the game meets the loss before the answer goes out.
    frame();
    return true;
}

Json GameSide::disk(const Json& words)
{
    // No file can grow: what a full disk looks like to a program.
    ::signal(SIGXFSZ, SIG_IGN);
    // Going over the limit raises SIGXFSZ, which would end the process; ignored, it leaves the
    // write to fail with an error.
    rlimit limit{};
    ::getrlimit(RLIMIT_FSIZE, &limit);
    // Only the soft limit moves. Lowering the hard one could not be undone without privileges, and
    // the disk has to become free again.
    limit.rlim_cur = words.at(1).asText() == "full" ? 0 : limit.rlim_max;
    ::setrlimit(RLIMIT_FSIZE, &limit);
    return true;
}

Json GameSide::clip(const Json& words)
{
    const rt::DisplayObject* node = mHands->find(words.at(1).asText());
    // An empty answer tells a missing clip from one that is there but not visible.
    if (!node) return {};
    Json result = Json::object({{"visible", Hands::isVisible(*node)}});
    if (const auto* clip = dynamic_cast<const rt::MovieClip*>(node)) {
        result.set("label", clip->currentLabel());
        result.set("frame", std::to_string(clip->currentFrame()));
    }
    if (const auto* field = dynamic_cast<const rt::TextField*>(node)) result.set("text", field->text());
    return result;
}

Json GameSide::text(const Json& words) { return mHands->showsText(words.at(1).asText()); }

Json GameSide::tree(const Json& words)
{
    const std::string& path = words.at(1).asText();
    const rt::DisplayObject* from = path.empty() ? nullptr : mHands->find(path);
    // Without this, a mistyped path would reach describe() as null, just as the empty path does.
    if (!path.empty() && !from) throw Problem("there is no clip '" + path + "'");
    return mHands->describe(from);
}

Json GameSide::shot(const Json& words)
{
    watch(true);
    // The frames before were run unwatched, so the room runs once more with watching on before the
    // picture is taken.
    if (auto* room = game::AppKernel::room()) room->onFrame();
    if (!rt::replaceFile(words.at(1).asText(), rt::encodePng(mFrames->screenshot())))
        throw Problem("the picture can't be written");
    return true;
}

// Plays at the pace of a real game, so that transfers and workers take their frames. Answers the cores
// that all threads use, and the longest frame of the game's own.
Json GameSide::cores(const Json& words)
{
    // Processor time of all threads, against that of this thread alone, which leaves out waiting
    // and the workers.
    const auto all = [] { return processorMs(CLOCK_PROCESS_CPUTIME_ID); };
    const auto own = [] { return processorMs(CLOCK_THREAD_CPUTIME_ID); };
    const double begin = mClock->now(), until = begin + words.at(1).asNumber(), usedBefore = all();
    double longest = 0;
    while (mClock->now() < until && !mRuntime->exitRequested) {
        const double frameMs = 1000 / mRuntime->stage->frameRate, frameBegin = own();
        // Fixed before the frame runs, so the sleep only fills up what is left of its time. A
        // frame that took too long isn't followed by a sleep.
        const auto next = std::chrono::steady_clock::now() + std::chrono::duration<double, std::milli>(frameMs);
        mClock->advance(frameMs);
        watch(true);
        mFrames->runFrame();
        longest = std::max(longest, own() - frameBegin);
        std::this_thread::sleep_until(next);
    }
    // Unlike in frame(), work is left pending between frames and waited for once, here.
    settle();
    // 1500 ms of processor time over 1000 ms of play are 1.5 cores.
    return Json::array({(all() - usedBefore) / (mClock->now() - begin), longest});
}

Json GameSide::opened(const Json&) { return mRuntime->lastOpenedUrl; }
Json GameSide::ended(const Json&) { return mRuntime->exitRequested; }

Json GameSide::service(const Json& words)
{
    const std::string &name = words.at(1).asText(), &what = words.at(2).asText();
    // After "raise" come the event's name and its values; any other word is handed to steer() for
    // that service.
    if (what == "raise")
        (*mRuntime->services)[name].raise(words.at(3).asText(), valuesFrom(words, 4));
    else
        mRuntime->services->steer(name, what);
    return true;
}

Json GameSide::called(const Json& words)
{
    const auto& calls = (*mRuntime->services)[words.at(1).asText()].calls();
    const rt::ServiceValues values = valuesFrom(words, 3);
    // One call must have the operation and all the values asked for; its other values don't
    // matter. With no values given, the operation is enough.
    return std::any_of(calls.begin(), calls.end(), [&](const rt::Service::Call& call) {
        return call.operation == words.at(2).asText() &&
               std::all_of(values.begin(), values.end(),
                           [&](const auto& one) { return call[one.first] == one.second; });
    });
}

Json GameSide::visit(const Json& words)
{
    // No frame is played here, so what needs time to follow takes a later step.
    game::GlobalEvents::dispatchEvent(game::RequestEnterPrivateRoomEvent(words.at(1).asText()));
    return true;
}

Json GameSide::focus(const Json& words)
{
    game::GlobalEvents::dispatchEvent(game::FocusOnObjectEvent(words.at(1).asText()));
    return true;
}

Json GameSide::neighbour(const Json& words)
{
    helpInRoom(words.at(2).asText(), words.at(1).asText());
    return true;
}

Json GameSide::end(const Json&)
{
    mRuntime->exit();
    settle();
    // frame() does nothing once an exit is requested, so time is moved on by pass() and settle()
    // until the session allows its end.
    while (!mSession->mayEnd()) {
        pass();
        settle();
    }
    // Taken down within the request, before the answer is sent; run() stops after that answer.
    mSession.reset();
    mIsOver = true;
    return true;
}

} // namespace journey
