#pragma once

#include "runtime/data/Json.h"

#include <mutex>
#include <optional>
#include <string>

namespace journey {

// One end of a socket between a journey and the game's process; values are JSON lines.
class Wire {
public:
    explicit Wire(int socket) : mSocket(socket) {}
    ~Wire();
    Wire(const Wire&) = delete;
    Wire& operator=(const Wire&) = delete;

    bool send(const rt::Json& value);  // any thread; false once the other end is gone
    std::optional<rt::Json> receive(); // waits; nothing once the other end is gone

private:
    int mSocket;
    std::mutex mSending;
    std::string mReceived;
};

} // namespace journey
