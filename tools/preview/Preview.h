#pragma once

#include "runtime/display/Image.h"
#include "runtime/files/Files.h"

namespace rt {
class Settings;
}

// Throw std::runtime_error about symbols that can't be used.
rt::Image previewClip(const rt::Path& symbols, const std::string& symbolOrFile, const rt::Settings& settings);
rt::Image previewSheet(const rt::Path& symbols, const rt::Settings& settings);
