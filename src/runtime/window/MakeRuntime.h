#pragma once

#include "runtime/Runtime.h"

namespace rt {

// Where the application keeps its files: all of them in the folder that the setting "storage"
// names, else where the system wants them. The setting "package" names the packaged files,
// else they lie beside the program.
Folders findFolders(const Settings& settings);

// The whole platform but the window, which FrameLoop adds. Without a clock it runs in real time.
std::unique_ptr<Runtime> makeRuntime(Settings settings, std::unique_ptr<Clock> clock = nullptr);

} // namespace rt
