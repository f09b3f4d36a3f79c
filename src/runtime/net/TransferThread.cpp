#include "runtime/net/TransferThread.h"

#include "runtime/data/Text.h"
#include "runtime/net/Transfer.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <stdexcept>

namespace rt {
namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr std::size_t MAX_ACTIVE = 30;
constexpr int CHECK_EVERY_MS = 50; // for stalls and for owners that have gone
constexpr const char* ENDED = "the application is ending";
constexpr const char* PROTOCOLS = "http,https";

void startCurl()
{
    static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (started != CURLE_OK) throw std::runtime_error(curl_easy_strerror(started));
}

// The system's proxy is used, but never to reach this machine itself.
std::string withoutProxy()
{
    const char* listed = std::getenv("no_proxy");
    if (!listed) listed = std::getenv("NO_PROXY");
    return "localhost,127.0.0.1,::1" + (listed ? "," + std::string(listed) : "");
}

// Characters that no address may hold, as blanks, are escaped; what is escaped stays so.
std::string sendable(const std::string& url) { return percentEncode(url, "!#$%&'()*+,/:;=?@[]"); }

bool succeeded(long status) { return status >= 200 && status < 300; }

} // namespace

// One transfer in libcurl's hands.
class TransferThread::Connection {
public:
    Connection(Loop& loop, std::shared_ptr<Transfer> transfer)
        : mLoop(loop), mTransfer(std::move(transfer)), mEasy(curl_easy_init())
    {
        const HttpRequest& request = mTransfer->request;
        set(CURLOPT_URL, sendable(request.url).c_str());
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_ERRORBUFFER, mError);
        set(CURLOPT_PROTOCOLS_STR, PROTOCOLS);
        set(CURLOPT_REDIR_PROTOCOLS_STR, PROTOCOLS);
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);
        static const std::string direct = withoutProxy();
        set(CURLOPT_NOPROXY, direct.c_str());
        set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectTimeoutMs));
        set(CURLOPT_WRITEFUNCTION, &Connection::received);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFOFUNCTION, &Connection::progressed);
        set(CURLOPT_XFERINFODATA, this);
        if (!request.post) return;
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDS, request.body.data());
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        mHeaders = curl_slist_append(nullptr, ("Content-Type: " + request.contentType).c_str());
        mHeaders = curl_slist_append(mHeaders, "Expect:"); // the body follows at once
        set(CURLOPT_HTTPHEADER, mHeaders);
    }
    ~Connection()
    {
        curl_easy_cleanup(mEasy);
        curl_slist_free_all(mHeaders);
        if (mTransfer) Transfer::deliver(mLoop, std::move(mTransfer));
    }
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    CURL* easy() const { return mEasy; }
    bool wanted() const { return mTransfer->wanted(); }
    bool stalled(SteadyClock::time_point now) const
    {
        curl_off_t connected = 0; // until then the connect time-out counts
        curl_easy_getinfo(mEasy, CURLINFO_PRETRANSFER_TIME_T, &connected);
        const std::chrono::duration<double, std::milli> quiet = now - mLastByteAt;
        return connected > 0 && quiet.count() > mTransfer->request.stallTimeoutMs;
    }

    void finish(CURLcode code)
    {
        HttpResponse& response = mTransfer->response;
        response.status = static_cast<int>(status());
        if (code != CURLE_OK)
            fail(*mError ? mError : curl_easy_strerror(code));
        else if (succeeded(response.status))
            response.body = std::make_shared<const Bytes>(std::move(mBody));
        else
            fail("HTTP status " + std::to_string(response.status));
    }
    void fail(std::string why)
    {
        if (mTransfer->response.error.empty()) mTransfer->response.error = std::move(why);
    }

