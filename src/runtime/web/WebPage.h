#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace rt {

// What a page says, without its looks: headings, paragraphs and links, one under the other.
struct WebBlock {
    enum class Kind { text, heading, link };
    Kind kind = Kind::text;
    std::string html;      // simple markup, as text fields show it
    std::string address{}; // of a link, as the page writes it
};
std::vector<WebBlock> readWebPage(std::string_view html);

// The whole address of a link on the page at `page`.
std::string resolveAddress(const std::string& page, const std::string& link);
std::string hostOf(const std::string& address); // with its port; empty without one
// A value of the address's query, decoded; empty when absent.
std::string queryValue(const std::string& address, std::string_view name);

} // namespace rt
