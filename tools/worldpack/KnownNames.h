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
//     itemId@item                  what the world calls so: see KnownIds.cpp
//     narrator@Narrators/          a picture in this folder of assets/
//     reward{}                     entries of its own
//     devices[]  buildings@building[]    a list (in XML with ";" between its entries)
//     payAmount#~  showFPS?~       the game also takes "1.99", 1 for true, and a single one for a list
//     gender=male|female!          needed: the game can't do without it, nor with an empty text
//     quests@quest[1+]             needed, with one entry at least
//
// "@item>0" is for all names that are items. The first one that fits counts.
struct JsonEntry {
    const char *file, *path; // "*" is any name in each of the three
    // The signs behind a name come in a fixed order: what it is, then [] for a list, then ~, then
    // !. So "payAmount+~!" is a number not below 0 that may come as text and can't be left out,
    // and "roomCaps>0[]" is a list of numbers above 0. A row may start with "@" or be "*{}" where
    // the keys are ids themselves, as in newPlayer.json. The compiler joins neighbouring strings
    // without a gap, so a piece that goes on in the next line has to end with a blank, or two
    // names become one.
    std::string_view names;
};
// Unlike a JsonEntry, a row knows no file and only the nearest parent, so it holds wherever that
// pair turns up. "States/State" serves the States of a Quest and those of a Condition alike, while
// "object" has different rows under State, Depletables and a. A new element needs a row for each
// parent it may stand in.
struct XmlEntry {
    // Nothing before the slash means the root of a file: "/Quests". The "!" belongs to the child:
    // "State/object!" asks for an <object> in each <State>. A row for one type names no parent,
    // and its type may end in "*", so "Condition=HavePrivateRoomItem*" is for all types that begin
    // so. These rows stand above "Goal/Condition!", which has what conditions share and ends in
    // "*" for any other name. The same element may have two rows, as "interactiveObjects/object"
    // does, and their names add up.
    std::string_view element;    // "Quest/Goals!": each <Quest> needs one; "Condition=PlayMusic": only of this "type"
    // Written with the same signs as the names of a JsonEntry. An empty string is for elements
    // that only hold others, such as <Goals>. As "text" is no attribute here, "text!" for
    // Quest/Title means that <Title> can't be empty, while a <Hint> with "text" can.
    std::string_view attributes; // and "text", what stands in the element
};

// An amount of something, for the prices, requirements, upgrades, income and recipes in Items/.
// "@item" takes anything that is an item, even a refill or a building, which REWARD refuses. A
// count of 0 is a fault, and so is a count written as text, because it has no "~". oldPrice is
// freer: it may be missing, be 0 or come as "1.99". A change here reaches all those lists at once.
inline constexpr std::string_view COUNT = "itemId@item! count>0! oldPrice+~";
// What the player is given by equipment, boost codes, chapters and new levels. "@reward" is
// narrower than the "@item" of COUNT: the item must be one that can be owned and must not be a
// building, since buildings come out of loot tables. Both names are needed, and nothing is given
// in amounts of 0. The rewards of video campaigns have a row of their own, with other names.
inline constexpr std::string_view REWARD = "itemId@reward! count>0!";
// How a person looks, for the player in baseCharLook.json and for the others in npcs.json.
// Everything in it may be missing, even gender, which both files ask for one step further up. It
// says only that itemList is a list; what its entries hold comes from WORN, in a row whose path
// ends in "/itemList". A new place that uses LOOK needs such a row as well.
inline constexpr std::string_view LOOK = "skinColor gender=male|female itemList[]";
// One piece of clothing or body in the itemList of a LOOK. itemId is a plain text here, without
// "@item", so a name that is no item of the world is no fault in this place. itemColor may be
// missing, and it may come as a number or as a number in text.
inline constexpr std::string_view WORN = "itemId! itemType! itemColor#~";
// What an item may have in whichever file of Items/ it stands. Rows for equipment, buildings and
// clothes come first in the table and narrow some of these names: playerAnimationGroup may be
// missing here, but buildings need it, and type and category get fixed words there. Only name and
// category are needed here. price and requirements are lists whose entries are described by COUNT
// in rows of their own. Of the flags, isGiftable and showInInventory also take 1 for true; the
// other three take just true or false.
inline constexpr std::string_view ITEM =
    "name! type category! categoryDisplayName description uses sources level@level price[] requirements[] "
    "attributes{} swf playerAnimationGroup@work playerAnimationSound@sound isInventoryItem? isItemSellable? "
    "isItemReturnable? isGiftable?~ showInInventory?~";
inline constexpr std::string_view CAMPAIGN =
    "name! enable?! appId secret priority# "
    "trigger=icon|energy|speedup|levelup|switchingvenue|offerwall|finishquest[1+]~ conditions{}! devices[] languages[] "
    "dayLimit+ msgText promotion{}! reward{}! reportCurrencyName reportCurrencyValue+ stopBackgroundRender? timeout+ "
    "maxNumRetries+";