private:
    template <class Value>
    void set(CURLoption option, Value value)
    {
        curl_easy_setopt(mEasy, option, value);
    }
    long status() const
    {
        long status = 0;
        curl_easy_getinfo(mEasy, CURLINFO_RESPONSE_CODE, &status);
        return status;
    }

    static std::size_t received(const char* data, std::size_t, std::size_t size, void* self)
    {
        auto& connection = *static_cast<Connection*>(self);
        connection.mReceived += size;
        if (connection.mReceived > connection.mTransfer->request.maxBytes) {
            connection.fail("more than is accepted");
            return 0;
        }
        // The text of an error is read too, so that the connection can be used again.
        if (succeeded(connection.status())) connection.mBody.insert(connection.mBody.end(), data, data + size);
        return size;
    }

    static int progressed(void* self, curl_off_t total, curl_off_t loaded, curl_off_t, curl_off_t sent)
    {
        auto& connection = *static_cast<Connection*>(self);
        if (loaded + sent == connection.mMoved) return 0;
        connection.mMoved = loaded + sent;
        connection.mLastByteAt = SteadyClock::now();
        if (connection.mTransfer->progress && loaded > 0 && succeeded(connection.status()))
            Transfer::reportProgress(connection.mLoop, connection.mTransfer, static_cast<double>(loaded),
                                     static_cast<double>(total));
        return 0;
    }

    Loop& mLoop;
    std::shared_ptr<Transfer> mTransfer;
    CURL* mEasy;
    curl_slist* mHeaders = nullptr;
    char mError[CURL_ERROR_SIZE] = "";
    Bytes mBody;
    std::size_t mReceived = 0;
    curl_off_t mMoved = 0; // bytes in both directions
    SteadyClock::time_point mLastByteAt = SteadyClock::now();
};

TransferThread::TransferThread(Loop& loop) : mLoop(loop)
{
    startCurl();
    mMulti = curl_multi_init();
    curl_multi_setopt(mMulti, CURLMOPT_MAXCONNECTS, static_cast<long>(MAX_ACTIVE));
    mThread = std::thread([this] { run(); });
}

TransferThread::~TransferThread()
{
    {
        std::lock_guard lock(mMutex);
        mEnding = true;
    }
    curl_multi_wakeup(mMulti);
    mThread.join();
    for (const auto& connection : mActive) {
        connection->fail(ENDED);
        curl_multi_remove_handle(mMulti, connection->easy());
    }
    mActive.clear();
    for (auto& transfer : mWaiting) {
        transfer->response.error = ENDED;
        Transfer::deliver(mLoop, std::move(transfer));
    }
    curl_multi_cleanup(mMulti);
}

void TransferThread::add(std::shared_ptr<Transfer> transfer)
{
    {
        std::lock_guard lock(mMutex);
        mWaiting.push_back(std::move(transfer));
    }
    curl_multi_wakeup(mMulti);
}

void TransferThread::run()
{
    for (;;) {
        {
            std::lock_guard lock(mMutex);
            if (mEnding) return;
        }
        int running = 0;
        curl_multi_perform(mMulti, &running);
        finishDone();
        endUnwanted();
        startWaiting();
        constexpr int UNTIL_WOKEN = 60'000;
        curl_multi_poll(mMulti, nullptr, 0, mActive.empty() ? UNTIL_WOKEN : CHECK_EVERY_MS, nullptr);
    }
}

void TransferThread::startWaiting()
{
    std::lock_guard lock(mMutex);
    while (!mWaiting.empty() && mActive.size() < MAX_ACTIVE) {
        auto transfer = std::move(mWaiting.front());
        mWaiting.pop_front();
        if (!transfer->wanted()) {
            Transfer::deliver(mLoop, std::move(transfer));
            continue;
        }
        mActive.push_back(std::make_unique<Connection>(mLoop, std::move(transfer)));
        curl_multi_add_handle(mMulti, mActive.back()->easy());
    }
}

void TransferThread::finishDone()
{
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(mMulti, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode code = message->data.result;
        const auto connection = std::find_if(mActive.begin(), mActive.end(),
                                             [&](const auto& one) { return one->easy() == message->easy_handle; });
        (*connection)->finish(code);
        curl_multi_remove_handle(mMulti, (*connection)->easy());
        mActive.erase(connection);
    }
}

void TransferThread::endUnwanted()
{
    const auto now = SteadyClock::now();
    std::erase_if(mActive, [&](const auto& connection) {
        const bool stalled = connection->stalled(now);
        if (connection->wanted() && !stalled) return false;
        if (stalled) connection->fail("no answer in time");
        curl_multi_remove_handle(mMulti, connection->easy());
        return true;
    });
}

} // namespace rt
