/*
 * Tunes glibc's allocator to hold on to freed memory, and trims it on request once over 128 MB lie
 * free.
 */
#include "runtime/Memory.h"

#include <cstddef>
#include <malloc.h>

namespace rt {

void keepFreedMemory()
{
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
    mallopt(M_ARENA_MAX, 1); // for all threads
}

void returnSpareMemory()
{
    constexpr std::size_t KEPT = 128 << 20;
    if (mallinfo2().fordblks > KEPT) malloc_trim(0);
}

} // namespace rt
