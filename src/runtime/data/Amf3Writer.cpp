/*
 * Turns an AmfValue tree into the byte form that Amf3Reader reads. Writer::write picks a put() by
 * the type held, and lists and objects call write() again for what they hold. Texts and containers
 * are numbered in the order they are first written, and a repeat becomes a reference, so the
 * numbering has to match the reader's: a container is numbered before its content, and empty texts
 * are not numbered. Objects share one class without fixed members, written with the first of them.
 */
#include "runtime/data/Amf3.h"

#include "runtime/data/Amf3Format.h"

#include <bit>
#include <map>
#include <stdexcept>
#include <type_traits>

namespace rt {
namespace {

using namespace amf3;

class Writer {
public:
    Bytes out;

    void write(const AmfValue& value)
    {
        std::visit([this](const auto& content) { put(content); }, value.value);
    }

private:
    void put(std::monostate) { out.push_back(NONE); }
    void put(bool value) { out.push_back(value ? YES : NO); }
    void put(std::int32_t value)
    {
        // The integer form has 29 bits including the sign, from -268435456 to 268435455; other
        // values go out as doubles. The mask below cuts -1 to 0x1FFFFFFF.
        if (value < -(1 << 28) || value >= 1 << 28) return put(static_cast<double>(value));
        out.push_back(INTEGER);
        variableInteger(static_cast<std::uint32_t>(value) & 0x1FFFFFFF);
    }
    void put(double value)
    {
        out.push_back(NUMBER);
        bigEndian(std::bit_cast<std::uint64_t>(value));
    }
    void put(const std::string& value)
    {
        out.push_back(TEXT);
        text(value);
    }
    void put(const std::shared_ptr<AmfList>& list)
    {
        if (!begin(ARRAY, list)) return;
        header(list->size());
        text(""); // no named members
        for (const AmfValue& value : *list) write(value);
    }
    void put(const std::shared_ptr<AmfObject>& object)
    {
        if (!begin(OBJECT, object)) return;
        if (mHasTraits) {
            // The lowest bit says that the object itself is new; the zeros above it refer to the
            // class with index 0.
            variableInteger(1); // the same class as the first
        } else {
            variableInteger(0xB); // a new one: no fixed members, any others
            text("");
            mHasTraits = true;
        }
        for (const auto& [name, value] : *object) {
            // An empty name would end the member list for the reader.
            if (name.empty()) throw std::invalid_argument("a member without a name can't be written");
            text(name);
            write(value);
        }
        text("");
    }
    void put(const SharedBytes& bytes)
    {
        if (!begin(BYTES, bytes)) return;
        header(bytes->size());
        out.insert(out.end(), bytes->begin(), bytes->end());
    }
    template <class T>
    void put(const std::shared_ptr<std::vector<T>>& list)
    {
        constexpr bool REAL = std::is_same_v<T, double>;
        if (!begin(REAL ? NUMBERS : std::is_signed_v<T> ? INTEGERS : UNSIGNED_INTEGERS, list)) return;
        header(list->size());
        out.push_back(0); // its length isn't fixed
        for (const T value : *list)
            bigEndian(std::bit_cast<std::conditional_t<REAL, std::uint64_t, std::uint32_t>>(value));
    }

    // Writes the type, and a reference if the value was written before; false then.
    template <class T>
    bool begin(Type type, const std::shared_ptr<T>& value)
    {
        if (!value) return put(std::monostate()), false;
        out.push_back(type);
        // The address is the identity, so equal content in two allocations is written twice. As
        // the entry exists before the content is written, a container inside itself ends in a
        // reference instead of endless recursion, though the reader refuses such data.
        const auto [known, isNew] = mContainers.emplace(value.get(), mContainers.size());
        if (!isNew) variableInteger(static_cast<std::uint32_t>(known->second) << 1);
        return isNew;
    }
    void text(const std::string& value)
    {
        if (!value.empty()) {
            const auto [known, isNew] = mTexts.emplace(value, mTexts.size());
            if (!isNew) return variableInteger(static_cast<std::uint32_t>(known->second) << 1);
        }
        header(value.size());
        out.insert(out.end(), value.begin(), value.end());
    }
    void header(std::size_t size)
    {
        // Together with the marker bit, the size must fit the 29 bits that variableInteger() can
        // write.
        if (size >= 1 << 28) throw std::invalid_argument("too big to be written");
        variableInteger(static_cast<std::uint32_t>(size) << 1 | 1);
    }
    void variableInteger(std::uint32_t value)
    {
        // From 22 bits on, a last byte holds eight of them, so the loop writes the upper 21 with
        // their leading zeros. 128 gives 0x81 0x00, and 0x200000 gives 0x80 0xC0 0x80 0x00.
        const bool four = value >= 1 << 21;
        const std::uint32_t upper = four ? value >> 8 : value;
        for (int shift = 14; shift >= 0; shift -= 7) {
            const bool more = shift > 0 || four;
            if (four || shift == 0 || upper >> shift)
                out.push_back(static_cast<std::uint8_t>((upper >> shift & 0x7F) | (more ? 0x80 : 0)));
        }
        if (four) out.push_back(static_cast<std::uint8_t>(value));
    }
    template <class Bits>
    void bigEndian(Bits bits)
    {
        for (int shift = sizeof(Bits) * 8 - 8; shift >= 0; shift -= 8)
            out.push_back(static_cast<std::uint8_t>(bits >> shift));
    }

    std::map<std::string, std::size_t> mTexts;
    std::map<const void*, std::size_t> mContainers;
    bool mHasTraits = false;
};

} // namespace

Bytes writeAmf3(const AmfValue& value)
{
    Writer writer;
    writer.write(value);
    return std::move(writer.out);
}

} // namespace rt
