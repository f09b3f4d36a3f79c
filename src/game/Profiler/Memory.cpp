/*
 * Takes the figures from Linux and turns pages and memory units into bytes.
 */
#include "game/Profiler/Memory.h"

#include <sys/sysinfo.h>
#include <unistd.h>

#include <fstream>

namespace game {

MemoryUse MemoryUse::now()
{
    const auto page = static_cast<double>(::sysconf(_SC_PAGESIZE));
    double size = 0, resident = 0, shared = 0;
    // statm counts in pages; the total size comes first and is read just to reach the next two.
    std::ifstream("/proc/self/statm") >> size >> resident >> shared;
    struct ::sysinfo machine {};
    ::sysinfo(&machine);
    return {resident * page, shared * page, static_cast<double>(machine.freeram) * machine.mem_unit};
}

} // namespace game
