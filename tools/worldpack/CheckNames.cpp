// Whoever misspells a name or forgets it would otherwise get the world without it.
#include "Content.h"
#include "KnownIds.h"
#include "KnownNames.h"
#include "World.h"

#include "game/Application/StringTable.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <fnmatch.h>

#include <algorithm>
#include <cmath>

namespace worldpack {
namespace {

// What the table says of a name.
struct KnownName {
    // The name may be a pattern with "*", or begin with "@" if the names themselves are ids. The
    // kind keeps its leading mark, like "#", "?" or "=one|two", and is empty for free text.
    std::string name, kind;
    bool isList = false, isLenient = false, isNeeded = false;
    bool isFilled = false; // a list with an entry at least
};

// Takes the marks off from the end inwards, so they must be written in the order list, "~", "!".
// "level>0!" gives the name "level", the kind ">0" and isNeeded; "tags[]~" gives a lenient list
// without a kind.
KnownName readNotation(std::string word)
{
    const auto takeOff = [&](std::string_view ending) {
        const bool isThere = word.ends_with(ending);
        if (isThere) word.resize(word.size() - ending.size());
        return isThere;
    };
    KnownName known;
    const bool isNeeded = takeOff("!");
    known.isLenient = takeOff("~");
    // Has to be gone before the kind is looked for, because the "+" in it would be taken for the
    // beginning of one.
    known.isFilled = takeOff("[1+]");
    known.isList = known.isFilled || takeOff("[]");
    known.isNeeded = known.isFilled || isNeeded;
    // The search begins at 1 so that a leading "@" stays part of the name: "@item{}" gives the
    // name "@item" and the kind "{}". If nothing is found, min() turns npos into the length, and
    // the kind stays empty.
    const std::size_t end = std::min(word.find_first_of("#+>?=@{", 1), word.size());
    known.name = word.substr(0, end);
    known.kind = word.substr(end);
    return known;
}

std::string inWords(const KnownName& known)
{
    const std::string_view kind = known.kind;
    if (kind.empty()) return known.isList ? "a list" : "a text";
    if (kind == "{}") return "entries of its own";
    if (kind == "?") return "true or false";
    if (kind == "#") return "a number";
    if (kind == "+") return "a number that isn't below 0";
    if (kind == ">0") return "a number above 0";
    if (kind.starts_with('@')) {
        // After "@" comes either the name of a kind of id or, if there is no such kind, the
        // beginning of a path in assets/. isCalled tells them apart in the same way.
        const IdKind* id = findIdKind(kind.substr(1));
        return id ? std::string(id->inWords) : "a picture in assets/" + std::string(kind.substr(1));
    }
    // "=a|b|c" has its last bar at 4, so "a|b" becomes "a, b" and the result is "a, b or c". For
    // "=a" there is no bar, and the text after "=" is returned alone.
    const std::size_t last = kind.rfind('|');
    const std::string others = rt::replaceAll(std::string(kind.substr(1, last - 1)), "|", ", ");
    return last == kind.npos ? others : others + " or " + std::string(kind.substr(last + 1));
}

// "*" in the pattern stands for anything but "/".
bool fits(const std::string& text, const std::string& pattern)
{
    return text.empty() == pattern.empty() && fnmatch(pattern.c_str(), text.c_str(), FNM_PATHNAME) == 0;
}

// Most entries of lists begin with what they are called.
std::string entryName(const rt::Json& entry, std::size_t place)
{
    // Looks at the first member alone: if its value is a text, findings carry that, otherwise the
    // place counted from 1, like "entry 3".
    const bool hasName = entry.isObject() && entry.size() > 0 && entry.members().front().second.isText();
    return hasName ? entry.members().front().second.asText() : "entry " + std::to_string(place + 1);
}

// Holds each entry against the table.
class NameCheck {
public:
    explicit NameCheck(const Content& content) : mContent(content) {}

