#pragma once

#include "game/Components/MapComp/IMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <memory>
#include <vector>

namespace game {

class MapUI;

// The world map: the way to the rooms of the story.
class Map : public rt::Owner, public IMap {
public:
    Map();
    ~Map() override;

    void closeNavigationWindow() override;
    void navigateToRoom(const std::string& roomName) override;
    std::shared_ptr<rt::Sprite> mc() const override; // null before the map was first opened

private:
    void open();

    std::unique_ptr<MapUI> mView;
    ModalDialog mWindow;
    std::vector<std::string> mMapRooms;
};

} // namespace game
