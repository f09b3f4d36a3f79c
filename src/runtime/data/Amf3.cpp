/*
 * Decodes values from a binary object stream and gives typed access to the result.
 * Amf3Reader::read sets up a ValueReader at its position, which picks a decoder by the type byte
 * and calls itself for the values inside containers. Texts, containers and class layouts go into
 * three tables, and later references name them by index, so even content that is dropped has to be
 * read. Depth, height and text are bounded, because references let small input stand for large
 * values. The accessors of AmfValue give a fallback or an empty value when the type doesn't fit.
 */
#include "runtime/data/Amf3.h"

#include "runtime/data/Amf3Format.h"

#include <algorithm>
#include <bit>
#include <stdexcept>

namespace rt {
namespace {

using namespace amf3;

constexpr int MAX_DEPTH = 100;
constexpr std::size_t MAX_TEXT = std::size_t{64} << 20;

// Reads one value with its reference tables.
class ValueReader {
public:
    ValueReader(BytesView data, std::size_t position) : mData(data), mPosition(position) {}
    std::size_t position() const { return mPosition; }

    AmfValue read()
    {
        const std::uint8_t type = byte();
        switch (type) {
        case UNDEFINED:
        case NONE: return {};
        case NO: return {false};
        case YES: return {true};
        // The 29 bits are shifted to the top and back to spread their sign bit: 0x1FFFFFFF << 3 is
        // 0xFFFFFFF8, which is -8 when signed, and -8 >> 3 gives -1.
        case INTEGER: return {static_cast<std::int32_t>(variableInteger() << 3) >> 3};
        case NUMBER: return {number()};
        case TEXT: return {text()};
        case XML_DOCUMENT:
        case XML:
            // XML takes a place in the container table, not in the text table, but its length
            // still counts towards MAX_TEXT.
            return referable(
                [this](std::size_t length) -> AmfValue { return {charged(std::string(asText(take(length))))}; });
        case DATE: return referable([this](std::size_t) -> AmfValue { return {number()}; });
        case ARRAY: return referable([this](std::size_t count) { return array(count); });
        case OBJECT: return referable([this](std::size_t traits) { return object(traits); });
        case BYTES:
            return referable([this](std::size_t length) -> AmfValue {
                const BytesView bytes = take(length);
                return {std::make_shared<const Bytes>(bytes.begin(), bytes.end())};
            });
        case INTEGERS: return vector<std::int32_t>();
        case UNSIGNED_INTEGERS: return vector<std::uint32_t>();
        case NUMBERS: return vector<double>();
        case VALUES:
            return referable([this](std::size_t count) {
                byte(); // whether its length is fixed
                text(); // the class of its values
                return values(count);
            });
        default: throw std::runtime_error("type " + std::to_string(type) + " isn't known");
        }
    }

private:
    struct Container {
        AmfValue value;
        int height = 0; // levels within it; 0 while it is being read
    };
    struct Traits {
        std::vector<std::string> members;
        bool dynamic = false;
    };

    std::size_t left() const { return mData.size() - mPosition; }
    // Checks before moving, so on failure the position still points at the item that didn't fit,
    // which the error message then reports. The view points into mData and copies nothing.
    BytesView take(std::size_t count)
    {
        if (count > left()) throw std::runtime_error("ends too early");
        mPosition += count;
        return mData.subspan(mPosition - count, count);
    }
    std::uint8_t byte() { return take(1)[0]; }

    // Seven bits a byte, except that a fourth byte holds eight.
    std::uint32_t variableInteger()
    {
        // Three bytes give 21 bits and the fourth 8, so 29 at most. The bytes 0x81 0x00 give 1 <<
        // 7 | 0, which is 128.
        std::uint32_t value = 0;
        for (int i = 0; i < 3; ++i) {
            const std::uint8_t part = byte();
            value = value << 7 | (part & 0x7F);
            if (part < 0x80) return value;
        }
        return value << 8 | byte();
    }
    template <class T, class Bits>
    T bigEndian()
    {
        Bits bits = 0;
        for (const std::uint8_t part : take(sizeof(Bits))) bits = bits << 8 | part;
        return std::bit_cast<T>(bits);
    }
    double number() { return bigEndian<double, std::uint64_t>(); }

    // References copy their text, so a small file could ask for any amount of it.
    std::string charged(std::string text)
    {
        mText += text.size();
        if (mText > MAX_TEXT) throw std::runtime_error("more text than is accepted");
        return text;
    }
    std::string text()
    {
        const std::uint32_t header = variableInteger();
        // The lowest bit tells two forms apart: with 0 the rest is an index into mTexts, with 1 a
        // length in bytes. Header 6 refers to text 3, header 7 is followed by 3 bytes.
        if ((header & 1) == 0) {
            if (header >> 1 >= mTexts.size()) throw std::runtime_error("refers to a text that isn't there");
            return charged(mTexts[header >> 1]);
        }
        std::string text = charged(std::string(asText(take(header >> 1))));
        // Empty texts get no index. The writer doesn't number them either, and counting them here
        // would shift later references.
        if (!text.empty()) mTexts.push_back(text);
        return text;
    }

