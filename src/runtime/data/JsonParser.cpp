/*
 * Parses JSON text into Json values with RapidJSON's event reader. build() strips a byte order
 * mark, checks the size and lets the reader call a Builder, which keeps values and keys on two
 * stacks. When a container ends, its entries are the topmost ones; they are taken off and the
 * finished container goes on as a single value, until just the root is left for take(). An event
 * that returns false stops the reader, and build() then reports the Builder's reason, or else the
 * reader's own.
 */
#include "runtime/data/Json.h"

#include "runtime/data/Text.h"

#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include <charconv>
#include <cmath>
#include <set>
#include <stdexcept>

namespace rt {
namespace {

// The reader recurses for nested containers, so this also bounds its use of the call stack.
constexpr std::size_t MAX_JSON_DEPTH = 200;
constexpr std::size_t MAX_JSON_SIZE = std::size_t{256} << 20;

} // namespace

// Receives the parser's events. Finished values wait on one stack until their array or
// object ends, so each container is allocated once, at its right size.
class Json::Builder {
public:
    explicit Builder(bool isStrict) : mIsStrict(isStrict) {}
    bool Null() { return add(nullptr); }
    bool Bool(bool value) { return add(value); }
    // The parser hands over every number as it is written.
    bool RawNumber(const char* text, rapidjson::SizeType length, bool)
    {
        double value = 0;
        // from_chars leaves the value alone when a number is out of range, whether too big or too
        // tiny, so textToNumber() has to tell the two apart.
        if (std::from_chars(text, text + length, value).ec != std::errc()) // out of range; a tiny one is 0
            value = textToNumber({text, length});
        return std::isfinite(value) ? add(value) : refuse("a number is too big");
    }
    // The reader needs these handlers to compile, but with kParseNumbersAsStringsFlag numbers
    // arrive at RawNumber() instead.
    bool Int(int) { return false; }
    bool Uint(unsigned) { return false; }
    bool Int64(std::int64_t) { return false; }
    bool Uint64(std::uint64_t) { return false; }
    bool Double(double) { return false; }
    bool String(const char* text, rapidjson::SizeType length, bool) { return add(std::string(text, length)); }
    bool Key(const char* text, rapidjson::SizeType length, bool)
    {
        mKeys.emplace_back(text, length);
        const bool isNew = !mIsStrict || mOpen.back().insert(mKeys.back()).second;
        return isNew || refuse('"' + mKeys.back() + "\" is there twice");
    }
    bool StartObject()
    {
        // Arrays get a set too, though it stays empty, so that the size is the nesting depth and
        // back() belongs to the innermost container.
        mOpen.emplace_back();
        return mOpen.size() <= MAX_JSON_DEPTH || refuse("nested too deeply");
    }
    bool StartArray() { return StartObject(); }
    bool EndArray(rapidjson::SizeType count)
    {
        const auto first = mValues.end() - count;
        std::vector<Json> items(std::make_move_iterator(first), std::make_move_iterator(mValues.end()));
        mValues.erase(first, mValues.end());
        mOpen.pop_back();
        return add(array(std::move(items)));
    }
    bool EndObject(rapidjson::SizeType count)
    {
        Object object;
        object.members.reserve(count);
        // Containers within this one are already single values, so the last count keys and the
        // last count values pair up in order.
        const std::size_t firstKey = mKeys.size() - count, firstValue = mValues.size() - count;
        for (std::size_t i = 0; i < count; ++i) {
            // In {"a":1,"b":2,"a":3} the third pair finds place 0, and the result is
            // {"a":3,"b":2}.
            const std::size_t place = object.find(mKeys[firstKey + i]);
            if (place < object.members.size())
                object.members[place].second = std::move(mValues[firstValue + i]);
            else
                object.members.emplace_back(std::move(mKeys[firstKey + i]), std::move(mValues[firstValue + i]));
        }
        mKeys.resize(firstKey);
        mValues.resize(firstValue);
        mOpen.pop_back();
        Json value;
        value.mValue = std::move(object);
        return add(std::move(value));
    }

    // Valid only after a parse without error, when the root is the one value left.
    Json take() { return std::move(mValues.front()); }
    const std::string& refusal() const { return mRefusal; } // empty when the parser itself found the fault

private:
    bool add(Json value)
    {
        mValues.push_back(std::move(value));
        return true;
    }
    bool refuse(std::string why)
    {
        mRefusal = std::move(why);
        return false;
    }
    const bool mIsStrict;
    std::vector<std::string> mKeys;
    std::vector<Json> mValues;
    std::vector<std::set<std::string>> mOpen; // arrays and objects, with their keys so far if these are looked at
    std::string mRefusal;
};

Json Json::parse(std::string_view text, std::string_view name) { return build(Builder(false), text, name); }
Json Json::parseStrictly(std::string_view text, std::string_view name) { return build(Builder(true), text, name); }

Json Json::build(Builder builder, std::string_view text, std::string_view name)
{
    // The mark isn't part of JSON and the reader would refuse it. Places in error messages count
    // from behind it.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    if (text.size() > MAX_JSON_SIZE) throw std::runtime_error(std::string(name) + ": more JSON than is accepted");
    rapidjson::MemoryStream stream(text.data(), text.size());
    rapidjson::Reader reader;
    const auto result = reader.Parse<rapidjson::kParseNumbersAsStringsFlag>(stream, builder);
    if (!result.IsError()) return builder.take();
    throw std::runtime_error(
        std::string(name) + ", " + placeInText(text, result.Offset()) + ": " +
        (builder.refusal().empty() ? rapidjson::GetParseError_En(result.Code()) : builder.refusal()));
}

} // namespace rt
