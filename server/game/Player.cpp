/*
 * Does the sums on a player's items. Adding stops at the skill of the same name or, without one,
 * at HIGHEST_COUNT, and a payment is checked as a whole before anything is taken.
 */
#include "game/Player.h"

#include <algorithm>

namespace server {

std::int64_t Player::count(const std::string& itemId) const
{
    const auto found = items.find(itemId);
    return found == items.end() ? 0 : found->second;
}

void Player::add(const ItemCount& added)
{
    const auto skill = skills.find(added.itemId);
    const std::int64_t most = skill == skills.end() ? HIGHEST_COUNT : skill->second;
    // The addend is clamped before the sum, so a negative one adds nothing and a huge one can't
    // overflow. With a skill of 30, 28 and 5 more make 30.
    const std::int64_t sum =
        std::min(HIGHEST_COUNT, count(added.itemId) + std::clamp<std::int64_t>(added.count, 0, HIGHEST_COUNT));
    items[added.itemId] = std::min(sum, most);
}

std::int64_t Player::canTake(const std::string& itemId) const
{
    const auto skill = skills.find(itemId);
    const std::int64_t most = skill == skills.end() ? HIGHEST_COUNT : skill->second;
    return std::max<std::int64_t>(0, most - count(itemId));
}

bool Player::canPay(const Price& price) const
{
    std::map<std::string, std::int64_t> needed;
    // Parts that name the same item are summed first: 3 and 4 of it need 7.
    for (const ItemCount& part : price) needed[part.itemId] += part.count;
    return std::all_of(needed.begin(), needed.end(),
                       [this](const auto& part) { return count(part.first) >= part.second; });
}

bool Player::pay(const Price& price)
{
    if (!canPay(price)) return false;
    for (const ItemCount& part : price) items[part.itemId] -= part.count;
    return true;
}

} // namespace server
