#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IScriptsManager.h"

namespace game {

// Stand-in.
class ScriptsManager : public BaseManager, public IScriptsManager {
public:
    std::shared_ptr<pugi::xml_document> getScriptsXML() const override { return {}; }
};

} // namespace game
