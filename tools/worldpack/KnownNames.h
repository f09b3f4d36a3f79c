// Everything that the game and its server look for in the world's files.
#pragma once

#include "content/RoomObjects.h"

#include <string_view>

namespace worldpack {

// What may stand in one kind of entry, parted by blanks.
struct JsonEntry {
    const char *file, *path; // "*" is any name in each of the three
    std::string_view names;
};
struct XmlEntry {
    std::string_view element, attributes;
};

inline constexpr std::string_view
    COUNT = "itemId count oldPrice",
    LOOK = "skinColor gender itemList", WORN = "itemId itemType itemColor",
    ITEM = "name type category categoryDisplayName description uses sources level quest price "
           "requirements attributes swf playerAnimationGroup playerAnimationSound "
           "isInventoryItem isItemSellable isItemReturnable isGiftable showInInventory",
    CAMPAIGN = "name enable appId secret priority trigger conditions devices languages dayLimit "
               "msgText promotion reward reportCurrencyName reportCurrencyValue "
               "stopBackgroundRender timeout maxNumRetries";

// A list's entries have the path of the list.
inline constexpr JsonEntry JSON_ENTRIES[] = {
    {"Items/*", "", "items"},
    {"Items/*", "items", "*"},
    {"Items/*", "items/*", ITEM},
    {"Items/*", "items/*/price", COUNT},
    {"Items/*", "items/*/requirements", COUNT},
    {"Items/equipment.json", "items/*", "consumable reward"},
    {"Items/equipment.json", "items/*/attributes", "attack defense"},
    {"Items/equipment.json", "items/*/reward", COUNT},
    {"Items/buildings.json", "items/*",
     "visualType roomObjectSubType roomCaps upgrades harvestEnergyCost miningIdWhenPlaced miningOptions"},
    {"Items/buildings.json", "items/*/upgrades", COUNT},
    {"Items/buildings.json", "items/*/miningOptions",
     "miningId title description image level quest buildings miningTime income lootTable recipePrice"},
    {"Items/buildings.json", "items/*/miningOptions/miningTime", "seconds minutes hours days"},
    {"Items/buildings.json", "items/*/miningOptions/income", COUNT},
    {"Items/buildings.json", "items/*/miningOptions/recipePrice", COUNT},
    {"Items/clothes.json", "items/*", "vantrelType isMaleItem highlighted outfitItems"},
    {"Items/clothes.json", "items/*/outfitItems", "id vantType"},
    {"Items/itemsTiles.json", "", "*"},
    {"Items/itemsTiles.json", "*", "*"},
    {"achievements.json", "", "id"},
    {"baseCharLook.json", "", "gender male female"},
    {"baseCharLook.json", "*", LOOK},
    {"baseCharLook.json", "*/itemList", WORN},
    {"npcs.json", "", "*"},
    {"npcs.json", "*", "gender male female"},
    {"npcs.json", "*/*", LOOK},
    {"npcs.json", "*/*/itemList", WORN},
    {"npcStaticList.json", "", "mode whiteList blackList"},
    {"brandBoostCodes.json", "", "*"},
    {"brandBoostCodes.json", "*", COUNT},
    {"chapters.json", "", "Chapters"},
    {"chapters.json", "Chapters", "*"},
    {"chapters.json", "Chapters/*",
     "displayName description picture narrator narratorImage chapterIcon chapterItem chapterCompleteText quests "
     "gotoOnFinish reward"},
    {"chapters.json", "Chapters/*/reward", COUNT},
    {"cleanCacheFiles.json", "", "*"},
    {"codeLocations.json", "", "codeLocations"},
    {"endOfContent.json", "", "headTitle subTitle text narrator"},
    {"entrySentence.json", "", "delay sentence"},
    {"externalUrls.json", "", "supportURL MovieURL AppPage SongId SongURL"},
    {"hardCurrencyStore.json", "", "stores"},
    {"hardCurrencyStore.json", "stores", "storeId displayName items"},
    {"hardCurrencyStore.json", "stores/items",
     "productId displayName thumbnail rewardId rewardCount payItemId payAmount localCurrencyPayAmount"},
    // A device may have settings and campaigns of its own: "campaigns_google".
    {"incentivizedVideo.json", "", "settings campaigns settings_* campaigns_*"},
    {"incentivizedVideo.json", "settings*",
     "enable enableOfferwallButtonOnHUD dayLimit minTimeShowAdChangeVenueSeconds"},
    {"incentivizedVideo.json", "campaigns*", CAMPAIGN},
    {"incentivizedVideo.json", "campaigns*/conditions", "minLevel userPaying devices"},
    {"incentivizedVideo.json", "campaigns*/promotion", "type appId secret zone adTargetZone property baseUrl momentId"},
    {"incentivizedVideo.json", "campaigns*/reward", "type itemId amount"},
    {"localNotifications.json", "",
     "enableEnergy energyAlert energyMessage energyTitle comeBackNotificationDays comeBackAlert comeBackMessage "
     "comeBackTitle"},
    {"metrics.json", "", "swrve flurry"},
    {"metrics.json", "swrve", "enable"},
    {"metrics.json", "flurry", "enable apiKeyGoogle apiKeyAmazon apiKeyIOS"},
    {"newPlayer.json", "", "items storage"},
    {"newPlayer.json", "*", "*"},
    {"news.json", "",
     "showNewsScreen urlIsRelativeToCDNLocation defaultNewsURL promoNewsURL cvnURL rateboxEnabled rateboxUrl "
     "rateboxMinDays rateboxMinSessions rateboxDaysUntilReAsk rateboxAskIfRatedBefore rateboxRewardItemID "
     "rateboxRewardCount"},
    {"renewableItems.json", "", "renewable_items"},
    {"renewableItems.json", "renewable_items", "*"},
    {"renewableItems.json", "renewable_items/*", "renewSeconds countPerRenew"},
    {"rewardQuests.json", "", "quests"},
    {"rooms/mapRooms.json", "", "MapRooms"},
    {"rooms/roomsOrder.json", "", "RoomsOrder"},
    {"userSkills.json", "", "skills"},
    {"userSkills.json", "skills", "skillId name desc cost gains startValue"},
    {"userlevel.json", "", "levels"},
    {"userlevel.json", "levels", "XP maxEnergy rewards narrator description"},
    {"userlevel.json", "levels/rewards", COUNT},
    {"EnableFeatures/*", "",
     "multipassCharacter_NeededForOutline outlineShader outlineAlphaLow outlineAlphaHigh outlineRGBMultiplier "
     "outlineAlphaMultiplier outlineBlurRadius frustrumCulling useByteArrayForVertexData useSharedSprite "
     "alphaThreshold maxScale buyEnergyWithLocalCurrency useTileBasedBackground RenderPrivateRoomTiles "
     "LoadATFBackground ObjectsQuality NPCQuality useStaticNPC loadAllAnimation clearAnimationOnRoomExit "
     "DynamicPlacementObjectQuaility GloomCellLite GloomAlpha enableRoomDownloader garbageCollectorTimer "
     "UseNewCacheFolder cacheEnable loginPasswordStorage storeCredentialsOnSecondaryStorage "
     "tryToLoginFromSecondaryStorage regsiterIfFailToLoginFromSecondaryStorage registerOnFail "
     "ReportAchivmentsOnSignIn"},
    {"package/conf/conf.json", "",
     "version platform language currencySymbol appId fbAppId assetsLocation configurationLocation vantCdnLocation "
     "facebookAppLocation reportURL analyticsLocation analyticsDebugLocation metricsCodeLocation defaultRequestMethod "
     "timeout cachedDisabled localZipFilesFeatureOn useLocal useLocalSharedFiles useIOSUniqueLogin "
     "enableRoomDownloader errorReportLimit throwExceptionOnError throwExceptionOnWarning throwExceptionOnNotice "
     "isDebug isQA showDebugTiles showFPS remoteConsole speedUpFactor alwaysShowAll googleAchievements "
     "googleAchievementsDE"},
    {"package/conf/conf.json", "googleAchievements*", "*"},
    {"characters/config.json", "", "Settings Items MirrorAnimations itemsData Debug"},
    {"characters/config.json", "Settings", "CharacterTypes DefaultItems CharOffset"},
    {"characters/config.json", "Settings/CharOffset", "*"},
    {"characters/config.json", "Settings/DefaultItems", "*"},
    {"characters/config.json", "Settings/DefaultItems/*", "type value"},
    {"characters/config.json", "Items", "*"},
    {"characters/config.json", "Items/*", "*"},
    {"characters/config.json", "Items/*/*", "meshType SupportedCompositeItems"},
    {"characters/config.json", "Items/*/*/SupportedCompositeItems", "ItemType ReplaceMainMeshIfCompositeIsUsed"},
    {"characters/config.json", "MirrorAnimations", "*"},
    {"characters/config.json", "itemsData", "*"},
    {"characters/config.json", "itemsData/*", "groups"},
};

inline constexpr std::string_view SCRIPT_STEP =
    "c target who where what name type value params animation time repeat loop "
    "visible autoPlay clearable moveStyle frameLabel eventName itemId itemType "
    "roomName worldXPos worldYPos offsetX offsetY";

// Each element behind its parent.
inline constexpr XmlEntry XML_ENTRIES[] = {
    {"/Quests", ""},
    {"Quests/Quest",
     "id questIcon secondaryIcon narrator depends minLevel isLocked onCompleteGotoRoom lastContentQuest"},
    {"/DailyQuests", ""},
    {"DailyQuests/Tier", "depends"},
    {"Tier/Quest", "id questIcon secondaryIcon narrator minLevel isLocked onCompleteGotoRoom"},
    {"Quest/Title", ""},
    {"Quest/Summary", ""},
    {"Quest/Hint", ""},
    {"Quest/CompleteText", ""},
    {"Quest/Goals", ""},
    {"Goals/Goal", "roomName goalIcon hideGoThere"},
    {"Goal/Description", ""},
    {"Goal/Condition", "*"}, // by its type
    {"Condition/DialogBox", "step narrator buttonText"},
    {"Condition/States", ""},
    {"Quest/States", ""},
    {"States/State", "when roomName objectId"},
    {"State/object", content::OBJECT_ATTRIBUTES},
    {"Quest/Rewards", ""},
    {"Rewards/Reward", "item count isCampaignReward"},
    {"Quest/Community", "neededByAll prizeName prizeImage rewardIcon tokenIcon"},
    {"object/preconditions", ""},
    {"preconditions/condition", "itemId count removePreconditionItems"},
    {"object/costs", ""},
    {"costs/item", "id count"},
    {"/Rooms", ""},
    {"Rooms/room",
     "name type displayName displayLocation description visualType dependsQuest minLevel width length pixelWidth "
     "pixelHeight startPosX startPosY resetTime validateItemsLoadedList cellSize openCells"},
    {"room/interactiveObjects", ""},
    {"interactiveObjects/object", content::OBJECT_ATTRIBUTES},
    {"object/locations", ""},
    {"locations/location", "x y createType"},
    {"room/expansionCosts", ""},
    {"expansionCosts/cell", "id"},
    {"cell/cost", "itemId basePrice costFactor"},
    {"/Depletables", ""},
    {"Depletables/object", content::OBJECT_ATTRIBUTES},
    {"/LootTables", ""},
    {"LootTables/LootTable", "id"},
    {"LootTable/loot", "items itemChance lootChance onlyOnLast count"},
    {"/Scripts", ""},
    {"Scripts/Script", "id"},
    {"Script/a", SCRIPT_STEP},
    {"Script/wait", SCRIPT_STEP},
    {"a/clip", "type"},
    {"a/object", "type alwaysVisible steps"},
    {"wait/loot", "itemType"},
    {"/root", ""},
    {"root/strings", ""},
    {"strings/string", "key args"},
};

} // namespace worldpack
