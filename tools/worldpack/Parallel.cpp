/*
 * Lets threads draw numbers from one shared counter, so that whoever is done early takes the next
 * one. The calling thread works too, then waits for the helpers.
 */
#include "Parallel.h"

#include <algorithm>
#include <atomic>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace worldpack {

void parallelFor(int count, const std::function<void(int)>& work)
{
    std::atomic<int> next = 0;
    std::exception_ptr failure;
    std::mutex failureMutex;
    const auto run = [&] {
        for (int i = next++; i < count; i = next++) {
            try {
                work(i);
            } catch (...) {
                const std::lock_guard lock(failureMutex);
                if (!failure) failure = std::current_exception();
            }
        }
    };

    std::vector<std::jthread> helpers;
    const int cores = static_cast<int>(std::max(1U, std::thread::hardware_concurrency()));
    // Starts at 1 since the caller counts as one: 8 cores and 3 tasks give 2 helpers.
    for (int i = 1; i < std::min(cores, count); ++i) helpers.emplace_back(run);
    run();
    // Joins the helpers; after that, failure can be read without the mutex.
    helpers.clear();
    if (failure) std::rethrow_exception(failure);
}

} // namespace worldpack
