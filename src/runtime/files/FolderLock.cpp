#include "runtime/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

namespace rt {
namespace {

int openFolder(const Path& folder)
{
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    return ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

} // namespace

FolderLock::FolderLock(const Path& folder)
    : mFolder(openFolder(folder)),
      mIsTaken(mFolder >= 0 && ::flock(mFolder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
{
}

FolderLock::~FolderLock()
{
    if (mFolder >= 0) ::close(mFolder);
}

} // namespace rt