    // A list's entries have the path of the list.
    void json(const Findings::Place& place, const std::string& file, const rt::Json& value,
              const std::string& path = "") const
    {
        // For {"items": [{"price": []}]} the entry in the list still has the path "items", and its
        // price has "items/price". So one row of the table serves the whole list, however long it
        // is.
        for (std::size_t i = 0; i < value.items().size(); ++i)
            json(place.at(entryName(value.at(i), i)), file, value.at(i), path);
        if (value.isArray()) return;
        std::string names;
        for (const JsonEntry& entry : JSON_ENTRIES)
            if (fits(file, entry.file) && fits(path, entry.path)) names += std::string(entry.names) + " ";
        checkMembers(place, names, value, false);
        for (const auto& [name, member] : value.members())
            json(place.at(name), file, member, path.empty() ? name : path + "/" + name);
    }

    // Elements are told apart by their "id", rooms by their "name".
    void xml(const Findings::Place& place, pugi::xml_node element) const
    {
        // An element is known by its parent and itself, like "Goals/Goal". Rows written as
        // "Condition=FinishBuilding" add attributes for one type, but don't make the element known
        // in a place.
        const std::string tag = element.name(), path = std::string(element.parent().name()) + "/" + tag;
        const std::string ofType = tag + "=" + element.attribute("type").value();
        const std::string id = element.attribute(tag == "room" ? "name" : "id").value();
        // Without an id an element's own findings are put under its tag, while those of its
        // children stay at the place of the parent.
        const auto inside = id.empty() ? place : place.at(id), here = id.empty() ? place.at("<" + tag + ">") : inside;
        std::string names;
        bool isKnown = false;
        for (const auto& [entry, attributes] : XML_ENTRIES) {
            // A row's "!" at the end asks for a child: "Goal/Condition!" matches as
            // "Goal/Condition" and also demands a <Condition> in each <Goal>. Without "!" the two
            // views are equal, and the demand is skipped.
            const std::string_view known = entry.substr(0, entry.find('!'));
            isKnown |= known == path;
            if (known == path || fits(ofType, std::string(known))) names += std::string(attributes) + " ";
            if (known == entry || !known.starts_with(tag + "/")) continue;
            const std::string needed(known.substr(tag.size() + 1));
            here.expect(!element.child(needed.c_str()).empty(), "there is no <" + needed + ">");
        }
        // Stops here for an unknown element, as there is nothing to hold its attributes or
        // children against.
        if (!place.expect(isKnown, "there can't be a <" + tag + "> here")) return;
        rt::Json members = rt::Json::object();
        // Attributes with an empty value are left out, so they count as missing. Together with the
        // text inside they form an object, which lets checkMembers serve XML and JSON alike.
        for (const pugi::xml_attribute attribute : element.attributes())
            if (*attribute.value() != 0) members.set(attribute.name(), attribute.value());
        if (const std::string text = rt::trim(element.child_value()); !text.empty()) members.set("text", text);
        checkMembers(here, names, members, true);
        for (const pugi::xml_node child : element.children())
            if (child.type() == pugi::node_element) xml(inside, child);
    }

private:
    void checkMembers(const Findings::Place& place, const std::string& names, const rt::Json& entry, bool isXml) const
    {
        std::vector<KnownName> known;
        for (std::string& word : rt::split(rt::trim(names), " ")) known.push_back(readNotation(std::move(word)));
        // Two passes: this one finds what is needed but absent, the next one what is there but
        // unknown or of the wrong kind.
        for (const KnownName& needed : known) {
            const rt::Json& value = entry[needed.name];
            // An empty text counts as missing too. An empty list does so only where the table says
            // "[1+]".
            const bool isEmpty =
                value.isNull() || value == rt::Json("") || (needed.isFilled && value == rt::Json::array());
            place.expect(!needed.isNeeded || !isEmpty,
                         inQuotes(needed.name) + " is missing, expected " +
                             inWords(*std::ranges::find(known, needed.name, &KnownName::name)));
        }
        for (const auto& [name, value] : entry.members()) {
            // The first name that fits decides about the value, so a "*" or "@" standing earlier
            // in the table hides a more exact name after it.
            const auto found = std::ranges::find_if(
                known, [&](const KnownName& one) { return one.name.starts_with('@') || fits(name, one.name); });
            if (!place.expect(found != known.end(), "nothing here is called " + inQuotes(name))) continue;
            // Here the member's name is itself an id: with "@item" in the table the name is
            // checked as a value of the kind "@item", and then its value by the kind of that
            // entry.
            if (found->name.starts_with('@')) checkValue(place, "the name", name, {.kind = found->name});
            checkValue(place, inQuotes(name), value, *found, isXml);
        }
    }

