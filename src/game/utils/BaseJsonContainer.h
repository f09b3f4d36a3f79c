#pragma once

#include "runtime/data/Json.h"

#include <string>

namespace game {

// Base of the records that wrap a JSON object. A missing key reads as empty text, 0 or
// false; other values are converted as the old content files rely on.
class BaseJsonContainer {
public:
    explicit BaseJsonContainer(rt::Json data = nullptr) : mData(std::move(data)) {}
    virtual ~BaseJsonContainer() = default;

    std::string jsonString() const { return mData.dump(); }
    void setDataObject(rt::Json data) { mData = std::move(data); }
    void setDataValue(std::string_view key, rt::Json value) { mData.set(key, std::move(value)); }

    // Only a text is a text: a number reads as empty.
    const std::string& getDataString(std::string_view key) const { return mData[key].asText(); }
    double getDataNumber(std::string_view key) const;
    int getDataInt(std::string_view key) const;
    // Any text but the empty one is true, "false" too.
    bool getDataBoolean(std::string_view key) const;
    // Null when it isn't a list.
    const rt::Json& getDataArray(std::string_view key) const;
    const rt::Json& getDataObject(std::string_view key) const { return mData[key]; }

    // The same conversions for a value that stands alone.
    static double toNumber(const rt::Json& value);
    static int toInt(const rt::Json& value);
    static bool toBoolean(const rt::Json& value);

protected:
    rt::Json mData;
};

} // namespace game
