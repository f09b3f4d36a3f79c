#pragma once

#include "runtime/data/Bytes.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

namespace rt {
class Bitmap;
class DisplayObject;
class MovieClip;
struct ClipDefinition;
struct Image;
} // namespace rt

namespace game {

// An unpacked archive: file text by entry name.
using TextFiles = std::map<std::string, std::string, std::less<>>;

// What a request delivered: a clip, a picture, other bytes (text among them) or the files of
// an archive. Empty when the request failed. Cheap to copy; asking for another form gives null.
class Content {
public:
    Content() = default;
    Content(std::shared_ptr<const rt::ClipDefinition> clip) : mValue(std::move(clip)) {}
    Content(std::shared_ptr<const rt::Image> image) : mValue(std::move(image)) {}
    Content(rt::SharedBytes bytes) : mValue(std::move(bytes)) {}
    Content(std::shared_ptr<const TextFiles> files) : mValue(std::move(files)) {}

    explicit operator bool() const { return mValue.index() != 0; }

    // A new display object at each call.
    std::shared_ptr<rt::MovieClip> clip() const;
    std::shared_ptr<rt::Bitmap> bitmap() const;
    std::shared_ptr<rt::DisplayObject> display() const; // clip or bitmap

    std::shared_ptr<const rt::Image> image() const { return get<std::shared_ptr<const rt::Image>>(); }
    rt::SharedBytes bytes() const { return get<rt::SharedBytes>(); }
    std::string_view text() const; // the bytes as text; stands as long as this content
    std::shared_ptr<const TextFiles> files() const { return get<std::shared_ptr<const TextFiles>>(); }

private:
    template <class T>
    T get() const
    {
        const T* value = std::get_if<T>(&mValue);
        return value ? *value : nullptr;
    }

    std::variant<std::monostate, std::shared_ptr<const rt::ClipDefinition>, std::shared_ptr<const rt::Image>,
                 rt::SharedBytes, std::shared_ptr<const TextFiles>>
        mValue;
};

// Whether the address names a picture or a clip; everything else is delivered as bytes.
bool isImageUrl(std::string_view url);
bool isClipUrl(std::string_view url);

// The files that vector clips are kept in.
inline constexpr std::string_view CLIP_EXTENSION = ".svg";

// Turns downloaded bytes into what their address names; on any thread. Throws
// std::runtime_error when they can't be read.
Content decodeContent(const rt::SharedBytes& bytes, const std::string& url);

} // namespace game
