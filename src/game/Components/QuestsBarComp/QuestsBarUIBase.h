/*
 * Holds the bar's clip and the logic for the layouts built on it, and makes their list entries.
 * Opening and closing do nothing here, which suits a layout without a menu.
 */
#pragma once

#include "game/Components/QuestsBarComp/IQuestsBar.h"
#include "game/Components/QuestsBarComp/QuestsBarItem.h"
#include "runtime/display/MovieClip.h"

namespace game {

// The quests bar as a class of devices shows it.
class QuestsBarUIBase : public rt::Owner {
public:
    QuestsBarUIBase(IQuestsBar& logic, std::shared_ptr<rt::MovieClip> bar) : mLogic(logic), mBar(std::move(bar)) {}

    void setVisible(bool visible) { mBar->setVisible(visible); }
    virtual void setQuests(std::vector<ItemObject> entries) = 0;
    virtual void open() {}
    virtual void close() {}
    virtual bool isOpen() const { return false; }

protected:
    // A fresh entry at each call, owned by the caller.
    std::unique_ptr<IItemsContainerItem> makeEntry() const { return std::make_unique<QuestsBarItem>(mLogic); }

    IQuestsBar& mLogic;
    std::shared_ptr<rt::MovieClip> mBar;
};

} // namespace game
