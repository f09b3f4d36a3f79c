#pragma once

#include <cstdint>

// The type marks of the object serialization format.
namespace rt::amf3 {

enum Type : std::uint8_t {
    UNDEFINED,
    NONE,
    NO,
    YES,
    INTEGER,
    NUMBER,
    TEXT,
    XML_DOCUMENT,
    DATE,
    ARRAY,
    OBJECT,
    XML,
    BYTES,
    INTEGERS,
    UNSIGNED_INTEGERS,
    NUMBERS,
    VALUES
};

} // namespace rt::amf3
