#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace rt {

struct HttpRequest {
    std::string url; // http(s); "app:/path" is a file packaged with the application, its query ignored
    bool post = false;
    std::string body; // of a POST, as it stands
    std::string contentType = "application/x-www-form-urlencoded";
    double connectTimeoutMs = 10'000;
    double stallTimeoutMs = 20'000; // no byte for this long
    std::size_t maxBytes = std::size_t{256} << 20;
};

struct HttpResponse {
    int status = 0;    // 0: no answer
    SharedBytes body;  // null when the transfer failed or the status is no 2xx
    std::string error; // empty on success
    bool ok() const { return body != nullptr; }
};

// Transfers run beside the loop; callbacks are turns of the loop. Certificates are checked.
class Http {
public:
    using Done = std::function<void(const HttpResponse&)>;
    using Progress = std::function<void(double loaded, double total)>;

    virtual ~Http() = default;
    // Nothing is called once the owner is gone; the transfer then ends too.
    virtual void send(HttpRequest request, const Owner* owner, Done done, Progress progress = nullptr) = 0;
    // Fire and forget. Pings arrive in order, and a silent server holds up no other transfer.
    virtual void ping(const std::string& url) = 0;
    virtual int pending() const = 0;
};

} // namespace rt
