#pragma once

#include "game/Components/HUDComp/DropDownMenu.h"
#include "game/Components/QuestsBarComp/QuestsBarUIBase.h"
#include "game/UIUtilities/KVNButton.h"

namespace game {

// A button with the number of new quests; the quests drop down from it.
class QuestsBarUIPhone : public QuestsBarUIBase {
public:
    QuestsBarUIPhone(IQuestsBar& logic, std::shared_ptr<rt::MovieClip> bar);

    void setQuests(std::vector<ItemObject> entries) override;
    void open() override { mMenu.open(); }
    void close() override;
    bool isOpen() const override { return mMenu.isOpen(); }

private:
    void countNewQuests();

    std::vector<ItemObject> mEntries;
    KVNButton mButton;
    DropDownMenu mMenu;
};

} // namespace game
