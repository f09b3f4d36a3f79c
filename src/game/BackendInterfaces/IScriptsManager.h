/*
 * An abstract source of a parsed pugixml document, which callers share by shared_ptr and can keep.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <memory>

namespace pugi {
class xml_document;
}

namespace game {

// The tutorial scripts.
class IScriptsManager : public virtual IBaseManager {
public:
    virtual std::shared_ptr<pugi::xml_document> getScriptsXML() const = 0;
};

} // namespace game
