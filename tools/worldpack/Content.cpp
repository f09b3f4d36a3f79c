#include "Content.h"

#include "Footprints.h"
#include "RoomThing.h"
#include "World.h"

#include "runtime/data/Xml.h"

namespace worldpack {
namespace {

const rt::Json NOTHING;

pugi::xml_node child(pugi::xml_node parent, const char* attribute, const std::string& value)
{
    for (const pugi::xml_node node : parent.children()) {
        if (node.attribute(attribute).value() == value) return node;
    }
    return {};
}

} // namespace

Content::Content(const World& world, Findings& findings)
{
    for (const std::string& file : world.files("content")) {
        const std::string path = "content/" + file;
        if (file.ends_with(".json")) mJson[file] = world.json(path);
        if (file.ends_with(".xml")) mXml[file] = rt::parseXml(world.text(path), path);
    }
    mJson["Items/itemsTiles.json"] = footprints(world);
    for (const std::string& file : world.files("assets")) {
        mAssets.insert(file.ends_with(".png.svg") ? file.substr(0, file.size() - 4) : file);
    }
    for (const std::string& file : world.files("music", ".score"))
        mAssets.insert("Sound/" + rt::Path(file).replace_extension("mp3").string());
    for (const std::string& file : world.files("objects")) mObjects.insert(file);
    for (const std::string& file : world.files("rooms", ".svg")) mRoomDrawings.insert(rt::Path(file).stem());
    for (const std::string& file : world.files("sounds", ".score")) mSounds.insert(rt::Path(file).stem());
    for (const char* file : {"quests.xml", "dailyQuests.xml"}) {
        for (const pugi::xpath_node quest : xml(file).select_nodes(".//Quest")) {
            const std::string id = quest.node().attribute("id").value();
            findings.in(file).at(id).expect(mQuests.insert(id).second, "a second quest of this name");
        }
    }
    for (const pugi::xml_node object : xml("rooms/depletables.xml").children("object")) {
        const std::string id = object.attribute("id").value();
        findings.in("rooms/depletables.xml")
            .at(id)
            .expect(mDepletables.insert(id).second, "a second object of this name");
        mDepletables.insert(object.attribute("depletable_cat").value());
    }
}

const rt::Json& Content::json(const std::string& file) const
{
    const auto found = mJson.find(file);
    return found == mJson.end() ? NOTHING : found->second;
}

pugi::xml_node Content::xml(const std::string& file) const
{
    const auto found = mXml.find(file);
    return found == mXml.end() ? pugi::xml_node{} : found->second->document_element();
}

const rt::Json& Content::item(const std::string& id) const
{
    for (const char* file : {"Items/buildings.json", "Items/equipment.json", "Items/clothes.json"}) {
        const rt::Json& found = json(file)["items"][id];
        if (!found.isNull()) return found;
    }
    return NOTHING;
}

bool Content::isBuilding(const std::string& id) const { return json("Items/buildings.json")["items"].has(id); }

pugi::xml_node Content::room(const std::string& name) const { return child(xml("rooms/rooms.xml"), "name", name); }
pugi::xml_node Content::thing(const std::string& room, const std::string& id) const
{
    return findThing(xml("rooms/rooms.xml"), room, id);
}
pugi::xml_node Content::lootTable(const std::string& id) const { return child(xml("io_loots.xml"), "id", id); }

void Content::checkItem(const Findings::Place& place, const std::string& id) const
{
    place.expect(!item(id).isNull(), "unknown item " + inQuotes(id));
}

bool isForSale(const rt::Json& item)
{
    const rt::Json& price = item["price"];
    return price.size() > 0 &&
           (item["isItemSellable"].asBool(true) || price.at(0)["itemId"].asText() == "hardCurrency");
}

} // namespace worldpack