    void checkValue(const Findings::Place& place, const std::string& name, const rt::Json& value,
                    const KnownName& known, bool isXml = false) const
    {
        const std::string shown = value.isArray() ? "a list" : value.isObject() ? "entries in { }" : value.dump();
        const bool isLenient = known.isLenient || isXml; // where all are texts
        // A single value is wrapped into a list of one, so the loop below serves both cases.
        rt::Json list = known.isList ? value : rt::Json::array({value});
        // Where lists may be written as text, "a;b" is checked as the two entries "a" and "b".
        if (known.isList && isLenient && value.isText()) {
            list = rt::Json::array();
            for (std::string& one : rt::split(value.asText(), ";")) list.push(std::move(one));
        }
        if (!place.expect(list.isArray(), name + " is " + shown + ", expected a list")) return;
        for (const rt::Json& one : list.items()) {
            const bool isMissing = known.isFilled && one == rt::Json("");
            // A list without a kind takes entries of whatever type, yet with "[1+]" an empty text
            // in it is still refused.
            const bool isAny = known.isList && known.kind.empty(); // entries of their own, mostly
            place.expect(!isMissing && (isAny || isA(one, known.kind, isLenient)),
                         name + (known.isList ? " has " + one.dump() : " is " + shown) + ", expected " +
                             inWords(known));
        }
    }

    bool isA(const rt::Json& value, const std::string& kind, bool isLenient) const
    {
        // Null passes as if the entry weren't there; whether it had to be is decided in
        // checkMembers.
        if (value.isNull()) return true;
        if (kind == "{}") return value.isObject();
        if (kind == "?") return value.isBool() || (isLenient && value.isNumber());
        if (kind == "#" || kind == "+" || kind == ">0") {
            // NAN stands in for what isn't a number, and isfinite then refuses it. Of the rest "#"
            // takes all, "+" takes 0 and above, ">0" leaves out 0.
            const double number = isLenient && value.isText() ? rt::textToNumber(value.asText()) : value.asNumber(NAN);
            return std::isfinite(number) && (kind == "#" || number > 0 || (kind == "+" && number == 0));
        }
        const bool isNumber = value.isNumber() && kind.starts_with('@'); // of a level
        const std::string text = isNumber ? rt::numberToText(value.asNumber()) : value.asText();
        // An empty text passes for each kind that gets this far, so a field may be left blank
        // unless it is needed. Without a kind, other text passes too.
        return text.empty() ? value.isText() : kind.empty() || isCalled(text, kind);
    }

    bool isCalled(const std::string& text, const std::string& kind) const
    {
        if (kind.starts_with('=')) return std::ranges::count(rt::split(kind.substr(1), "|"), text) > 0;
        if (const IdKind* id = findIdKind(kind.substr(1))) return id->isKnown(mContent, text);
        // With the kind "@Icons/" the text "map" is looked for as Icons/map.svg and then as
        // Icons/map. "map.svg" isn't tried as it stands: pictures are named without the ending.
        const std::string file = kind.substr(1) + text;
        return mContent.hasAsset(file + ".svg") || (!text.ends_with(".svg") && mContent.hasAsset(file));
    }

    const Content& mContent;
};

void checkTexts(const Findings::Place& place, pugi::xml_node table)
{
    // Begins with all keys that the game knows and strikes out those it meets. erase() gives 0 for
    // a key that is unknown or struck out already, and what is left at the end has no text.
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
    const NameCheck check(content);
    for (const auto& [file, json] : content.allJson()) check.json(findings.in(file), file, json);
    for (const auto& [file, xml] : content.allXml()) check.xml(findings.in(file), xml->document_element());
    // These belong to the world but not to its content, so allJson doesn't bring them and they are
    // read here.
    for (const std::string file : {"package/conf/conf.json", "characters/config.json"})
        check.json(findings.in(file), file, world.json(file));
    const std::string texts = "package/strings.xml";
    const auto table = rt::parseXml(world.text(texts), texts);
    check.xml(findings.in(texts), table->document_element());
    checkTexts(findings.in(texts), table->document_element());
}

} // namespace worldpack