    // Reads a value that may be a reference to an earlier one, or be referred to later.
    template <class Read>
    AmfValue referable(Read readContent)
    {
        const std::uint32_t header = variableInteger();
        if ((header & 1) == 0) {
            if (header >> 1 >= mContainers.size()) throw std::runtime_error("refers to a value that isn't there");
            const Container& container = mContainers[header >> 1];
            if (container.height == 0) throw std::runtime_error("a value lies within itself");
            nested(container.height);
            return container.value;
        }
        // The entry is made before the content is read, since indexes follow the order in which
        // containers begin. Its height stays 0 until the content is complete, which is how a
        // reference back to it is noticed.
        const std::size_t index = mContainers.size();
        mContainers.emplace_back();
        // mHeight starts afresh for this container, and the outer one's is put back below. For a
        // list within a list, the inner one ends with height 1, nested() passes that up, and the
        // outer one ends with 2.
        const int outerHeight = std::exchange(mHeight, 0);
        if (++mDepth > MAX_DEPTH) throw std::runtime_error("nested too deeply");
        AmfValue value = readContent(header >> 1);
        --mDepth;
        const int height = mHeight + 1;
        // Found by index again, since reading the content may have grown the vector and moved its
        // entries.
        mContainers[index] = {value, height};
        mHeight = outerHeight;
        nested(height);
        return value;
    }
    // References make deep values without deep reading, and destroying those would recurse.
    void nested(int height)
    {
        if (height > MAX_DEPTH) throw std::runtime_error("nested too deeply");
        mHeight = std::max(mHeight, height);
    }

    AmfValue values(std::size_t count)
    {
        // Each value takes at least its type byte, so a larger count can't be met. Checking first
        // keeps reserve() from asking for memory by a false count.
        if (count > left()) throw std::runtime_error("ends too early");
        auto list = std::make_shared<AmfList>();
        list->reserve(count);
        for (std::size_t i = 0; i < count; ++i) list->push_back(read());
        return {list};
    }
    // The named members come first and end with an empty name. They are read although they are
    // dropped, because later references may count on their table entries.
    AmfValue array(std::size_t count)
    {
        while (!text().empty()) read();
        return values(count);
    }
    template <class T>
    AmfValue vector()
    {
        return referable([this](std::size_t count) -> AmfValue {
            byte(); // whether its length is fixed
            // Checked before the vector is allocated: with 20 bytes left, 2 doubles fit and a
            // count of 3 is refused.
            if (count > left() / sizeof(T)) throw std::runtime_error("ends too early");
            auto list = std::make_shared<std::vector<T>>(count);
            using Bits = std::conditional_t<sizeof(T) == 8, std::uint64_t, std::uint32_t>;
            for (T& value : *list) value = bigEndian<T, Bits>();
            return {list};
        });
    }
    AmfValue object(std::size_t header)
    {
        // referable() has already taken off the lowest bit. The next one tells a new layout, which
        // gets the next free index, from the index of an earlier one. A header of 0xB arrives here
        // as 5: the layout is new, and traits() gets 2, a dynamic class without fixed members.
        const std::size_t index = (header & 1) ? mTraits.size() : header >> 1;
        if (header & 1) mTraits.push_back(traits(header >> 1));
        if (index >= mTraits.size()) throw std::runtime_error("refers to a class that isn't there");
        auto object = std::make_shared<AmfObject>();
        for (std::size_t i = 0; i < mTraits[index].members.size(); ++i) { // reading may add traits
            // Each object gets copies of its class's member names, so they count towards the text
            // limit again.
            std::string name = charged(mTraits[index].members[i]);
            object->emplace_back(std::move(name), read());
        }
        if (mTraits[index].dynamic)
            for (std::string name; !(name = text()).empty();) object->emplace_back(std::move(name), read());
        return {object};
    }
    Traits traits(std::size_t header)
    {
        if (header & 1) throw std::runtime_error("a class with a format of its own");
        Traits traits;
        traits.dynamic = header & 2;
        const std::size_t count = header >> 2;
        text(); // the class
        if (count > left()) throw std::runtime_error("ends too early");
        for (std::size_t i = 0; i < count; ++i) traits.members.push_back(text());
        return traits;
    }

    BytesView mData;
    std::size_t mPosition;
    std::vector<std::string> mTexts;
    std::vector<Container> mContainers;
    std::vector<Traits> mTraits;
    std::size_t mText = 0;
    int mDepth = 0;
    int mHeight = 0; // of the highest value read so far within the current one
};

} // namespace

// The position moves on only after a complete value, so a failed read leaves it at that value's
// start. The byte in the message counts from the start of the data.
AmfValue Amf3Reader::read()
{
    ValueReader reader(mData, mPosition);
    try {
        AmfValue value = reader.read();
        mPosition = reader.position();
        return value;
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(mName + ", byte " + std::to_string(reader.position()) + ": " + error.what());
    }
}

double AmfValue::number(double fallback) const
{
    if (const auto* integer = std::get_if<std::int32_t>(&value)) return *integer;
    const auto* real = std::get_if<double>(&value);
    return real ? *real : fallback;
}

std::string_view AmfValue::text() const
{
    const auto* text = std::get_if<std::string>(&value);
    return text ? std::string_view(*text) : std::string_view();
}

const AmfList& AmfValue::list() const
{
    static const AmfList none;
    const auto* list = std::get_if<std::shared_ptr<AmfList>>(&value);
    return list ? **list : none;
}

// Searches from the front, so the first of equal names wins. A missing key gives a null value on
// which look-ups can go on without a check in between.
const AmfValue& AmfValue::operator[](std::string_view key) const
{
    static const AmfValue none;
    if (const auto* object = std::get_if<std::shared_ptr<AmfObject>>(&value))
        for (const auto& [name, member] : **object)
            if (name == key) return member;
    return none;
}

SharedBytes AmfValue::bytes() const
{
    const auto* bytes = std::get_if<SharedBytes>(&value);
    return bytes ? *bytes : nullptr;
}

} // namespace rt
