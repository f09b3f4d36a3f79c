/*
 * An abstract, read-only record of one skill; its strings come back by reference, so the
 * implementation has to keep them.
 */
#pragma once

#include <string>

namespace game {

// A skill of the player.
class IUserSkillData {
public:
    virtual ~IUserSkillData() = default;
    virtual const std::string& id() const = 0;
    virtual const std::string& displayName() const = 0;
    virtual const std::string& desc() const = 0;
    virtual int cost() const = 0;
    virtual int gains() const = 0;
    virtual int skillValue() const = 0;
    virtual int itemValue() const = 0;
};

} // namespace game
