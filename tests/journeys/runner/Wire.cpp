/*
 * Exchanges JSON values as lines over a socket that the object owns and closes. Senders take turns
 * by a lock; the receive buffer has none, so one thread at a time may receive.
 */
#include "Wire.h"

#include <sys/socket.h>
#include <unistd.h>

namespace journey {

Wire::~Wire() { ::close(mSocket); }

bool Wire::send(const rt::Json& value)
{
    const std::string line = value.dump() + "\n";
    std::lock_guard lock(mSending);
    for (std::size_t sent = 0; sent < line.size();) {
        // May take only part of the line, hence the loop. Without MSG_NOSIGNAL a closed peer would
        // raise SIGPIPE and end the process.
        const ssize_t count = ::send(mSocket, line.data() + sent, line.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) return false;
        sent += static_cast<std::size_t>(count);
    }
    return true;
}

std::optional<rt::Json> Wire::receive()
{
    std::size_t end;
    while ((end = mReceived.find('\n')) == std::string::npos) {
        char buffer[4096];
        const ssize_t count = ::recv(mSocket, buffer, sizeof buffer, 0);
        if (count <= 0) return {};
        mReceived.append(buffer, static_cast<std::size_t>(count));
    }
    const std::string line = mReceived.substr(0, end);
    // What came after the line break stays for the next call.
    mReceived.erase(0, end + 1);
    return rt::Json::parse(line, "message");
}

} // namespace journey
