#pragma once

#include <httplib.h>

#include <map>
#include <mutex>
#include <string>

namespace server {

// The HTTP library's server, hardened: each connection has a thread of its own, and each request
// has to arrive soon and in one piece, so that slow or endless clients hold up nobody else. Nor does
// one that takes many connections: each address has a part of them.
class Listener : public httplib::Server {
public:
    Listener();
    int bind(const std::string& host, int port); // 0: any free port; gives the port, or what isn't positive

private:
    class Guest;
    bool process_and_close_socket(socket_t socket) override;

    std::mutex mMutex;
    std::map<std::string, int> mConnections; // by address
};

} // namespace server
