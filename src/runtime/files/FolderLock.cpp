/*
 * Keeps a folder for one process with an exclusive flock on its descriptor. An owner about to
 * leave turns it into a shared one, which newcomers can share for a moment and so know that
 * waiting is worthwhile.
 */
#include "runtime/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

namespace rt {
namespace {

int openFolder(const Path& folder)
{
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    return ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

// An owner who leaves shares the folder for the rest of his time.
bool isOwnerLeaving(int folder) { return ::flock(folder, LOCK_SH | LOCK_NB) == 0 && ::flock(folder, LOCK_UN) == 0; }

} // namespace

FolderLock::FolderLock(const Path& folder) : mFolder(openFolder(folder))
{
    constexpr int MOST_LOOKS = 200; // ten seconds
    constexpr auto PAUSE = std::chrono::milliseconds(50);
    for (int looks = 0; mFolder >= 0 && !take(); ++looks) {
        mIsTaken = looks == MOST_LOOKS || !isOwnerLeaving(mFolder);
        if (mIsTaken) return;
        std::this_thread::sleep_for(PAUSE);
    }
}

// Only a lock held elsewhere counts as a refusal; on other errors, such as a disk without locks,
// the owner goes ahead.
bool FolderLock::take() const { return ::flock(mFolder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }

void FolderLock::announceLeaving() const
{
    if (mFolder >= 0 && !mIsTaken) ::flock(mFolder, LOCK_SH | LOCK_NB);
}

FolderLock::~FolderLock()
{
    // Closing the descriptor also gives up the lock.
    if (mFolder >= 0) ::close(mFolder);
}

} // namespace rt
