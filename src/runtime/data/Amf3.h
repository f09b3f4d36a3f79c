#pragma once

#include "runtime/data/Bytes.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace rt {

struct AmfValue;
using AmfList = std::vector<AmfValue>;
using AmfObject = std::vector<std::pair<std::string, AmfValue>>;

// A value of the object serialization format. Values that the stream refers to more than
// once are shared.
struct AmfValue {
    std::variant<std::monostate, bool, std::int32_t, double, std::string, std::shared_ptr<AmfList>,
                 std::shared_ptr<AmfObject>, SharedBytes, std::shared_ptr<std::vector<std::int32_t>>,
                 std::shared_ptr<std::vector<std::uint32_t>>, std::shared_ptr<std::vector<double>>>
        value;

    bool isNull() const { return value.index() == 0; }
    double number(double fallback = 0) const;               // integer or double
    std::string_view text() const;                          // empty when it isn't text
    const AmfList& list() const;                            // empty when it isn't a list
    const AmfValue& operator[](std::string_view key) const; // null when absent
    SharedBytes bytes() const;                              // null when it isn't a byte array
};

// Reads values one after another; `position` is exactly behind the last value read. Each
// value has reference tables of its own. Class names are dropped, so are the named members
// of an array. Throws std::runtime_error on bad input, to which values within themselves,
// too deep nesting and more than 64 MiB of text count.
class Amf3Reader {
public:
    explicit Amf3Reader(BytesView data, std::string name = "object file") : mData(data), mName(std::move(name)) {}
    AmfValue read();
    std::size_t position() const { return mPosition; }
    bool atEnd() const { return mPosition >= mData.size(); }

private:
    BytesView mData;
    std::string mName;
    std::size_t mPosition = 0;
};

Bytes writeAmf3(const AmfValue& value);

} // namespace rt
