/*
 * Makes font files usable by family name: each gets a fontconfig rule that renames it, joins the
 * program's own fonts, and is then noted in one list shared by the whole process. A folder is
 * embedded file by file in the same way. Apart from that, a list of patterns is looked up among
 * fontconfig's fonts to learn where their files lie.
 */
#include "runtime/display/Fonts.h"

#include "runtime/data/Text.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace rt {

namespace {

std::vector<std::string>& families()
{
    static std::vector<std::string> names;
    return names;
}

// The ampersand goes first: after the others it would turn "&lt;" into "&amp;lt;".
std::string xmlEscaped(std::string text)
{
    for (const auto& [from, to] : {std::pair{"&", "&amp;"}, {"<", "&lt;"}, {">", "&gt;"}})
        text = replaceAll(text, from, to);
    return text;
}

// All spellings under which texts ask for the family.
std::vector<std::string> spellings(const std::string& family)
{
    std::vector<std::string> names{family};
    if (family.starts_with("KVN")) names.push_back(family.substr(3));
    // The count is taken before the loop, so added spellings aren't respelled. "KVNAb-Cd" gives
    // itself, "Ab-Cd", "KVNAb_Cd", "KVNAb Cd", "Ab_Cd" and "Ab Cd".
    for (std::size_t i = 0, count = names.size(); i < count; ++i) {
        for (const char* blank : {"_", " "}) {
            const std::string other = replaceAll(names[i], "-", blank);
            if (other != names[i]) names.push_back(other);
        }
    }
    return names;
}

} // namespace

std::vector<std::string> embeddedFonts() { return families(); }

void embedFont(const std::string& family, const std::filesystem::path& file)
{
    // The first file keeps the name; a later one for the same family is passed over without an
    // error.
    if (std::ranges::find(families(), family) != families().end()) return;
    // The file itself takes on the family's names. It counts as bold, so that bold texts
    // aren't thickened by machine: each font comes in the one weight it was chosen for.
    std::string rule =
        "<fontconfig><match target='scan'><test name='file'><string>" + xmlEscaped(file.string()) + "</string></test>";
    // The first spelling replaces the names inside the file, the others line up behind it.
    const char* mode = "assign";
    for (const std::string& name : spellings(family)) {
        rule += "<edit name='family' mode='" + std::string(mode) + "'><string>" + xmlEscaped(name) + "</string></edit>";
        mode = "append_last";
    }
    rule += "<edit name='weight' mode='assign'><const>bold</const></edit></match></fontconfig>";

    FcConfig* config = FcConfigGetCurrent();
    // The rule has to be loaded before the file is added, since it acts while fontconfig scans the
    // file.
    if (!FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8*>(rule.c_str()), FcTrue) ||
        !std::filesystem::is_regular_file(file) ||
        !FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(file.c_str()))) {
        throw std::runtime_error(file.string() + ": can't be used as font '" + family + "'");
    }
    // Pango caches what it knows of the fonts, and could miss the new one without this.
    pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(pango_cairo_font_map_get_default()));
    families().push_back(family);
}

void embedFontsIn(const std::filesystem::path& folder)
{
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const auto type = entry.path().extension();
        if (type == ".otf" || type == ".ttf") files.push_back(entry.path());
    }
    // Folders are listed in no set order. Sorting fixes the order of embedding, and lets "A.otf"
    // win over "A.ttf", whose name is then taken.
    std::ranges::sort(files);
    for (const auto& file : files) embedFont(file.stem().string(), file);
}

std::vector<InstalledFont> findInstalledFonts(const std::filesystem::path& list)
{
    std::ifstream lines(list);
    if (!lines) throw std::runtime_error(list.string() + ": can't be read");
    std::vector<InstalledFont> fonts;
    for (std::string line; std::getline(lines, line);) {
        // Only the first "=" splits: "A = B:style=Bold" gives the family "A" and the pattern
        // "B:style=Bold".
        const auto equals = line.find('=');
        if (line.starts_with("#") || equals == std::string::npos) continue;
        const std::string family = trim(line.substr(0, equals)), wanted = trim(line.substr(equals + 1));

        using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;
        const Pattern pattern(FcNameParse(reinterpret_cast<const FcChar8*>(wanted.c_str())), FcPatternDestroy);
        const std::unique_ptr<FcObjectSet, decltype(&FcObjectSetDestroy)> fields(FcObjectSetBuild(FC_FILE, nullptr),
                                                                                 FcObjectSetDestroy);
        const std::unique_ptr<FcFontSet, decltype(&FcFontSetDestroy)> found(
            FcFontList(nullptr, pattern.get(), fields.get()), FcFontSetDestroy);
        FcChar8* file = nullptr;
        // A listing offers no substitutes, so an absent font gives an empty set. Of several
        // matches the first is taken.
        if (!found || found->nfont == 0 || FcPatternGetString(found->fonts[0], FC_FILE, 0, &file) != FcResultMatch) {
            throw std::runtime_error(list.string() + ": the font '" + wanted + "' isn't installed");
        }
        // The pointer leads into the found set, so the path is copied before the set is freed.
        fonts.push_back({family, reinterpret_cast<const char*>(file)});
    }
    return fonts;
}

} // namespace rt
