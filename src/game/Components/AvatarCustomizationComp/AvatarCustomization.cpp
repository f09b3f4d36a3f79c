/*
 * Runs the wardrobe from opening to saving. Two global events lead to open(), which copies the
 * saved looks, builds the view for the device, gives it a live preview and opens a dialog around
 * it. The view passes the player's actions back through IAvatarCustomization; they change the
 * copied looks, and dressPreview brings the preview, the worn marks and the save button into line.
 * Only saveChanges hands the looks to the character controller. mView is set just while the window
 * is open, and several methods test it to ignore calls at other times.
 */
#include "game/Components/AvatarCustomizationComp/AvatarCustomization.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/AvatarCustomizationComp/AvatarCustomizationUIPhone.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Enums/GenderTypes.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr const char* DEFAULT_NAME = "Citizen";
constexpr double TABLET_SCALE = 1.25, PHONE_SCALE = 1.3;

} // namespace

AvatarCustomization::AvatarCustomization()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_AVATAR_WINDOW_OPEN, this, &AvatarCustomization::onOpen);
    GlobalEvents::addEventListener(WindowOpenEvent::ON_SOLANTHE_COUTURE_WINDOW_OPEN, this,
                                   &AvatarCustomization::onCoutureOpen);
}

// Defined here because the header only declares AvatarCustomizationUI, and unique_ptr needs the
// full type to delete it.
AvatarCustomization::~AvatarCustomization() = default;

// --- opening and closing

void AvatarCustomization::onOpen(WindowOpenEvent& event)
{
    open(ClothingItemData::DEFAULT_TYPE, event.preloadContent(), event.args["tapOut"].asBool(true), "");
    HardwareRoomDisplay::instance()->setClickEnabled(true);
}

void AvatarCustomization::onCoutureOpen(WindowOpenEvent& event)
{
    open(ClothingItemData::SOLANTHE, false, true, event.args.asText());
}

void AvatarCustomization::openMode(const std::string& collection)
{
    rt::runtime().loop->post(this, [this, collection] { // a button of the old window asks for it
        // open() does nothing while mView is set, so the old window has to go first.
        avatarWindowClose();
        open(collection, false, true, "");
    });
}

void AvatarCustomization::open(const std::string& collection, bool preload, bool tapOut, const std::string& category)
{
    if (mView) return;
    const CharacterCustomizationController& looks = *AppKernel::characterCustomization();
    const bool isPhone = ConfigurationManager::isIPhone();
    mCollection = collection;
    mGender = looks.characterLook().gender();
    // Gender, collection and looks must be in place before the view is activated, because
    // sortedClothes() and dressPreview() read them.
    readLooks();
    mView = isPhone ? std::make_unique<AvatarCustomizationUIPhone>(*this, collection)
                    : std::make_unique<AvatarCustomizationUI>(*this, collection);
    mPreview = std::make_shared<CharacterView>();
    // Set before the preview is dressed, so that no finished load goes unnoticed.
    mPreview->setLoadCompleteHandler([this] { onPreviewLoaded(); });
    mView->setAvatar(mPreview);
    mView->activate(!looks.characterExists(), mGender, sortedClothes(), category);
    mPreview->activate();
    dressPreview("IDLE_LEFT_DOWN");

    const std::string name = QWBackend::characterCustomization()->localCharacterName();
    mView->setDefaultName(DEFAULT_NAME);
    if (looks.characterExists() && !name.empty()) mView->setCharacterName(name);
    mView->setVisible(!preload);
    hideLoaderWhenDue();
    QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                             &AvatarCustomization::onItemCount);
    mWindow.create(std::dynamic_pointer_cast<rt::MovieClip>(mView->mc()));
    mWindow.onClosed([this] { onClosed(); });
    // On an iPhone a tap outside never closes the window, whatever the event asked for.
    mWindow.open({.closesOnTapOut = tapOut && !isPhone});
    // The preview is drawn on a screen layer and doesn't inherit the window's scale, so it is
    // given it here: a window at 2 makes it 2.5 on a tablet and 2.6 elsewhere.
    mPreview->setScale(mView->mc()->scaleX() * (ConfigurationManager::isTablet() ? TABLET_SCALE : PHONE_SCALE));
    GlobalEvents::dispatch(AVATAR_CUSTOMIZATION_VISIBLE);
}

