#pragma once

#include "game/Components/IconLoaderComp/IconData.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <memory>

namespace rt {
class DisplayObject;
class DisplayObjectContainer;
} // namespace rt

namespace game {

// Puts a picture from the content network into a clip of a window, as its child "image"; until it
// is there a loading symbol turns in its place, which stays when it can't be had. The loader can
// be dropped at once: the picture comes all the same, as long as the container lives.
class IconLoader {
public:
    // `onPresented` is called once the picture is in place, perhaps before this returns.
    // `approve` is asked before that whether it is still wanted. Both go with their owner.
    IconLoader(const std::shared_ptr<rt::DisplayObjectContainer>& container, const IconData& icon,
               const rt::Owner* owner = nullptr, std::function<void()> onPresented = {},
               std::function<bool()> approve = {});

    std::shared_ptr<rt::DisplayObject> mc() const; // the picture; null before it arrives

private:
    struct Loading;
    std::shared_ptr<Loading> mLoading;
};

} // namespace game
