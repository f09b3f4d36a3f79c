#pragma once

namespace game {

// What the process and the machine use now, in bytes.
struct MemoryUse {
    double process = 0;
    double shared = 0; // the part of the process's that others use too
    double machineFree = 0;
    static MemoryUse now();
};

} // namespace game
