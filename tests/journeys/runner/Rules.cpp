/*
 * Builds a variant of a content folder in which the archive follows changed rules and all else is
 * a link to the original. The rules are a JSON object that maps names of archive entries to
 * changes, each a path with its new value; paths are XPath for XML and keys with slashes for JSON.
 * The changed archive is made in memory first, so a rule that fits nothing throws before the
 * target is touched. Then the links are laid, and the archive and its digest are written between
 * them as real files.
 */
#include "Rules.h"

#include "Words.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"
#include "runtime/data/Zip.h"

#include <pugixml.hpp>

#include <algorithm>
#include <sstream>

namespace journey {
namespace {

namespace fs = std::filesystem;

constexpr const char* ARCHIVE_NAME = "shared.zip";

auto hasValue(std::string_view text)
{
    // The lambda holds a view, so the text has to outlive it.
    return [text](const rt::Json& entry) {
        return std::ranges::any_of(entry.members(),
                                   [text](const auto& member) { return member.second.asText() == text; });
    };
}

// "items/axe/price/0/count"; an entry of a list has its number or one of its values: "miningOptions/nails".
void set(rt::Json& json, std::string_view path, const rt::Json& value)
{
    // Without a slash find() gives npos, and min() makes the whole path the key. "price/0/count"
    // gives "price" and leaves "0/count" for the next call.
    const auto end = std::min(path.size(), path.find('/'));
    const std::string_view key = path.substr(0, end);
    rt::Json* part = nullptr;
    if (json.isArray()) {
        const double index = rt::textToNumber(std::string(key));
        // A valid index goes before a value: in a list of three, "2" is the last entry, while "7"
        // is looked for among the values of the entries.
        if (index >= 0 && index < static_cast<double>(json.size()))
            part = &json.items()[static_cast<std::size_t>(index)];
        else if (const auto entry = std::ranges::find_if(json.items(), hasValue(key)); entry != json.items().end())
            part = &*entry;
    } else {
        const auto found = std::ranges::find(json.members(), key, &rt::Json::Member::first);
        if (found != json.members().end()) part = &found->second;
    }
    // Changes reach existing parts only, so a misspelt key is reported instead of being added.
    if (!part) throw Problem("there is no '" + std::string(key) + "'");
    if (end == path.size())
        *part = value;
    else
        set(*part, path.substr(end + 1), value);
}

std::string changeJson(const std::string& text, const rt::Json& changes)
{
    rt::Json json = rt::Json::parse(text);
    // Applied one after another to the same document, so a later path sees what earlier ones have
    // put there.
    for (const auto& [path, value] : changes.members()) set(json, path, value);
    return json.dump();
}

std::string changeXml(const std::string& text, const rt::Json& changes)
{
    const auto document = rt::parseXml(text, "content");
    for (const auto& [path, value] : changes.members()) {
        const pugi::xpath_node_set found = document->select_nodes(path.c_str());
        if (found.empty()) throw Problem("there is no '" + path + "'");
        // A path may match several places, and all of them change. One that selects an attribute
        // sets it; one that selects an element keeps the element and puts the value, parsed as
        // XML, right after it. So a path to the axe's element with an element for a saw as its
        // value adds the saw behind the axe.
        for (const pugi::xpath_node& place : found)
            if (!place.attribute())
                place.parent().insert_copy_after(rt::parseXml(value.asText(), path)->document_element(), place.node());
            else if (value.isText())
                place.attribute().set_value(value.asText().c_str());
            else
                place.attribute().set_value(value.asNumber());
    }
    std::ostringstream changed;
    document->save(changed);
    return changed.str();
}

rt::Bytes changeArchive(const rt::Path& rules, const rt::Bytes& archive)
{
    const rt::Json changes = rt::Json::parse(rt::readTextFile(rules).value_or(""), rules.string());
    std::vector<rt::ZipEntry> entries = rt::readZip(archive, ARCHIVE_NAME);
    for (const auto& [name, values] : changes.members()) {
        const auto entry = std::ranges::find(entries, name, &rt::ZipEntry::name);
        if (entry == entries.end()) throw Problem(rules.string() + ": the world has no '" + name + "'");
        // Problems from below know just the key or path, so the rules file and the entry are added
        // here.
        try {
            const std::string text(rt::asText(*entry->content));
            const std::string changed = name.ends_with(".xml") ? changeXml(text, values) : changeJson(text, values);
            // The entry gets a new buffer; its name and its position in the archive stay.
            entry->content = std::make_shared<const rt::Bytes>(rt::toBytes(changed));
        } catch (const std::exception& problem) {
            throw Problem(rules.string() + ", " + name + ": " + problem.what());
        }
    }
    return rt::writeZip(entries);
}

// A folder of links to all that `from` has, with folders of its own on the way to `file`.
void linkAround(const rt::Path& from, const rt::Path& file, const rt::Path& target)
{
    fs::create_directories(target);
    for (const auto& entry : fs::directory_iterator(from)) {
        const rt::Path name = entry.path().filename();
        // The name on the way to the file is left out, because a link to that folder would lead
        // later writes into the original content.
        if (name != *file.begin()) fs::create_symlink(entry.path(), target / name);
    }
    // For "a/b/shared.zip" the target gets real folders "a" and "a/b" with links beside and inside
    // them. The last call has no folder left to enter and leaves the place of the archive empty.
    if (file.has_parent_path())
        linkAround(from / *file.begin(), file.lexically_relative(*file.begin()), target / *file.begin());
}

} // namespace

void applyRules(const rt::Path& rules, const rt::Path& content, const rt::Path& target)
{
    const std::vector<std::string> files = rt::listFiles(content, true);
    const auto isArchive = [](const std::string& file) { return rt::Path(file).filename() == ARCHIVE_NAME; };
    // The first archive in the list is the one that is changed; another one would be linked like
    // any file.
    const auto archive = std::ranges::find_if(files, isArchive);
    if (archive == files.end()) throw Problem("no " + std::string(ARCHIVE_NAME) + " in '" + content.string() + "'");
    const rt::Bytes changed = changeArchive(rules, rt::readFile(content / *archive).value_or(rt::Bytes{}));
    // A relative link is resolved from the folder that it lies in, so the links need absolute
    // paths to the content.
    linkAround(fs::absolute(content), *archive, target);
    const rt::Path digest = target / (*archive + ".MD5");
    // By now this is a link to the original's digest, if there was one. Removing it takes away the
    // link alone, and the new digest becomes a file of the target's own.
    fs::remove(digest);
    rt::replaceFile(target / *archive, changed);
    // Computed from the changed bytes, since the old digest no longer matches the archive.
    rt::replaceFile(digest, rt::toBytes(rt::md5Hex(changed)));
}

} // namespace journey
