// Files that the game asks for by itself, whatever the world is about.
#include "Content.h"
#include "World.h"

#include "game/Backend/ContentLoader/SharedFilesList.h"
#include "game/Controllers/SoundController.h"
#include "game/utils/URLTranslator.h"

#include <algorithm>
#include <stdexcept>

namespace worldpack {
namespace {

using Sounds = game::SoundController;

// Looked up by hasAsset as files under assets/, unlike the effects below, which hasSound finds by
// their bare names.
constexpr const char* MUSIC[] = {Sounds::INTROMUSIC_URL, Sounds::LIGHTSMUSIC_URL, Sounds::SONG_URL,
                                 Sounds::TOWNMUSIC_URL};
constexpr const char* EFFECTS[] = {Sounds::SFX_CURRENCY_PICKUP, Sounds::SFX_LEVEL_UP,       Sounds::SFX_LOOT_PICKUP,
                                   Sounds::SFX_OK_BTN,          Sounds::SFX_QUEST_COMPLETE, Sounds::SFX_WINDOW_OPEN,
                                   Sounds::SFX_XP_PICKUP};

} // namespace

void checkFiles(const World& world, const Content& content, Findings& findings)
{
    // With one of them missing the game fetches the archive anew at every start.
    std::vector<std::string> shared(std::begin(game::SHARED_FILES_LIST), std::end(game::SHARED_FILES_LIST));
    // Has to go before the loop below, which would otherwise demand a file that isn't there yet.
    std::erase(shared, "packages.json"); // which the packer itself writes
    shared.emplace_back("codeLocations.json");
    for (const std::string& file : shared)
        if (!content.has(file)) throw std::runtime_error("the game needs content/" + file);
    // Turns the question round: a file under EnableFeatures/ that isn't in the shared list is
    // reported as useless. Files elsewhere pass by the first half of the condition.
    for (const auto& [file, switches] : content.allJson())
        findings.in(file).expect(!file.starts_with("EnableFeatures/") || std::ranges::count(shared, file) > 0,
                                 "no device reads it (phones read what tablets do)");

    // Taken as std::string, not as const char*, so that the names can be joined to the messages
    // with +.
    for (const std::string file : MUSIC)
        findings.in("music").expect(content.hasAsset(file), "the game needs assets/" + file + " or its .score here");
    for (const std::string name : EFFECTS)
        findings.in("sounds").expect(content.hasSound(name), "the game needs " + name + ".score");
    findings.in("loader").expect(!world.files("loader", "loaderAssets.svg").empty(),
                                 "the game begins with loaderAssets.svg");
    const std::string settings = "package/conf/conf.json";
    const std::string language = world.json(settings)["language"].asText();
    // The icon depends on the world's language, so changing "language" in conf.json can call for
    // another picture.
    const std::string icon = std::string("Icons/Chapters/") + game::URLTranslator::finalChapterIcon(language) + ".svg";
    findings.in(settings).expect(content.hasAsset(icon),
                                 "with the language " + inQuotes(language) + " the game needs assets/" + icon);
}

} // namespace worldpack
