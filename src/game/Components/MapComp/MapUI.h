#pragma once

#include "game/UIUtilities/EventListenerManager.h"
#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/events/Owner.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace rt {
class MouseEvent;
class MovieClip;
} // namespace rt

namespace game {

class FullScreenWindow;
class IMap;
class KVNButton;
class KVNItemsContainer;
class KVNItemsPagingContainer;
class KVNItemsScrollingContainer;

// The world map as the player sees it: the districts, named as their rooms begin, and a list of
// all rooms.
class MapUI : public rt::Owner, public IMovieClipContainer {
public:
    explicit MapUI(IMap& logic);
    ~MapUI() override;

    void activate(const std::vector<std::string>& rooms, const std::string& currentRoom);
    void deactivate();
    std::shared_ptr<rt::Sprite> mc() const override;

private:
    // The child clip of the district with a picture from the content network, once it is there.
    using Added = std::shared_ptr<rt::Sprite>;

    void fitToScreen();
    void showDistricts(const std::vector<std::string>& rooms);
    void showList(const std::vector<std::string>& rooms, const std::string& currentRoom);
    void makeRoomForList(); // the list on phones is drawn beneath the window
    void load(const std::string& path, const std::string& district, void (MapUI::*arrived)(const std::string&, Added));
    void imageLoaded(const std::string& district, Added image);
    void hologramLoaded(const std::string& district, Added hologram);
    void showHologram(const std::string& district);
    void onOver(rt::MouseEvent& event);
    void onOut(rt::MouseEvent& event);
    std::shared_ptr<rt::MovieClip> districtClip(const std::string& district) const; // null when the map lacks it

    IMap& mLogic;
    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::Sprite> mDistricts;
    std::unique_ptr<KVNButton> mCloseButton;
    // One of the two lists, by device.
    std::unique_ptr<KVNItemsPagingContainer> mPages;
    std::unique_ptr<KVNItemsScrollingContainer> mScroller;

    bool mActive = false;
    std::unique_ptr<FullScreenWindow> mFullScreen; // on phones, while active
    int mOpenings = 0;                             // pictures for an earlier one come too late
    std::string mCurrentDistrict;                  // empty: the player is in no room of the map
    std::map<std::string, Added> mImages;
    std::shared_ptr<rt::Sprite> mHolograms; // of the districts looked at, one child each
    EventListenerManager mListeners;
};

} // namespace game
