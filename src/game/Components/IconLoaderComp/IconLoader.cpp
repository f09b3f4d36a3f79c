/*
 * Shows a loading symbol in a container and swaps it for the icon once that has come. The state
 * lives in a shared Loading, which the download's callback holds as well, so it doesn't depend on
 * the loader object. Both the symbol and the picture go through place(), which puts them into a
 * frame named "image"; that frame also tells whether the container has since been given to another
 * icon.
 */
#include "game/Components/IconLoaderComp/IconLoader.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"

namespace game {

struct IconLoader::Loading {
    // Weak, so that a pending download doesn't keep a closed window's clip alive.
    std::weak_ptr<rt::Sprite> container;
    double size; // of the container
    IconData icon;
    std::function<void()> onPresented;
    std::function<bool()> approve;
    std::shared_ptr<rt::DisplayObject> mc;
    std::weak_ptr<rt::DisplayObject> image{}; // what stands in the container for it

    bool isOutdated() const;
    void arrived(const Content& content);
    void present(std::shared_ptr<rt::DisplayObject> picture);
    void place(const std::shared_ptr<rt::DisplayObject>& picture, IconData::Fit fit);
};

namespace {

// Scales by the longer side and keeps the proportions: 200 by 100 in a size of 50 becomes 50 by
// 25. A picture of 20 by 10 becomes 50 by 25 when enlarged, but stays as it is when shrunk. Empty
// pictures and containers are left alone, which also avoids dividing by zero.
void fitInto(rt::DisplayObject& picture, double size, IconData::Fit fit)
{
    const double width = picture.width(), height = picture.height(), longer = std::max(width, height);
    if (fit == IconData::Fit::own || size <= 0 || longer <= 0 || (fit == IconData::Fit::shrunk && longer <= size))
        return;
    picture.setWidth(width * size / longer);
    picture.setHeight(height * size / longer);
}

} // namespace

IconLoader::IconLoader(const std::shared_ptr<rt::Sprite>& container, const IconData& icon, const rt::Owner* owner,
                       std::function<void()> onPresented, std::function<bool()> approve)
{
    if (icon.empty()) return;
    if (const auto placeholder = container->find("imageSize")) placeholder->setVisible(false);
    container->removeChild(container->getChildByName("image"));
    // Measured before the loading symbol goes in, which would otherwise count towards the height.
    mLoading = std::make_shared<Loading>(Loading{container, container->height() / container->scaleX(), icon,
                                                 std::move(onPresented), std::move(approve)});
    // mc is still null here, so place() neither empties the container nor centres the symbol.
    mLoading->place(Symbols::getSymbol("LoadingSymbol"), IconData::Fit::enlarged);
    if (icon.replacesAll) container->removeChild(container->getChildByName("tempIcon"));

    if (!icon.special.empty()) {
        const auto rewards = Symbols::getSymbol("RewardsSymbol");
        const auto item = rewards->find<rt::MovieClip>("imageContainer.imageSize.itemIcon");
        // An id without a frame of its own leaves the clip where it stands.
        if (item->hasLabel(icon.special)) item->gotoAndStop(icon.special);
        mLoading->present(rewards);
        return;
    }
    DownloadManager::instance()->loadCdnFile(
        icon.path, owner ? owner : container.get(),
        [loading = mLoading](const Content& content) { loading->arrived(content); });
}

std::shared_ptr<rt::DisplayObject> IconLoader::mc() const { return mLoading ? mLoading->mc : nullptr; }

// The container has been given another icon since: lists use their cells again.
bool IconLoader::Loading::isOutdated() const
{
    const auto holder = container.lock();
    const auto shown = holder ? holder->getChildByName("image") : nullptr;
    // A container that is gone, or has no "image", doesn't count as outdated; place() deals with
    // the former.
    return shown && shown != image.lock();
}

void IconLoader::Loading::arrived(const Content& content)
{
    if (isOutdated()) return;
    auto picture = content.display();
    // Some files wrap the picture in a clip; then only the inner image is used, so that the fit is
    // worked out from its size.
    if (const auto clip = std::dynamic_pointer_cast<rt::Sprite>(picture))
        if (auto inner = clip->find("mainSymbol.image")) picture = std::move(inner);
    if (picture && (!approve || approve())) present(std::move(picture));
}

void IconLoader::Loading::present(std::shared_ptr<rt::DisplayObject> picture)
{
    // Has to be set before place(), which knows the picture from the loading symbol by comparing
    // with mc.
    mc = std::move(picture);
    if (const auto bitmap = std::dynamic_pointer_cast<rt::Bitmap>(mc)) bitmap->smoothing = true;
    place(mc, icon.fit);
    // Both callbacks are let go after use, along with whatever they captured.
    approve = nullptr;
    if (const auto handler = std::exchange(onPresented, nullptr)) handler();
}

void IconLoader::Loading::place(const std::shared_ptr<rt::DisplayObject>& picture, IconData::Fit fit)
{
    const auto holder = container.lock();
    if (!holder || !picture) return;
    const bool isPicture = picture == mc;
    if (isPicture && icon.replacesAll) holder->removeChildren();
    holder->removeChild(holder->getChildByName("image"));

    fitInto(*picture, size, fit);
    const auto frame = std::make_shared<rt::MovieClip>();
    frame->name = "image";
    frame->addChild(picture);
    holder->addChild(frame);
    image = frame;
    // Comes after the scaling: a frame of 60 by 40 moves to -30, -20, which puts its middle on the
    // container's origin if the picture starts at its own.
    if (isPicture && icon.centred) frame->setPosition(-frame->width() / 2, -frame->height() / 2);
}

} // namespace game
