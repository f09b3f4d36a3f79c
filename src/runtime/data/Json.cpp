/*
 * Implements look-up, changes and text output of JSON values. Reading something missing or of
 * another type leads to an empty value, while set() and push() first turn the value into the
 * container they need. Objects keep their members in a vector; from 17 members on, find() goes
 * through a hash table that updateTable() brings up to date at each look-up. Code that moves or
 * renames members must call forgetTable(), whereas appending a member or replacing a value leaves
 * the table usable.
 */
#include "runtime/data/Json.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace rt {
namespace {

constexpr std::size_t SEARCHED_IN_ORDER = 16; // up to this many members need no table

const Json NOTHING;

void appendUnicodeEscape(std::string& out, unsigned unit)
{
    constexpr const char* DIGITS = "0123456789abcdef";
    out += "\\u";
    for (int shift = 12; shift >= 0; shift -= 4) out += DIGITS[(unit >> shift) & 15];
}

void writeText(std::string& out, std::string_view text, bool asciiOnly)
{
    out += '"';
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto byte = static_cast<unsigned char>(text[i]);
        switch (byte) {
        case '"': out += "\\\""; break;
        case '\\': out += "\\\\"; break;
        case '\b': out += "\\b"; break;
        case '\f': out += "\\f"; break;
        case '\n': out += "\\n"; break;
        case '\r': out += "\\r"; break;
        case '\t': out += "\\t"; break;
        default:
            if (byte < 0x20) {
                appendUnicodeEscape(out, byte);
            } else if (byte < 0x80 || !asciiOnly) {
                out += text[i];
            } else {
                // The whole run of non-ASCII bytes is converted at once, so no character is cut
                // apart. A character beyond U+FFFF gives two units and so two escapes. The loop's
                // own ++i then steps to end.
                std::size_t end = i;
                while (end < text.size() && static_cast<unsigned char>(text[end]) >= 0x80) ++end;
                for (const char16_t unit : utf8ToUtf16(text.substr(i, end - i))) appendUnicodeEscape(out, unit);
                i = end - 1;
            }
        }
    }
    out += '"';
}

void write(std::string& out, const Json& value, bool asciiOnly)
{
    const auto list = [&](char open, const auto& entries, char close, const auto& writeEntry) {
        out += open;
        for (const auto& entry : entries) {
            // Only the first entry has the address data(), so the comma goes before each of the
            // others.
            if (&entry != entries.data()) out += ',';
            writeEntry(entry);
        }
        out += close;
    };
    switch (value.type()) {
    case Json::Type::null: out += "null"; break;
    case Json::Type::boolean: out += value.asBool() ? "true" : "false"; break;
    // JSON has no form for infinity or NaN.
    case Json::Type::number: out += std::isfinite(value.asNumber()) ? numberToText(value.asNumber()) : "null"; break;
    case Json::Type::text: writeText(out, value.asText(), asciiOnly); break;
    case Json::Type::array:
        list('[', value.items(), ']', [&](const Json& item) { write(out, item, asciiOnly); });
        break;
    case Json::Type::object:
        list('{', value.members(), '}', [&](const Json::Member& member) {
            writeText(out, member.first, asciiOnly);
            out += ':';
            write(out, member.second, asciiOnly);
        });
        break;
    }
}

} // namespace

std::size_t Json::Object::find(std::string_view key) const
{
    if (members.size() <= SEARCHED_IN_ORDER)
        return std::find_if(members.begin(), members.end(), [&](const Member& one) { return one.first == key; }) -
               members.begin();
    updateTable();
    const std::size_t mask = table.size() - 1;
    // The table size is a power of two, so the mask wraps the slot around. The search ends at an
    // empty slot at the latest, which exists because updateTable() keeps at least half of the
    // table free.
    for (std::size_t slot = std::hash<std::string_view>()(key) & mask; table[slot]; slot = (slot + 1) & mask)
        if (members[table[slot] - 1].first == key) return table[slot] - 1;
    return members.size();
}

