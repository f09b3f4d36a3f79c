#include "Content.h"

namespace worldpack {
namespace {

// What the game reads; with one of them missing it fetches the archive anew at every start.
// The list of asset packs, packages.json, is written by the packer itself.
constexpr const char* SHARED_FILES[] = {"userlevel.json",
                                        "scripts.xml",
                                        "scripts.phone.xml",
                                        "renewableItems.json",
                                        "quests.xml",
                                        "npcs.json",
                                        "npcStaticList.json",
                                        "io_loots.xml",
                                        "hardCurrencyStore.json",
                                        "chapters.json",
                                        "baseCharLook.json",
                                        "news.json",
                                        "achievements.json",
                                        "Items/buildings.json",
                                        "Items/clothes.json",
                                        "Items/equipment.json",
                                        "Items/itemsTiles.json",
                                        "Items/prices.json",
                                        "Items/tiles.json",
                                        "rooms/depletables.xml",
                                        "rooms/mapRooms.json",
                                        "rooms/rooms.xml",
                                        "rooms/roomsOrder.json",
                                        "userSkills.json",
                                        "endOfContent.json",
                                        "incentivizedVideo.json",
                                        "entrySentence.json",
                                        "externalUrls.json",
                                        "rewardQuests.json",
                                        "cleanCacheFiles.json",
                                        "localNotifications.json",
                                        "metrics.json",
                                        "dailyQuests.xml",
                                        "codeLocations.json"};
constexpr const char* DEVICES[] = {"ipad",     "ipad3",  "iphone4",  "iphone5", "ipod4",   "amazon",
                                   "amazonHD", "google", "googleHD", "ipod5",   "iphone6", "iphone6plus"};

} // namespace

void checkFiles(const Content& content, Findings& findings)
{
    const auto check = [&](const std::string& file) {
        findings.in("content").expect(content.has(file), "the game needs " + file + ", which is missing or broken");
    };
    for (const char* file : SHARED_FILES) check(file);
    for (const char* device : DEVICES) check(std::string("EnableFeatures/EnableFeaturesRelease_") + device + ".json");

    const rt::Json& sentences = content.json("entrySentence.json");
    const auto place = findings.in("entrySentence.json");
    place.expect(sentences["delay"].asNumber() > 0, "\"delay\" must be above 0");
    place.expect(sentences["sentence"].size() > 0, "there must be at least one sentence");
}

} // namespace worldpack
