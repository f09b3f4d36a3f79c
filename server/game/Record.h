/*
 * Converts records to JSON and back, choosing the way by type at compile time. toJson and fromJson
 * handle plain values themselves, go through maps and lists item by item, and hand any other type
 * to its own fields(). That calls a FieldWriter or FieldReader for each field, which calls toJson
 * or fromJson again, so records can be nested.
 */
#pragma once

#include "runtime/data/Json.h"

#include <map>
#include <set>
#include <string>
#include <type_traits>
#include <vector>

namespace server {

// Records that are kept as JSON list their fields once, in `template <class F> void fields(F& field)`;
// reading and writing both follow that list. A missing field keeps its default.

template <class T>
rt::Json toJson(const T& value);
template <class T>
void fromJson(const rt::Json& json, T& value);

struct FieldWriter {
    rt::Json object = rt::Json::object();
    template <class T>
    void operator()(const char* name, const T& value)
    {
        object.set(name, toJson(value));
    }
};

// Holds only a reference, so the JSON must outlive the reader.
struct FieldReader {
    const rt::Json& object;
    template <class T>
    void operator()(const char* name, T& value) const
    {
        if (object.has(name)) fromJson(object[name], value);
    }
};

template <class T>
constexpr bool isMap = false;
// Only text can be a key, as keys become the names in a JSON object.
template <class T>
constexpr bool isMap<std::map<std::string, T>> = true;
template <class T>
constexpr bool isList = false;
template <class T>
constexpr bool isList<std::vector<T>> = true;
// A set is written as an array too.
template <class T>
constexpr bool isList<std::set<T>> = true;

template <class T>
rt::Json toJson(const T& value)
{
    // bool has to be tested before the numbers, because it is an arithmetic type as well and would
    // be written as 0 or 1.
    if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string> || std::is_same_v<T, rt::Json>) {
        return value;
    } else if constexpr (std::is_arithmetic_v<T>) {
        // A double holds whole numbers exactly up to 2^53, far above HIGHEST_COUNT.
        return static_cast<double>(value);
    } else if constexpr (isMap<T>) {
        rt::Json object = rt::Json::object();
        for (const auto& [key, item] : value) object.set(key, toJson(item));
        return object;
    } else if constexpr (isList<T>) {
        rt::Json array = rt::Json::array();
        for (const auto& item : value) array.push(toJson(item));
        return array;
    } else {
        FieldWriter writer;
        // fields() serves reading too and so can't be const; the writer takes each field as const
        // and changes nothing.
        const_cast<T&>(value).fields(writer);
        return std::move(writer.object);
    }
}

template <class T>
void fromJson(const rt::Json& json, T& value)
{
    if constexpr (std::is_same_v<T, rt::Json>) {
        value = json;
    } else if constexpr (std::is_same_v<T, bool>) {
        value = json.asBool();
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = json.asText();
    } else if constexpr (std::is_arithmetic_v<T>) {
        value = static_cast<T>(json.asNumber());
    } else if constexpr (isMap<T>) {
        value.clear();
        for (const auto& [key, item] : json.members()) fromJson(item, value[key]);
    } else if constexpr (isList<T>) {
        value.clear();
        for (const rt::Json& item : json.items()) {
            typename T::value_type read{};
            fromJson(item, read);
            // Inserting at the end suits both kinds: a vector keeps the order, while a set takes
            // the position as a hint and drops duplicates.
            value.insert(value.end(), std::move(read));
        }
    } else {
        FieldReader reader{json};
        value.fields(reader);
    }
}

} // namespace server
