#pragma once

#include "game/astar/AstarPath.h"
#include "game/astar/PathRequest.h"
#include "runtime/events/Event.h"

namespace game::astar {

// The answer to a path request. The path is empty when there is none.
class AstarEvent : public rt::Event {
public:
    static constexpr const char* PATH_FOUND = "pathFound";
    static constexpr const char* PATH_NOT_FOUND = "pathNotFound";

    AstarEvent(std::string type, AstarPath path, PathRequest request)
        : Event(std::move(type)), mPath(std::move(path)), mRequest(std::move(request))
    {
    }
    const AstarPath& getPath() const { return mPath; }
    const PathRequest& getRequest() const { return mRequest; }

private:
    AstarPath mPath;
    PathRequest mRequest;
};

} // namespace game::astar
