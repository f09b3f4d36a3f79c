#pragma once

#include "game/Components/HUDComp/IHudElement.h"

namespace game {

class IQuest;

// What the entries of the quests bar ask for, and what the HUD does with its list.
class IQuestsBar : public IHudElement {
public:
    virtual void questInteraction(IQuest& quest) = 0;
    virtual void endOfContentInteraction() = 0;
    virtual void close() = 0; // the list of phones
    virtual void open() = 0;
    virtual bool isOpen() const = 0;
};

} // namespace game
