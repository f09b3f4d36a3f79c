#include "game/Backend/RoomDownloader/RoomFiles.h"

#include "game/Backend/Core.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/URLTranslator.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

std::string withExtension(const std::string& clipUrl, const std::string& extension)
{
    std::string url = clipUrl;
    return url.replace(url.find(CLIP_EXTENSION), CLIP_EXTENSION.size(), "." + extension);
}

bool isAnimated(const rt::MovieClip& mainSymbol)
{
    const auto animation = mainSymbol.find<rt::MovieClip>("anim");
    return animation && std::ranges::none_of(animation->currentLabels(), [](const rt::FrameLabel& label) {
               return label.name.starts_with("progress_") || label.name.starts_with("working");
           });
}

} // namespace

std::vector<std::string> roomFiles(const std::string& room)
{
    if (!Core::rooms()->getRoomData(room)) return {};
    const DownloadManager& network = *Core::download();
    return {network.getCDNUrl(EnableFeatures::LoadATFBackground ? URLTranslator::getRoomBackgroundURL_atf(room)
                                                                : URLTranslator::getRoomBackgroundURL_image(room)),
            network.getCDNUrl(URLTranslator::getRoomBackgroundURL(room))};
}

std::vector<std::string> filesBehindObject(const std::string& clipUrl, const rt::MovieClip& clip)
{
    const auto mainSymbol = clip.find<rt::MovieClip>("mainSymbol");
    if (!mainSymbol) return {};
    if (isAnimated(*mainSymbol)) return {withExtension(clipUrl, "amf")};
    return {withExtension(clipUrl, "atf"), withExtension(clipUrl, "gif")};
}

} // namespace game
