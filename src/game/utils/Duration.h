/*
 * Reads the seconds out of the JSON once, at construction, and answers from that number; create()
 * wraps a plain number in the same JSON form.
 */
#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// A time in whole seconds.
class Duration : public BaseJsonContainer {
public:
    explicit Duration(rt::Json data = nullptr)
        : BaseJsonContainer(std::move(data)), mSeconds(static_cast<unsigned>(getDataInt("seconds")))
    {
    }
    static Duration create(int seconds) { return Duration(rt::Json::object({{"seconds", seconds}})); }

    unsigned seconds() const { return mSeconds; }

private:
    unsigned mSeconds;
};

} // namespace game
