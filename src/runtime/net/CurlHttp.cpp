/*
 * Answers requests for app: addresses from files of the package, on a worker of the loop, and
 * passes all others to the transfer thread. A shared Transfer carries the request, its callbacks
 * and the response along either way. Pings go through send as well, one at a time, each answer
 * starting the next.
 */
#include "runtime/net/CurlHttp.h"

#include "runtime/data/Text.h"
#include "runtime/net/Transfer.h"
#include "runtime/net/TransferThread.h"

namespace rt {
namespace {

constexpr std::string_view PACKAGE_SCHEME = "app:";

void readFromPackage(Loop& loop, const Path& package, std::shared_ptr<Transfer> transfer)
{
    std::string_view path = std::string_view(transfer->request.url).substr(PACKAGE_SCHEME.size());
    // Query and fragment are cut off before decoding, so an escaped question mark stays part of
    // the name: app:/a%20b.png?v=2 reads "a b.png".
    path = path.substr(0, path.find_first_of("?#"));
    // With nothing but slashes the search finds no end, and the minimum leaves an empty path.
    path.remove_prefix(std::min(path.find_first_not_of('/'), path.size()));
    const auto file = inside(package, percentDecode(path));
    auto content = file ? readFile(*file) : std::nullopt;
    HttpResponse& response = transfer->response;
    if (content) {
        response.status = 200;
        response.body = std::make_shared<const Bytes>(std::move(*content));
        const auto size = static_cast<double>(response.body->size());
        if (transfer->progress) Transfer::reportProgress(loop, transfer, size, size);
    } else {
        response.status = 404;
        response.error = "not in the package";
    }
    Transfer::deliver(loop, std::move(transfer));
}

} // namespace

CurlHttp::CurlHttp(Loop& loop, Path package)
    : mLoop(loop), mPackage(std::move(package)), mThread(std::make_unique<TransferThread>(loop))
{
}

CurlHttp::~CurlHttp() = default;

void CurlHttp::send(HttpRequest request, const Owner* owner, Done done, Progress progress)
{
    // Takes the place of a missing owner and, being static, doesn't expire.
    static const auto forever = std::make_shared<char>();
    auto transfer = std::make_shared<Transfer>();
    transfer->request = std::move(request);
    transfer->ownerLife = owner ? owner->life() : forever;
    transfer->done = std::move(done);
    transfer->progress = std::move(progress);
    transfer->pending = mPending;
    ++*mPending;
    // The job gets the loop and a copy of the package path, so it doesn't need this object.
    if (transfer->request.url.starts_with(PACKAGE_SCHEME))
        mLoop.run([&loop = mLoop, package = mPackage, transfer = std::move(transfer)]() mutable {
            readFromPackage(loop, package, std::move(transfer));
        });
    else
        mThread->add(std::move(transfer));
}

void CurlHttp::ping(const std::string& url)
{
    mPings.push_back(url);
    // The ping under way stays at the front until answered, so a size of 1 means that none was.
    if (mPings.size() == 1) sendNextPing();
}

void CurlHttp::sendNextPing()
{
    send({.url = mPings.front()}, this, [this](const HttpResponse&) {
        mPings.pop_front();
        if (!mPings.empty()) sendNextPing();
    });
}

} // namespace rt