// A list's entries have the path of the list.
inline constexpr JsonEntry JSON_ENTRIES[] = {
    {"Items/*", "", "items{}"},
    {"Items/*", "items", "*{}"},
    // Where the windows of shop and wardrobe have places for them.
    {"Items/equipment.json", "items/*", "type=EQUIPMENT|SPECIAL consumable? reward[]"},
    {"Items/buildings.json", "items/*",
     "type=BUILDING|DECORATIONS|SPECIAL category=Crafting|Garden|Light|Music|Production|Resource|Wonders "
     "visualType! roomObjectSubType=Crafting|Music roomCaps>0[] upgrades[1+] harvestEnergyCost+ miningIdWhenPlaced "
     "miningOptions[] playerAnimationGroup@work! quest@quest"},
    {"Items/clothes.json", "items/*",
     "type=solanthe|DEFAULT category=HAIR|HEAD|PANTS|SHIRT vantrelType! isMaleItem? highlighted?~ outfitItems[] "
     "quest@quest"},
    {"Items/*", "items/*", ITEM},
    {"Items/clothes.json", "items/*/price", "itemId=currency|hardCurrency!"},
    {"Items/*", "items/*/price", COUNT},
    {"Items/*", "items/*/requirements", COUNT},
    {"Items/equipment.json", "items/*/attributes", "attack# defense#"},
    {"Items/equipment.json", "items/*/reward", REWARD},
    {"Items/buildings.json", "items/*/upgrades", COUNT},
    {"Items/buildings.json", "items/*/miningOptions",
     "miningId! title! description image level@level quest@quest buildings@building[] miningTime{}! income{} "
     "lootTable@loot recipePrice[]"},
    {"Items/buildings.json", "items/*/miningOptions/miningTime", "seconds>0!"},
    {"Items/buildings.json", "items/*/miningOptions/income", COUNT},
    {"Items/buildings.json", "items/*/miningOptions/recipePrice", COUNT},
    {"Items/clothes.json", "items/*/outfitItems", "id! vantType!"},
    {"Items/itemsTiles.json", "", "*{}"},
    {"Items/itemsTiles.json", "*", "*+"},
    {"achievements.json", "", "id"},
    {"baseCharLook.json", "", "gender=male|female! male{}! female{}!"},
    {"baseCharLook.json", "*", LOOK},
    {"baseCharLook.json", "*/itemList", WORN},
    {"npcs.json", "", "*{}"},
    {"npcs.json", "*", "gender=male|female! male{} female{}"},
    {"npcs.json", "*/*", LOOK},
    {"npcs.json", "*/*/itemList", WORN},
    {"npcStaticList.json", "", "mode *[]"}, // people, by their room
    {"brandBoostCodes.json", "", "*[]"},
    {"brandBoostCodes.json", "*", REWARD},
    {"chapters.json", "", "Chapters{}"},
    {"chapters.json", "Chapters", "*{}"},
    {"chapters.json", "Chapters/*",
     "displayName! description! narrator narratorImage@Narrators/! picture@Icons/Chapters/! "
     "chapterIcon@Icons/Chapters/! "
     "chapterItem@Icons/Chapters/! chapterCompleteText! quests@quest[1+] gotoOnFinish@room reward[]"},
    {"chapters.json", "Chapters/*/reward", REWARD},
    {"cleanCacheFiles.json", "", "*"},
    {"codeLocations.json", "", "codeLocations@address[1+]"},
    {"endOfContent.json", "", "headTitle! subTitle text! narrator@Narrators/!"},
    {"entrySentence.json", "", "delay>0 sentence[]"},
    // A platform may have links of its own: "googleAppPage".
    {"externalUrls.json", "", "*supportURL@address *MovieURL@address *AppPage@address *SongId *SongURL@address"},
    {"hardCurrencyStore.json", "", "stores[1+]"},
    {"hardCurrencyStore.json", "stores", "storeId! displayName! items[1+]"},
    {"hardCurrencyStore.json", "stores/items",
     "productId! displayName! thumbnail@Icons/HardCurrency/! rewardId@reward! rewardCount+! payItemId! "
     "payAmount+~! localCurrencyPayAmount+~"},
    // A device may have settings and campaigns of its own: "campaigns_google".
    {"incentivizedVideo.json", "", "settings{} campaigns[] settings_*{} campaigns_*[]"},
    {"incentivizedVideo.json", "settings*",
     "enable? enableOfferwallButtonOnHUD? dayLimit+ minTimeShowAdChangeVenueSeconds+"},
    {"incentivizedVideo.json", "campaigns*", CAMPAIGN},
    {"incentivizedVideo.json", "campaigns*/conditions", "minLevel# userPaying? devices[]"},
    {"incentivizedVideo.json", "campaigns*/promotion",
     "type=AdColony|Kiip|MediaBrix|Mock|SponsorPay|TapJoy|TrialPay! appId secret username zone adTargetZone property "
     "baseUrl@address momentId refreshAdsCachingSeconds+ generalRefreshSeconds+"},
    {"incentivizedVideo.json", "campaigns*/reward",
     "type=Item|ItemClient|Speedup|SpeedupClient! itemId@reward amount>0"},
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
     "rateboxAskIfRatedBefore rateboxRewardItemID@reward rateboxRewardCount+"},
    {"renewableItems.json", "", "renewable_items{}!"},
    {"renewableItems.json", "renewable_items", "energy{}! @item{}"},
    {"renewableItems.json", "renewable_items/*", "renewSeconds>0! countPerRenew+!"},
    {"rewardQuests.json", "", "quests@quest[]"},
    {"rooms/mapRooms.json", "", "MapRooms@room[1+]"},
    {"rooms/roomsOrder.json", "", "RoomsOrder@room[]"},
    {"userSkills.json", "", "skills[1+]"},
    {"userSkills.json", "skills", "skillId! name desc cost+ gains+ startValue>0!"},
    {"userlevel.json", "", "levels[1+]"},
    {"userlevel.json", "levels", "XP+! maxEnergy>0! rewards[] narrator@Narrators/! description!"},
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
     "version platform language currencySymbol appId fbAppId assetsLocation! configurationLocation! "
     "vantCdnLocation@address facebookAppLocation@address reportURL@address analyticsLocation@address "
     "analyticsDebugLocation@address metricsCodeLocation@address defaultRequestMethod timeout+~ cachedDisabled?~ "
     "localZipFilesFeatureOn?~ useLocal?~ useLocalSharedFiles?~ useIOSUniqueLogin?~ "
     "enableRoomDownloader?~ errorReportLimit#~ throwExceptionOnError?~ throwExceptionOnWarning?~ "
     "throwExceptionOnNotice?~ isDebug?~ isQA?~ showDebugTiles?~ showFPS?~ remoteConsole?~ speedUpFactor#~ "
     "alwaysShowAll?~ googleAchievements{} googleAchievementsDE{}"},
    {"package/conf/conf.json", "googleAchievements*", "*"},
    {"characters/config.json", "", "Settings{}! Items{}! MirrorAnimations{} itemsData{} Debug{}"},
    {"characters/config.json", "Settings", "CharacterTypes[1+] DefaultItems{}! CharOffset{}"},
    {"characters/config.json", "Settings/CharOffset", "*#"},
    {"characters/config.json", "Settings/DefaultItems", "*[]"},
    {"characters/config.json", "Settings/DefaultItems/*", "type! value!"},
    {"characters/config.json", "Items", "*{}"},
    {"characters/config.json", "Items/*", "xmlOverride *{}"},
    {"characters/config.json", "Items/*/*", "meshType=bitmapMesh|skinnedMesh! SupportedCompositeItems[]!"},
    {"characters/config.json", "Items/*/*/SupportedCompositeItems", "ItemType! ReplaceMainMeshIfCompositeIsUsed?"},
    {"characters/config.json", "MirrorAnimations", "*"},
    {"characters/config.json", "itemsData", "*{}"},
    {"characters/config.json", "itemsData/*", "groups[]"},
    {"characters/config.json", "Debug", "resourcePath"},
};

