/*
 * Settles which class a character is made of, while callers see only AnimatedCharAbstract.
 */
#pragma once

#include "game/Vantrel/AnimatedCharStage3D.h"

namespace game {

class AnimatedCharFactory {
public:
    static std::shared_ptr<AnimatedCharAbstract> createCharacter2(const std::string& charType)
    {
        return std::make_shared<AnimatedCharStage3D>(charType);
    }
};

} // namespace game
