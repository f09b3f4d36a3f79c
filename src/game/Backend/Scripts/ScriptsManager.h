#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IScriptsManager.h"

namespace game {

// Reads the tutorial's scripts, those for phones on phones.
class ScriptsManager : public BaseManager, public IScriptsManager {
public:
    std::shared_ptr<pugi::xml_document> getScriptsXML() const override { return mScriptsXML; }

protected:
    void onInitManager() override;

private:
    std::shared_ptr<pugi::xml_document> mScriptsXML; // null before, and when the file can't be read
};

} // namespace game
