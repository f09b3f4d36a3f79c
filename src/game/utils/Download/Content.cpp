/*
 * Decodes downloaded bytes by the extension found in their address and hands the result out in the
 * form a caller asks for. Each accessor checks which form is held and answers null or empty text
 * for another; clip and bitmap wrap the shared decoded data in display objects.
 */
#include "game/utils/Download/Content.h"

#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

bool names(std::string_view url, std::string_view extension)
{
    // Found anywhere but at the very start, so a query behind it does no harm: "a.png?v=2" is a
    // picture.
    const std::size_t position = url.find(extension);
    return position != std::string_view::npos && position > 0;
}

} // namespace

bool isClipUrl(std::string_view url) { return names(url, CLIP_EXTENSION); }

bool isImageUrl(std::string_view url)
{
    return names(url, ".png") || names(url, ".gif") || names(url, ".bmp") || names(url, ".jpg");
}

Content decodeContent(const rt::SharedBytes& bytes, const std::string& url)
{
    // Pictures go first: an address with both ".png" and ".svg" in it is decoded as a picture.
    if (isImageUrl(url)) return std::make_shared<const rt::Image>(rt::decodeImage(*bytes, url));
    // A library of its own: this runs on workers, and the interface's belongs to the loop.
    if (isClipUrl(url)) return rt::ClipLibrary(rt::runtime().folders.package / "symbols").parse(*bytes, url);
    return bytes;
}

std::shared_ptr<rt::MovieClip> Content::clip() const
{
    const auto definition = get<std::shared_ptr<const rt::ClipDefinition>>();
    return definition ? std::make_shared<rt::MovieClip>(definition) : nullptr;
}

std::shared_ptr<rt::Bitmap> Content::bitmap() const
{
    const auto pixels = image();
    return pixels ? std::make_shared<rt::Bitmap>(std::make_shared<rt::BitmapData>(pixels)) : nullptr;
}

std::shared_ptr<rt::DisplayObject> Content::display() const
{
    if (auto picture = bitmap()) return picture;
    return clip();
}

std::string_view Content::text() const
{
    // The view points into the shared bytes and copies nothing.
    const auto* bytes = std::get_if<rt::SharedBytes>(&mValue);
    return bytes ? rt::asText(**bytes) : std::string_view();
}

} // namespace game
