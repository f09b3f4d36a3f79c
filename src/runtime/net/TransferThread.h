#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace rt {

class Loop;
struct Transfer;

// The thread on which libcurl works. Finished transfers go back to the loop.
class TransferThread {
public:
    explicit TransferThread(Loop& loop);
    ~TransferThread();
    void add(std::shared_ptr<Transfer> transfer);

private:
    class Connection;

    void run();
    void startWaiting();
    void finishDone();
    void endUnwanted();

    Loop& mLoop;
    void* mMulti;
    std::vector<std::unique_ptr<Connection>> mActive; // of the thread
    std::mutex mMutex;                                // guards the two below
    std::deque<std::shared_ptr<Transfer>> mWaiting;
    bool mEnding = false;
    std::thread mThread;
};

} // namespace rt
