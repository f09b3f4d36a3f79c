/*
 * Runs CurlHttp against a real httplib server on the local machine and checks what comes back for
 * plain, failing, large, silent and abandoned requests. The server answers on its own threads,
 * while the test thread sends requests and then turns the loop until nothing is pending. What the
 * handlers note down for the tests is kept behind a mutex. A test that uses the silent address has
 * to release it before it ends, or the fixture can't shut the server down.
 */
#include "FolderFixture.h"

#include "runtime/loop/Loop.h"
#include "runtime/net/CurlHttp.h"

#include <gmock/gmock.h>
#include <httplib.h>

#include <future>
#include <set>

using namespace rt;
using testing::HasSubstr;

namespace {

class HttpTest : public FolderTest, public Owner {
protected:
    HttpTest()
    {
        // httplib keeps a worker busy for as long as its connection stays open, so the pool has to
        // be larger than the 30 connections that the test of many downloads permits.
        server.new_task_queue = [] { return new httplib::ThreadPool(32); };
        // 2000 downloads over 30 connections make about 67 requests on each. With a low limit the
        // server would close connections early, and the new ones would add ports to the count.
        server.set_keep_alive_max_count(10'000);
        server.Get("/text", [this](const httplib::Request& request, httplib::Response& response) {
            std::lock_guard lock(mutex);
            // Each connection of the client has its own remote port, so the size of this set is
            // the number of connections used.
            ports.insert(request.remote_port);
            response.set_content("hello " + request.get_param_value("name"), "text/plain");
        });
        server.Get("/big", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(1'000'000, 'x'), "text/plain");
        });
        server.Get("/leave", [](const httplib::Request& request, httplib::Response& response) {
            response.set_redirect(request.get_param_value("to"));
        });
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.get_header_value("Content-Type") + "|" + request.body, "text/plain");
        });
        server.Get("/ping", [this](const httplib::Request& request, httplib::Response&) {
            std::lock_guard lock(mutex);
            // The number is sent as a bare key, so "/ping?7" arrives as a parameter named 7
            // without a value. A request with no parameter would have no first element to read.
            pings.push_back(request.params.begin()->first);
        });
        // Holds its worker until the test sets mayAnswer. A promise hands out its future only
        // once, so a second request that got here would throw instead of waiting.
        server.Get("/silent", [this](const httplib::Request&, httplib::Response&) { mayAnswer.get_future().wait(); });
        // Binding comes before the thread starts, so the system has already chosen a free port and
        // the address is known when the first test line runs.
        address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        serving = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield(); // before that it can't be stopped
    }
    ~HttpTest() override
    {
        http.reset(); // the server waits for open connections
        server.stop();
        serving.join();
    }

    // Turns the loop until no request is left. There is no limit on the turns, so a request that
    // never ends would hang the test; those to the silent address need a timeout or an owner that
    // goes away.
    void waitForAll()
    {
        while (http->pending() > 0) {
            loop.waitForPost(1000);
            loop.runDue();
        }
    }
    // Makes a request look synchronous. The callback writes to a local variable by reference,
    // which works because waitForAll returns only when nothing is pending any more. It waits for
    // earlier requests too, not just for this one.
    HttpResponse fetch(HttpRequest request)
    {
        HttpResponse result;
        http->send(std::move(request), this, [&](const HttpResponse& response) { result = response; });
        waitForAll();
        return result;
    }
    HttpResponse get(const std::string& url) { return fetch({.url = url}); }
    // Folds success and failure into one string, so that a failed comparison prints the reason for
    // the error.
    static std::string text(const HttpResponse& response)
    {
        return response.ok() ? std::string(asText(*response.body)) : "failed: " + response.error;
    }

    httplib::Server server;
    std::promise<void> mayAnswer;
    std::mutex mutex;
    std::set<int> ports;
    std::vector<std::string> pings;
    std::string address;
    std::thread serving;
    RealClock clock;
    Loop loop{clock, 1};
    // Declared last, so it is built after the loop it uses and would also be destroyed before it.
    std::unique_ptr<CurlHttp> http = std::make_unique<CurlHttp>(loop, folder);
};

TEST_F(HttpTest, GetsAndPosts)
{
    EXPECT_EQ(text(get(address + "/text?name=a b%20c")), "hello a b c");
    // The lengths are given because a plain literal would end at the zero byte. The body has 8
    // bytes, and the echo has 33 for the content type, 1 for the bar and 8 for the body, which
    // makes 42.
    EXPECT_EQ(text(fetch({.url = address + "/echo", .post = true, .body = std::string("a=1&b=\0x", 8)})),
              std::string("application/x-www-form-urlencoded|a=1&b=\0x", 42));
    EXPECT_EQ(text(get(address + "/leave?to=/text")), "hello ");
}

