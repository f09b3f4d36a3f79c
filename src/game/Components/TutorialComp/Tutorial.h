#pragma once

#include "game/Events/TutorialCompleteEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Tutorial : public rt::Owner {
public:
    explicit Tutorial(std::shared_ptr<rt::Sprite>)
    {
        GlobalEvents::addEventListener(TutorialCompleteEvent::TYPE, this, &Tutorial::onComplete);
    }
    void init() {}
    static inline bool storeLocked = false;

private:
    void onComplete() { TutorialHelper::setTutorialComplete(); }
};

} // namespace game
