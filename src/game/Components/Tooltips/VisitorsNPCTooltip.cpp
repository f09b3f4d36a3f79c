/*
 * Switches one clip between two frames, a portrait and a pair of buttons. The buttons are looked
 * up and made anew after each jump to their frame, and deactivated before the clip leaves it.
 */
#include "game/Components/Tooltips/VisitorsNPCTooltip.h"

#include "game/Components/Tooltips/FacebookPortraitHelper.h"
#include "game/UIUtilities/KVNButton.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/MovieClip.h"

namespace game {

VisitorsNPCTooltip::VisitorsNPCTooltip() : mClip(rt::runtime().clips->create("NPCIndicatorSymbol")) {}
VisitorsNPCTooltip::~VisitorsNPCTooltip() = default;

void VisitorsNPCTooltip::setFBPortrait(const std::string& userId)
{
    FacebookPortraitHelper::loadFaceBookPortrait(userId, *mClip->find<rt::Sprite>("image"));
}

void VisitorsNPCTooltip::setMouseOverState()
{
    mClip->gotoAndStop("acceptDismissHelp");
    mAcceptButton = makeButton("acceptBtn", mOnAccept);
    mDismissButton = makeButton("dismissBtn", mOnDismiss);
}

std::unique_ptr<KVNButton> VisitorsNPCTooltip::makeButton(const char* name, const Callback& callback) const
{
    auto button = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>(name));
    // Captures a copy of the callback: one that is set later takes effect only when
    // setMouseOverState makes the buttons again. With an empty one a tap does nothing.
    button->setClickHandler([callback](rt::MouseEvent&) {
        if (callback) callback();
    });
    return button;
}

void VisitorsNPCTooltip::setMouseOutState()
{
    terminate();
    mClip->gotoAndStop("profileImgae");
}

void VisitorsNPCTooltip::terminate()
{
    // Both pointers are null until the first setMouseOverState, and this may be called before
    // that.
    for (const auto* button : {&mAcceptButton, &mDismissButton})
        if (*button) (*button)->deactivate();
}

} // namespace game
