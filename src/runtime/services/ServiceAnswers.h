#pragma once

#include "runtime/services/Services.h"

namespace rt {

constexpr int OFFER_WALL_PAYS = 10; // for each offer, in its own currency

// Every service by name, with its answers by operation. An operation that isn't listed is
// only noted.
const std::map<std::string, std::map<std::string, Service::Answer>>& serviceAnswers();

} // namespace rt
