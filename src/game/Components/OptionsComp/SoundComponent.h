#pragma once

#include "runtime/events/Owner.h"

#include <array>
#include <memory>
#include <string>

namespace rt {
class MovieClip;
}

namespace game {

class KVNButton;
class RoomEvent;

// The sound switches of the options window, and the choice of each district's music.
class SoundComponent : public rt::Owner {
public:
    using Clip = std::shared_ptr<rt::MovieClip>;
    SoundComponent(Clip soundOnButton, Clip soundOffButton, Clip musicOnButton, Clip musicOffButton);
    ~SoundComponent() override;

private:
    // Two buttons of which one shows: "on" while it is off, and the other way round.
    struct Switch {
        std::unique_ptr<KVNButton> onButton;
        std::unique_ptr<KVNButton> offButton;
        bool isOn;
        void set(bool on);
    };

    void onSoundClick();
    void onMusicClick();
    void onRoomBackgroundLoaded(RoomEvent& event);

    Switch mSound;
    Switch mMusic;
    std::string mLastDistrict; // whose music was chosen
};

} // namespace game
