/*
 * Builds the paths of the game's asset files from names and the class of device. Most methods join
 * a folder, a name and a variant mark such as ".HD", and end with the clip extension or a fixed
 * one. The marks come from ConfigurationManager and from the quality settings in EnableFeatures,
 * which are read at each call, so a path reflects the settings of that moment. Nothing is checked
 * for existence here. getExteralUrsl() differs: it looks up whole links in a JSON file.
 */
#include "game/utils/URLTranslator.h"

#include "content/Rooms.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Neighbours/Data/NeighbourData.h"
#include "game/utils/Download/Content.h"
#include "game/utils/EnableFeatures.h"

namespace game {
namespace {

using Device = ConfigurationManager;

// What marks a file's variant for a class of device.
std::string hd() { return Device::isHD() ? ".HD" : ""; }
// HD is asked first, so a phone that also counts as HD gets ".HD".
std::string hdOrPhone() { return Device::isHD() ? ".HD" : Device::isIPhone() ? ".phone" : ""; }
std::string hdOrLd() { return Device::isHD() ? ".HD" : Device::isLD() ? ".LD" : ""; }
std::string debugOffDevice() { return Device::runningOnDevice() ? "" : "_debug"; }
std::string clip(const std::string& path) { return path + std::string(CLIP_EXTENSION); }

} // namespace

// Off the device the answer is "_debug" whatever the platform; on it, Android has its own mark and
// the others have none.
std::string URLTranslator::textureFormat()
{
    if (!Device::runningOnDevice()) return "_debug";
    return Device::isAndroidDevice() ? "_etc" : "";
}

std::string URLTranslator::getItemURL(const std::string& category, const std::string& clipName)
{
    return clip("Items/" + category + "/" + clipName);
}

std::string URLTranslator::getObjectURL(const std::string& room, const std::string& visualType,
                                        const std::string& direction)
{
    return clip(objectPath(room, visualType, direction));
}

std::string URLTranslator::getObjectBitmapAssetURL(const std::string& room, const std::string& visualType,
                                                   const std::string& direction, int index, ObjectBitmap kind)
{
    return objectPath(room, visualType, direction) + objectBitmapEnding(index, kind);
}

// The order of the parts is index, shadow, texture format, quality. Shadow number 2 on an Android
// device with quality "low" ends in ".2.shadow_etc.low.atf".
std::string URLTranslator::objectBitmapEnding(int index, ObjectBitmap kind)
{
    // An index of -1 stands for an object with a single, unnumbered bitmap.
    std::string ending = index == -1 ? "" : "." + std::to_string(index);
    // Collision pictures leave before the format and quality are added, so one file serves all
    // devices: index 2 gives ".2.gif".
    if (kind == ObjectBitmap::collision) return ending + ".gif";
    if (kind == ObjectBitmap::shadow) ending += ".shadow";
    ending += textureFormat();
    if (!EnableFeatures::ObjectsQuality.empty()) ending += "." + EnableFeatures::ObjectsQuality;
    return ending + ".atf";
}

std::string URLTranslator::objectPath(const std::string& room, const std::string& visualType,
                                      const std::string& direction)
{
    // The player's own room has no art that faces south.
    const bool turned = room == content::SAFEHOUSE && direction == "s";
    // Both the clip and the bitmap paths come through here, so the swap of directions holds for
    // either.
    return "Items/Room/" + room + "/" + visualType + "_" + (turned ? "e" : direction);
}

std::string URLTranslator::getPrivateRoomBuildingURL(const std::string& visualType)
{
    // Phones take the HD thumbnail even when they don't count as HD.
    const bool large = Device::isHD() || Device::isIPhone();
    return "Items/Room/Store/" + visualType + "_e.thumbnail" + (large ? ".HD" : "") + ".png";
}

std::string URLTranslator::getStaticNPCAtf(const std::string& name)
{
    // Unlike textureFormat(), this has no mark for Android.
    return "NPC/" + name + debugOffDevice() + ".atf";
}

std::string URLTranslator::getVantrelURL(const std::string& part)
{
    const std::string& quality = EnableFeatures::NPCQuality;
    // The quality belongs to the folder, not to the file: "low" and "body" give
    // "Vantrel/CORE.low/body.amf". An empty quality leaves the plain folder.
    return "Vantrel/CORE" + (quality.empty() ? "" : "." + quality) + "/" + part + ".amf";
}

std::string URLTranslator::getChapterIconImagesURL(const std::string& image)
{
    return clip("Icons/Chapters/" + image + hd());
}

std::string URLTranslator::getChapterImagesURL(const std::string& image)
{
    return clip("Icons/Chapters/" + image + hdOrPhone());
}

std::string URLTranslator::getMapThumbsURL(const std::string& venue)
{
    return clip("Icons/MapThumbs/" + venue + hdOrPhone());
}

// Going through getMapThumbsURL() puts the device's mark behind the suffix, as in
// "North_image.HD".
std::string URLTranslator::getMapImageURL(const std::string& district) { return getMapThumbsURL(district + "_image"); }

std::string URLTranslator::getMapHologramURL(const std::string& district)
{
    return getMapThumbsURL(district + "_hologram");
}

std::string URLTranslator::getNeighbourNPCIconURL(const NeighbourData& neighbour)
{
    return clip("Icons/Neighbours/" + neighbour.unrealNeighbourType());
}

std::string URLTranslator::getQuestIconURL(const std::string& icon) { return clip("Icons/Quests/" + icon + hd()); }

std::string URLTranslator::getHardCurrencyThumbnailURL(const std::string& thumbnail)
{
    // The thumbnail's name must bring its own extension, as none is added.
    return "Icons/HardCurrency/" + thumbnail;
}

std::string URLTranslator::getClothingThumbnailURL(const std::string& type, bool male, const std::string& itemId)
{
    // For type "Hat", male, item "12", this gives "Icons/Clothes/Hat_M_12.png".
    return "Icons/Clothes/" + type + (male ? "_M_" : "_F_") + itemId + ".png";
}

std::string URLTranslator::getNarratorURL(const std::string& narrator) { return clip("Narrators/" + narrator + hd()); }

std::string URLTranslator::getNarratorDialogURL(const std::string& narrator)
{
    // A wider choice than hd(): phones and the iPod Touch 4 get the large portrait as well.
    const bool large = Device::isHD() || Device::isIPhone() || Device::isIPodTouch4();
    return clip("Narrators/" + narrator + (large ? ".HD" : ""));
}

std::string URLTranslator::getPrizeURL(const std::string& prize) { return clip("Prize/" + prize + hd()); }

std::string URLTranslator::getRoomBackgroundURL(const std::string& room) { return clip("Rooms/" + room); }

std::string URLTranslator::getRoomBackgroundURL_image(const std::string& room)
{
    return "Rooms/" + room + hdOrLd() + ".jpg";
}

std::string URLTranslator::getRoomBackgroundURL_atf(const std::string& room)
{
    // The format comes before the size: "Cafe" on an Android HD device is "Rooms/Cafe_etc.HD.atf".
    return "Rooms/" + room + textureFormat() + hdOrLd() + ".atf";
}

std::string URLTranslator::getRoomForegroundURL_atf(const std::string& room)
{
    // The ".FG" joins the room's name, so it stands before both marks: "Rooms/Cafe.FG_etc.HD.atf".
    return getRoomBackgroundURL_atf(room + ".FG");
}

std::string URLTranslator::getPrivateRoomTileURL(int index)
{
    // Goes by the scale factor and not by isHD(), and only a factor of exactly 2 picks the HD
    // tile.
    return "Rooms/PrivateTile" + std::to_string(index) + (Device::deviceScaleFactor() == 2 ? ".HD" : "") + ".png";
}

std::string URLTranslator::getPrivateRoomGloomURL()
{
    // The ".ipod" and ".LD" are fixed parts of the name, whatever the device; just the debug mark
    // varies.
    return "Rooms/Private_gloom.ipod" + debugOffDevice() + ".LD.atf";
}

std::string URLTranslator::getSplashScreenURL_image() { return "loader/loaderAssets" + hdOrPhone() + ".jpg"; }

std::string URLTranslator::getExteralUrsl(const std::string& name)
{
    const rt::Json& links = Core::contentLoader()->getJsonFileContent("externalUrls.json");
    // The first key present wins: the name with the platform's store in front, then the bare name,
    // then the "iTunes" one as a last resort. With none of them the answer is an empty text, which
    // callers must expect.
    for (const std::string& key : {Device::platformStoreType() + name, name, "iTunes" + name})
        if (links.has(key)) return links[key].asText();
    return "";
}

} // namespace game
