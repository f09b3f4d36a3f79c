/*
 * Reads an atlas from one block of bytes, in which a table of picture positions is followed
 * directly by the picture. The table is read in the constructor; the picture is then kept as ATF
 * data or handed to the loop for decoding. A texture is made from either only on demand, and its
 * source is dropped afterwards. Damage found in decoding or in making an ATF texture leads to the
 * failed state and a posted callback.
 */
#include "game/Vantrel/CoreInternalResourceWrapper.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/Stage3DAllocator.h"
#include "game/Renderer/Stage3DResrouce.h"
#include "game/Renderer/Stage3DUtils.h"
#include "runtime/Runtime.h"
#include "runtime/data/Amf3.h"
#include "runtime/display/Image.h"

#include <exception>
#include <stdexcept>

namespace game {

CoreInternalResourceWrapper::CoreInternalResourceWrapper() = default;
CoreInternalResourceWrapper::~CoreInternalResourceWrapper() = default;

CoreInternalResourceWrapper::CoreInternalResourceWrapper(const rt::SharedBytes& bytes, const std::string& name,
                                                         std::function<void()> onDamaged)
    : mOnDamaged(std::move(onDamaged))
{
    std::size_t end = 0;
    readTable(*bytes, name, end);
    if (isEmptyAsset()) return;
    // readTable has set `end` to the first byte behind the table, where the picture starts.
    const auto picture = rt::BytesView(*bytes).subspan(end);
    if (picture.size() > 3 && picture[0] == 'A' && picture[1] == 'T' && picture[2] == 'F') {
        mATFData = std::make_unique<ATFData>(bytes, end);
        mState = State::ready;
        return;
    }
    mState = State::decoding;
    // The first function captures the bytes and the name but not this object, so it touches no
    // member. An exception becomes a null image, which the second function turns into a failure.
    rt::runtime().loop->async<std::shared_ptr<const rt::Image>>(
        this,
        [bytes, end, name]() -> std::shared_ptr<const rt::Image> {
            try {
                return std::make_shared<const rt::Image>(rt::decodeImage(rt::BytesView(*bytes).subspan(end), name));
            } catch (const std::exception& error) {
                rt::log(error.what());
                return nullptr;
            }
        },
        [this](std::shared_ptr<const rt::Image> image) {
            if (!image) return fail();
            mState = State::ready;
            mImage = std::move(image);
        });
}

void CoreInternalResourceWrapper::fail()
{
    mState = State::failed;
    rt::runtime().loop->post(this, mOnDamaged); // it may end this object
}

void CoreInternalResourceWrapper::readTable(const rt::Bytes& bytes, const std::string& name, std::size_t& end)
{
    constexpr std::size_t NUMBERS_AN_ENTRY = 9;
    rt::Amf3Reader reader(bytes, name);
    const rt::AmfValue table = reader.read();
    end = reader.position();
    if (table.isNull()) throw std::runtime_error(name + ": object is null"); // as in a file full of zeros
    const rt::AmfList& numbers = table.list();
    if (numbers.empty()) {
        rt::log("CoreInternalResourceWrapper.CoreInternalResourceWrapper: metaDataArray.length is 0");
        mState = State::empty;
        return;
    }
    // Places 0 to 2 form the key and the other six the entry. An incomplete tail is ignored, so 20
    // numbers give two entries. A repeated key overwrites the earlier entry.
    for (std::size_t i = 0; i + NUMBERS_AN_ENTRY <= numbers.size(); i += NUMBERS_AN_ENTRY) {
        const auto at = [&](std::size_t place) { return static_cast<int>(numbers[i + place].number()); };
        mEntries[keyOf(at(0), at(1), at(2))] = {{at(3), at(4)}, {at(7), at(8)}, {at(5), at(6)}};
    }
}

const ResourceEntry* CoreInternalResourceWrapper::getResourceEntry(ResourceEntry::Type type, TileIndex tile) const
{
    // Type 1 at tile 2, 3 has the key 65536 + 512 + 3 = 66051. Keys stay distinct only while x and
    // y lie between 0 and 255.
    const auto found = mEntries.find(keyOf(type, tile.x, tile.y));
    return found == mEntries.end() ? nullptr : &found->second;
}

const Stage3DResrouce* CoreInternalResourceWrapper::getStage3DResrouce()
{
    if (mStage3DResrouce) return mStage3DResrouce.get();
    if (mATFData) {
        const int width = mATFData->width(), height = mATFData->height();
        auto resource = std::make_unique<Stage3DResrouce>(width, height, width, height);
        resource->format = mATFData->format();
        try {
            resource->stage3DTexture = Stage3DUtils::createTexture(*mATFData, "Vant_ATF");
        } catch (const std::exception& error) {
            rt::log("Stage3DBuffersAllocators catch error:" + std::string(error.what()));
            // The callback is only posted, so this object still exists for the lines below.
            fail();
        }
        // Dropped after a failure too, so later calls return null and don't try again.
        mATFData.reset();
        if (resource->stage3DTexture) mStage3DResrouce = std::move(resource);
    } else if (mImage) {
        // The resource keeps the image's own size beside the rounded one: 300 by 75 goes with 512
        // by 128.
        const int p2Width = Stage3DUtils::nextPowerOfTwo(mImage->width);
        const int p2Height = Stage3DUtils::nextPowerOfTwo(mImage->height);
        mStage3DResrouce = std::make_unique<Stage3DResrouce>(mImage->width, mImage->height, p2Width, p2Height);
        mStage3DResrouce->stage3DTexture = Stage3DUtils::createTexture(*mImage, true, "Vant_PNG");
        mImage.reset();
    }
    return mStage3DResrouce.get();
}

} // namespace game
