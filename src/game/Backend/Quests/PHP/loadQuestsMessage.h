#pragma once

#include "game/Backend/PHPBaseReply.h"

namespace game {

// What the server has saved of the player's quests; comes with the login's reply.
class loadQuestsMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;

    const rt::Json& completeQuests() const { return dataObject()["completeQuests"]; } // their ids
    const rt::Json& allQuests() const { return dataObject()["allQuests"]; } // has a key for each that was opened
    // Of each condition: "questId", "goalId", "conditionId", "isComplete" and "extraData", a JSON text.
    const rt::Json& conditions() const { return dataObject()["conditions"]; }
    const rt::Json& time() const { return dataObject()["time"]; } // in seconds
    const rt::Json& dailyQuestsTimes() const { return dataObject()["dailyQuestsTimes"]; }
    const rt::Json& communityQuestProgress() const { return dataObject()["communityQuestProgress"]; } // in percent
};

} // namespace game
