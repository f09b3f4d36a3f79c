#include "game/Components/IconLoaderComp/ClipLoader.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {
namespace {

constexpr double LARGE = 2; // ".HD" pictures, which phones use too

// The picture comes in one of two sizes, and the windows in those of the classes of devices.
double scaleOf(const std::string& path)
{
    return ConfigurationManager::getValueForDevice(1) / (path.find(".HD.") == std::string::npos ? 1 : LARGE);
}

} // namespace

void loadClipInto(const std::shared_ptr<rt::DisplayObjectContainer>& holder, const std::string& path,
                  const std::string& error)
{
    // The holder owns the call: nothing arrives after its window.
    DownloadManager::instance()->loadCdnFile(path, holder.get(),
                                             [holder = holder.get(), path, error](const Content& content) {
                                                 if (const auto picture = content.display()) {
                                                     holder->removeChildren();
                                                     picture->setScale(scaleOf(path));
                                                     holder->addChild(picture);
                                                 } else if (!error.empty()) {
                                                     QWBackend::error()->reportError("ERROR", error);
                                                 }
                                             });
}

} // namespace game
