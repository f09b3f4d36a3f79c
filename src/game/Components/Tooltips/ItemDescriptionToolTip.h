#pragma once

#include "game/Components/Tooltips/GenericTooltip.h"

namespace game {

class ItemData;

// The name of an item and something to know about it.
class ItemDescriptionToolTip : public GenericTooltip {
public:
    ItemDescriptionToolTip();

    void setText(const std::string& title) override; // takes the description away
    void setDescriptionText(const std::string& text);

private:
    std::shared_ptr<rt::TextField> mDescription;
};

// An item's tooltip over a clip, as long as this lives.
class ItemTooltip {
public:
    ItemTooltip(std::shared_ptr<rt::DisplayObject> target, const ItemData& item, const std::string& description);
    ~ItemTooltip();
    ItemTooltip(const ItemTooltip&) = delete;
    ItemTooltip& operator=(const ItemTooltip&) = delete;

private:
    std::shared_ptr<rt::DisplayObject> mTarget;
    ItemDescriptionToolTip mTooltip;
};

} // namespace game
