/*
 * Decodes arbitrary bytes as a picture and checks that it has a size and four values for each
 * pixel.
 */
#include "Fuzz.h"

#include "runtime/display/Image.h"

void readOutsideBytes(rt::BytesView bytes)
{
    const rt::Image image = rt::decodeImage(bytes, "picture");
    promise(image.width > 0 && image.height > 0);
    promise(image.pixels.size() == static_cast<std::size_t>(image.width) * static_cast<std::size_t>(image.height) * 4);
}
