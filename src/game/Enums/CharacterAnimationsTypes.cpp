/*
 * Holds the tables for turning a character and for the tool in its hand, each built at first use.
 */
#include "game/Enums/CharacterAnimationsTypes.h"

namespace game {

const std::vector<std::string>& CharacterAnimationsTypes::ROTATION_ORDER()
{
    // Neighbours are an eighth of a turn apart, and the last adjoins the first, so stepping past
    // the end can wrap around.
    static const std::vector<std::string> order = {RUN_LEFT_DOWN, RUN_LEFT,  RUN_LEFT_UP,    RUN_UP,
                                                   RUN_RIGHT_UP,  RUN_RIGHT, RUN_RIGHT_DOWN, RUN_DOWN};
    return order;
}

const std::map<std::string, CharacterAnimationsTypes::Hands>& CharacterAnimationsTypes::HANDS_PER_ANIMATION()
{
    static const std::map<std::string, Hands> hands = {
        {"M", {{"SHOOTBOW", "MHANDBow"}, {"CHOPTREE", "MHANDAx"}, {"FISHING", "MHANDFishing"}}},
        {"F", {{"SHOOTBOW", "FHANBOW"}, {"CHOPTREE", "FHANDAx"}, {"FISHING", "FHANDFishing"}}}};
    return hands;
}

std::string CharacterAnimationsTypes::handFor(const std::string& charType, const std::string& animation)
{
    const auto hands = HANDS_PER_ANIMATION().find(charType);
    if (hands == HANDS_PER_ANIMATION().end()) return {};
    // "CHOPTREE_LEFT_UP" is cut at its first underscore to "CHOPTREE", which for "M" gives
    // "MHANDAx". A name without one is looked up whole.
    const auto hand = hands->second.find(animation.substr(0, animation.find('_')));
    return hand == hands->second.end() ? std::string() : hand->second;
}

} // namespace game
