#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// Whether a code was good: the data is then true.
class BBItemRedeemResponseMessage : public PHPBaseReply {
public:
    explicit BBItemRedeemResponseMessage(const rt::Json& element) : PHPBaseReply(element), mRetObject(dataObject()) {}
    const rt::Json mRetObject;
};

} // namespace game
