/*
 * Puts the application's link layer on a fake network, a stepped clock and folders of the test's
 * own. A request is recorded and its answer queued; release() posts answers to the runtime's loop,
 * and run() delivers them as it moves the clock. The network, folders and encrypted store are in
 * place before begin() creates the managers. On the way out the session is ended and the Reporter
 * reset, because both are reached through statics that outlive a test.
 */
#pragma once

#include "FolderFixture.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/PHPLayer.h"
#include "game/QWBackend.h"
#include "game/Storage/CacheManager2.h"
#include "game/Storage/EncryptedLocalStoreWrapper.h"
#include "game/Storage/LocalResourcesManager2.h"
#include "game/Storage/LocalStoreWrapper.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/SessionEnd.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/files/EncryptedStore.h"
#include "runtime/net/Http.h"

#include <gmock/gmock.h>

#include <ctime>
#include <deque>
#include <iostream>

// The network of a test: keeps every request, and answers as it is told.
class FakeHttp : public rt::Http {
public:
    // Null: there is nothing at this address.
    std::function<std::optional<std::string>(const rt::HttpRequest&)> answer = [](const auto&) { return std::nullopt; };
    std::map<std::string, rt::SharedBytes> bodies; // by the end of the address; come before `answer`
    std::vector<rt::HttpRequest> requests;
    std::vector<std::string> reports;
    // Makes answers come with status 0 instead of 404. It is read when an answer is delivered, so
    // it also affects requests sent before it was set.
    bool isLineGone = false;
    bool holding = false; // keeps answers back until release()

    void send(rt::HttpRequest request, const rt::Owner* owner, Done done, Progress progress) override
    {
        requests.push_back(request);
        // The closure decides on the answer only when the loop runs it, so `bodies` and `answer`
        // may still change while a request is held.
        mHeld.push_back({request.url,
                         [this, request, life = owner->life(), done = std::move(done), progress = std::move(progress)] {
                             // The callbacks may point into their owner, so once it is gone they
                             // must not run.
                             if (life.expired()) return;
                             if (isLineGone) return done({0, nullptr, "no answer"});
                             // With several matching ends, the first in the map's order wins.
                             // These answers come without a progress call.
                             for (const auto& [end, body] : bodies)
                                 if (request.url.ends_with(end)) return done({200, body, ""});
                             const auto text = answer(request);
                             if (!text) return done({404, nullptr, "not found"});
                             // Progress is told once, with the whole size for both numbers, before
                             // done().
                             if (progress)
                                 progress(static_cast<double>(text->size()), static_cast<double>(text->size()));
                             done({200, std::make_shared<const rt::Bytes>(rt::toBytes(*text)), ""});
                         }});
        if (!holding) release();
    }
    void ping(const std::string& url) override { reports.push_back(url); }
    // Counts the held answers only; a released one no longer counts, even if the loop hasn't
    // delivered it yet.
    int pending() const override { return static_cast<int>(mHeld.size()); }

    // Oldest first: with three held, release(2) posts two and leaves the newest. The default is
    // meant to empty the queue.
    void release(std::size_t count = 1'000'000)
    {
        for (; count > 0 && !mHeld.empty(); --count) {
            rt::runtime().loop->post(std::move(mHeld.front().answer));
            mHeld.pop_front();
        }
    }
    // Answers these first, in whatever order they were asked.
    void release(std::string_view partOfUrl)
    {
        for (Held& held : mHeld)
            if (held.url.find(partOfUrl) != std::string::npos) rt::runtime().loop->post(std::move(held.answer));
        std::erase_if(mHeld, [](const Held& held) { return !held.answer; });
    }

    // The addresses asked for, without the number that makes each unique.
    std::vector<std::string> urls() const
    {
        std::vector<std::string> result;
        for (const auto& request : requests) result.push_back(withoutNumber(request.url));
        return result;
    }
    static std::string withoutNumber(const std::string& url)
    {
        // Cuts one character earlier as well, the separator before the number: "a.svg?req=7"
        // becomes "a.svg". Whatever follows the number goes too.
        const std::size_t end = url.find("req=");
        return end == std::string::npos ? url : url.substr(0, end - 1);
    }

private:
    struct Held {
        std::string url;
        std::function<void()> answer;
    };
    std::deque<Held> mHeld;
};

// The application's link to the outside, over a fake network and a folder of its own.
class LinkTest : public FolderTest {
protected:
    LinkTest()
    {
        runtime.http = http;
        runtime.folders = {folder / "storage", folder / "documents", folder / "cache", folder / "package"};
        runtime.encryptedStore = std::make_shared<rt::EncryptedStore>(folder / "encrypted");
        rt::setLogSink([this](std::string_view line) { log.emplace_back(line); });
        begin();
    }
    ~LinkTest() override
    {
        // Must run here in the body, while the runtime and the other members still exist. The log
        // sink is still set, so lines written while ending are kept too.
        stop();
        // The sink holds `this`, so it must not outlive the test.
        rt::setLogSink(nullptr);
        if (!HasFailure()) return;
        for (const std::string& line : log) std::cout << "log: " << line << "\n";
    }

    // What the application's wrapper does at the very start.
    void begin()
    {
        game::ConfigurationManager::setDevice("googleHD");
        game::QWBackend::setEncryptedLocalStore(std::make_shared<game::EncryptedLocalStoreWrapper>());
        downloads().setCdnLocation("http://cdn/assets/");
        downloads().setCacheManager(std::make_shared<game::CacheManager2>());
        downloads().setLocalResourceManager(std::make_shared<game::LocalResourcesManager2>());
    }
    static void stop()
    {
        game::endSession();
        // A fresh Reporter drops the address, user name and switch that a test has set.
        game::Reporter::instance() = {};
    }

    game::DownloadManager& downloads() { return *game::DownloadManager::instance(); }

    // Lets this much time pass, workers' results included.
    void run(double ms = 20)
    {
        // One turn for each millisecond. From 0, run(20) takes turns at 0 to 19 and leaves the
        // clock at 20; what is due at 20 waits for the next run().
        for (double end = clock.now() + ms; clock.now() < end; clock.advance(1)) {
            turn();
            // The stepped clock stands still while workers finish, so their real speed doesn't
            // shift the test's times. Their results may start more work, hence the loop.
            while (runtime.loop->pendingWork() > 0) {
                runtime.loop->waitForPost(1000);
                turn();
            }
        }
    }
    void turn()
    {
        const double before = cpuMs();
        runtime.loop->runDue(turnLimitMs);
        longestTurnMs = std::max(longestTurnMs, cpuMs() - before);
    }
    static double cpuMs() // of this thread: other load on the machine doesn't count
    {
        // Seconds and nanoseconds to milliseconds: 1 s and 500,000,000 ns give 1500.
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    }
    double longestTurnMs = 0;
    // Turns aren't limited unless a test sets a smaller number.
    double turnLimitMs = std::numeric_limits<double>::infinity();

    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    // The cast holds because the line above creates this very kind of clock. `runtime` has to be
    // declared first, as this refers into it.
    rt::SteppedClock& clock = static_cast<rt::SteppedClock&>(*runtime.clock);
    std::shared_ptr<FakeHttp> http = std::make_shared<FakeHttp>();
    std::vector<std::string> log;
    struct Listener : rt::Owner {
    } owner;
};
