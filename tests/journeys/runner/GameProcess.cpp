/*
 * Starts this same program again as a child process and plays the game in it over a socket pair.
 * ask() sends one request, then passes events, log lines and clock times to the listener until an
 * answer or a problem arrives. When the wire ends first, collect() reaps the child and its ending
 * goes into the Problem.
 */
#include "GameProcess.h"

#include "Words.h"

#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

namespace journey {

GameProcess::GameProcess(const Settings& settings, Listener listener) : mListener(std::move(listener))
{
    // The first end closes on exec, so the child doesn't inherit it; the second stays open for the
    // child, which is told its number.
    int ends[2];
    if (::socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) throw Problem("no socket for the game");
    ::fcntl(ends[0], F_SETFD, FD_CLOEXEC);
    mWire = std::make_unique<Wire>(ends[0]);

    std::vector<std::string> words{"journey", "--wire", std::to_string(ends[1])};
    for (const auto& [name, value] : settings) words.push_back("--" + name), words.push_back(value);
    std::vector<char*> arguments;
    // These point into the words, which must not change until the spawn.
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    const int failed = ::posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ);
    ::close(ends[1]);
    // posix_spawn returns the error itself and needn't set errno.
    if (failed) throw Problem("the game can't be started: " + std::string(std::strerror(failed)));
    mProcess = process;
}

GameProcess::~GameProcess() { kill(); }

void GameProcess::end()
{
    ask({"end"});
    collect();
    if (mEnding != "with exit code 0") throw Problem("the game has ended " + mEnding);
}

void GameProcess::kill()
{
    if (!isRunning()) return;
    interrupt();
    collect();
}

void GameProcess::interrupt()
{
    // Read once, since collect() may set it to 0 meanwhile, and kill() with 0 would signal our
    // whole process group.
    if (const pid_t process = mProcess; process > 0) ::kill(process, SIGKILL);
}

void GameProcess::collect()
{
    int status = 0;
    ::waitpid(mProcess, &status, 0);
    mProcess = 0;
    mWasKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
    mEnding = WIFSIGNALED(status) ? std::string("by signal ") + ::strsignal(WTERMSIG(status))
                                  : "with exit code " + std::to_string(WEXITSTATUS(status));
}

rt::Json GameProcess::ask(std::vector<rt::Json> request)
{
    if (isRunning() && mWire->send(rt::Json::array(std::move(request))))
        while (const auto message = mWire->receive()) {
            if (message->has("event")) {
                mListener.event((*message)["event"].asText());
            } else if (message->has("log")) {
                mListener.log((*message)["log"].asText());
            } else if (message->has("clock")) {
                mListener.clock((*message)["clock"].asNumber());
            } else if (message->has("delayed")) {
                // The game waits for this number in the middle of the request.
                mWire->send(mListener.delayedRequests());
            } else if (message->has("problem")) {
                throw Problem((*message)["problem"].asText());
            } else {
                return (*message)["done"];
            }
        }
    if (isRunning()) collect();
    throw Problem("the game has ended " + mEnding);
}

} // namespace journey
