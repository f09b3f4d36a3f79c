// What the lines of a journey do and look at.
#include "Journey.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <chrono>
#include <fstream>
#include <iostream>
#include <random>
#include <set>
#include <thread>

namespace journey {
namespace {

// Milliseconds on the journey's clock, not of real time.
constexpr double LONGEST_WAIT = 30'000;

std::string seconds(double ms) { return rt::numberToText(ms / 1000) + " s"; }

void readSettings(Words& words, GameProcess::Settings& settings)
{
    // Reads pairs such as "--name value" and stores them without the dashes. Settings already
    // there stay unless they are named again, which is how `restart` keeps the earlier ones.
    while (!words.atEnd()) {
        const std::string name = words.next("a setting");
        if (!name.starts_with("--")) throw Problem("'" + name + "' stands where --name value was expected");
        settings[name.substr(2)] = words.next("its value");
    }
}

// Looks for a text in lines that came in; a wait uses the line up.
template <class List, class Matches>
bool findIn(List& list, bool useUp, const Matches& matches)
{
    // Takes the earliest match and erases that one alone, so two waits for the same event need two
    // events.
    const auto found = std::find_if(list.begin(), list.end(), matches);
    if (found == list.end()) return false;
    if (useUp) list.erase(found);
    return true;
}

// Other files of the same size, with nothing in them.
void damage(const rt::Path& target)
{
    if (std::filesystem::is_directory(target)) {
        for (const auto& entry : std::filesystem::directory_iterator(target)) damage(entry);
        return;
    }
    // The size has to be read before the file is removed; the new, empty file is then stretched to
    // it.
    const auto size = std::filesystem::file_size(target);
    std::filesystem::remove(target);
    std::ofstream(target).flush();
    std::filesystem::resize_file(target, size);
}

} // namespace

void Journey::start(Words& words)
{
    // Forgets the settings of an earlier start; the storage folder is left as it is.
    mSettings.clear();
    readSettings(words, mSettings);
    launch();
}

void Journey::restart(Words& words)
{
    // Adds to the settings of the last start. The storage stays too, so the game comes back to
    // what it had saved.
    readSettings(words, mSettings);
    // A game that was killed before, as by `away`, is no longer running and is merely replaced.
    if (mGame && mGame->isRunning()) mGame->end();
    mGame.reset();
    launch();
}

void Journey::kill(Words& words)
{
    if (!words.take("during")) return game().kill();
    // At a moment that nobody chose, whatever the game is doing then.
    const double ms = words.nextNumber("milliseconds");
    GameProcess& playing = game();
    // Waits up to 499 ms of real time while the loop below keeps the game busy. The thread is
    // joined when the function is left, so the reference to `playing` outlives it.
    const std::jthread killer([&playing, pause = std::random_device()() % 500] {
        std::this_thread::sleep_for(std::chrono::milliseconds(pause));
        playing.interrupt();
    });
    try {
        while (true) playing.ask({"step", ms});
    } catch (const Problem&) {
        // The interruption makes `ask` fail, which is the way out of the loop. A Problem from a
        // game that wasn't killed is a real one and goes on to the caller.
        if (!playing.wasKilled()) throw;
    }
}

void Journey::play(const char* name, Words& words)
{
    std::vector<rt::Json> request{name};
    while (!words.atEnd()) request.emplace_back(words.next(""));
    game().ask(std::move(request));
}

// Without a number the game is sent 0, the same step that `wait` takes.
void Journey::step(Words& words) { game().ask({"step", words.takeNumber().value_or(0)}); }

void Journey::wander(Words& words)
{
    const double seed = words.nextNumber("a seed");
    double deeds = words.nextNumber("a number of deeds");
    // The answer is the number of deeds still to do. Above 0 the game is started anew and goes on
    // with the same seed and that remainder; at 0 the wandering is over.
    while ((deeds = game().ask({"wander", seed, deeds}).asNumber()) > 0) {
        // No words, so `restart` keeps the settings unchanged.
        Words asBefore("");
        restart(asBefore);
    }
}

// Whoever is interrupted begins the tutorial anew, at every place that he can have come to.
void Journey::follow(Words& words)
{
    if (!words.take("interrupted")) return play("follow", words);
    // Asks for one step at a time until the game answers that it is through. The deeds known so
    // far are counted before the first step.
    for (std::size_t known = countDeeds(); !game().ask({"follow", "1"}).asBool();) {
        const std::size_t deeds = countDeeds();
        // Stores the new count and compares it with the old one in one go. At 4 and 4 the game
        // plays on; at 4 and 5 the server has heard of something new, and here the interruption
        // comes.
        if (deeds == std::exchange(known, deeds)) continue;
        Words anHour("1"), asBefore("");
        // `away` ends the game and moves the clock by an hour; `restart` then brings it back with
        // the same settings.
        away(anHour);
        restart(asBefore);
    }
}

std::size_t Journey::countDeeds()
{
    std::set<std::string> deeds;
    const auto note = [&](const server::Parameters& command) {
        std::string deed;
        // The four values together make the key, so a deed that is sent twice with the same values
        // counts once.
        for (const char* name : {"request", "objectId", "itemId", "extraData2"}) deed += command.text(name) + " ";
        // Requests that name neither an object nor an item are no deeds.
        if (command.has("objectId") || command.has("itemId")) deeds.insert(std::move(deed));
    };
    std::lock_guard lock(mMutex);
    // Goes through the list that `forget` leaves alone, so the count can't fall during a journey.
    for (const server::Request& request : mAllRequests) {
        note(request.parameters);
        // One request may carry several commands, and each may be a deed of its own.
        for (const server::Command& command : request.commands) note(command.parameters);
    }
    return deeds.size();
}

void Journey::wheel(Words& words) { game().ask({"wheel", words.nextNumber("a number of notches")}); }

void Journey::away(Words& words)
{
    // The game has to end first: while it runs, its reports set `mNow` from its own start and
    // would undo the leap. 1.5 hours add 5,400,000 ms.
    game().kill();
    mNow = mNow + words.nextNumber("hours") * 3'600'000;
}

void Journey::wait(Words& words)
{
    const auto given = words.option("within");
    const double limit = given ? rt::textToNumber(*given) : LONGEST_WAIT;
    // Keeps the condition unread for the repeated checks. `rest` then empties the line's own
    // words, as `runLine` expects of a command.
    const Words condition = words;
    words.rest();
    const double begin = mNow;
    // While this is set, a matching event, log line or uncounted request is used up, so the next
    // wait looks for a later one.
    mIsWaiting = true;
    // The first look comes before any step: what is already there takes no time.
    Otherwise otherwise = check(condition);
    // The limit runs on the journey's clock, which the steps move on. A slow machine therefore
    // doesn't shorten the wait.
    while (otherwise && mNow - begin < limit) {
        game().ask({"step", 0});
        otherwise = check(condition);
    }
    mIsWaiting = false;
    if (otherwise) throw Problem("not within " + seconds(limit) + ": " + *otherwise);
}

// Looks once, without a step of the game, and uses nothing up, so the same expectation can be
// repeated.
void Journey::expect(Words& words)
{
    const bool isDenied = words.take("no");
    const Words condition = words;
    const std::string text = words.rest();
    const Otherwise otherwise = check(condition);
    if (isDenied && !otherwise) throw Problem("there is: " + text);
    if (!isDenied && otherwise) throw Problem(*otherwise);
}

void Journey::forget(Words&)
{
    // `mAllRequests` stays for the report and the count of deeds. The log goes for good, so a
    // later report shows just the lines since then.
    std::lock_guard lock(mMutex);
    mRequests.clear();
    mEvents.clear();
    mLog.clear();
}

void Journey::fail(Words& words)
{
    // fail [next [N] | every N | always] [drop | lose | garbage | delay MS | status N | error CODE] PATTERN
    server::Parameters values;
    // "next" alone means one request, "next 3" three. If none of the three words is given, no
    // count is sent at all.
    if (words.take("next")) {
        values.add("count", rt::numberToText(words.takeNumber().value_or(1)));
    } else if (words.take("every")) {
        // "every 3" sends every=3 and count=0, the same count that "always" sends.
        values.add("every", rt::numberToText(words.nextNumber("a number")));
        values.add("count", "0");
    } else if (words.take("always")) {
        values.add("count", "0");
    }
    // The flag tells whether a value follows the kind, as in "status 500".
    constexpr std::pair<const char*, bool> KINDS[] = {{"drop", false}, {"lose", false},  {"garbage", false},
                                                      {"delay", true}, {"status", true}, {"error", true}};
    for (const auto& [kind, hasValue] : KINDS)
        if (words.take(kind)) {
            values.add("kind", kind);
            if (hasValue) values.add("value", words.next("the fault's value"));
            break;
        }
    const std::string path = words.next("a path or script");
    // The pattern takes all the words that are left, so it must come last in the line.
    values.add("match", path + " " + words.rest());
    gameServer().control("fail", values);
}

void Journey::server(Words& words)
{
    const std::string what = words.next("a request to the server");
    if (what == "stop") return gameServer().stop();
    // "start" alone starts the same server again; with a word it is replaced by one whose world
    // has these changes.
    if (what == "start") return words.atEnd() ? gameServer().start() : startServerOn(words.next(""));
    server::Parameters values;
    while (!words.atEnd()) {
        const std::string word = words.next("");
        const auto equals = word.find('=');
        if (equals == std::string::npos) throw Problem("'" + word + "' stands where name=value was expected");
        // Splits at the first "=", so a value may contain more of them: "a=b=c" is "a" with "b=c".
        // "{server}" becomes the address and port of this journey's server.
        values.add(word.substr(0, equals), rt::replaceAll(word.substr(equals + 1), "{server}",
                                                          "127.0.0.1:" + std::to_string(gameServer().port())));
    }
    gameServer().control(what, values);
}

void Journey::storage(Words& words)
{
    using std::filesystem::perms;
    const std::string what = words.next("read-only, writable, full, free, damage or delete");
    if (what == "delete" || what == "damage") {
        const auto target = rt::inside(mFolder / "game", words.next("a file or folder"));
        // A name that `rt::inside` gives no path for is reported like a missing file, and nothing
        // is touched.
        if (!target || !std::filesystem::exists(*target)) throw Problem("there is no such file");
        if (what == "delete")
            std::filesystem::remove_all(*target);
        else
            damage(*target);
    } else if (what == "full" || what == "free") {
        // Has to be asked of the game, so it needs a running one; the other tricks work on the
        // files and don't.
        game().ask({"disk", what});
    } else if (what == "read-only" || what == "writable") {
        const auto change =
            what == "writable" ? std::filesystem::perm_options::add : std::filesystem::perm_options::remove;
        const perms writing = perms::owner_write | perms::group_write | perms::others_write;
        // Changes the folder itself and then all that lies in it, for owner, group and others
        // alike. Other permissions stay as they are.
        std::filesystem::permissions(mFolder / "game", writing, change);
        for (const auto& entry : std::filesystem::recursive_directory_iterator(mFolder / "game"))
            std::filesystem::permissions(entry, writing, change);
    } else {
        throw Problem("unknown trick '" + what + "'");
    }
}

void Journey::shot(Words& words)
{
    // The game's side is handed a path in this folder, so the folder has to exist before it is
    // asked.
    std::filesystem::create_directories(mPlaces.shots);
    game().ask({"shot", (mPlaces.shots / words.next("a file name")).string()});
}

void Journey::cores(Words& words)
{
    const double ms = words.nextNumber("milliseconds");
    const rt::Json used = game().ask({"cores", ms});
    // The answer holds the cores used and the longest frame, in this order. The rest of the line
    // is printed as a label.
    std::printf("%5.2f cores, longest frame %3.0f ms: %s\n", used.at(0).asNumber(), used.at(1).asNumber(),
                words.rest().c_str());
    std::fflush(stdout);
}

void Journey::tree(Words& words) { std::cerr << game().ask({"tree", words.atEnd() ? "" : words.next("")}).asText(); }

Journey::Otherwise Journey::clip(Words& words)
{
    const std::string path = words.next("a clip");
    const rt::Json clip = game().ask({"clip", path});
    // Without a state the clip has to be visible. Such a clip fails as "hidden" or "absent", so
    // the message tells the two apart.
    const std::string state = words.atEnd() ? "visible" : words.next("");
    const std::string seen = clip.isNull() ? "absent" : clip["visible"].asBool() ? "visible" : "hidden";
    if (state == "visible" || state == "hidden" || state == "absent")
        return seen == state ? Otherwise() : path + " is " + seen;
    // Comes before the test for an absent clip, so that a misspelt state is named as such even
    // when the clip isn't there.
    if (state != "label" && state != "frame" && state != "text")
        throw Problem("unknown state '" + state + "' of a clip");
    const std::string wanted = words.next("its value");
    if (clip.isNull()) return path + " is absent";
    return clip[state].asText() == wanted ? Otherwise()
                                          : path + " has the " + state + " '" + clip[state].asText() + "'";
}

Journey::Otherwise Journey::text(Words& words)
{
    const std::string text = words.next("a text");
    return game().ask({"text", text}).asBool() ? Otherwise() : "no text field shows '" + text + "'";
}

Journey::Otherwise Journey::request(Words& words)
{
    // With "times" the number must match exactly and nothing is used up, not even by a wait; 0
    // demands that there was no such request.
    const auto times = words.option("times");
    const std::string what = words.rest();
    const server::RequestPattern pattern(what);
    const auto matches = [&](const server::Request& request) { return pattern.matches(request); };
    // The server's threads may be adding requests meanwhile.
    std::lock_guard lock(mMutex);
    if (!times) return findIn(mRequests, mIsWaiting, matches) ? Otherwise() : "no request " + what;
    const auto count = std::to_string(std::count_if(mRequests.begin(), mRequests.end(), matches));
    return count == *times ? Otherwise() : count + " requests " + what;
}

Journey::Otherwise Journey::event(Words& words)
{
    const std::string type = words.next("an event type");
    // The type must be equal, whereas `log` is content with a part of the line.
    return findIn(mEvents, mIsWaiting, [&](const std::string& event) { return event == type; }) ? Otherwise()
                                                                                                : "no event " + type;
}

Journey::Otherwise Journey::log(Words& words)
{
    const std::string text = words.next("a text");
    return findIn(mLog, mIsWaiting, [&](const std::string& line) { return line.find(text) != std::string::npos; })
               ? Otherwise()
               : "no log line with '" + text + "'";
}

Journey::Otherwise Journey::file(Words& words)
{
    const std::string name = words.next("a file");
    // Names are looked up in the game's storage, not in the server's.
    const auto path = rt::inside(mFolder / "game", name);
    return path && std::filesystem::exists(*path) ? Otherwise() : "no file " + name;
}

Journey::Otherwise Journey::opened(Words& words)
{
    const std::string text = words.next("a part of an address");
    const std::string address = game().ask({"opened"}).asText();
    return address.find(text) != std::string::npos ? Otherwise() : "the address opened last is '" + address + "'";
}

Journey::Otherwise Journey::ended(Words&)
{
    // A game that isn't running counts as ended without being asked, so this also holds after a
    // kill.
    if (mGame && mGame->isRunning() && !mGame->ask({"ended"}).asBool()) return "the game is running";
    return {};
}

Journey::Otherwise Journey::called(Words& words)
{
    std::vector<rt::Json> request{"called", words.next("a service"), words.next("an operation")};
    // Put together before the request is moved into `ask`, because the message still needs both
    // names afterwards.
    const std::string what = request[1].asText() + " " + request[2].asText();
    while (!words.atEnd()) request.emplace_back(words.next(""));
    return game().ask(std::move(request)).asBool() ? Otherwise() : "no such call of " + what;
}

} // namespace journey