// Of a thing in a room: what stays, and what a quest may change.
inline constexpr std::string_view OBJECT =
    "id! visualType! dir=n|e|s|w! x# y# tileHeight# pixelHeight# shouldNPCMove=0|1 depends";
// None of these is needed, so an <object> in a quest's <State> can name just what changes. Things
// in rooms and in Depletables have this row too, right behind the one with OBJECT. visualType and
// dir are in both, and there the stricter words of OBJECT come first: such a thing can't do
// without them, while a change can. Names with "+" take 0 but nothing below it; depletable and
// visualStatePercentage take any number. alwaysVisible is 0 or 1 here, not true or false.
// playerAnimationSound may also be "NONE", which the "sound" kind lets through.
inline constexpr std::string_view CHANGE =
    "type visualType dir=n|e|s|w steps+ time+ xp+ money+ resetTime+ health+ damagePerHit+ displayName activity "
    "activityDisplay lootTable@loot alwaysVisible=0|1 depletable# depletable_cat maxObjects+ respawnTimeInHours+ "
    "playerAnimationGroup@work playerAnimationSound@sound playerDistanceIO+ ioAnimationGroup@work ioBaseIdleAnim "
    "interactiveObjectSubType=Mutation moveStyle=WALK|RUN scale+ visualStatePercentage# memberRole teamLeaderRole";
