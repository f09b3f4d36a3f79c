/*
 * Builds the addresses of an object's art from its room, visual type and facing, and has each
 * turned into a CDN address. Picture and collision bitmap share one path that also asks the
 * subclass for the current visual state, while the shadow does without a state.
 */
#include "game/Components/RoomManagementComp/Objects/DescribedObject.h"

#include "game/utils/Download/DownloadManager.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

std::string replaced(std::string text, const std::string& what, const std::string& with)
{
    // Only the first occurrence is replaced; a text without it comes back unchanged.
    if (const auto at = text.find(what); at != std::string::npos) text.replace(at, what.size(), with);
    return text;
}

} // namespace

std::string DescribedObject::getMetadataInSwfURL() const
{
    return DownloadManager::instance()->getCDNUrl(URLTranslator::getObjectURL(artFolder(), visualType(), artFacing()));
}

std::string DescribedObject::bitmapURL(const rt::MovieClip& clip, URLTranslator::ObjectBitmap kind) const
{
    const auto main = clip.find<rt::MovieClip>("mainSymbol");
    // Without a main symbol the address is empty, which callers have to expect.
    if (!main) return {};
    auto picture = main->find<rt::MovieClip>("image");
    // The labels come from "image" or, failing that, from "anim". If neither exists,
    // visualStateIndex gets an empty list and must cope with it.
    if (!picture) picture = main->find<rt::MovieClip>("anim");
    std::vector<std::string> labels;
    if (picture)
        for (const rt::FrameLabel& label : picture->currentLabels()) labels.push_back(label.name);
    return DownloadManager::instance()->getCDNUrl(
        URLTranslator::getObjectBitmapAssetURL(artFolder(), visualType(), artFacing(), visualStateIndex(labels), kind));
}

std::string DescribedObject::getBitmapAssetURL(const rt::MovieClip& clip) const
{
    return bitmapURL(clip, URLTranslator::ObjectBitmap::picture);
}

std::string DescribedObject::getBitmapCollisionURL(const rt::MovieClip& clip) const
{
    return bitmapURL(clip, URLTranslator::ObjectBitmap::collision);
}

// One for all states.
std::string DescribedObject::getBitmapShadowURL() const
{
    return DownloadManager::instance()->getCDNUrl(URLTranslator::getObjectBitmapAssetURL(
        artFolder(), visualType(), artFacing(), -1, URLTranslator::ObjectBitmap::shadow));
}

std::string DescribedObject::getAnimationAssetURL() const
{
    // Reads the description directly, so overrides of artFolder and artFacing have no effect here.
    const std::string texture = DownloadManager::instance()->getCDNUrl(
        URLTranslator::getObjectBitmapAssetURL(mDescription->roomName, mDescription->visualType, mDescription->dir));
    // The animation's address is derived from the texture's: "/Private/a.atf" becomes
    // "/Store/a.amf".
    return replaced(replaced(texture, "/Private", "/Store"), ".atf", ".amf");
}

} // namespace game
