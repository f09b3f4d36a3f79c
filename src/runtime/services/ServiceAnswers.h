#pragma once

#include "runtime/services/Services.h"

namespace rt {

// Every service by name, with its answers by operation. An operation that isn't listed is
// only noted.
const std::map<std::string, std::map<std::string, Service::Answer>>& serviceAnswers();

} // namespace rt
