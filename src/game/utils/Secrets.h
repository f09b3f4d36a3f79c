#pragma once

#include <string>
#include <string_view>

namespace game {

// Whether a request's parameter must not appear in logs and reports.
bool isSecretName(std::string_view name);

// The text with the values of such parameters replaced, in addresses as in JSON.
std::string withoutSecrets(std::string_view text);
// The same, and short enough for any server to take in an address.
std::string reportText(std::string_view text);

} // namespace game
