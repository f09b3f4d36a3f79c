/*
 * Fills an object's description from XML through a table that pairs attribute names with members,
 * so that one reader serves both the room's definition and a quest's state. An attribute that is
 * absent leaves its member alone, which is why the order of reading decides what wins: first the
 * definition, then the state on top. The definition's element is kept, both to be read again under
 * each new state and to rebuild the description when the quest lets go.
 */
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/utils/XmlValues.h"

#include <cmath>
#include <variant>

namespace game {
namespace {

// How long a step takes under a quest's state when neither the definition nor the state gives a
// time.
constexpr int CONTEXTUAL_STEP_SECONDS = 3;

// False as long as there is no configuration yet, so descriptions can be built before it exists.
bool showsAllObjects() { return Core::configuration() && Core::configuration()->alwaysShowAll(); }

} // namespace

// The alternative held by the variant also picks the conversion: int, double or plain text.
struct InteractiveObjectDesc::Field {
    const char* name;
    std::variant<int InteractiveObjectDesc::*, double InteractiveObjectDesc::*, std::string InteractiveObjectDesc::*>
        member;
};

// Built once, at the first call. A member that is a plain copy of an attribute needs just a line
// here; one in another unit, like resetTime, also needs its conversion in read.
const std::vector<InteractiveObjectDesc::Field>& InteractiveObjectDesc::FIELDS_TO_READ()
{
    using Desc = InteractiveObjectDesc;
    static const std::vector<Field> fields = {
        {"money", &Desc::money},
        {"type", &Desc::type},
        {"steps", &Desc::steps},
        {"xp", &Desc::xp},
        {"depletable_cat", &Desc::depletable_cat},
        {"time", &Desc::time},
        {"activity", &Desc::activity},
        {"activityDisplay", &Desc::activityDisplay},
        {"displayName", &Desc::displayName},
        {"resetTime", &Desc::resetTime},
        {"health", &Desc::health},
        {"damagePerHit", &Desc::damagePerHit},
        {"memberRole", &Desc::memberRole},
        {"teamLeaderRole", &Desc::teamLeaderRole},
        {"respawnTimeInHours", &Desc::respawnTimeInHours},
        {"ioAnimationGroup", &Desc::ioAnimationGroup},
        {"playerAnimationGroup", &Desc::playerAnimationGroup},
        {"playerAnimationSound", &Desc::playerAnimationSound},
        {"visualType", &Desc::visualType},
        {"dir", &Desc::dir},
        {"moveStyle", &Desc::moveStyle},
        {"scale", &Desc::scale},
        {"depletable", &Desc::depletable},
        {"visualStatePercentage", &Desc::visualStatePercentage},
        {"maxObjects", &Desc::maxObjects},
        {"interactiveObjectSubType", &Desc::interactiveObjectSubType},
        {"ioBaseIdleAnim", &Desc::ioBaseIdleAnim},
        {"playerDistanceIO", &Desc::playerDistanceIO},
    };
    return fields;
}

// depends, pixelHeight and shouldNPCMove are read here and not in read, so a quest's state can't
// change them.
InteractiveObjectDesc::InteractiveObjectDesc(std::string roomName_, pugi::xml_node element)
    : DynamicPlacementObjectDesc(std::move(roomName_), element.attribute("id").value(),
                                 element.attribute("dir").value(), element.attribute("visualType").value(),
                                 xml::toInt(element.attribute("x")), xml::toInt(element.attribute("y"))),
      shouldNPCMove(xml::toFlag(element.attribute("shouldNPCMove"))),
      mDefaultDataNode(element)
{
    readDefaults();
    if (const auto list = element.attribute("depends"); xml::hasText(list)) depends = rt::split(list.value(), ";");
    // tileHeight counts in half tile widths and wins over pixelHeight: a value of 3 gives one and
    // a half tile widths in pixels.
    if (const auto height = element.attribute("tileHeight"); xml::hasText(height))
        pixelHeight = xml::toNumber(height) * (ConfigurationManager::TILE_WIDTH() / 2.0);
    else
        pixelHeight = xml::toNumber(element.attribute("pixelHeight"));
}

// NaN stands for an attribute that was not given, and must be caught before the cast, which has no
// defined result for it. Half an hour gives 1800.
int InteractiveObjectDesc::respawnTimeInSeconds() const
{
    return std::isnan(respawnTimeInHours) ? 0 : static_cast<int>(respawnTimeInHours * SECONDS_PER_HOUR);
}

// The members set here first go back to a known value, so that an earlier state's values don't
// show through where the definition is silent. The definition must be read before the state, or it
// would overwrite what the quest asks for.
void InteractiveObjectDesc::setContextualState(pugi::xml_node state)
{
    steps = 0;
    alwaysVisible = true;
    time = CONTEXTUAL_STEP_SECONDS;
    activityConditions.clear();
    mKeptConditions.clear();
    ioBaseIdleAnim = IDLE;
    playerDistanceIO = 0;
    readDefaults();
    read(state);
}

void InteractiveObjectDesc::resetToDefaultInteractionState()
{
    // Nothing that a quest has changed outlives it, but the object stays where it stands.
    InteractiveObjectDesc original(roomName, mDefaultDataNode);
    // The definition doesn't know these: the object may have been moved since, and requiredForRoom
    // is set by RoomData. The result is assigned into this same object, so everyone who shares the
    // pointer sees the reset.
    original.id = id;
    original.x = x;
    original.y = y;
    original.requiredForRoom = requiredForRoom;
    *this = std::move(original);
}

void InteractiveObjectDesc::readDefaults()
{
    read(mDefaultDataNode);
    // Health overrules the steps attribute: 100 health at 30 a hit makes 3.33, rounded up to 4
    // steps. Both must be non-zero, which also keeps the division from a zero divisor.
    if (health != 0 && damagePerHit != 0) steps = static_cast<int>(std::ceil(health / damagePerHit));
}

void InteractiveObjectDesc::read(pugi::xml_node element)
{
    for (const Field& field : FIELDS_TO_READ()) {
        const pugi::xml_attribute attribute = element.attribute(field.name);
        // An attribute that is present but empty still overwrites the member.
        if (!attribute) continue;
        if (const auto* whole = std::get_if<int InteractiveObjectDesc::*>(&field.member))
            this->** whole = xml::toInt(attribute);
        else if (const auto* real = std::get_if<double InteractiveObjectDesc::*>(&field.member))
            this->** real = xml::toNumber(attribute);
        else
            this->*std::get<std::string InteractiveObjectDesc::*>(field.member) = attribute.value();
    }
    // Converted only when this element gave the value. Otherwise the member already holds seconds,
    // and a second reading would multiply it again: 2 hours are 7200 once, not 7200 times 3600.
    if (element.attribute("resetTime")) resetTime *= SECONDS_PER_HOUR;

    if (const auto conditions = element.child("preconditions")) readConditions(conditions);
    // A list that is present replaces the former one instead of adding to it, since the definition
    // is read repeatedly. An empty element thus removes all costs; a missing one keeps them. The
    // locations below follow the same rule.
    if (const auto items = element.child("costs")) {
        costs.clear();
        for (const pugi::xml_node item : items.children("item"))
            costs.push_back(
                ItemCount::createItemCount(item.attribute("id").value(), xml::toNumber(item.attribute("count"))));
    }
    if (const auto locations = element.child("locations")) {
        depletableLocations.clear();
        for (const pugi::xml_node place : locations.children("location"))
            depletableLocations.push_back({xml::toInt(place.attribute("x")), xml::toInt(place.attribute("y")),
                                           place.attribute("createType").value()});
    }
    // While all objects are to be shown, the attribute is ignored and the member keeps its value,
    // which starts out true.
    if (const auto visible = element.attribute("alwaysVisible"); visible && !showsAllObjects())
        alwaysVisible = xml::toFlag(visible);
}

// Both containers are emptied together, so that the kept items match the conditions. Items are
// kept by id: if two conditions name the same item, one without the removal flag is enough to keep
// it.
void InteractiveObjectDesc::readConditions(pugi::xml_node conditions)
{
    activityConditions.clear();
    mKeptConditions.clear();
    for (const pugi::xml_node condition : conditions.children("condition")) {
        const std::string itemId = condition.attribute("itemId").value();
        if (!xml::toFlag(condition.attribute("removePreconditionItems"))) mKeptConditions.insert(itemId);
        activityConditions.push_back(ItemCount::createItemCount(itemId, xml::toNumber(condition.attribute("count"))));
    }
}

// Empties the lists but leaves the plain members and the definition's element as they are.
void InteractiveObjectDesc::terminate()
{
    activityConditions.clear();
    costs.clear();
    depletableLocations.clear();
    depends.clear();
    mKeptConditions.clear();
}

} // namespace game
