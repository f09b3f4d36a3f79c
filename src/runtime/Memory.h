#pragma once

namespace rt {

// Freed memory stays with the process, that of textures too: giving it back and faulting it in
// again costs more than drawing, and most of entering a room.
void keepFreedMemory();
// Gives it back where much has come together, in pieces too small for what comes next.
void returnSpareMemory();

} // namespace rt
