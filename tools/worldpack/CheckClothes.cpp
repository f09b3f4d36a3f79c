/*
 * Looks for the files behind what people wear and how they move. Wardrobe turns a name like
 * "HAND/M/MHANDBow" into an SVG below the clothes folder; checkClothes hands it the game's own
 * needs first, then the clothes and outfits for sale, the looks of the NPCs and the base look in
 * both genders. Beside the files it checks that pieces of an outfit have no price of their own,
 * and that people placed in rooms have a look.
 */
#include "Clothes.h"
#include "Content.h"
#include "Mannequin.h"

#include <filesystem>

namespace worldpack {
namespace {

// What the game puts on people by itself, and what it has them do.
constexpr const char* NEEDED_CLOTHES[] = {"HAND/M/MHANDBow", "HAND/M/MHANDAx", "HAND/M/MHANDFishing",
                                          "HAND/F/FHANBOW",  "HAND/F/FHANDAx", "HAND/F/FHANDFishing",
                                          "PANTS/F/FPShaggy"};
constexpr const char* NEEDED_MOTIONS[] = {"ACTIONIDLE",    "AGGTALK",      "CHEERING", "CHOPTREE",   "CRY",
                                          "CUTTINGCROUCH", "CUTTINGSTAND", "FISHIDLE", "FISHING",    "GETHIT",
                                          "IDLE",          "MIXING",       "PICKUP",   "RUN",        "SHOOTBOW",
                                          "TALK",          "THROWKNIFE",   "WALK",     "WORKCROUCH", "WORKSTAND"};

// Women's hair that the game ties back, by the start of its name.
std::string ponytailOf(const std::string& name)
{
    // The start "HAIR/F/FHAI" is replaced and the rest kept: "HAIR/F/FHAIGeneric2Red" becomes
    // "PONYTAIL/F/FPTGeneric2Red". An empty result means that the hair isn't tied back.
    for (const char* tied : {"HAIR/F/FHAIGeneric2", "HAIR/F/FHAIGeneric5", "HAIR/F/FHAIGeneric1Long"})
        if (name.starts_with(tied)) return "PONYTAIL/F/FPT" + name.substr(std::string_view("HAIR/F/FHAI").size());
    return "";
}

class Wardrobe {
public:
    explicit Wardrobe(const World& world) : mFolder(world.folder() / CLOTHES) {}

    void check(const Findings::Place& place, const std::string& name) const
    {
        place.expect(std::filesystem::exists(mFolder / (name + ".svg")), "there is no " + CLOTHES + name + ".svg");
        // Calls itself once at most: a ponytail's name begins with "PONYTAIL/", for which
        // ponytailOf has no further one.
        if (const std::string ponytail = ponytailOf(name); !ponytail.empty()) check(place, ponytail);
    }
    void checkLook(const Findings::Place& place, const rt::Json& look) const
    {
        // The value of "gender" is the name of another member of the same look: with "male" there
        // must be an object called "male".
        place.expect(look[look["gender"].asText()].isObject(), "\"gender\" names no look");
        for (const std::string& name : clothesOf(look)) check(place, name);
    }

private:
    rt::Path mFolder;
};

} // namespace

void checkClothes(const World& world, const Content& content, Findings& findings)
{
    const Wardrobe wardrobe(world);
    const auto characters = findings.in("characters");
    for (const char* name : NEEDED_CLOTHES) wardrobe.check(characters, name);
    for (const std::string name : NEEDED_MOTIONS)
        characters.expect(std::filesystem::exists(world.folder() / "characters/motions" / (name + ".motion")),
                          "there is no motions/" + name + ".motion");

    for (const auto& [id, item] : content.json("Items/clothes.json")["items"].members()) {
        const auto place = findings.in("Items/clothes.json").at(id);
        const std::string body = item["isMaleItem"].asBool() ? "/M/" : "/F/";
        // The path comes from type, body and id: "PANTS", a male item and the id "MPBlue" give
        // "PANTS/M/MPBlue".
        wardrobe.check(place, item["vantrelType"].asText() + body + id);
        for (const rt::Json& piece : item["outfitItems"].items()) {
            // Hides the outfit's id from here on. The piece takes the body of the outfit, not one
            // of its own, and findings about it still go to the outfit's place.
            const std::string& id = piece["id"].asText();
            wardrobe.check(place, piece["vantType"].asText() + body + id);
            place.expect(content.item(id)["price"].size() == 0,
                         inQuotes(id) + " belongs to it but is sold by itself too, so it would have to be paid twice");
        }
    }
    for (const auto& [name, look] : content.json("npcs.json").members())
        wardrobe.checkLook(findings.in("npcs.json").at(name), look);
    for (const char* gender : {"male", "female"}) {
        rt::Json look = content.json("baseCharLook.json");
        // Overwrites whichever gender the file names, so that the base look needs an object for
        // "male" and one for "female".
        look.set("gender", gender);
        wardrobe.checkLook(findings.in("baseCharLook.json").at(gender), look);
    }

    constexpr std::string_view NPC = "@NPC@";
    for (const pugi::xpath_node object : content.xml("rooms/rooms.xml").select_nodes(".//object")) {
        const std::string visualType = object.node().attribute("visualType").value();
        // "@NPC@Anna" stands for the person "Anna"; objects without this start are drawn in other
        // ways and need no look.
        if (!visualType.starts_with(NPC)) continue;
        const std::string name = visualType.substr(NPC.size());
        findings.in("rooms/rooms.xml").at(name).expect(content.json("npcs.json").has(name), "has no look in npcs.json");
    }
}

} // namespace worldpack
