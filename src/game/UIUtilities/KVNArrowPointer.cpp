#include "game/UIUtilities/KVNArrowPointer.h"

#include "runtime/display/MovieClip.h"

namespace game {

void KVNArrowPointer::init(std::shared_ptr<rt::MovieClip> arrow, const Locator& locator)
{
    mArrow = std::move(arrow);
    if (locator) setLocator(locator);
    activate();
}

void KVNArrowPointer::setLocator(const Locator& locator)
{
    mCurrentLocator = locator;
    locator->addChild(mArrow);
}

bool KVNArrowPointer::needToChangeLocator(const rt::DisplayObject& locator) const
{
    return !mCurrentLocator || locator.name != mCurrentLocator->name || locator.x() != mCurrentLocator->x() ||
           locator.y() != mCurrentLocator->y();
}

void KVNArrowPointer::activate()
{
    if (mArrowButton) return;
    mArrowButton = std::make_unique<KVNButton>(mArrow, ButtonOptions{.animated = true});
    mArrowButton->setClickHandler([this](rt::MouseEvent& event) {
        if (const auto handler = mOnClick) handler(event);
    });
    mArrow->setVisible(true);
}

void KVNArrowPointer::deactivate()
{
    if (!mArrowButton) return;
    mArrowButton.reset();
    mArrow->setVisible(false);
}

void KVNArrowPointer::terminate()
{
    deactivate();
    if (mCurrentLocator) mCurrentLocator->removeChild(mArrow);
    mCurrentLocator.reset();
    mArrow.reset();
}

bool KVNArrowPointer::visible() const { return mArrow->visible(); }
void KVNArrowPointer::setVisible(bool value) { mArrow->setVisible(value); }

} // namespace game
