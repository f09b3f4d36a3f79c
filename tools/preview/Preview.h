#pragma once

#include "runtime/display/Image.h"
#include "runtime/files/Files.h"

namespace rt {
class ClipLibrary;
class MovieClip;
class Settings;
struct Rect;
} // namespace rt

// Throw std::runtime_error about symbols that can't be used.
rt::Image previewClip(const rt::Path& symbols, const std::string& symbolOrFile, const rt::Settings& settings);
// The symbol at the size and frame that the settings ask for.
std::shared_ptr<rt::MovieClip> makeClip(rt::ClipLibrary& library, const std::string& symbolOrFile,
                                        const rt::Settings& settings);
// The clip's picture area, or all of the clip when that is larger.
rt::Rect areaOf(const rt::MovieClip& clip);
rt::Image previewSheet(const rt::Path& symbols, const rt::Settings& settings);
