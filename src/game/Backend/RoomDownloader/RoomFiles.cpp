#include "game/Backend/RoomDownloader/RoomFiles.h"

#include "game/Backend/Core.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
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

std::vector<std::string> roomFiles(const std::string& roomName)
{
    const RoomData* room = Core::rooms()->getRoomData(roomName);
    if (!room) return {};
    const std::string& art = room->visualType().empty() ? roomName : room->visualType();
    std::vector<std::string> paths = {EnableFeatures::LoadATFBackground
                                          ? URLTranslator::getRoomBackgroundURL_atf(art)
                                          : URLTranslator::getRoomBackgroundURL_image(art),
                                      URLTranslator::getRoomBackgroundURL(art)};
    for (const auto& [id, description] : room->objects()) {
        const auto* object = dynamic_cast<const InteractiveObjectDesc*>(description.get());
        if (!object || object->visualType.find(InteractiveObjectDesc::NPC_MARK) != std::string::npos) continue;
        const std::string clip = URLTranslator::getObjectURL(object->roomName, object->visualType, object->dir);
        paths.push_back(clip);
        if (object->interactiveObjectSubType == "Mutation") paths.push_back(withExtension(clip, "amf"));
    }
    for (std::string& path : paths) path = Core::download()->getCDNUrl(path);
    return paths;
}

std::vector<std::string> filesBehindObject(const std::string& clipUrl, const rt::MovieClip& clip)
{
    const auto mainSymbol = clip.find<rt::MovieClip>("mainSymbol");
    if (!mainSymbol) return {};
    if (isAnimated(*mainSymbol)) return {withExtension(clipUrl, "amf")};
    return {withExtension(clipUrl, "atf"), withExtension(clipUrl, "gif")};
}

} // namespace game
