/*
 * Works out which art files a room needs, in two stages. roomFiles answers from the room's data
 * alone: backgrounds, the clips of its objects and the meshes of its characters. filesBehindObject
 * takes over once a clip is loaded, because the clip's symbols and frame labels decide which
 * further files go with it. Both derive those further names from the clip's own address by
 * exchanging its extension.
 */
#include "game/Backend/RoomDownloader/RoomFiles.h"

#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/Core.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/URLTranslator.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

// The address must contain CLIP_EXTENSION: otherwise find gives npos and replace throws
// std::out_of_range. Whatever follows the extension in the address is kept.
std::string withEnding(std::string clipUrl, const std::string& ending)
{
    return clipUrl.replace(clipUrl.find(CLIP_EXTENSION), CLIP_EXTENSION.size(), ending);
}

std::string animationOf(const std::string& clipUrl)
{
    // The animation's ending is the default bitmap ending with .atf turned into .amf, so a change
    // to objectBitmapEnding changes this name too.
    return withEnding(clipUrl, rt::replaceAll(URLTranslator::objectBitmapEnding(), ".atf", ".amf"));
}

// What an NPC wears.
std::vector<std::string> meshFiles(const std::string& visualType)
{
    std::vector<std::string> paths;
    const CharLookData look(Core::characterCustomization()->getNPCLook(visualType));
    const auto description = look.description();
    if (!description) return paths;
    // Any gender other than "male", an empty one included, takes the "F" meshes.
    const char* charType = look.gender() == "male" ? "M" : "F";
    for (const ItemDescription& item : description->itemList())
        for (const std::string& mesh :
             Configuration::getInstance().itemListToDownloadList(item.itemType, item.itemId, charType))
            paths.push_back(URLTranslator::getVantrelURL(mesh + URLTranslator::textureFormat()));
    return paths;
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
        // Buildings of the safehouse are of another class, so the cast gives null and they are
        // passed over.
        const auto* object = dynamic_cast<const InteractiveObjectDesc*>(description.get());
        if (!object) continue;
        // A character contributes the meshes it wears and no clip of its own.
        if (object->isCharacter()) {
            std::ranges::move(meshFiles(object->visualType), std::back_inserter(paths));
            continue;
        }
        const std::string clip = URLTranslator::getObjectURL(object->roomName, object->visualType, object->dir);
        paths.push_back(clip);
        if (object->interactiveObjectSubType == "Mutation") paths.push_back(animationOf(clip));
    }
    // Done last and in one place, so that backgrounds, clips and meshes are each translated once.
    // Names are put together from untranslated paths before this.
    for (std::string& path : paths) path = Core::download()->getCDNUrl(path);
    return paths;
}

// An "anim" symbol with no progress_ or working label counts as a sprite sheet, and so does one
// with no labels at all, as none_of is true for an empty list.
bool isSpriteSheet(const rt::MovieClip& clip)
{
    const auto animation = clip.find<rt::MovieClip>("mainSymbol.anim");
    return animation && std::ranges::none_of(animation->currentLabels(), [](const rt::FrameLabel& label) {
               return label.name.starts_with("progress_") || label.name.starts_with("working");
           });
}

std::vector<std::string> filesBehindObject(const std::string& clipUrl, const rt::MovieClip& clip)
{
    if (!clip.getChildByName("mainSymbol")) return {};
    if (isSpriteSheet(clip)) return {animationOf(clipUrl)};
    // A picture for each state, or the only one.
    auto picture = clip.find<rt::MovieClip>("mainSymbol.image");
    if (!picture) picture = clip.find<rt::MovieClip>("mainSymbol.anim");
    const int states = picture ? static_cast<int>(picture->currentLabels().size()) : 0;
    std::vector<std::string> files;
    // With 3 labels the index runs 0, 1, 2 and gives 6 files, a picture and a collision map for
    // each. With no labels, or no picture symbol, it runs once with -1 and gives 2 files.
    for (int index = states > 0 ? 0 : -1; index < states; ++index)
        for (const auto kind : {URLTranslator::ObjectBitmap::picture, URLTranslator::ObjectBitmap::collision})
            files.push_back(withEnding(clipUrl, URLTranslator::objectBitmapEnding(index, kind)));
    return files;
}

} // namespace game
