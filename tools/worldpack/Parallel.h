#pragma once

#include <functional>

namespace worldpack {

// Runs work(0) to work(count - 1) on all cores and waits for them. The first exception is
// thrown on; the others' work still ends.
void parallelFor(int count, const std::function<void(int)>& work);

} // namespace worldpack
