#pragma once

#include "runtime/data/Bytes.h"

#include <cstdlib>
#include <stdexcept>

// Defined by each fuzzer. An error is a good answer to bad input; a crash, a hang or a
// broken promise isn't.
void readOutsideBytes(rt::BytesView bytes);

inline void promise(bool kept)
{
    if (!kept) std::abort();
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    try {
        readOutsideBytes({data, size});
    } catch (const std::runtime_error&) {
    }
    return 0;
}
