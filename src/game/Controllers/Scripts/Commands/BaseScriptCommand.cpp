#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

#include "game/utils/XmlValues.h"
#include "runtime/loop/Log.h"

namespace game {

std::shared_ptr<rt::MovieClip>& BaseScriptCommand::tutorialMC()
{
    static std::shared_ptr<rt::MovieClip> clip;
    return clip;
}

void BaseScriptCommand::complete()
{
    rt::log("script: done " + text("c"));
    if (onCompleteHandler) onCompleteHandler();
}

double BaseScriptCommand::number(const char* attribute) const
{
    return xml::toNumber(mDataObject.attribute(attribute));
}

} // namespace game
