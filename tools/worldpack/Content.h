#pragma once

#include "Findings.h"

#include "runtime/data/Json.h"

#include <functional>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <set>
#include <string>

namespace worldpack {

class World;

// As many as the windows for crafting and for missing items have places for.
constexpr std::size_t MOST_INGREDIENTS = 4;

// The shared content, read for checking, with the names that its files may refer to.
class Content {
public:
    Content(const World& world, Findings& findings);

    bool has(const std::string& file) const { return mJson.contains(file) || mXml.contains(file); }
    const rt::Json& json(const std::string& file) const; // null when it is missing
    pugi::xml_node xml(const std::string& file) const;   // its root element

    const std::map<std::string, rt::Json>& allJson() const { return mJson; }
    const std::map<std::string, std::shared_ptr<pugi::xml_document>>& allXml() const { return mXml; }

    const rt::Json& item(const std::string& id) const; // null when there is none
    bool isBuilding(const std::string& id) const;
    const std::set<std::string>& quests() const { return mQuests; }
    const std::set<std::string>& depletables() const { return mDepletables; }
    pugi::xml_node room(const std::string& name) const;
    pugi::xml_node thing(const std::string& room, const std::string& id) const;
    pugi::xml_node lootTable(const std::string& id) const;

    // Whether the content network has the file, or a drawing that it is made of.
    bool hasAsset(const std::string& file) const { return mAssets.contains(file); }

    bool hasSound(const std::string& name) const { return mSounds.contains(name); }

    bool hasRoomDrawing(const std::string& name) const { return mRoomDrawings.contains(name); }

    // Whether one of objects/ROOM/ or objects/Shared/ is called so.
    bool hasObject(const std::string& room, const std::string& name) const
    {
        return mObjects.contains(room + "/" + name + ".svg") || mObjects.contains("Shared/" + name + ".svg");
    }

    void checkItem(const Findings::Place& place, const std::string& id) const;

private:
    std::map<std::string, rt::Json> mJson;
    std::map<std::string, std::shared_ptr<pugi::xml_document>> mXml;
    std::set<std::string> mQuests;
    std::set<std::string> mDepletables;
    std::set<std::string> mAssets;
    std::set<std::string> mObjects;
    std::set<std::string> mRoomDrawings;
    std::set<std::string> mSounds;
};

// Whether the shop sells it, or the windows about what is missing do.
bool isForSale(const rt::Json& item);

// The checks, by subject.
void checkFiles(const World& world, const Content& content, Findings& findings); // that the game asks for by name
void checkNames(const World& world, const Content& content, Findings& findings); // nothing is misspelt
void checkItems(const Content& content, Findings& findings);
void checkProgress(const Content& content, Findings& findings); // levels, skills, refills, products
void checkRooms(const Content& content, Findings& findings);
void checkQuests(const Content& content, Findings& findings);
void checkQuestPictures(const World& world, const Content& content, Findings& findings);
void checkStory(const Content& content, Findings& findings);                       // it can be played to its end
void checkDeadEnds(const Content& content, Findings& findings);                    // in whatever order it is played
void checkScripts(const World& world, const Content& content, Findings& findings); // the tutorial
void checkServices(const Content& content, Findings& findings);                    // advertisements, achievements, news
void checkArt(const World& world, const Content& content, Findings& findings);     // of things and the map
void checkSymbols(const World& world, const Content& content, Findings& findings);
void checkClothes(const World& world, const Content& content, Findings& findings);

} // namespace worldpack
