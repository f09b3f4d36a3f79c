#pragma once

#include "runtime/data/Bytes.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace rt {

// A JSON value; objects keep the order of their keys. Copies are deep. Reading a missing
// key or index gives null and changes nothing.
class Json {
public:
    enum class Type { null, boolean, number, text, array, object };
    using Member = std::pair<std::string, Json>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : mType(Type::boolean), mNumber(value) {}
    Json(double value) : mType(Type::number), mNumber(value) {}
    Json(int value) : Json(static_cast<double>(value)) {}
    Json(unsigned value) : Json(static_cast<double>(value)) {}
    Json(long value) : Json(static_cast<double>(value)) {}
    Json(long long value) : Json(static_cast<double>(value)) {}
    Json(unsigned long value) : Json(static_cast<double>(value)) {}
    Json(const char* value) : mType(Type::text), mText(value) {}
    Json(std::string value) : mType(Type::text), mText(std::move(value)) {}
    Json(std::string_view value) : Json(std::string(value)) {}
    static Json array(std::vector<Json> items = {});
    static Json object(std::vector<Member> members = {});

    Type type() const { return mType; }
    bool isNull() const { return mType == Type::null; }
    bool isBool() const { return mType == Type::boolean; }
    bool isNumber() const { return mType == Type::number; }
    bool isText() const { return mType == Type::text; }
    bool isArray() const { return mType == Type::array; }
    bool isObject() const { return mType == Type::object; }

    // The value when it has that type, else the fallback.
    bool asBool(bool fallback = false) const { return isBool() ? mNumber != 0 : fallback; }
    double asNumber(double fallback = 0) const { return isNumber() ? mNumber : fallback; }
    const std::string& asText() const; // empty text when it isn't text

    // Arrays (empty for other types).
    const std::vector<Json>& items() const { return mItems; }
    std::vector<Json>& items() { return mItems; }
    std::size_t size() const { return isObject() ? mMembers.size() : mItems.size(); }
    const Json& at(std::size_t index) const;
    void push(Json value); // a null becomes an array first

    // Objects (empty for other types).
    const std::vector<Member>& members() const { return mMembers; }
    std::vector<Member>& members() { return mMembers; }
    bool has(std::string_view key) const;
    const Json& operator[](std::string_view key) const;
    const Json& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    void set(std::string_view key, Json value); // a null becomes an object first
    void remove(std::string_view key);

    std::string dump(bool asciiOnly = false) const;
    bool operator==(const Json&) const = default;

    // Throws std::runtime_error naming `name` and the place. Nesting and size are limited.
    static Json parse(std::string_view text, std::string_view name = "JSON");

private:
    Type mType = Type::null;
    double mNumber = 0;
    std::string mText;
    std::vector<Json> mItems;
    std::vector<Member> mMembers;
};

} // namespace rt
