/*
 * Puts the platform together: the settings become folders, and the folders are handed to the parts
 * that read or write files. makeRuntime builds the Runtime from settings and clock first and then
 * fills its members in turn, since the later ones take the loop, clock, settings, folders or stage
 * from it.
 */
#include "runtime/window/MakeRuntime.h"

#include "runtime/Memory.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Fonts.h"
#include "runtime/display/Stage.h"
#include "runtime/files/EncryptedStore.h"
#include "runtime/net/CurlHttp.h"
#include "runtime/services/Services.h"
#include "runtime/sound/MixerDevice.h"
#include "runtime/window/AdScreen.h"

#include <cstdlib>

namespace rt {
namespace {

constexpr const char* FOLDER_NAME = "isometric-adventure";

// A relative path in the variable doesn't count.
Path systemFolder(const char* variable, const char* inHome)
{
    // With HOME at /home/me and XDG_DATA_HOME unset or relative, the data lands in
    // /home/me/.local/share/isometric-adventure. Without HOME the temporary folder stands in for
    // it.
    if (const char* value = std::getenv(variable); value && Path(value).is_absolute()) return Path(value) / FOLDER_NAME;
    const char* home = std::getenv("HOME");
    return Path(home ? home : std::filesystem::temp_directory_path()) / inHome / FOLDER_NAME;
}

} // namespace

Folders findFolders(const Settings& settings)
{
    Folders folders;
    if (const std::string all = settings.text("storage"); !all.empty()) {
        const Path root = std::filesystem::absolute(all);
        // Filled by position, so the order has to match the members of Folders. The last one stays
        // empty until the package is known below.
        folders = {root / "storage", root / "documents", root / "cache", {}};
    } else {
        const Path data = systemFolder("XDG_DATA_HOME", ".local/share");
        folders = {data / "storage", data / "documents", systemFolder("XDG_CACHE_HOME", ".cache"), {}};
    }
    const Path program = std::filesystem::read_symlink("/proc/self/exe");
    folders.package = settings.text("package", program.parent_path() / "world" / "package");
    return folders;
}

std::unique_ptr<Runtime> makeRuntime(Settings settings, std::unique_ptr<Clock> clock)
{
    keepFreedMemory();
    // Has to be worked out before the next lines, which replace a missing clock and move the
    // settings away.
    const bool heard = !clock && settings.flag("sound", true); // sound doesn't follow a stepped clock
    if (!clock) clock = std::make_unique<RealClock>();
    auto runtime = std::make_unique<Runtime>(std::move(settings), std::move(clock));
    runtime->folders = findFolders(runtime->settings);
    runtime->stage = std::make_shared<Stage>(runtime->screenResolutionX(), runtime->screenResolutionY());
    runtime->clips = std::make_shared<ClipLibrary>(runtime->folders.package / "symbols");
    runtime->http = std::make_shared<CurlHttp>(*runtime->loop, runtime->folders.package);
    runtime->sound = std::make_shared<MixerDevice>(*runtime->clock, runtime->folders.package / "sounds",
                                                   heard ? MixerDevice::Output::speakers : MixerDevice::Output::none);
    runtime->services =
        std::make_shared<Services>(*runtime->loop, runtime->settings, runtime->folders.storage / "services.json");
    // The callback keeps a bare pointer, so the stage has to live as long as the services may show
    // an ad.
    runtime->services->showAdsWith([stage = runtime->stage.get()](Service::Watched watched) {
        stage->addChild(std::make_shared<AdScreen>(*stage, std::move(watched)));
    });
    runtime->encryptedStore = std::make_shared<EncryptedStore>(runtime->folders.storage / "encrypted");
    // The list of fonts isn't tied to a runtime: once it is filled, a further runtime embeds
    // nothing.
    if (const Path fonts = runtime->folders.package / "fonts"; embeddedFonts().empty() && is_directory(fonts))
        embedFontsIn(fonts);
    return runtime;
}

} // namespace rt
