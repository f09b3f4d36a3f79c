/*
 * Plays a journey line by line, with a server in this process and the game in another. `run`
 * numbers the lines, `runLines` unfolds the repeats, and `runLine` looks up the command in a
 * table, as `check` does for conditions. The server starts when something first needs it, the game
 * with `launch`; both go by `mNow`, which the game's reports move on. In a file the first failing
 * line ends the journey and is reported with the last requests, log lines and a picture, while
 * typed lines go on after a failure.
 */
#include "Journey.h"

#include "Rules.h"

#include "http/RequestLog.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <iostream>
#include <unistd.h>

namespace journey {
namespace {

constexpr double FIRST_DAY = 1'700'000'000'000;
constexpr std::size_t REPORTED_LINES = 15;
constexpr const char* AS_IT_IS = "as-it-is";         // the world, without the journeys' own numbers
constexpr const char* REWARD_LETTERS = "KTWBQZMRHX"; // the game signs with them

template <class List>
void printLast(const char* title, const List& lines)
{
    std::cerr << "  " << title << ":\n";
    // `min` keeps the unsigned difference from wrapping: 20 lines begin at 5, 4 lines at 0.
    const std::size_t first = lines.size() - std::min(lines.size(), REPORTED_LINES);
    for (std::size_t i = first; i < lines.size(); ++i) std::cerr << "    " << lines[i] << "\n";
}

} // namespace

const std::vector<Journey::Command>& Journey::commands()
{
    // What the game's side carries out, with all its words.
    const auto hands = [](const char* name) {
        // Keeps the bare pointer to the name, so the names given to `hands` must be literals or
        // live as long as the table.
        return [name](Journey& journey, Words& words) { journey.play(name, words); };
    };
    static const std::vector<Command> table{
        {"start", &Journey::start},    {"restart", &Journey::restart}, {"kill", &Journey::kill},
        {"step", &Journey::step},      {"wait", &Journey::wait},       {"expect", &Journey::expect},
        {"away", &Journey::away},      {"forget", &Journey::forget},   {"tap", hands("tap")},
        {"drag", hands("drag")},       {"type", hands("type")},        {"key", hands("key")},
        {"suspend", hands("suspend")}, {"resume", hands("resume")},    {"lose", hands("lose")},
        {"fail", &Journey::fail},      {"server", &Journey::server},   {"storage", &Journey::storage},
        {"shot", &Journey::shot},      {"tree", &Journey::tree},       {"cores", &Journey::cores},
        {"service", hands("service")}, {"visit", hands("visit")},      {"neighbour", hands("neighbour")},
        {"wander", &Journey::wander},  {"follow", &Journey::follow},   {"focus", hands("focus")},
        {"wheel", &Journey::wheel},    {"pinch", hands("pinch")},
    };
    return table;
}

const std::vector<Journey::Condition>& Journey::conditions()
{
    static const std::vector<Condition> table{
        {"clip", &Journey::clip},     {"text", &Journey::text},   {"request", &Journey::request},
        {"event", &Journey::event},   {"log", &Journey::log},     {"file", &Journey::file},
        {"opened", &Journey::opened}, {"ended", &Journey::ended}, {"called", &Journey::called},
    };
    return table;
}

Journey::Journey(rt::Path file, Places places) : mFile(std::move(file)), mPlaces(std::move(places)), mNow(FIRST_DAY)
{
    // `mkdtemp` writes the real name over the X's in this string, which is why it is filled first
    // and copied to `mFolder` afterwards.
    std::string folder = std::filesystem::temp_directory_path() / "journey-XXXXXX";
    if (!::mkdtemp(folder.data())) throw Problem("no folder for the journey's storage");
    mFolder = folder;

    server::Options& options = mServerOptions;
    options.data = mFolder / "server";
    options.seed = 1;
    options.takesTestPurchases = true;
    options.rewardLetters = REWARD_LETTERS;
    // The server's threads may call this at any moment, hence the atomic clock here and the lock
    // in `onRequest`.
    options.now = [this] { return mNow.load(); };
    options.onRequest = [this](const server::Request& request, int) {
        std::lock_guard lock(mMutex);
        // Two lists: waits and `forget` take requests out of the first, while the second stays
        // whole for `report` and `countDeeds`.
        mRequests.push_back(request);
        mAllRequests.push_back(request);
    };
}

server::GameServer& Journey::gameServer()
{
    // The content is chosen once, at the first call. Later calls return the running server, also
    // after `startServerOn` has put another in its place.
    if (mServer) return *mServer;
    mServerOptions.content = mPlaces.world / "cdn";
    if (mFile != "-") { // who plays by hand plays the world as it is
        applyRules(mPlaces.rules, mServerOptions.content, mFolder / "content");
        mServerOptions.content = mFolder / "content";
    }
    startServer();
    return *mServer;
}

void Journey::startServer()
{
    mServer = std::make_unique<server::GameServer>(mServerOptions);
    mServer->control("newcomers", {});
    mServer->control("session", {{"number", "1"}}); // the news would come up at every third start
}

void Journey::startServerOn(const std::string& changes)
{
    if (changes == AS_IT_IS) {
        mServerOptions.content = mPlaces.world / "cdn";
    } else {
        // Makes sure that there is a server, and with it a content folder to build on.
        gameServer(); // whose world is changed
        // The new content needs a folder other than the one it is made from, so the name grows
        // with each change: "content", "content+", "content++".
        const rt::Path content = mServerOptions.content.string() + "+";
        applyRules(mFile.parent_path() / changes, mServerOptions.content, mFolder / content.filename());
        mServerOptions.content = mFolder / content.filename();
    }
    // The port has to be read before the old server goes, and that one must be gone before the
    // next can listen there. The running game thus finds the new server at the address it knows.
    if (mServer) mServerOptions.port = mServer->port();
    mServer.reset();
    startServer();
}

Journey::~Journey()
{
    // Game and server keep their files in the folder, so both end before it is removed. The error
    // code keeps a failed removal from throwing out of the destructor.
    mGame.reset();
    mServer.reset();
    std::error_code ignored;
    std::filesystem::remove_all(mFolder, ignored);
}

// False means that a line failed and has been reported; a file that can't be read throws instead.
bool Journey::run()
{
    if (mFile == "-") return runTyped();
    const auto text = rt::readTextFile(mFile);
    if (!text) throw Problem("'" + mFile.string() + "' can't be read");
    Lines lines;
    int number = 0;
    for (std::string& line : rt::split(*text, "\n")) lines.push_back({++number, std::move(line)});
    return runLines(lines.begin(), lines.end());
}

bool Journey::runTyped()
{
    for (std::string line; std::getline(std::cin, line);) {
        try {
            runLine(line);
            // `endl` flushes, so that a program at the other end of a pipe gets the answer before
            // it sends its next line.
            std::cout << "ok" << std::endl;
        } catch (const std::exception& problem) {
            std::cout << problem.what() << std::endl;
        }
    }
    return true;
}

bool Journey::runLines(Lines::const_iterator line, Lines::const_iterator end)
{
    for (; line != end; ++line) {
        try {
            Words words(line->text);
            // Repeats are known here alone; `runLine` has no such command, so a typed line can't
            // begin one.
            if (!words.take("repeat")) {
                runLine(line->text);
                continue;
            }
            double times = words.nextNumber("how often");
            const bool hasCondition = words.take("while");
            if (!hasCondition) words.end();
            const auto isEnd = [](const Line& other) { return Words(other.text).take("end"); };
            // The first "end" below closes the block.
            const auto last = std::find_if(line, end, isEnd);
            if (last == end) throw Problem("'end' is missing");
            // `check` returns nothing when the condition holds, so a round is played as long as it
            // does and `times` isn't used up: "repeat 2" plays two rounds. `words` goes in as a
            // copy and can be read again for the next round.
            while (times-- > 0 && !(hasCondition && check(words)))
                if (!runLines(line + 1, last)) return false;
            // The loop's own step then passes over the "end" line.
            line = last;
        } catch (const std::exception& problem) {
            report(line->number, line->text, problem.what());
            return false;
        }
    }
    return true;
}

void Journey::runLine(const std::string& line)
{
    Words words(line);
    // An empty line does nothing.
    if (words.atEnd()) return;
    const std::string name = words.next("a command");
    for (const Command& command : commands())
        if (name == command.name) {
            command.run(*this, words);
            return words.end();
        }
    throw Problem("unknown command '" + name + "'");
}

void Journey::report(int lineNumber, const std::string& line, const std::string& problem)
{
    const std::string failure =
        mFile.string() + ":" + std::to_string(lineNumber) + ": " + line + "\n  " + problem + "\n";
    std::cerr << failure;
    std::vector<std::string> requests;
    {
        // The lock covers the copying alone; printing comes after it and doesn't hold up the
        // server's threads.
        std::lock_guard lock(mMutex);
        for (const server::Request& request : mAllRequests)
            if (request.path != "/report.html") requests.push_back(describe(request));
    }
    printLast("last requests", requests);
    printLast("last log lines", mLog);
    if (!mGame || !mGame->isRunning()) return;
    // Trouble while asking the game is printed and swallowed, so that the journey's own failure
    // remains the result.
    try {
        const rt::Path picture = mPlaces.shots / (mFile.stem().string() + ".failed.png");
        std::cerr << "  on the stage:\n" << mGame->ask({"tree"}).asText();
        // The journey may have made the disk full with "storage full", and the picture has to be
        // written.
        mGame->ask({"disk", "free"});
        mGame->ask({"shot", picture.string()});
        std::cerr << "  picture: " << picture.string() << "\n" << failure; // the stage takes many lines
    } catch (const std::exception& error) {
        std::cerr << "  no picture: " << error.what() << "\n";
    }
}

// Takes the words by value: `wait` and the repeats ask the same condition again and again from its
// first word.
Journey::Otherwise Journey::check(Words words)
{
    const std::string name = words.next("a condition");
    for (const Condition& condition : conditions())
        if (name == condition.name) {
            const Otherwise otherwise = (this->*condition.check)(words);
            words.end();
            return otherwise;
        }
    throw Problem("unknown condition '" + name + "'");
}

GameProcess& Journey::game()
{
    if (!mGame || !mGame->isRunning()) throw Problem("the game isn't running");
    return *mGame;
}

void Journey::launch()
{
    // Works on a copy, so that `mSettings` keeps just what the journey asked for and `restart` can
    // build on it. The entries set below win over settings of the same name.
    GameProcess::Settings settings = mSettings;
    settings["rewardLetters"] = REWARD_LETTERS;
    // Starts the server if there is none yet, which the listener below relies on when it asks
    // `mServer`.
    settings["server"] = "http://127.0.0.1:" + std::to_string(gameServer().port());
    settings["storage"] = mFolder / "game";
    settings["package"] = mPlaces.world / "package";
    settings["utc"] = rt::numberToText(mNow);
    // Counts the starts, so a second start has another seed than the first, yet the same journey
    // gets the same seeds again.
    settings["seed"] = std::to_string(++mStarts);
    // The game reports its time counted from its start. Added to this moment it gives the common
    // clock: 250 ms after the start `mNow` is `mStarted` + 250.
    mStarted = mNow;
    mGame = std::make_unique<GameProcess>(
        settings, GameProcess::Listener{[this](const std::string& type) { mEvents.push_back(type); },
                                        [this](const std::string& line) { mLog.push_back(line); },
                                        [this](double ms) { mNow = mStarted + ms; },
                                        [this] { return mServer->delayedRequests(); }});
    mGame->ask({"hello"});
}

} // namespace journey
