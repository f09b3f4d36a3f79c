#pragma once

#include "runtime/files/Files.h"

namespace rt {

// Keeps a folder for one owner. The system frees it when its process ends, however that happens.
class FolderLock {
public:
    // Makes the folder when there is none. Waits for an owner who is about to leave.
    explicit FolderLock(const Path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // Somebody else has it. A folder that can't be opened is nobody's.
    bool isTaken() const { return mIsTaken; }
    void announceLeaving() const;

private:
    bool take() const;

    int mFolder;
    bool mIsTaken = false;
};

} // namespace rt
