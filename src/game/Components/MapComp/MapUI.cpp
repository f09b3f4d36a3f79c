/*
 * Draws the districts of the world map and a list of its rooms, and passes a tap on a room or the
 * close button to the IMap it was given. The constructor builds what lasts for the life of the
 * view, while activate() sets up one opening and deactivate() takes it down. Pictures are
 * downloaded during an opening and reach imageLoaded() or hologramLoaded() through load(), which
 * drops those that come too late. The current district stays highlighted; other open ones light up
 * only while the pointer is over them.
 */
#include "game/Components/MapComp/MapUI.h"

#include "content/Rooms.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/HUDComp/FullScreenWindow.h"
#include "game/Components/MapComp/IMap.h"
#include "game/Components/MapComp/MapRoomItem.h"
#include "game/Helpers/MapHelper.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/URLTranslator.h"
#include "runtime/display/Bitmap.h"

#include <algorithm>
#include <set>

namespace game {
namespace {

// Looks of a district.
constexpr const char* UNKNOWN = "locked";
constexpr const char* SEALED = "lockedSeal";
constexpr const char* OPEN = "unlocked";
constexpr const char* HIGHLIGHTED = "districtImage";

} // namespace

MapUI::MapUI(IMap& logic) : mLogic(logic), mClip(Symbols::getSymbol("MapSymbol", true))
{
    mDistricts = mClip->find<rt::Sprite>("disrictContainer");
    mHolograms = std::make_shared<rt::Sprite>();
    // The holograms are put inside a district's clip and must not take the pointer from it.
    mHolograms->mouseEnabled = mHolograms->mouseChildren = false;
    const bool phone = ConfigurationManager::isIPhone();
    mCloseButton = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>(phone ? "rightLayer.closeBtn" : "closeBtn"));
    mCloseButton->setClickHandler([this](rt::MouseEvent&) { mLogic.closeNavigationWindow(); });
    if (phone) {
        mScroller = std::make_unique<KVNItemsScrollingContainer>();
        mScroller->setMinimuItemsForScroll(5);
        mScroller->setBackground(mClip->find("leftLayer.background3D"));
        mScroller->setAutoScaleBackground(true);
        mScroller->setLayer(0);
    } else {
        mPages = std::make_unique<KVNItemsPagingContainer>();
        fitToScreen();
    }
}

MapUI::~MapUI() = default;

std::shared_ptr<rt::Sprite> MapUI::mc() const { return mClip; }

void MapUI::fitToScreen()
{
    // With y at 0, a clip 800 high on a screen of 640 is set to a scale of 0.8; a clip that fits
    // is left alone.
    const double screen = ConfigurationManager::screenHeight(), bottom = mClip->height() + mClip->y();
    if (bottom > screen) mClip->setScale(screen / bottom);
}

void MapUI::activate(const std::vector<std::string>& rooms, const std::string& currentRoom)
{
    if (mActive) return;
    mActive = true;
    ++mOpenings;
    // A current room that is not on the list gives no district, so nothing is highlighted and no
    // list entry is selected.
    mCurrentDistrict = std::ranges::count(rooms, currentRoom) > 0 ? content::districtOf(currentRoom) : "";
    showDistricts(rooms);
    showList(rooms, currentRoom);
    if (mScroller)
        Utilities::actionOnAddedToStage(
            *mClip, this, [this] { makeRoomForList(); }, 0);
}

void MapUI::showDistricts(const std::vector<std::string>& rooms)
{
    // The clips start out as unknown, which also wipes the looks left from the last opening; only
    // districts with a room on the list change below.
    for (const auto& child : mDistricts->children())
        if (auto* clip = dynamic_cast<rt::MovieClip*>(child.get())) clip->gotoAndStop(UNKNOWN);
    std::set<std::string> known;
    for (const std::string& room : rooms) {
        const std::string district = content::districtOf(room);
        const auto clip = districtClip(district);
        // If the list holds two rooms of one district, the first sealed and the second open, the
        // district ends up sealed. A district without a clip is skipped.
        if (!clip || !known.insert(district).second) continue; // the first room decides
        // A sealed district gets neither listeners nor a picture, so onOver() and onOut() deal
        // with open ones only.
        if (MapHelper::isDistrictLocked(room)) {
            clip->gotoAndStop(SEALED);
            continue;
        }
        clip->gotoAndStop(district == mCurrentDistrict ? HIGHLIGHTED : OPEN);
        mListeners.addEvent(clip.get(), rt::MouseEvent::ROLL_OVER, this, &MapUI::onOver);
        mListeners.addEvent(clip.get(), rt::MouseEvent::ROLL_OUT, this, &MapUI::onOut);
        load(URLTranslator::getMapImageURL(district), district, &MapUI::imageLoaded);
    }
}

