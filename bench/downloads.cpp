// The download queue beside curl's own parallel mode, over one server: 2,000 small files each.
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Storage/CacheManager2.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/Runtime.h"
#include "runtime/net/CurlHttp.h"

#include <benchmark/benchmark.h>
#include <httplib.h>

#include <cstdlib>
#include <fstream>

namespace {

constexpr int FILES = 2000;
// Used by both benchmarks: as the game's cache in queue(), and for the list and the output in
// curlParallel().
const rt::Path FOLDER = std::filesystem::temp_directory_path() / "bench-downloads";

// Answers each GET with the same 2,000 bytes, from a thread of its own, on a port of this machine.
class FileServer : httplib::Server {
public:
    FileServer()
    {
        // A worker stays with its connection while that is kept alive, so the pool's size limits
        // how many connections are served at once. The server takes ownership of the pool.
        new_task_queue = [] { return new httplib::ThreadPool(64); };
        // Far above the 2,000 requests of a round, so that connections aren't closed and opened
        // again in the middle of the measurement.
        set_keep_alive_max_count(100'000);
        set_tcp_nodelay(true);
        Get(".*", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(2000, 'x'), "application/octet-stream");
        });
        // The port is bound before the thread starts, so address() is valid and clients can
        // connect as soon as the constructor is done.
        mPort = bind_to_any_port("127.0.0.1");
        ::listen(svr_sock_, SOMAXCONN); // the library's own queue is short: connections would wait a second
        mThread = std::thread([this] { listen_after_bind(); });
    }
    ~FileServer() override
    {
        // Must come before join(): the thread is in listen_after_bind() until the server is
        // stopped.
        stop();
        mThread.join();
    }
    std::string address(int file) const
    {
        return "http://127.0.0.1:" + std::to_string(mPort) + "/" + std::to_string(file) + ".mp3";
    }

private:
    int mPort;
    std::thread mThread;
};

void queue(benchmark::State& state)
{
    const FileServer server;
    rt::Runtime runtime(rt::Settings(), std::make_unique<rt::RealClock>());
    runtime.http = std::make_shared<rt::CurlHttp>(*runtime.loop, rt::Path());
    runtime.folders.cache = FOLDER;
    game::ConfigurationManager::setDevice("google");
    game::DownloadManager& downloads = *game::DownloadManager::instance();
    downloads.setCacheManager(std::make_shared<game::CacheManager2>());
    // Only stands as the owner of the loads; it isn't started here.
    rt::Timer owner(*runtime.loop, 1);
    for (auto _ : state) {
        state.PauseTiming();
        // Each round begins with an empty cache folder, and emptying it isn't counted.
        std::filesystem::remove_all(FOLDER);
        state.ResumeTiming();
        int left = FILES;
        for (int i = 0; i < FILES; ++i)
            downloads.loadFile(server.address(i), &owner, [&](const game::Content& content) {
                if (!content) state.SkipWithError("a download failed");
                --left;
            });
        // The callbacks refer to `left`, so the round may not end before the last of them has run.
        // A failed download counts down too and can't keep the loop waiting.
        while (left > 0) {
            const double timer = runtime.loop->untilNextTimer();
            // Sleeps until something is posted or the next timer is due; a negative value is
            // replaced by a wait of 100.
            runtime.loop->waitForPost(timer < 0 ? 100 : timer);
            runtime.loop->runDue();
        }
    }
    // The manager goes before the HTTP client, and both before the runtime whose loop the client
    // was given.
    game::DownloadManager::reset();
    runtime.http.reset();
    state.SetItemsProcessed(state.iterations() * FILES);
}
// Wall time, because this thread spends much of a round waiting, which CPU time would leave out.
BENCHMARK(queue)->Unit(benchmark::kMillisecond)->UseRealTime();

void curlParallel(benchmark::State& state)
{
    const FileServer server;
    std::filesystem::create_directories(FOLDER);
    std::ofstream list(FOLDER / "list");
    for (int i = 0; i < FILES; ++i)
        list << "url=" << server.address(i) << "\noutput=" << (FOLDER / std::to_string(i)).string() << "\n";
    // Flushes the list to the disk before curl reads it.
    list.close();
    // Starting the process belongs to the measured time. Each round writes over the files of the
    // one before.
    const std::string command = "curl --silent --parallel --config " + (FOLDER / "list").string();
    for (auto _ : state)
        if (std::system(command.c_str()) != 0) state.SkipWithError("curl failed");
    state.SetItemsProcessed(state.iterations() * FILES);
}
BENCHMARK(curlParallel)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
