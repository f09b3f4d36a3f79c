#pragma once

#include "game/Components/QuestsBarComp/QuestsBarUIBase.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"

namespace game {

// A strip of slots. With more quests than slots, two buttons move it by one.
class QuestsBarUIIpad : public QuestsBarUIBase {
public:
    QuestsBarUIIpad(IQuestsBar& logic, std::shared_ptr<rt::MovieClip> bar);
    void setQuests(std::vector<ItemObject> entries) override;

private:
    void giveWayToWardrobe();

    KVNItemsPagingContainer mList;
};

} // namespace game
