#include "Content.h"
#include "World.h"

#include "content/Rules.h"
#include "content/ScriptSteps.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>
#include <span>

namespace worldpack {
namespace {

struct Script {
    const Content& content;
    rt::ClipLibrary& symbols;
    std::string device; // "_phone", or nothing
    std::shared_ptr<const rt::ClipDefinition> dialog;
};

bool hasChild(const Script& script, const std::string& symbol, const std::string& path)
{
    const auto clip = script.symbols.create(symbol);
    return clip && clip->find(path);
}

// What a step points at: "Room.cat" is a thing in some room, or a building by its type.
void checkTarget(const Script& script, const Findings::Place& place, const std::string& target)
{
    const std::vector<std::string> path = rt::split(target, ".");
    place.expect(target.empty() || path.size() > 1,
                 inQuotes(target) + " is no target: expected \"Room.cat\" or the like");
    if (path.size() < 2 || path[1] == "LocalPlayer" || path[1] == "Venue") return;
    const std::string query = "room/interactiveObjects/object[@id='" + path[1] + "']";
    if (path[0] == "Room")
        place.expect(script.content.isBuilding(path[1]) ||
                         script.content.xml("rooms/rooms.xml").select_node(query.c_str()),
                     "nothing in any room is called " + inQuotes(path[1]));
    if (path[0] == "Store" && path[1].ends_with("Tab"))
        place.expect(hasChild(script, "StoreWindowSymbol_phone", "menuButtons." + path[1]),
                     "the store has no " + inQuotes(path[1]));
    else if (path[0] == "Inventory" || path[0] == "Store" || path[0] == "Loot")
        script.content.checkItem(place, path[1]);
}

void checkDialog(Script& script, const Findings::Place& place, pugi::xml_node step)
{
    if (const std::string symbol = step.attribute("type").value();
        step.attribute("c").value() == std::string_view("AddDialog")) {
        script.dialog = script.symbols.definition(symbol + script.device);
        if (!script.dialog) script.dialog = script.symbols.definition(symbol);
        place.expect(script.dialog != nullptr, "there is no symbol " + inQuotes(symbol));
    }
    const std::string label = step.attribute("frameLabel").value();
    if (label.empty() || !place.expect(script.dialog != nullptr, "there is no dialog yet")) return;
    place.expect(std::ranges::find(script.dialog->labels, label, &rt::FrameLabel::name) != script.dialog->labels.end(),
                 "the dialog has no page " + inQuotes(label));
}

void checkStep(Script& script, const Findings::Place& place, pugi::xml_node step)
{
    std::string kind = step.attribute("c").value();
    if (!kind.empty()) kind[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(kind[0])));
    const bool isAction = std::string_view(step.name()) == "a";
    const std::span<const content::ScriptStep> steps =
        isAction ? std::span<const content::ScriptStep>(content::SCRIPT_ACTIONS) : content::SCRIPT_LISTENERS;
    const auto known = std::ranges::find(steps, kind, &content::ScriptStep::kind);
    if (!place.expect(known != steps.end(), "there is no such step in <" + std::string(step.name()) + ">")) return;
    for (const std::string& name : rt::split(known->needs, " "))
        place.expect(name.empty() || *step.attribute(name.c_str()).value() != 0, inQuotes(name) + " is missing");
    for (const char* key : {"target", "who", "where"}) checkTarget(script, place, step.attribute(key).value());
    for (const pugi::xml_node child : step.children()) checkTarget(script, place, child.attribute("type").value());
    const std::string sound = step.attribute("type").value();
    place.expect(step.attribute("what").value() != std::string_view("SOUND_EFFECT") || script.content.hasSound(sound),
                 "there is no sounds/" + sound + ".score");
    place.expect(
        kind != "SetMiningTime" || step.attribute("who").value() == "Room." + std::string(content::TUTORIAL_TRAP),
        "only " + inQuotes(content::TUTORIAL_TRAP) + " yields something before its time: call the building so");
    const std::string button = step.attribute("name").value();
    place.expect(kind != "SetHudButtonState" || hasChild(script, "HUDSymbol" + script.device, button),
                 "the HUD has no " + inQuotes(button));
    checkDialog(script, place, step);
}

} // namespace

void checkScripts(const World& world, const Content& content, Findings& findings)
{
    rt::ClipLibrary symbols(world.folder() / "symbols");
    for (const auto& [file, device] : {std::pair{"scripts.xml", ""}, {"scripts.phone.xml", "_phone"}}) {
        bool hasTutorial = false;
        for (const pugi::xml_node element : content.xml(file).children()) {
            const std::string id = element.attribute("id").value();
            hasTutorial |= id == "tutorial";
            Script script{content, symbols, device, nullptr};
            int number = 0;
            for (const pugi::xml_node step : element.children())
                if (step.type() == pugi::node_element)
                    checkStep(script,
                              findings.in(file).at(id).at("step " + std::to_string(++number) + " " +
                                                          inQuotes(step.attribute("c").value())),
                              step);
        }
        findings.in(file).expect(hasTutorial, "there is no script \"tutorial\"");
    }
}

} // namespace worldpack
