#include "game/Components/IconLoaderComp/ClipLoader.h"

#include "game/BackendInterfaces/IErrorManager.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {

void loadClipInto(const std::shared_ptr<rt::DisplayObjectContainer>& holder, const std::string& path,
                  const std::string& error)
{
    // The holder owns the call: nothing arrives after its window.
    DownloadManager::instance()->loadCdnFile(path, holder.get(), [holder = holder.get(), error](const Content& content) {
        if (const auto picture = content.display()) {
            holder->removeChildren();
            holder->addChild(picture);
        } else if (!error.empty()) {
            QWBackend::error()->reportError("ERROR", error);
        }
    });
}

} // namespace game
