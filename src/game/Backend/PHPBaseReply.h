#pragma once

#include "runtime/data/Json.h"

#include <string>

namespace game {

// Base of the reply classes: one element of a server's reply. A subclass is named after the
// request with "Message" behind it, and reads its fields from dataObject() when made.
class PHPBaseReply {
public:
    static constexpr const char* ERROR_OK = "ERROR_OK";

    explicit PHPBaseReply(const rt::Json& element) : mErrorCode(element["error"].asText()), mDataObject(element["data"])
    {
    }
    const rt::Json& dataObject() const { return mDataObject; }
    const std::string& errorCode() const { return mErrorCode; } // empty when the element has none
    bool isOk() const { return mErrorCode == ERROR_OK; }

private:
    std::string mErrorCode;
    rt::Json mDataObject;
};

} // namespace game
