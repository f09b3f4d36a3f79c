#pragma once

#include "runtime/files/Files.h"

namespace rt {

// Keeps a folder for one owner. The system frees it when its process ends, however that happens.
class FolderLock {
public:
    explicit FolderLock(const Path& folder); // makes the folder when there is none
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // Somebody else has it. A folder that can't be opened is nobody's.
    bool isTaken() const { return mIsTaken; }

private:
    int mFolder;
    bool mIsTaken;
};

} // namespace rt
