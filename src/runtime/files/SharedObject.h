#pragma once

#include "runtime/data/Json.h"
#include "runtime/files/Files.h"

#include <string>

namespace rt {

// A named record that persists on the device.
class SharedObject {
public:
    SharedObject(const Path& storageFolder, const std::string& name); // reads it if it is there
    Json data;                                                        // an object
    bool flush();                                                     // false when it couldn't be written

private:
    Path mFile;
};

} // namespace rt
