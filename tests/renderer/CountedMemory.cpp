#include "CountedMemory.h"

#include <cstdlib>
#include <new>

namespace {

thread_local std::size_t allocations = 0;

} // namespace

std::size_t allocationsSoFar() { return allocations; }

// In place of the standard ones, for the whole test program. The address sanitizer needs its
// own; nothing is counted then.
#ifndef __SANITIZE_ADDRESS__
void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
#endif
