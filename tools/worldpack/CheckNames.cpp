// Whoever misspells a name or a number would otherwise get the world without it.
#include "Content.h"
#include "KnownNames.h"
#include "World.h"

#include "game/Application/StringTable.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <fnmatch.h>

#include <algorithm>
#include <cmath>
#include <optional>

namespace worldpack {
namespace {

// "*" in the pattern stands for anything but "/".
bool fits(const std::string& text, const std::string& pattern)
{
    return fnmatch(pattern.c_str(), text.c_str(), FNM_PATHNAME) == 0;
}

// What the table says behind a name; none: there is no such name.
std::optional<std::string> kindOf(std::string_view names, const std::string& name)
{
    for (const std::string& known : rt::split(names, " ")) {
        const std::size_t end = std::min(known.find_first_of("#+?=[{!"), known.size());
        if (fits(name, known.substr(0, end))) return known.substr(end);
    }
    return {};
}

bool isSpelt(const std::string& text, std::string_view kind)
{
    if (kind.starts_with('=')) {
        const std::vector<std::string> words = rt::split(kind.substr(1), "|");
        return text.empty() || std::ranges::find(words, text) != words.end();
    }
    const double number = kind.starts_with('#') || kind.starts_with('+') ? rt::textToNumber(text) : 0;
    return std::isfinite(number) && (number >= 0 || kind.starts_with('#'));
}

bool isA(const rt::Json& value, std::string_view kind)
{
    if (value.isNull() || kind == "!") return true;
    if (kind.ends_with("[]")) {
        kind.remove_suffix(2);
        return value.isArray() && (kind.empty() || std::ranges::all_of(value.items(), [&](const rt::Json& item) {
                                       return isA(item, kind);
                                   }));
    }
    if (kind == "{}") return value.isObject();
    const bool isConverted = kind.ends_with('~');
    if (kind.starts_with('?')) return value.isBool() || (isConverted && value.isNumber());
    if (kind.starts_with('#') || kind.starts_with('+'))
        return value.isNumber() ? isSpelt(rt::numberToText(value.asNumber()), kind)
                                : isConverted && value.isText() && isSpelt(value.asText(), kind);
    return value.isText() && isSpelt(value.asText(), kind);
}

std::string inWords(std::string_view kind)
{
    if (kind.ends_with("[]")) return kind.size() > 2 ? "a list of numbers" : "a list";
    if (kind.starts_with('{')) return "entries in { }";
    if (kind.starts_with('?')) return "true or false";
    if (kind.starts_with('#')) return "a number";
    if (kind.starts_with('+')) return "a number that isn't below 0";
    if (kind.empty()) return "a text";
    const std::size_t last = kind.rfind('|');
    const std::string others = rt::replaceAll(std::string(kind.substr(1, last - 1)), "|", ", ");
    return last == kind.npos ? others : others + " or " + std::string(kind.substr(last + 1));
}

void checkKind(const Findings::Place& place, const std::string& name, const rt::Json& value, std::string_view kind,
               bool holds)
{
    const std::string shown = value.isArray() ? "a list" : value.isObject() ? "entries in { }" : value.dump();
    place.expect(holds, inQuotes(name) + " is " + shown + ", expected " + inWords(kind));
}

// Most entries of lists begin with what they are called.
std::string entryName(const rt::Json& entry, std::size_t place)
{
    const bool hasName = entry.isObject() && entry.size() > 0 && entry.members().front().second.isText();
    return hasName ? entry.members().front().second.asText() : "entry " + std::to_string(place + 1);
}

void checkJson(const Findings::Place& place, const std::string& file, const rt::Json& value, const std::string& path)
{
    for (std::size_t i = 0; i < value.items().size(); ++i)
        checkJson(place.at(entryName(value.at(i), i)), file, value.at(i), path);
    for (const auto& [name, member] : value.members()) {
        std::optional<std::string> kind;
        for (const JsonEntry& entry : JSON_ENTRIES)
            if (!kind && fits(file, entry.file) && fits(path, entry.path)) kind = kindOf(entry.names, name);
        if (!place.expect(kind.has_value(), "nothing here is called " + inQuotes(name))) continue;
        checkKind(place, name, member, *kind, isA(member, *kind));
        checkJson(place.at(name), file, member, path.empty() ? name : path + "/" + name);
    }
}

// Elements are told apart by their "id", rooms by their "name".
void checkXml(const Findings::Place& place, pugi::xml_node element)
{
    const std::string name = element.name();
    const auto* entry =
        std::ranges::find(XML_ENTRIES, std::string(element.parent().name()) + "/" + name, &XmlEntry::element);
    if (!place.expect(entry != std::end(XML_ENTRIES), "there can't be a <" + name + "> here")) return;
    const std::string id = element.attribute(name == "room" ? "name" : "id").value();
    const auto here = id.empty() ? place : place.at(id);
    for (const pugi::xml_attribute attribute : element.attributes()) {
        const auto kind = kindOf(entry->attributes, attribute.name());
        if (here.expect(kind.has_value(), "<" + name + "> has no attribute " + inQuotes(attribute.name())))
            checkKind(here, attribute.name(), attribute.value(), *kind, isSpelt(attribute.value(), *kind));
    }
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
