/*
 * Shows the quests as a paged strip and clears the way for the avatar wardrobe, whose visibility
 * events hide and show the bar. Those events are listened for once the tutorial is complete: from
 * the start, or from its completion event on.
 */
#include "game/Components/QuestsBarComp/QuestsBarUIIpad.h"

#include "game/Components/AvatarCustomizationComp/AvatarCustomization.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/utils/GlobalEvents.h"

namespace game {

QuestsBarUIIpad::QuestsBarUIIpad(IQuestsBar& logic, std::shared_ptr<rt::MovieClip> bar)
    : QuestsBarUIBase(logic, std::move(bar))
{
    if (TutorialHelper::isTutorialComplete())
        giveWayToWardrobe();
    else
        GlobalEvents::addEventListener(TutorialCompleteEvent::TYPE, this, &QuestsBarUIIpad::giveWayToWardrobe);
}

void QuestsBarUIIpad::giveWayToWardrobe()
{
    GlobalEvents::listen(AvatarCustomization::AVATAR_CUSTOMIZATION_VISIBLE, this,
                         [this](rt::Event&) { setVisible(false); });
    GlobalEvents::listen(AvatarCustomization::AVATAR_CUSTOMIZATION_NOT_VISIBLE, this,
                         [this](rt::Event&) { setVisible(true); });
}

void QuestsBarUIIpad::setQuests(std::vector<ItemObject> entries)
{
    // The slots in the clip set the limit: with 5 slots, 5 entries hide the page buttons and 6
    // show them.
    const auto slots = static_cast<std::size_t>(mBar->find<rt::Sprite>("itemInventory")->numChildren());
    mBar->find("pageNavigation")->setVisible(entries.size() > slots);
    mList.activate(
        mBar, std::move(entries), [this] { return makeEntry(); }, {}, true);
}

} // namespace game
