/*
 * Loads the XML string table into one map shared by the whole program and turns keys into finished
 * texts. init must run before lookups can find anything; until then getString works with the key
 * itself. A lookup fills in the arguments first and converts the line break markers last.
 */
#include "game/Application/StringsTranslator.h"

#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"
#include "runtime/events/UncaughtErrors.h"

#include <pugixml.hpp>

#include <unordered_map>

namespace game {
namespace {

std::unordered_map<std::string, std::string> texts;

} // namespace

std::string StringArgument::spell(double number) { return rt::numberToText(number); }

void StringsTranslator::init(std::string_view table)
{
    // Clearing comes before parsing, so keys of an earlier table never survive, even when the new
    // one can't be read.
    texts.clear();
    // Without texts the game shows their keys.
    rt::guarded([&] {
        const auto document = rt::parseXml(table, "strings.xml");
        // Only string elements inside strings groups directly under the root are read; when a key
        // occurs twice, the later entry wins.
        for (const pugi::xml_node group : document->document_element().children("strings"))
            for (const pugi::xml_node entry : group.children("string"))
                texts[entry.attribute("key").value()] = rt::trim(entry.child_value());
    });
}

std::string StringsTranslator::getString(const std::string& key, const std::vector<StringArgument>& arguments)
{
    const auto found = texts.find(key);
    std::string text = found == texts.end() ? key : found->second;
    // Each argument is filled in over the whole text, in the order given. With names such as LEVEL
    // and LEVEL_MAX the longer must come first, or "@LEVEL" would also match the start of
    // "@LEVEL_MAX".
    for (const StringArgument& argument : arguments) text = rt::replaceAll(text, "@" + argument.name, argument.value);
    // Done last, so markers that arrive inside argument values become line breaks too.
    return rt::replaceAll(text, "__NEW_LINE__", "<br/>");
}

} // namespace game
