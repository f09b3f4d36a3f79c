#pragma once

#include "http/Request.h"

#include <fstream>
#include <functional>
#include <mutex>

namespace server {

// One JSON line a request; passwords, tokens and receipts are masked, long values cut. A full file
// becomes FILE.old, in place of the one before.
class RequestLog {
public:
    using Listener = std::function<void(const Request&, int status)>;

    // An empty name keeps no file. The listener is called on the server's threads.
    explicit RequestLog(const std::string& file, Listener listener = nullptr);
    void write(double time, const Request& request, int status, const std::string& fault);

private:
    Listener mListener;
    void open();

    std::string mName;
    std::mutex mMutex;
    std::ofstream mFile;
};

std::string describe(const Request& request); // for people, masked too

} // namespace server
