#pragma once

#include <string>
#include <string_view>

namespace server {

std::string randomHex(int bytes);
std::string sha256(std::string_view text);

// A slow, salted hash of a password, and whether a password is the one hashed.
std::string hashPassword(std::string_view password);
bool passwordMatches(std::string_view password, const std::string& hash);

} // namespace server
