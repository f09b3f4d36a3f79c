#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingMenu.h"
#include "game/Components/RoomManagementComp/Buildings/InteractionTypeIndication.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomCrafting.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMining.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMusicObject.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/Runtime.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr double TICK_MS = 1000;
constexpr const char* ART_FOLDER = "Store"; // buildings look the same wherever they stand
constexpr const char* ART_FACING = "e";     // others are drawn mirrored
constexpr const char* TRAP = "makeshift_trap";

} // namespace

std::shared_ptr<PrivateRoomObject> PrivateRoomObject::createObject(const PrivateRoomObjectDesc& desc,
                                                                   bool placedFromStorage)
{
    const std::string& type = desc.worldItemData()->roomObjectSubType();
    if (type == ItemBuilding::TYPE_MUSIC) return std::make_shared<PrivateRoomMusicObject>(desc.id, placedFromStorage);
    if (type == ItemBuilding::TYPE_CRAFTING) return std::make_shared<PrivateRoomCrafting>(desc.id, placedFromStorage);
    return std::make_shared<PrivateRoomMining>(desc.id, placedFromStorage);
}

PrivateRoomObject::PrivateRoomObject(std::string id, bool placedFromStorage)
    : BaseRoomObject(std::move(id)), mPlacedFromStorage(placedFromStorage), mStateInterval(*rt::runtime().loop, TICK_MS)
{
    mStateInterval.onTick(this, [this] { onTick(); });
    QWBackend::interactions()->addEventListener(InteractionsEvents::SPEED_UP_EVENT, this,
                                                &PrivateRoomObject::onSpeedUp);
}

PrivateRoomObject::~PrivateRoomObject() = default;

PrivateRoomObjectDesc& PrivateRoomObject::building() const
{
    return static_cast<PrivateRoomObjectDesc&>(*mDescription);
}

void PrivateRoomObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    mItemData = dynamic_cast<const ItemBuilding*>(static_cast<PrivateRoomObjectDesc&>(*desc).worldItemData());
    mVisualScaleX = desc->dir == ART_FACING ? 1 : -1;
    mBuildingMenu = std::make_unique<BuildingMenu>(
        BuildingMenu::Actions{[] { AppKernel::room()->onAcceptCancelPlacement(true); }, [this] { onRotate(); },
                              [] {
                                  if (TutorialHelper::isTutorialComplete())
                                      AppKernel::room()->onAcceptCancelPlacement(false);
                              }});
    if (TutorialHelper::isTutorialComplete() || desc->visualType == TRAP)
        mBuildingIndication = std::make_unique<InteractionTypeIndication>([this] { onMouse(rt::MouseEvent::CLICK); });
    BaseRoomObject::init(std::move(desc), std::move(callback));
    initTooltip();
    mStateInterval.start();
}

void PrivateRoomObject::terminate()
{
    mStateInterval.stop();
    QWBackend::interactions()->removeEventListener(InteractionsEvents::SPEED_UP_EVENT, this,
                                                   &PrivateRoomObject::onSpeedUp);
    if (mTooltip) AppKernel::ioTooltipsManager()->removeTooltip(shared_from_this());
    mTooltip.reset();
    mBuildingMenu.reset();
    mBuildingIndication.reset();
    BaseRoomObject::terminate();
}

void PrivateRoomObject::initTooltip()
{
    mTooltip = std::make_unique<PrivateRoomObjectTooltip>(*this);
    mTooltip->onMoveClicked = [this] { onMove(); };
    mTooltip->onSellClicked = [this] { onStore(); };
    mTooltip->onFinishClicked = [this] { onRequestFinish(); };
    AppKernel::ioTooltipsManager()->addTooltipWithoutRegisterToMouseEvents(shared_from_this(), mTooltip->mc());
}

// --- taps

void PrivateRoomObject::onMouse(const std::string& type)
{
    if (!AppKernel::room()->isLocalPlayerPrivateRoom() || !mPlaced || objectUnderGloom()) return;
    if (type == rt::MouseEvent::CLICK) handleClick();
}

void PrivateRoomObject::handleClick()
{
    if (mInteractionInProgress) return;
    if (mState == STATE_WAITING_FOR_PICK) return requestInteraction();
    mTooltip->setMode(needFinish()                            ? PrivateRoomObjectTooltip::FINISH_MODE
                      : mState == STATE_OPERATION_IN_PROGRESS ? PrivateRoomObjectTooltip::MINING_MODE
                                                              : idleMode());
    BaseRoomObject::onClick();
}

const char* PrivateRoomObject::idleMode() const { return PrivateRoomObjectTooltip::DECORATION_MODE; }

// --- art

std::string PrivateRoomObject::getMetadataInSwfURL() const
{
    return DownloadManager::instance()->getCDNUrl(URLTranslator::getObjectURL(ART_FOLDER, visualType(), ART_FACING));
}

std::string PrivateRoomObject::bitmapURL(const rt::MovieClip& clip, URLTranslator::ObjectBitmap kind) const
{
    const auto main = clip.find<rt::MovieClip>("mainSymbol");
    if (!main) return {};
    auto image = main->find<rt::MovieClip>("image");
    if (!image) image = main->find<rt::MovieClip>("anim");
    std::vector<std::string> labels;
    if (image)
        for (const rt::FrameLabel& label : image->currentLabels()) labels.push_back(label.name);
    return DownloadManager::instance()->getCDNUrl(
        URLTranslator::getObjectBitmapAssetURL(ART_FOLDER, visualType(), ART_FACING, visualStateIndex(labels), kind));
}

int PrivateRoomObject::visualStateIndex(const std::vector<std::string>& labels) const
{
    const auto indexOf = [&labels](const char* label) {
        const auto found = std::ranges::find(labels, label);
        return found == labels.end() ? -1 : static_cast<int>(found - labels.begin());
    };
    if (mState == STATE_WAITING_FOR_PICK) return indexOf("progress_100");
    const int half = indexOf("progress_50");
    return half != -1 && getProductionProgressPercentage() > 0.5 ? half : indexOf("progress_0");
}

std::string PrivateRoomObject::getBitmapAssetURL(const rt::MovieClip& clip) const
{
    return bitmapURL(clip, URLTranslator::ObjectBitmap::picture);
}
std::string PrivateRoomObject::getBitmapCollisionURL(const rt::MovieClip& clip) const
{
    return bitmapURL(clip, URLTranslator::ObjectBitmap::collision);
}
std::string PrivateRoomObject::getBitmapShadowURL() const
{
    return visibleMC() ? bitmapURL(*visibleMC(), URLTranslator::ObjectBitmap::shadow) : "";
}

void PrivateRoomObject::internalyHandleAssetLoaded()
{
    BaseRoomObject::internalyHandleAssetLoaded();
    updateStateDisplay();
}

} // namespace game
