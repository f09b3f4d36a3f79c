// Whoever misspells a name would otherwise get the world without it.
#include "Content.h"
#include "KnownNames.h"
#include "World.h"

#include "game/Application/StringTable.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <fnmatch.h>

#include <algorithm>

namespace worldpack {
namespace {

// "*" in the pattern stands for anything but "/".
bool fits(const std::string& text, const std::string& pattern)
{
    return fnmatch(pattern.c_str(), text.c_str(), FNM_PATHNAME) == 0;
}

bool isIn(std::string_view names, const std::string& name)
{
    return std::ranges::any_of(rt::split(std::string(names), " "),
                               [&](const std::string& known) { return fits(name, known); });
}

void checkJson(const Findings::Place& place, const std::string& file, const rt::Json& value, const std::string& path)
{
    for (const rt::Json& item : value.items()) checkJson(place, file, item, path);
    for (const auto& [name, member] : value.members()) {
        const bool isKnown = std::ranges::any_of(JSON_ENTRIES, [&](const JsonEntry& entry) {
            return fits(file, entry.file) && fits(path, entry.path) && isIn(entry.names, name);
        });
        if (place.expect(isKnown, "nothing here is called " + inQuotes(name)))
            checkJson(place.at(name), file, member, path.empty() ? name : path + "/" + name);
    }
}

// Elements are told apart by their "id".
void checkXml(const Findings::Place& place, pugi::xml_node element)
{
    const std::string name = element.name();
    const auto* entry =
        std::ranges::find(XML_ENTRIES, std::string(element.parent().name()) + "/" + name, &XmlEntry::element);
    if (!place.expect(entry != std::end(XML_ENTRIES), "there can't be a <" + name + "> here")) return;
    const std::string id = element.attribute("id").value();
    const auto here = id.empty() ? place : place.at(id);
    for (const pugi::xml_attribute attribute : element.attributes())
        here.expect(isIn(entry->attributes, attribute.name()),
                    "<" + name + "> has no attribute " + inQuotes(attribute.name()));
    for (const pugi::xml_node child : element.children())
        if (child.type() == pugi::node_element) checkXml(here, child);
}

void checkTexts(const Findings::Place& place, pugi::xml_node table)
{
    std::set<std::string> missing(std::begin(game::StringTable::KEYS), std::end(game::StringTable::KEYS));
    for (const pugi::xpath_node text : table.select_nodes("strings/string")) {
        const std::string key = text.node().attribute("key").value();
        place.expect(missing.erase(key) == 1, "no text is called " + inQuotes(key) + ", or it is there twice");
    }
    for (const std::string& key : missing) place.expect(false, "the text " + inQuotes(key) + " is missing");
}

} // namespace

void checkNames(const World& world, const Content& content, Findings& findings)
{
    for (const auto& [file, json] : content.allJson()) checkJson(findings.in(file), file, json, "");
    for (const auto& [file, xml] : content.allXml()) checkXml(findings.in(file), xml->document_element());
    for (const std::string file : {"package/conf/conf.json", "characters/config.json"})
        checkJson(findings.in(file), file, rt::Json::parse(world.text(file), file), "");
    const std::string texts = "package/strings.xml";
    const auto table = rt::parseXml(world.text(texts), texts);
    checkXml(findings.in(texts), table->document_element());
    checkTexts(findings.in(texts), table->document_element());
}

} // namespace worldpack