void AvatarCustomization::avatarWindowClose() { mWindow.close(); }

void AvatarCustomization::onClosed()
{
    // The view goes first, since it still takes the preview off its layer. Moving mView out below
    // leaves it null, which lets open() work again.
    mView->deactivate();
    mPreview->deactivate();
    QWBackend::inventory()->removeEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                &AvatarCustomization::onItemCount);
    // One of its buttons may be the reason.
    rt::runtime().loop->post([view = std::shared_ptr(std::move(mView)), preview = std::move(mPreview)] {});
    GlobalEvents::dispatch(AVATAR_CUSTOMIZATION_NOT_VISIBLE);
}

void AvatarCustomization::onPreviewLoaded()
{
    // A load can finish after the window has closed.
    if (!mView) return;
    // A window opened with preload appears here for the first time.
    mView->setVisible(true);
    mView->setLoadingState(false);
    hideLoaderWhenDue();
    reportLoaded();
}

void AvatarCustomization::hideLoaderWhenDue()
{
    // Needs both a name in the field and a visible view. open() and onPreviewLoaded() each try, so
    // the loader stays until one of them finds both.
    if (mView->characterName().empty() || !mView->visible()) return;
    GlobalEvents::dispatch("HIDE_MAIN_LOADER");
    ModalDialogsManager::hideLoading();
}

void AvatarCustomization::reportLoaded()
{
    // exchange returns the old flag, so the report goes out once in the life of this object,
    // whether loading or saving comes first.
    if (!std::exchange(mReportedLoaded, true)) Core::swrveMetrics()->reportCharacterLoaded();
}

// --- what the player does

void AvatarCustomization::saveChanges()
{
    if (!mView) return;
    if (mView->characterName().empty()) mView->setCharacterName(DEFAULT_NAME);
    CharacterCustomizationController& looks = *AppKernel::characterCustomization();
    const char* other = mGender == GenderTypes::MALE ? GenderTypes::FEMALE : GenderTypes::MALE;
    // The other gender goes back to its saved look, so that only changes to the shown one are
    // kept.
    mLooks.at(other) = looks.getCharacterLookByGender(other);
    reportLoaded();
    looks.saveCharacter(mView->characterName(), mGender, mLooks.at(GenderTypes::MALE), mLooks.at(GenderTypes::FEMALE));
    avatarWindowClose();
}

void AvatarCustomization::resetChanges()
{
    readLooks();
    dressPreview("IDLE_LEFT_DOWN");
}

void AvatarCustomization::changeGender(const std::string& gender)
{
    mGender = gender;
    // Reads both looks again, so what was tried on before the switch is dropped. mGender is set
    // first because sortedClothes() and look() depend on it.
    readLooks();
    mView->loadItems(sortedClothes(), true);
    mView->setLoadingState(true);
    dressPreview("IDLE_LEFT_DOWN");
}

void AvatarCustomization::changeSkinColor(const std::string& color)
{
    look().skinColor = color;
    mPreview->setDesc(look(), "", false);
}

void AvatarCustomization::rotateAvatar() { mPreview->rotateAnimation(); }

void AvatarCustomization::readLooks()
{
    // emplace doesn't overwrite an existing key, so without this the tried-on looks would survive
    // a reset.
    mLooks.clear();
    for (const char* gender : {GenderTypes::MALE, GenderTypes::FEMALE})
        mLooks.emplace(gender, AppKernel::characterCustomization()->getCharacterLookByGender(gender));
}

void AvatarCustomization::dressPreview(const std::string& animation)
{
    mPreview->setDesc(look(), animation);
    // Set by hand only if the preview still reports another animation after setDesc.
    if (mPreview->animation() != animation) mPreview->setAnimation(animation);
    mView->markWorn(look().skinColor);
    mView->enableSave(!wearsUnpaid());
}

} // namespace game
