/*
 * Holds what the script steps share: the slot for the one dialogue clip, the report that a step is
 * done, and the reading of its XML element.
 */
#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

#include "game/utils/XmlValues.h"
#include "runtime/loop/Log.h"

#include <sstream>

namespace game {

std::shared_ptr<rt::MovieClip>& BaseScriptCommand::tutorialMC()
{
    static std::shared_ptr<rt::MovieClip> clip;
    return clip;
}

std::string BaseScriptCommand::describe() const
{
    int number = 0;
    // Counts back from the element itself, so the first step is number 1; comments and text
    // between the steps don't count.
    for (pugi::xml_node step = mDataObject; step; step = step.previous_sibling())
        if (step.type() == pugi::node_element) ++number;
    std::ostringstream element;
    mDataObject.print(element, "", pugi::format_raw);
    return "step " + std::to_string(number) + " " + element.str();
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
