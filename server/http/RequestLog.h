#pragma once

#include "http/Request.h"

#include <fstream>
#include <functional>
#include <mutex>

namespace server {

// One JSON line a request; passwords, tokens and receipts are masked.
class RequestLog {
public:
    // An empty name keeps no file.
    explicit RequestLog(const std::string& file);
    void write(double time, const Request& request, int status, const std::string& fault);

    // Sees every request that was answered, from the server's threads.
    std::function<void(const Request&, int status)> listener;

private:
    std::mutex mMutex;
    std::ofstream mFile;
};

std::string describe(const Request& request); // for people, masked too

} // namespace server