// What each kind of step needs says src/content/ScriptSteps.h.
inline constexpr std::string_view SCRIPT_STEP =
    "c! target who where what name type value params animation time+ repeat# loop visible=true|false "
    "autoPlay=true|false clearable=true|false moveStyle=WALK|RUN frameLabel eventName itemId@item itemType@item "
    "roomName@room worldXPos# worldYPos# offsetX# offsetY#";

// Each element behind its parent.
inline constexpr XmlEntry XML_ENTRIES[] = {
    {"/Quests", ""},
    {"Quests/Quest", "id! questIcon! secondaryIcon narrator@Narrators/! depends@quest[] minLevel@level "
                     "isLocked# onCompleteGotoRoom@room lastContentQuest=true|false"},
    {"/DailyQuests", ""},
    {"DailyQuests/Tier", "depends"},
    {"Tier/Quest",
     "id! questIcon! secondaryIcon narrator@Narrators/! minLevel@level isLocked# onCompleteGotoRoom@room"},
    {"Quest/Title!", "text!"},
    {"Quest/Summary", "text"},
    {"Quest/Hint", "text"},
    {"Quest/CompleteText", "text"},
    {"Quest/Goals!", ""},
    {"Goals/Goal!", "roomName@roomOrHome goalIcon! hideGoThere=true|false"},
    {"Goal/Description!", "text!"},
    // Which of them there may be depends on its type.
    {"Condition=InteractObjectForLoot", "itemId@reward!"},
    {"Condition=PlayMusic", "objectId@instrument! musicUrl=house_song!"},
    {"Condition=WearItem", "itemCategory=HAIR|HEAD|PANTS|SHIRT!"},
    {"Condition=OwnItems", "itemId@reward!"},
    {"Condition=Consumable", "itemId@item!"},
    {"Condition=ExploreArea", "cellId!"},
    {"Condition=BuyPrivateRoomItem", "buildingItemId@ware"},
    {"Condition=HavePrivateRoomItem*", "buildingItemId@building!"},
    {"Condition=FinishBuilding", "itemId@building!"},
    {"Condition=StartCraft", "objectType@workshop! craftingOptionId!"},
    {"Condition=HarvestCraftingItem", "objectType@workshop! itemId@item!"},
    {"Condition=StartMiningPrivateRoomObject", "objectType@producer!"},
    {"Condition=MinePrivateRoomObject", "objectType@building!"},
    {"Goal/Condition!", "type! count+ itemCount+ fightsCount+ removeItem=true|false hideObjectArrows=true|false "
                        "isArrowVisible=true|false *"},
    {"Condition/DialogBox", "step>0! narrator@Narrators/! buttonText! text!"},
    {"Condition/States", ""},
    {"Quest/States", ""},
    {"States/State", "when=onActive|onFinished! roomName@room objectId"},
    {"State/object!", CHANGE},
    {"Quest/Rewards!", ""},
    {"Rewards/Reward", "item@reward! count>0! isCampaignReward=true|false"},
    {"Quest/Community", "neededByAll+ prizeName! prizeImage@Prize/ rewardIcon@item tokenIcon=lottery_tickets"},
    {"object/preconditions", ""},
    {"preconditions/condition", "itemId@item! count+! removePreconditionItems=0|1"},
    {"object/costs", ""},
    {"costs/item", "id@item! count+!"},
    {"/Rooms", ""},
    {"Rooms/room",
     "name! type=arena|boss displayName! displayLocation description visualType dependsQuest@quest minLevel@level "
     "width>0! length>0! pixelWidth+ pixelHeight+ startPosX+ startPosY+ resetTime+ validateItemsLoadedList cellSize+ "
     "openCells"},
    {"room/interactiveObjects", ""},
    {"interactiveObjects/object", OBJECT},
    {"interactiveObjects/object", CHANGE},
    {"object/locations", ""},
    {"locations/location", "x#! y#! createType@growing!"},
    {"room/expansionCosts", ""},
    {"expansionCosts/cell", "id!"},
    {"cell/cost!", "itemId@item! basePrice+! costFactor+"},
    {"/Depletables", ""},
    {"Depletables/object", OBJECT},
    {"Depletables/object", CHANGE},
    {"/LootTables", ""},
    {"LootTables/LootTable", "id!"},
    {"LootTable/loot", "items@yield! itemChance>0! lootChance>0! onlyOnLast=0|1 count+"},
    {"/Scripts", ""},
    {"Scripts/Script", "id!"},
    {"Script/a", SCRIPT_STEP},
    {"Script/wait", SCRIPT_STEP},
    {"a/clip", "type!"},
    {"a/object", "type alwaysVisible=0|1 steps+"},
    {"wait/loot", "itemType@item!"},
    {"/root", ""},
    {"root/strings", ""},
    {"strings/string", "key! args text"},
};

} // namespace worldpack
