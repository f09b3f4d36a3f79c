#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace rt {

// A JSON value; objects keep the order of their keys. Copies are deep. Reading a missing
// key or index gives null and changes nothing. Big objects are searched through a table made
// at the first look-up, so a value belongs to one thread at a time.
class Json {
public:
    enum class Type { null, boolean, number, text, array, object };
    using Member = std::pair<std::string, Json>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : mValue(value) {}
    Json(double value) : mValue(value) {}
    Json(int value) : Json(static_cast<double>(value)) {}
    Json(unsigned value) : Json(static_cast<double>(value)) {}
    Json(long value) : Json(static_cast<double>(value)) {}
    Json(long long value) : Json(static_cast<double>(value)) {}
    Json(unsigned long value) : Json(static_cast<double>(value)) {}
    Json(const char* value) : mValue(std::string(value)) {}
    Json(std::string value) : mValue(std::move(value)) {}
    Json(std::string_view value) : Json(std::string(value)) {}
    static Json array(std::vector<Json> items = {});
    static Json object(std::vector<Member> members = {});

    Type type() const { return static_cast<Type>(mValue.index()); }
    bool isNull() const { return type() == Type::null; }
    bool isBool() const { return type() == Type::boolean; }
    bool isNumber() const { return type() == Type::number; }
    bool isText() const { return type() == Type::text; }
    bool isArray() const { return type() == Type::array; }
    bool isObject() const { return type() == Type::object; }

    // The value when it has that type, else the fallback.
    bool asBool(bool fallback = false) const { return isBool() ? std::get<bool>(mValue) : fallback; }
    double asNumber(double fallback = 0) const { return isNumber() ? std::get<double>(mValue) : fallback; }
    const std::string& asText() const; // empty text when it isn't text

    // Arrays (empty for other types).
    const std::vector<Json>& items() const;
    std::vector<Json>& items();
    std::size_t size() const { return isObject() ? members().size() : items().size(); }
    const Json& at(std::size_t index) const;
    void push(Json value); // anything but an array becomes one first

    // Objects (empty for other types).
    const std::vector<Member>& members() const;
    std::vector<Member>& members(); // for changing them: done before the next look-up
    bool has(std::string_view key) const;
    const Json& operator[](std::string_view key) const;
    const Json& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    void set(std::string_view key, Json value); // anything but an object becomes one first
    void remove(std::string_view key);

    std::string dump(bool asciiOnly = false) const; // without blanks; numbers as short as they can be
    bool operator==(const Json&) const = default;

    // Of two equal keys the later value counts, in the place of the first.
    // Throws std::runtime_error naming `name` and the place. Nesting and size are limited.
    static Json parse(std::string_view text, std::string_view name = "JSON");
    // For what somebody has written by hand: two equal keys are a mistake.
    static Json parseStrictly(std::string_view text, std::string_view name);

private:
    struct Object {
        std::vector<Member> members;
        // Open-addressed table of positions + 1, for the first `indexed` members.
        mutable std::vector<std::uint32_t> table;
        mutable std::size_t indexed = 0;

        std::size_t find(std::string_view key) const; // members.size() when absent
        void updateTable() const;
        void forgetTable() { indexed = 0; }
        bool operator==(const Object& other) const { return members == other.members; }
    };
    class Builder;
    static Json build(Builder builder, std::string_view text, std::string_view name);

    std::variant<std::monostate, bool, double, std::string, std::vector<Json>, Object> mValue; // as in Type
};

} // namespace rt
