#pragma once

#include "runtime/files/Files.h"
#include "runtime/net/Http.h"

#include <deque>
#include <memory>

namespace rt {

class Loop;
class TransferThread;

// Transfers by libcurl on one thread of their own, up to 30 at a time in the order asked
// for, over connections that are kept open.
class CurlHttp : public Http, private Owner {
public:
    CurlHttp(Loop& loop, Path package);
    ~CurlHttp() override; // ends all transfers

    void send(HttpRequest request, const Owner* owner, Done done, Progress progress = nullptr) override;
    void ping(const std::string& url) override;
    int pending() const override { return *mPending; }

private:
    void sendNextPing();

    Loop& mLoop;
    Path mPackage;
    std::shared_ptr<int> mPending = std::make_shared<int>(0);
    std::unique_ptr<TransferThread> mThread;
    std::deque<std::string> mPings; // the first is on its way
};

} // namespace rt
