/*
 * Picks the phone or the general script file, parses it into a fresh document and publishes that
 * through mScriptsXML once parsing has succeeded, so that readers find either a complete document
 * or null.
 */
#include "game/Backend/Scripts/ScriptsManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"

#include <pugixml.hpp>

namespace game {

void ScriptsManager::onInitManager()
{
    const std::string file = ConfigurationManager::isIPhone() ? "scripts.phone.xml" : "scripts.xml";
    const std::string* text = Core::contentLoader()->getFileContent(file);
    auto document = std::make_shared<pugi::xml_document>();
    if (text && document->load_buffer(text->data(), text->size()))
        mScriptsXML = std::move(document);
    else
        Core::error()->reportError("Error", file + " is missing or isn't XML: there is no tutorial");
}

} // namespace game