TEST_F(HttpTest, AFailureHasNoData)
{
    const HttpResponse missing = get(address + "/missing");
    EXPECT_EQ(missing.status, 404);
    EXPECT_FALSE(missing.ok());
    // The file really exists, so the file addresses below can't fail merely because there is
    // nothing to read.
    write("secret", "x");
    for (const std::string& url :
         {address + "/leave?to=file://" + (folder / "secret").string(), "file://" + (folder / "secret").string(),
          std::string("http://127.0.0.1:1/"), std::string("nonsense"), std::string()}) {
        const HttpResponse response = get(url);
        EXPECT_FALSE(response.ok()) << url;
        EXPECT_FALSE(response.error.empty()) << url;
    }
    // The answer has 1,000,000 bytes, one more than the limit.
    EXPECT_THAT(text(fetch({.url = address + "/big", .maxBytes = 999'999})), HasSubstr("more than is accepted"));
}

TEST_F(HttpTest, ReadsPackagedFilesWhateverTheirQuery)
{
    write("conf/a b.json", "{}");
    EXPECT_EQ(text(get("app:/conf/a%20b.json?req=1")), "{}");
    // Beside a missing file and an empty path, these try to climb out of the folder, both plainly
    // and with the dots percent-encoded, so the check has to hold after decoding.
    for (const char* url : {"app:/none", "app:/", "app:/../x", "app:/%2e%2e/x", "app:"})
        EXPECT_FALSE(get(url).ok()) << url;
}

TEST_F(HttpTest, ManySmallDownloadsShareAFewConnections)
{
    int arrived = 0;
    for (int i = 0; i < 2000; ++i)
        http->send({.url = address + "/text?name=" + std::to_string(i)}, this,
                   [&, i](const HttpResponse& response) { arrived += text(response) == "hello " + std::to_string(i); });
    waitForAll();
    EXPECT_EQ(arrived, 2000);
    EXPECT_LE(ports.size(), 30u);
}

TEST_F(HttpTest, TellsItsProgressInOrder)
{
    std::vector<double> loaded;
    bool done = false;
    http->send(
        {.url = address + "/big"}, this, [&](const HttpResponse& response) { done = response.ok(); },
        [&](double now, double total) {
            EXPECT_FALSE(done);
            EXPECT_EQ(total, 1'000'000);
            loaded.push_back(now);
        });
    waitForAll();
    ASSERT_FALSE(loaded.empty());
    // Equal neighbours pass as well, so the same amount may be reported twice, but it may never go
    // down.
    EXPECT_TRUE(std::is_sorted(loaded.begin(), loaded.end()));
    EXPECT_EQ(loaded.back(), 1'000'000);
    EXPECT_TRUE(done);
}

TEST_F(HttpTest, EndsWhenTheServerFallsSilent)
{
    EXPECT_THAT(text(fetch({.url = address + "/silent", .stallTimeoutMs = 20})), HasSubstr("no answer in time"));
    // Without this the handler would go on waiting and the destructor would never get past joining
    // the server's thread.
    mayAnswer.set_value();
}

TEST_F(HttpTest, PingsArriveInOrderAndASilentServerHoldsUpNothingElse)
{
    std::vector<std::string> expected;
    for (int i = 0; i < 50; ++i) {
        expected.push_back(std::to_string(i));
        http->ping(address + "/ping?" + expected.back());
    }
    waitForAll();
    EXPECT_EQ(pings, expected);

    // The first of these already gets no answer, so waitForAll can't be used below: it would never
    // see the pending count reach zero.
    for (int i = 0; i < 50; ++i) http->ping(address + "/silent");
    bool answered = false;
    http->send({.url = address + "/text"}, this, [&](const HttpResponse& response) { answered = response.ok(); });
    // A limited number of turns lets the test fail, not hang, if the silent pings do block the
    // download.
    for (int turns = 0; turns < 5 && !answered; ++turns) {
        loop.waitForPost(1000);
        loop.runDue();
    }
    EXPECT_TRUE(answered);
    // The client goes while the handler is still held, so releasing the handler can't set more of
    // the 50 pings going.
    http.reset();
    mayAnswer.set_value();
}

TEST_F(HttpTest, EndsWithItsOwner)
{
    struct Other : Owner {};
    auto owner = std::make_unique<Other>();
    http->send({.url = address + "/silent"}, owner.get(), [](const HttpResponse&) { ADD_FAILURE(); });
    // The end of the owner has to cancel the request: its callback must not run, and it must no
    // longer count as pending, or the next line would not return.
    owner.reset();
    waitForAll(); // though the server never answers
    mayAnswer.set_value();
}

} // namespace
