#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

class getCreditsAndGamerInfoMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    int credit_balance() const { return BaseJsonContainer::toInt(dataObject()["credit_balance"]); }
    int gamer_status() const { return BaseJsonContainer::toInt(dataObject()["gamer_status"]); }
};

class getThirdPartyIdMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
};

class getRequestsInfoMessage : public PHPBaseReply { // a list of requests
public:
    using PHPBaseReply::PHPBaseReply;
};

class getRequestedItemsMessage : public PHPBaseReply { // a list of items
public:
    using PHPBaseReply::PHPBaseReply;
};

class claimRequestMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    int resultCode() const { return BaseJsonContainer::toInt(dataObject()["resultCode"]); }
};

} // namespace game
