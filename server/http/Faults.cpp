/*
 * Holds rules that say which requests meet which fault. Rules are tried in the order they were
 * added, and the first one due supplies the fault. A mutex guards the list, since even a lookup
 * changes the counters.
 */
#include "http/Faults.h"

#include <array>
#include <stdexcept>

namespace server {
namespace {

// Must keep the order of Fault::Kind: parse and name convert between index and kind by a cast.
constexpr std::array KINDS{"drop", "delay", "error", "garbage", "lose", "status"};

} // namespace

Fault Fault::parse(const std::string& kind, const std::string& value)
{
    for (std::size_t i = 0; i < KINDS.size(); ++i) {
        if (kind != KINDS[i]) continue;
        const Fault fault{static_cast<Kind>(i), value};
        if ((fault.kind == Kind::delay || fault.kind == Kind::status) && !Parameters{{"value", value}}.number("value"))
            throw std::invalid_argument("fault '" + kind + "' has the value '" + value + "', expected a number");
        return fault;
    }
    throw std::invalid_argument("unknown fault '" + kind + "', expected drop, delay, error, garbage, lose or status");
}

std::string Fault::name() const
{
    const std::string kindName = KINDS[static_cast<std::size_t>(kind)];
    return value.empty() ? kindName : kindName + " " + value;
}

void Faults::add(const RequestPattern& pattern, Fault fault, int count, int every)
{
    std::lock_guard lock(mMutex);
    // With -1 the countdown in next moves away from 0, so the rule stays.
    mRules.push_back({pattern, std::move(fault), count > 0 ? count : -1, std::max(every, 1)});
}

void Faults::clear()
{
    std::lock_guard lock(mMutex);
    mRules.clear();
}

std::optional<Fault> Faults::next(const Request& request)
{
    std::lock_guard lock(mMutex);
    for (auto rule = mRules.begin(); rule != mRules.end(); ++rule) {
        // Only matching requests are counted: with every = 3 the third and sixth are hit.
        if (!rule->pattern.matches(request) || ++rule->seen % rule->every != 0) continue;
        const Fault fault = rule->fault;
        if (--rule->left == 0) mRules.erase(rule);
        return fault;
    }
    return {};
}

} // namespace server
