#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace server {

// Names and values of a request in their order.
class Parameters {
public:
    Parameters() = default;
    Parameters(std::initializer_list<std::pair<std::string, std::string>> values) : mValues(values) {}

    // "a=1&b=2". A form holds percent-encoded UTF-8 and writes a blank as "+". A query, and a command
    // inside a combined one, hold the old script escape, in which "+" stands for itself.
    // Throws std::invalid_argument for more than any request has.
    static Parameters parse(std::string_view text, bool isForm);

    void add(std::string name, std::string value) { mValues.emplace_back(std::move(name), std::move(value)); }
    void append(const Parameters& more);
    const std::string* find(std::string_view name) const; // null: there is none
    bool has(std::string_view name) const { return find(name) != nullptr; }
    std::string text(std::string_view name, std::string_view fallback = "") const;
    // Whole numbers only; anything else gives nothing.
    std::optional<long> number(std::string_view name) const;

    auto begin() const { return mValues.begin(); }
    auto end() const { return mValues.end(); }
    bool empty() const { return mValues.empty(); }

private:
    std::vector<std::pair<std::string, std::string>> mValues;
};

} // namespace server
