#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace rt {

// Families that can be used by name in text fields, in the order they were embedded.
std::vector<std::string> embeddedFonts();
// Registers a font file under the family name that the art uses. "KVN" at its front may be
// left out in the art, "-" and "_" are the same. Throws std::runtime_error naming the file.
void embedFont(const std::string& family, const std::filesystem::path& file);
// Each font file of the folder, under its own file name.
void embedFontsIn(const std::filesystem::path& folder);

// Fonts that the system has installed, chosen by a list with a line "FAMILY = PATTERN" for
// each: the sources of the packaged fonts.
struct InstalledFont {
    std::string family;
    std::filesystem::path file;
};
// Throws std::runtime_error when one isn't installed.
std::vector<InstalledFont> findInstalledFonts(const std::filesystem::path& list);

} // namespace rt