void MapUI::showList(const std::vector<std::string>& rooms, const std::string& currentRoom)
{
    const auto items = Utilities::convertItemsVectorToObjectsVector(rooms);
    const auto entry = [this, currentRoom] {
        return std::make_unique<MapRoomItem>(currentRoom, [this](const std::string& room) {
            if (mActive) mLogic.navigateToRoom(room);
        });
    };
    std::optional<ItemObject> selected;
    if (!mCurrentDistrict.empty()) selected = currentRoom;
    if (mPages)
        mPages->activate(mClip->find<rt::Sprite>("itemsContainer"), items, entry, selected);
    else
        mScroller->activate(mClip->find<rt::Sprite>("leftLayer.itemsContainer"), items, entry, selected, false);
}

void MapUI::makeRoomForList()
{
    // The stage may be reached only after the map was closed again.
    if (!mActive) return;
    mFullScreen = std::make_unique<FullScreenWindow>(mClip);
    const auto background = mClip->find<rt::Sprite>("background3D");
    // The clip outlives an opening, so the hole cut during an earlier one is still there.
    if (background->getChildByName("mask")) return;
    const auto opening = std::make_shared<rt::Shape>();
    opening->drawRect(mClip->find("leftLayer")->getBounds(background.get()), 0);
    opening->name = "mask";
    // Erase needs the layer mode set on the parent below: the background is composed on its own,
    // the rectangle of the left layer is cut out of it, and the list beneath shows through.
    opening->setBlendMode(rt::BlendMode::erase);
    background->addChild(opening);
    background->setBlendMode(rt::BlendMode::layer);
}

void MapUI::load(const std::string& path, const std::string& district,
                 void (MapUI::*arrived)(const std::string&, Added))
{
    // Say opening 1 asks for a picture, the map is closed and opened again, and the answer comes
    // during opening 2. The map is active, but 1 differs from 2, so the picture is dropped instead
    // of joining the one that opening 2 loads.
    DownloadManager::instance()->loadCdnFile(path, this,
                                             [this, district, arrived, opening = mOpenings](const Content& content) {
                                                 const auto picture = content.display();
                                                 if (!picture || !mActive || opening != mOpenings) return;
                                                 auto added = std::make_shared<rt::Sprite>();
                                                 added->addChild(picture);
                                                 (this->*arrived)(district, std::move(added));
                                             });
}

void MapUI::imageLoaded(const std::string& district, Added image)
{
    image->name = "image";
    image->setVisible(district == mCurrentDistrict);
    // The clip was found before, as showDistricts() asks for images only where there is one.
    districtClip(district)->addChild(image);
    mImages[district] = std::move(image);
}

void MapUI::hologramLoaded(const std::string& district, Added hologram)
{
    if (mHolograms->getChildByName(district)) return; // asked for again before the first one came
    hologram->name = district;
    mHolograms->addChild(hologram);
}

// Shows the hologram of one district and hides the others, downloading it if it isn't there yet.
// An empty name matches no child and starts no download, so it just hides them.
void MapUI::showHologram(const std::string& district)
{
    for (const auto& hologram : mHolograms->children()) hologram->setVisible(hologram->name == district);
    if (!district.empty() && !mHolograms->getChildByName(district))
        load(URLTranslator::getMapHologramURL(district), district, &MapUI::hologramLoaded);
}

void MapUI::onOver(rt::MouseEvent& event)
{
    auto& clip = dynamic_cast<rt::MovieClip&>(*event.currentTarget());
    clip.gotoAndStop(HIGHLIGHTED);
    if (const auto image = mImages.find(clip.name); image != mImages.end()) image->second->setVisible(true);
    // Only the player's own district asks for a hologram, though the shared container moves into
    // whichever open district is under the pointer.
    if (clip.name == mCurrentDistrict) showHologram(clip.name);
    clip.addChild(mHolograms);
    Utilities::setOnTop(clip);
}

void MapUI::onOut(rt::MouseEvent& event)
{
    auto& clip = dynamic_cast<rt::MovieClip&>(*event.currentTarget());
    if (clip.name != mCurrentDistrict) {
        clip.gotoAndStop(OPEN);
        if (const auto image = mImages.find(clip.name); image != mImages.end()) image->second->setVisible(false);
    }
    showHologram("");
}

void MapUI::deactivate()
{
    if (!mActive) return;
    mActive = false;
    mFullScreen.reset();
    if (mPages) mPages->deactivate();
    if (mScroller) mScroller->deactivate();
    mListeners.releaseAll();
    mHolograms->removeFromParent();
    mHolograms->removeChildren();
    // The next opening loads the images again, so these have to go or they would pile up in the
    // clips.
    for (const auto& [district, image] : std::exchange(mImages, {})) image->removeFromParent();
    mCurrentDistrict.clear();
}

std::shared_ptr<rt::MovieClip> MapUI::districtClip(const std::string& district) const
{
    return std::dynamic_pointer_cast<rt::MovieClip>(mDistricts->getChildByName(district));
}

} // namespace game
