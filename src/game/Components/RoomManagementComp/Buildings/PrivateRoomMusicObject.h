#pragma once

#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"

#include <optional>
#include <string>

namespace game {

// Plays its song in place of the room's music, until it is stopped or the player leaves.
class PrivateRoomMusicObject : public PrivateRoomObject {
public:
    using PrivateRoomObject::PrivateRoomObject;
    void terminate() override;

protected:
    void initTooltip() override;
    void handleClick() override;
    int visualStateIndex(const std::vector<std::string>& labels) const override;

private:
    void play();
    void stop();
    void setPlaying(bool isPlaying);
    void showPanel();
    static void openSongPage();

    bool mIsPlaying = false;
    bool mWasMusicOn = false;
    std::optional<std::string> mPreviousMusic; // while it plays; empty for silence
};

} // namespace game
