#include "http/Listener.h"

#include "http/Connection.h"

#include <future>
#include <thread>

namespace server {
namespace {

using namespace std::chrono_literals;

constexpr std::size_t MOST_CONNECTIONS = 900;   // a process may open 1024 files as a rule
constexpr int MOST_OF_ONE_ADDRESS = 300;        // where several may play; a game takes 30
constexpr int MOST_REQUESTS = 100'000;          // on one connection
constexpr std::chrono::seconds LONGEST_WAIT{1}; // for its next one

class Threads : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> work) override
    {
        const auto hasEnded = [](std::future<void>& thread) {
            return thread.wait_for(0s) == std::future_status::ready;
        };
        while (std::erase_if(mThreads, hasEnded) == 0 && mThreads.size() >= MOST_CONNECTIONS)
            std::this_thread::sleep_for(5ms);
        mThreads.push_back(std::async(std::launch::async, std::move(work)));
    }
    void shutdown() override { mThreads.clear(); } // waits for each

private:
    std::vector<std::future<void>> mThreads;
};

// What the library would do without a limit: unpack a body, or send a file once for each range.
httplib::Server::HandlerResponse refuseExcess(const httplib::Request& request, httplib::Response& response)
{
    const bool isKnown = request.method == "GET" || request.method == "HEAD" || request.method == "POST";
    if (isKnown && request.ranges.size() <= 1) return httplib::Server::HandlerResponse::Unhandled;
    response.status = isKnown ? 416 : 405;
    return httplib::Server::HandlerResponse::Handled;
}

} // namespace

// Counts among the connections of its address.
class Listener::Guest {
public:
    Guest(Listener& listener, const Connection& connection) : mListener(listener)
    {
        int port = 0;
        connection.get_remote_ip_and_port(mAddress, port);
        std::lock_guard lock(mListener.mMutex);
        mIsWelcome = ++mListener.mConnections[mAddress] <= MOST_OF_ONE_ADDRESS;
    }
    ~Guest()
    {
        std::lock_guard lock(mListener.mMutex);
        const auto count = mListener.mConnections.find(mAddress);
        if (--count->second == 0) mListener.mConnections.erase(count);
    }
    Guest(const Guest&) = delete;
    Guest& operator=(const Guest&) = delete;
    bool isWelcome() const { return mIsWelcome; }

private:
    Listener& mListener;
    std::string mAddress;
    bool mIsWelcome = false;
};

Listener::Listener()
{
    set_pre_routing_handler(refuseExcess);
    new_task_queue = [] { return new Threads; };
    set_tcp_nodelay(true);
    set_keep_alive_max_count(MOST_REQUESTS); // clients are told of both
    set_keep_alive_timeout(LONGEST_WAIT.count());
    // Left to itself, the library shares a port with other servers that do the same.
    set_socket_options([](socket_t socket) {
        const int yes = 1;
        ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
}

int Listener::bind(const std::string& host, int port)
{
    const int bound = port == 0 ? bind_to_any_port(host) : bind_to_port(host, port) ? port : -1;
    if (bound > 0) ::listen(svr_sock_, SOMAXCONN); // the library's queue for new clients is short
    return bound;
}

bool Listener::process_and_close_socket(socket_t socket)
{
    Connection connection(socket);
    const Guest guest(*this, connection);
    if (!guest.isWelcome()) return false;
    const auto hasRequest = [&] {
        for (auto waited = 0ms; waited < LONGEST_WAIT && svr_sock_ != INVALID_SOCKET; waited += 50ms)
            if (connection.awaitRequest(50ms)) return true;
        return false;
    };
    bool isClosed = false;
    for (int left = MOST_REQUESTS; left > 0 && !isClosed && hasRequest(); --left)
        if (!process_request(connection, left == 1, isClosed, nullptr)) return false;
    return true;
}

} // namespace server
