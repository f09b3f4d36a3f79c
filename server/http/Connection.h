#pragma once

#include <httplib.h>

#include <array>
#include <chrono>

namespace server {

// A client's connection, as the HTTP library reads and writes it.
class Connection : public httplib::Stream {
public:
    explicit Connection(socket_t socket) : mSocket(socket) {}
    ~Connection() override;

    // Waits for the next request to begin; what it may take in time and bytes counts from then.
    bool awaitRequest(std::chrono::milliseconds time);

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* to, std::size_t size) override;
    ssize_t write(const char* from, std::size_t size) override;
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    socket_t socket() const override { return mSocket; }

private:
    using Clock = std::chrono::steady_clock;
    bool isReady(short event, std::chrono::milliseconds time) const;

    socket_t mSocket;
    std::array<char, 4096> mBuffer{}; // the library reads headers byte by byte
    std::size_t mNext = 0, mFilled = 0;
    Clock::time_point mDeadline;
    std::size_t mBytesLeft = 0;
};

} // namespace server