void Json::Object::updateTable() const
{
    if (indexed == members.size()) return;
    // Starts over after forgetTable(), when members have gone, or when the table would be more
    // than half full. 17 members give 128 slots, the first power of two from 64 up that reaches
    // 68; a look-up with 65 members then makes it 512.
    if (indexed == 0 || indexed > members.size() || members.size() * 2 > table.size()) {
        std::size_t size = 64;
        while (size < members.size() * 4) size *= 2;
        table.assign(size, 0);
        indexed = 0;
    }
    const std::size_t mask = table.size() - 1;
    for (; indexed < members.size(); ++indexed) {
        std::size_t slot = std::hash<std::string_view>()(members[indexed].first) & mask;
        while (table[slot]) slot = (slot + 1) & mask;
        // Stored one higher, since 0 marks an empty slot.
        table[slot] = static_cast<std::uint32_t>(indexed + 1);
    }
}

Json Json::array(std::vector<Json> items)
{
    Json result;
    result.mValue = std::move(items);
    return result;
}

Json Json::object(std::vector<Member> members)
{
    Json result;
    // Equal keys are kept as given; look-ups find the first of them.
    result.mValue = Object{std::move(members), {}, 0};
    return result;
}

const std::string& Json::asText() const
{
    static const std::string none;
    return isText() ? std::get<std::string>(mValue) : none;
}

const std::vector<Json>& Json::items() const
{
    static const std::vector<Json> none;
    return isArray() ? std::get<std::vector<Json>>(mValue) : none;
}

std::vector<Json>& Json::items()
{
    thread_local std::vector<Json> none;
    // An earlier caller may have added to this list, which must look empty again.
    none.clear();
    return isArray() ? std::get<std::vector<Json>>(mValue) : none;
}

const std::vector<Json::Member>& Json::members() const
{
    static const std::vector<Member> none;
    return isObject() ? std::get<Object>(mValue).members : none;
}

std::vector<Json::Member>& Json::members()
{
    thread_local std::vector<Member> none;
    none.clear();
    if (!isObject()) return none;
    auto& object = std::get<Object>(mValue);
    // The caller may change keys through the reference, which updateTable() wouldn't notice if the
    // number of members stayed the same.
    object.forgetTable();
    return object.members;
}

const Json& Json::at(std::size_t index) const { return index < items().size() ? items()[index] : NOTHING; }

void Json::push(Json value)
{
    // The old content is lost when the type changes: pushing onto a text leaves an array with one
    // item.
    if (!isArray()) mValue = std::vector<Json>();
    std::get<std::vector<Json>>(mValue).push_back(std::move(value));
}

bool Json::has(std::string_view key) const
{
    return isObject() && std::get<Object>(mValue).find(key) < members().size();
}

const Json& Json::operator[](std::string_view key) const
{
    if (!isObject()) return NOTHING;
    const auto& object = std::get<Object>(mValue);
    const std::size_t place = object.find(key);
    return place < object.members.size() ? object.members[place].second : NOTHING;
}

void Json::set(std::string_view key, Json value)
{
    if (!isObject()) mValue = Object();
    auto& object = std::get<Object>(mValue);
    const std::size_t place = object.find(key);
    if (place < object.members.size())
        object.members[place].second = std::move(value);
    else
        object.members.emplace_back(key, std::move(value));
}

void Json::remove(std::string_view key)
{
    if (!isObject()) return;
    auto& object = std::get<Object>(mValue);
    const std::size_t place = object.find(key);
    if (place == object.members.size()) return;
    object.members.erase(object.members.begin() + static_cast<std::ptrdiff_t>(place));
    // Later members have moved down by one, so their positions in the table no longer hold.
    object.forgetTable();
}

std::string Json::dump(bool asciiOnly) const
{
    std::string out;
    write(out, *this, asciiOnly);
    return out;
}

} // namespace rt
