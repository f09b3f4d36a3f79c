#pragma once

#include "runtime/data/Text.h"

#include <string>
#include <type_traits>
#include <vector>

namespace game {

// One named value of a request. The value stays as it is until the request is sent.
struct FormField {
    FormField(std::string name_, std::string value_) : name(std::move(name_)), value(std::move(value_)) {}
    FormField(std::string name_, const char* value_) : FormField(std::move(name_), std::string(value_)) {}
    template <class T>
    requires std::is_arithmetic_v<T> FormField(std::string name_, T value_) : name(std::move(name_))
    {
        if constexpr (std::is_same_v<T, bool>)
            value = value_ ? "true" : "false";
        else
            value = rt::numberToText(static_cast<double>(value_));
    }

    std::string name;
    std::string value;
    bool escapeAll = false; // in a query: escapes all that rt::escape does, and leaves "+" and "/"
    bool secret = false;    // never shown in logs and reports
};

using FormFields = std::vector<FormField>;

// "a=1&b=2" for an address. Only what would change the request's meaning is escaped;
// rt::unescape reads every value back ("+" is a plus).
std::string queryText(const FormFields& fields);

// The same as the body of a form, in UTF-8.
std::string formBody(const FormFields& fields);

} // namespace game
