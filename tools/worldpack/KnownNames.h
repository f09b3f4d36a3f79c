// Everything that the game and its server look for in the world's files.
#pragma once

#include <string_view>

namespace worldpack {

// What may stand in one kind of entry, parted by blanks. What follows a name says what it is:
//
//     name                         a text
//     level#  count+  XP>0         a number; one that isn't below 0; one above 0
//     enable?                      true or false
//     when=onActive|onFinished     one of these words
//     itemId@item                  what the world calls so: see ID_KINDS in CheckNames.cpp
//     narrator@assets/Narrators/*.svg    such a file, by what stands for "*"
//     reward{}                     entries of its own
//     devices[]  buildings@building[]    a list
//     payAmount#~  showFPS?~       the game also takes "1.99", 1 for true, and a single one for a list
//     gender=male|female!          needed: without it, or with an empty one, the game couldn't go on
//
// "@item>0" is for all names that are items. The first one that fits counts.
struct JsonEntry {
    const char *file, *path; // "*" is any name in each of the three
    std::string_view names;
};
struct XmlEntry {
    std::string_view element, attributes; // "Quest/Goals!": each <Quest> needs one
};

inline constexpr std::string_view COUNT = "itemId@item! count>0! oldPrice+~";
inline constexpr std::string_view REWARD = "itemId@reward! count>0!";
inline constexpr std::string_view LOOK = "skinColor gender=male|female itemList[]";
inline constexpr std::string_view WORN = "itemId itemType itemColor#~";
inline constexpr std::string_view ITEM =
    "name type category categoryDisplayName description uses sources level# quest@quest price[] requirements[] "
    "attributes{} swf playerAnimationGroup@work playerAnimationSound@sound isInventoryItem? isItemSellable? "
    "isItemReturnable? isGiftable?~ showInInventory?~";
inline constexpr std::string_view CAMPAIGN =
    "name enable? appId secret priority# "
    "trigger=icon|energy|speedup|levelup|switchingvenue|offerwall|finishquest[]~! conditions{} devices[] languages[] "
    "dayLimit+ msgText promotion{} reward{} reportCurrencyName reportCurrencyValue+ stopBackgroundRender? timeout+ "
    "maxNumRetries+";

// A list's entries have the path of the list.
inline constexpr JsonEntry JSON_ENTRIES[] = {
    {"Items/*", "", "items{}"},
    {"Items/*", "items", "*{}"},
    // Where the windows of shop and wardrobe have places for them.
    {"Items/equipment.json", "items/*", "type=EQUIPMENT|SPECIAL consumable? reward[]"},
    {"Items/buildings.json", "items/*",
     "type=BUILDING|DECORATIONS|SPECIAL category=Crafting|Garden|Light|Music|Production|Resource|Wonders "
     "visualType roomObjectSubType=Crafting|Music roomCaps+[] upgrades[] harvestEnergyCost+ miningIdWhenPlaced "
     "miningOptions[]"},
    {"Items/clothes.json", "items/*",
     "type=solanthe|DEFAULT category=HAIR|HEAD|PANTS|SHIRT vantrelType isMaleItem? highlighted?~ outfitItems[]"},
    {"Items/*", "items/*", ITEM},
    {"Items/*", "items/*/price", COUNT},
    {"Items/*", "items/*/requirements", COUNT},
    {"Items/equipment.json", "items/*/attributes", "attack# defense#"},
    {"Items/equipment.json", "items/*/reward", REWARD},
    {"Items/buildings.json", "items/*/upgrades", COUNT},
    {"Items/buildings.json", "items/*/miningOptions",
     "miningId title description image level# quest buildings[] miningTime{} income{} lootTable recipePrice[]"},
    {"Items/buildings.json", "items/*/miningOptions/miningTime", "seconds+"},
    {"Items/buildings.json", "items/*/miningOptions/income", COUNT},
    {"Items/buildings.json", "items/*/miningOptions/recipePrice", COUNT},
    {"Items/clothes.json", "items/*/outfitItems", "id vantType"},
    {"Items/itemsTiles.json", "", "*{}"},
    {"Items/itemsTiles.json", "*", "*+"},
    {"achievements.json", "", "id"},
    {"baseCharLook.json", "", "gender=male|female! male{}! female{}!"},
    {"baseCharLook.json", "*", LOOK},
    {"baseCharLook.json", "*/itemList", WORN},
    {"npcs.json", "", "*{}"},
    {"npcs.json", "*", "gender=male|female male{} female{}"},
    {"npcs.json", "*/*", LOOK},
    {"npcs.json", "*/*/itemList", WORN},
    {"npcStaticList.json", "", "mode *[]"}, // people, by their room
    {"brandBoostCodes.json", "", "*[]"},
    {"brandBoostCodes.json", "*", REWARD},
    {"chapters.json", "", "Chapters{}"},
    {"chapters.json", "Chapters", "*{}"},
    {"chapters.json", "Chapters/*",
     "displayName description picture narrator narratorImage chapterIcon chapterItem chapterCompleteText quests[] "
     "gotoOnFinish reward[]"},
    {"chapters.json", "Chapters/*/reward", REWARD},
    {"cleanCacheFiles.json", "", "*"},
    {"codeLocations.json", "", "codeLocations[]!"},
    {"endOfContent.json", "", "headTitle subTitle text narrator"},
    {"entrySentence.json", "", "delay+ sentence[]"},
    // A platform may have links of its own: "googleAppPage".
    {"externalUrls.json", "", "*supportURL *MovieURL *AppPage *SongId *SongURL"},
    {"hardCurrencyStore.json", "", "stores[]"},
    {"hardCurrencyStore.json", "stores", "storeId displayName items[]"},
    {"hardCurrencyStore.json", "stores/items",
     "productId displayName thumbnail rewardId rewardCount+ payItemId payAmount+~ localCurrencyPayAmount+~"},
    // A device may have settings and campaigns of its own: "campaigns_google".
    {"incentivizedVideo.json", "", "settings{} campaigns[] settings_*{} campaigns_*[]"},
    {"incentivizedVideo.json", "settings*",
     "enable? enableOfferwallButtonOnHUD? dayLimit+ minTimeShowAdChangeVenueSeconds+"},
    {"incentivizedVideo.json", "campaigns*", CAMPAIGN},
    {"incentivizedVideo.json", "campaigns*/conditions", "minLevel# userPaying? devices[]"},
    {"incentivizedVideo.json", "campaigns*/promotion",
     "type appId secret username zone adTargetZone property baseUrl momentId refreshAdsCachingSeconds+ "
     "generalRefreshSeconds+"},
    {"incentivizedVideo.json", "campaigns*/reward", "type itemId amount+"},
    {"localNotifications.json", "",
     "enableEnergy? energyAlert energyMessage energyTitle comeBackNotificationDays# comeBackAlert comeBackMessage "
     "comeBackTitle"},
    {"metrics.json", "", "swrve{} flurry{}"},
    {"metrics.json", "swrve", "enable?~"},
    {"metrics.json", "flurry", "enable?~ apiKeyGoogle apiKeyAmazon apiKeyIOS"},
    {"newPlayer.json", "", "items{} storage{}"},
    {"newPlayer.json", "*", "@reward>0"},
    // A device or platform may have pages of its own: "cvnURLgoogle".
    {"news.json", "",
     "showNewsScreen? showNewsScreenOnIpod4? urlIsRelativeToCDNLocation? defaultNewsURL* promoNewsURL* cvnURL* "
     "rateboxEnabled? rateboxUrl* rateboxMinDays+ rateboxMinSessions+ rateboxDaysUntilReAsk+ "
     "rateboxAskIfRatedBefore rateboxRewardItemID rateboxRewardCount+"},
    {"renewableItems.json", "", "renewable_items{}"},
    {"renewableItems.json", "renewable_items", "energy{}! @item{}"},
    {"renewableItems.json", "renewable_items/*", "renewSeconds>0! countPerRenew+"},
    {"rewardQuests.json", "", "quests[]"},
    {"rooms/mapRooms.json", "", "MapRooms[]"},
    {"rooms/roomsOrder.json", "", "RoomsOrder[]"},
    {"userSkills.json", "", "skills[]"},
    {"userSkills.json", "skills", "skillId name desc cost+ gains+ startValue+"},
    {"userlevel.json", "", "levels[]"},
    {"userlevel.json", "levels", "XP+ maxEnergy+ rewards[] narrator description"},
    {"userlevel.json", "levels/rewards", REWARD},
    {"EnableFeatures/*", "",
     "multipassCharacter_NeededForOutline?~ outlineShader?~ outlineAlphaLow#~ outlineAlphaHigh#~ "
     "outlineRGBMultiplier#~ outlineAlphaMultiplier#~ outlineBlurRadius#~ frustrumCulling?~ "
     "useByteArrayForVertexData?~ useSharedSprite?~ alphaThreshold#~ maxScale#~ buyEnergyWithLocalCurrency?~ "
     "useTileBasedBackground?~ RenderPrivateRoomTiles?~ LoadATFBackground?~ ObjectsQuality NPCQuality useStaticNPC?~ "
     "loadAllAnimation?~ clearAnimationOnRoomExit?~ DynamicPlacementObjectQuaility GloomCellLite?~ GloomAlpha#~ "
     "enableRoomDownloader?~ garbageCollectorTimer#~ UseNewCacheFolder?~ cacheEnable?~ loginPasswordStorage?~ "
     "storeCredentialsOnSecondaryStorage?~ tryToLoginFromSecondaryStorage?~ "
     "regsiterIfFailToLoginFromSecondaryStorage?~ registerOnFail?~ ReportAchivmentsOnSignIn?~"},
    {"package/conf/conf.json", "",
     "version platform language currencySymbol appId fbAppId assetsLocation configurationLocation vantCdnLocation "
     "facebookAppLocation reportURL analyticsLocation analyticsDebugLocation metricsCodeLocation defaultRequestMethod "
     "timeout+~ cachedDisabled?~ localZipFilesFeatureOn?~ useLocal?~ useLocalSharedFiles?~ useIOSUniqueLogin?~ "
     "enableRoomDownloader?~ errorReportLimit#~ throwExceptionOnError?~ throwExceptionOnWarning?~ "
     "throwExceptionOnNotice?~ isDebug?~ isQA?~ showDebugTiles?~ showFPS?~ remoteConsole?~ speedUpFactor#~ "
     "alwaysShowAll?~ googleAchievements{} googleAchievementsDE{}"},
    {"package/conf/conf.json", "googleAchievements*", "*"},
    {"characters/config.json", "", "Settings{} Items{} MirrorAnimations{} itemsData{} Debug{}"},
    {"characters/config.json", "Settings", "CharacterTypes[] DefaultItems{} CharOffset{}"},
    {"characters/config.json", "Settings/CharOffset", "*#"},
    {"characters/config.json", "Settings/DefaultItems", "*[]"},
    {"characters/config.json", "Settings/DefaultItems/*", "type value"},
    {"characters/config.json", "Items", "*{}"},
    {"characters/config.json", "Items/*", "xmlOverride *{}"},
    {"characters/config.json", "Items/*/*", "meshType=bitmapMesh|skinnedMesh SupportedCompositeItems[]"},
    {"characters/config.json", "Items/*/*/SupportedCompositeItems", "ItemType ReplaceMainMeshIfCompositeIsUsed?"},
    {"characters/config.json", "MirrorAnimations", "*"},
    {"characters/config.json", "itemsData", "*{}"},
    {"characters/config.json", "itemsData/*", "groups[]"},
    {"characters/config.json", "Debug", "resourcePath"},
};

// Of a thing in a room. A quest's state may change any but the first.
inline constexpr std::string_view OBJECT =
    "id type visualType dir=n|e|s|w x# y# steps+ time+ xp+ money+ resetTime+ health+ damagePerHit+ displayName "
    "activity activityDisplay lootTable@loot alwaysVisible=0|1 tileHeight# pixelHeight# shouldNPCMove=0|1 depends "
    "depletable# depletable_cat maxObjects+ respawnTimeInHours+ playerAnimationGroup@work playerAnimationSound@sound "
    "playerDistanceIO+ ioAnimationGroup@work ioBaseIdleAnim interactiveObjectSubType=Mutation moveStyle=WALK|RUN "
    "scale+ visualStatePercentage# memberRole teamLeaderRole";
inline constexpr std::string_view NEEDED_OF_OBJECT = "id! visualType! dir=n|e|s|w!";
inline constexpr std::string_view SCRIPT_STEP =
    "c target who where what name type value params animation time+ repeat# loop visible=true|false "
    "autoPlay=true|false clearable=true|false moveStyle=WALK|RUN frameLabel eventName itemId itemType roomName "
    "worldXPos# worldYPos# offsetX# offsetY#";

// Each element behind its parent.
inline constexpr XmlEntry XML_ENTRIES[] = {
    {"/Quests", ""},
    {"Quests/Quest",
     "id questIcon secondaryIcon narrator depends minLevel# isLocked# onCompleteGotoRoom lastContentQuest=true|false"},
    {"/DailyQuests", ""},
    {"DailyQuests/Tier", "depends"},
    {"Tier/Quest", "id questIcon secondaryIcon narrator minLevel# isLocked# onCompleteGotoRoom"},
    {"Quest/Title!", ""},
    {"Quest/Summary", ""},
    {"Quest/Hint", ""},
    {"Quest/CompleteText", ""},
    {"Quest/Goals!", ""},
    {"Goals/Goal!", "roomName goalIcon hideGoThere=true|false"},
    {"Goal/Description", ""},
    // Which of them there may be depends on its type.
    {"Goal/Condition", "count+ itemCount+ fightsCount+ removeItem=true|false hideObjectArrows=true|false "
                       "isArrowVisible=true|false *"},
    {"Condition/DialogBox", "step+ narrator buttonText"},
    {"Condition/States", ""},
    {"Quest/States", ""},
    {"States/State", "when=onActive|onFinished roomName objectId"},
    {"State/object!", OBJECT},
    {"Quest/Rewards!", ""},
    {"Rewards/Reward", "item count+ isCampaignReward=true|false"},
    {"Quest/Community", "neededByAll+ prizeName prizeImage rewardIcon tokenIcon"},
    {"object/preconditions", ""},
    {"preconditions/condition", "itemId count+ removePreconditionItems=0|1"},
    {"object/costs", ""},
    {"costs/item", "id count+"},
    {"/Rooms", ""},
    {"Rooms/room",
     "name type=arena|boss displayName displayLocation description visualType dependsQuest minLevel# width+ length+ "
     "pixelWidth+ pixelHeight+ startPosX+ startPosY+ resetTime+ validateItemsLoadedList cellSize+ openCells"},
    {"room/interactiveObjects", ""},
    {"interactiveObjects/object", NEEDED_OF_OBJECT},
    {"interactiveObjects/object", OBJECT},
    {"object/locations", ""},
    {"locations/location", "x# y# createType"},
    {"room/expansionCosts", ""},
    {"expansionCosts/cell", "id"},
    {"cell/cost", "itemId basePrice+ costFactor+"},
    {"/Depletables", ""},
    {"Depletables/object", NEEDED_OF_OBJECT},
    {"Depletables/object", OBJECT},
    {"/LootTables", ""},
    {"LootTables/LootTable", "id"},
    {"LootTable/loot", "items itemChance+ lootChance+ onlyOnLast=0|1 count+"},
    {"/Scripts", ""},
    {"Scripts/Script", "id"},
    {"Script/a", SCRIPT_STEP},
    {"Script/wait", SCRIPT_STEP},
    {"a/clip", "type"},
    {"a/object", "type alwaysVisible=0|1 steps+"},
    {"wait/loot", "itemType"},
    {"/root", ""},
    {"root/strings", ""},
    {"strings/string", "key args"},
};

} // namespace worldpack
