#include "game/UIUtilities/HWItemContainer.h"

#include "game/Renderer/HWButton.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/utils/KVNUtils.h"
#include "runtime/Runtime.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

#include <ranges>
#include <utility>

namespace game {

HWItemContainer::HWItemContainer(const rt::Rect& bounds, Source source) : mSource(std::move(source)), mBounds(bounds)
{
    const double margin = mBounds.width;
    mVisibleBounds = {-margin, -margin, HWConfiguration::screenWidth() + 2 * margin,
                      HWConfiguration::screenHeight() + 2 * margin};
    if (isNearScreen()) load();
}

HWItemContainer::~HWItemContainer() = default;

bool HWItemContainer::isNearScreen() const
{
    return mBounds.x >= mVisibleBounds.x && mBounds.y >= mVisibleBounds.y &&
           mBounds.right() <= mVisibleBounds.right() && mBounds.bottom() <= mVisibleBounds.bottom();
}

void HWItemContainer::fetchContent()
{
    if (mSource) serve(std::exchange(mSource, nullptr)());
}

void HWItemContainer::serve(Content content)
{
    mContent = std::move(content);
    const auto& mc = mContent.mc;
    mParentScale = mc->parent() ? KVNUtils::findTotalScale(mc.get()) : rt::Point{1, 1};
}

void HWItemContainer::refresh(Content content)
{
    serve(std::move(content));
    if (mIsLoaded) load();
}

void HWItemContainer::takeOver(Source source)
{
    mSource = std::move(source);
    if (!mIsLoaded || !mSource) return;
    fetchContent();
    auto copy = mButtons->objects().begin();
    for (const auto& button : mContent.buttons)
        if (button->visible() && copy != mButtons->objects().end())
            static_cast<HWButton&>(*copy++->originalObject).setClickHandler(button->clickHandler());
}

void HWItemContainer::forceLoad()
{
    if (!mIsLoaded) load();
}

void HWItemContainer::unloadFarAway()
{
    if (mIsLoaded && !isNearScreen()) freeCopies();
}

void HWItemContainer::move(rt::Point corner)
{
    mBounds.x = corner.x;
    mBounds.y = corner.y;
    if (mIsLoaded) {
        if (mMainBackground) {
            mMainBackground->setX(corner.x);
            mMainBackground->setY(corner.y);
        }
        mButtons->setX(corner.x);
        mButtons->setY(corner.y);
    } else if (!mIsLoadDue && isNearScreen()) {
        mIsLoadDue = true;
        rt::runtime().loop->after(LOAD_TIMER, this, [this] {
            mIsLoadDue = false;
            if (isNearScreen()) forceLoad(); // unless a fast scroll has taken it past the screen
        });
    }
}

void HWItemContainer::load()
{
    if (mDisposed) return;
    fetchContent();
    if (!mContent.mc) return;
    auto buttons = std::make_unique<HWDisplayObjectContainer>();
    for (const auto& button : mContent.buttons)
        if (button->visible()) buttons->add(copyOf(*button));
    buttons->setX(mBounds.x);
    buttons->setY(mBounds.y);
    if (mButtons) mButtons->disposeWithContent();
    mButtons = std::move(buttons);

    if (!mIsMainBackgroundIsButton && mMainBackground) {
        mMainBackground->refresh(*mContent.mc, true);
    } else if (!mIsMainBackgroundIsButton) {
        mMainBackground = std::make_unique<HWDisplayObjectRefresh>(*mContent.mc, true);
        mMainBackground->setX(mBounds.x);
        mMainBackground->setY(mBounds.y);
        mBounds.width = mMainBackground->width();
        mBounds.height = mMainBackground->height();
    }
    mIsLoaded = true;
}

std::shared_ptr<HWButton> HWItemContainer::copyOf(const KVNButton& button)
{
    std::shared_ptr<HWButton> copy = button.convertToHWButton();
    if (button.mc() == mContent.mc) {
        mIsMainBackgroundIsButton = true;
    } else {
        const rt::Rect area = button.mc()->getBounds(mContent.mc.get());
        copy->setX(area.x * mParentScale.x);
        copy->setY(area.y * mParentScale.y);
        copy->setWidth(area.width * mParentScale.x);
        copy->setHeight(area.height * mParentScale.y);
    }
    return copy;
}

void HWItemContainer::handleMouseEvent(rt::MouseEvent& event)
{
    if (!mIsLoaded) return;
    for (const auto& child : mButtons->objects() | std::views::reverse) {
        const auto button = std::static_pointer_cast<HWButton>(child.originalObject);
        if (!button->hitTestEvent(event.localX, event.localY)) continue;
        button->handleMouseEvents(event); // may end this entry
        return;
    }
}

const rt::DisplayObject* HWItemContainer::partAt(rt::Point position) const
{
    if (!mIsLoaded) return nullptr;
    return mContent.mc->pick({(position.x - mBounds.x) / mParentScale.x, (position.y - mBounds.y) / mParentScale.y});
}

void HWItemContainer::render()
{
    if (!mIsLoaded) return;
    if (mMainBackground && !mIsMainBackgroundIsButton) mMainBackground->render();
    mButtons->render();
}

void HWItemContainer::freeCopies()
{
    mIsLoaded = false;
    mMainBackground.reset();
    if (mButtons) mButtons->disposeWithContent();
    mButtons.reset();
}

void HWItemContainer::dispose()
{
    mDisposed = true;
    freeCopies();
}

} // namespace game
