/*
 * Carries the bytes between a client's socket and the HTTP library, with limits on time and size.
 * awaitRequest opens a new allowance for each request, and read spends it while refilling a small
 * buffer; before the first such call the allowance is 0 and read fails. Waiting goes through
 * isReady, which polls the socket. The object owns the socket and closes it at its end.
 */
#include "http/Connection.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>

namespace server {
namespace {

using std::chrono::milliseconds;

constexpr milliseconds LONGEST_REQUEST{10'000};
constexpr milliseconds LONGEST_PAUSE{30'000}; // of a client that takes its answer
constexpr std::size_t BIGGEST_REQUEST = 2 << 20;

using NameOf = int (*)(int, sockaddr*, socklen_t*);

void addressOf(int socket, NameOf nameOf, std::string& ip, int& port)
{
    sockaddr_storage address{};
    socklen_t length = sizeof address;
    char host[NI_MAXHOST], service[NI_MAXSERV];
    auto* const general = reinterpret_cast<sockaddr*>(&address);
    // On failure ip and port stay as the caller set them.
    if (nameOf(socket, general, &length) != 0 ||
        getnameinfo(general, length, host, sizeof host, service, sizeof service, NI_NUMERICHOST | NI_NUMERICSERV) != 0)
        return;
    ip = host;
    port = std::atoi(service);
}

} // namespace

Connection::~Connection()
{
    ::shutdown(mSocket, SHUT_RDWR);
    ::close(mSocket);
}

bool Connection::awaitRequest(milliseconds time)
{
    // Bytes left in the buffer may already belong to the next request, so there is nothing to wait
    // for.
    if (mNext == mFilled && !isReady(POLLIN, time)) return false;
    mDeadline = Clock::now() + LONGEST_REQUEST;
    mBytesLeft = BIGGEST_REQUEST;
    return true;
}

bool Connection::isReady(short event, milliseconds time) const
{
    pollfd wanted{mSocket, event, 0};
    int result = 0;
    do {
        // poll takes a negative time as forever, so a deadline that has passed must become 0.
        result = ::poll(&wanted, 1, static_cast<int>(std::max<milliseconds::rep>(0, time.count())));
    } while (result < 0 && errno == EINTR);
    return result > 0;
}

bool Connection::is_readable() const
{
    return mNext < mFilled || isReady(POLLIN, std::chrono::duration_cast<milliseconds>(mDeadline - Clock::now()));
}

bool Connection::is_writable() const { return isReady(POLLOUT, LONGEST_PAUSE); }

ssize_t Connection::read(char* to, std::size_t size)
{
    if (mNext == mFilled) {
        if (mBytesLeft == 0 || !is_readable()) return -1;
        // Never asks for more than the allowance, so the subtraction below can't wrap around.
        const ssize_t received = ::recv(mSocket, mBuffer.data(), std::min(mBuffer.size(), mBytesLeft), 0);
        if (received <= 0) return received;
        mNext = 0;
        mFilled = static_cast<std::size_t>(received);
        mBytesLeft -= mFilled;
    }
    const std::size_t count = std::min(size, mFilled - mNext);
    std::copy_n(mBuffer.data() + mNext, count, to);
    mNext += count;
    return static_cast<ssize_t>(count);
}

ssize_t Connection::write(const char* from, std::size_t size)
{
    // Without MSG_NOSIGNAL, a client that has gone would raise SIGPIPE, which ends the process by
    // default.
    return is_writable() ? ::send(mSocket, from, size, MSG_NOSIGNAL) : -1;
}

void Connection::get_remote_ip_and_port(std::string& ip, int& port) const
{
    addressOf(mSocket, ::getpeername, ip, port);
}

void Connection::get_local_ip_and_port(std::string& ip, int& port) const
{
    addressOf(mSocket, ::getsockname, ip, port);
}

} // namespace server
