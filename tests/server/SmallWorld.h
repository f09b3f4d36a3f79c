/*
 * Builds a small set of game data files in memory for server::World, each entry pairing a relative
 * path with that file's whole JSON or XML text. The files refer to one another by id, so an id has
 * to change in every file that names it: quest q1 is named by the shrine building, the
 * Slnt_TrainStation room and chapter c_0, and the loot table craft_nails by the bench. Each call
 * builds a fresh value, so a test can alter an entry before it makes its world and leave the data
 * of other tests as it was.
 */
#pragma once

#include "game/World.h"

// A world with one of everything that has a rule.
inline server::World::Files smallWorld()
{
    // The amounts depend on each other across files. newPlayer.json gives 500 currency and 3 wood:
    // one gown at 300 leaves 200, too little for a second, and the gate's 2 wood leave 1. The
    // level entries start at 0, 10 and 30 XP, while the crown and the tower name level 2 and the
    // Tower room level 3. Both loot tables hold a single entry, so a draw has no other item to
    // give. A raw string ends at the first closing bracket that is followed by a double quote, so
    // the JSON and XML must not contain that pair.
    return {
        {"Items/clothes.json",
         R"({"items": {"gown": {"type": "solanthe", "price": [{"itemId": "currency", "count": 300}]},
                          "suit": {"price": [{"itemId": "currency", "count": 2}], "outfitItems": [{"id": "trousers"}]},
                          "MHATCap": {"price": [{"itemId": "currency", "count": 1}]},
                          "crown": {"level": 2, "price": [{"itemId": "currency", "count": 1}]}}})"},
        {"baseCharLook.json", R"({"gender": "male", "male": {"itemList": [{"itemId": "curls", "itemType": "HAIR"}]},
                                                    "female": {"itemList": [{"itemId": "plait", "itemType": "HAIR"}]}})"},
        {"Items/equipment.json", R"({"items": {
            "axe": {"price": [{"itemId": "currency", "count": 40}]},
            "wood": {}, "nails": {}, "token": {"isItemSellable": false, "price": [{"itemId": "currency", "count": 1}]},
            "bread": {"consumable": true, "reward": [{"itemId": "energy", "count": 5}]},
            "energyHalf": {"isItemSellable": false, "price": [{"itemId": "hardCurrency", "count": 7}]}}})"},
        {"Items/buildings.json", R"({"items": {
            "bench": {"price": [{"itemId": "currency", "count": 100}], "upgrades": [[{"itemId": "wood", "count": 3}]], "roomCaps": [1],
                "miningOptions": [{"miningId": "nails", "lootTable": "craft_nails", "miningTime": {"seconds": 600},
                                   "recipePrice": [{"itemId": "currency", "count": 5}]},
                                  {"miningId": "flour", "buildings": ["mill"], "miningTime": {"seconds": 600}}]},
            "mill": {"price": [{"itemId": "currency", "count": 10}], "upgrades": [[], []],
                "miningOptions": [{"miningId": "1", "income": {"itemId": "currency", "count": 5}, "miningTime": {"seconds": 60}}]},
            "makeshift_trap": {"price": [{"itemId": "currency", "count": 10}], "upgrades": [[]], "harvestEnergyCost": 0,
                "miningOptions": [{"miningId": "1", "income": {"itemId": "currency", "count": 8}, "miningTime": {"seconds": 180}}]},
            "tower": {"level": 2, "price": [{"itemId": "currency", "count": 1}], "upgrades": [[]]},
            "shrine": {"quest": "q1", "price": [{"itemId": "currency", "count": 1}], "upgrades": [[]]},
            "organ": {"isItemSellable": false, "isItemReturnable": false, "upgrades": [[]]},
            "statue": {"isItemSellable": false, "upgrades": [[]]}}})"},
        {"hardCurrencyStore.json", R"({"stores": [{"storeId": "hardCurrency", "items": [
            {"productId": "splinters_20", "rewardId": "hardCurrency", "rewardCount": 20}]}]})"},
        {"userlevel.json", R"({"levels": [{"XP": 0, "maxEnergy": 20, "rewards": []},
            {"XP": 10, "maxEnergy": 22, "rewards": [{"itemId": "currency", "count": 50}]},
            {"XP": 30, "maxEnergy": 25, "rewards": [{"itemId": "hardCurrency", "count": 2}]}]})"},
        {"userSkills.json", R"({"skills": [{"skillId": "energy", "cost": 1, "gains": 2, "startValue": 20},
                                           {"skillId": "stamina", "cost": 1, "gains": 5, "startValue": 10}]})"},
        {"renewableItems.json", R"({"renewable_items": {"energy": {"renewSeconds": 300, "countPerRenew": 1},
                                                            "stamina": {"renewSeconds": 600, "countPerRenew": 2}}})"},
        {"incentivizedVideo.json",
         R"({"settings": {"enable": false}, "settings_googleHD": {"enable": true}, "campaigns": [
            {"name": "cinema", "enable": true, "trigger": "icon", "dayLimit": 2, "promotion": {"type": "TapJoy"},
                "reward": {"type": "ItemClient", "itemId": "wood", "amount": 2}},
            {"name": "offers", "enable": true, "trigger": "offerwall", "dayLimit": 1, "conditions": {"minLevel": 2},
                "promotion": {"type": "TapJoy"}, "reward": {"type": "ItemClient", "itemId": "wood", "amount": 10}},
            {"name": "faster", "enable": true, "trigger": "speedup", "dayLimit": 1, "promotion": {"type": "Mock"},
                "reward": {"type": "Speedup"}},
            {"name": "old", "enable": false, "trigger": "icon", "promotion": {"type": "Mock"},
                "reward": {"type": "Item", "itemId": "wood", "amount": 50}}]})"},
        {"newPlayer.json", R"({"items": {"currency": 500, "hardCurrency": 10, "wood": 3}, "storage": {"statue": 1}})"},
        {"rooms/rooms.xml", R"(<Rooms>
            <room name="Vesk_Bakery"><interactiveObjects>
              <object id="tree" steps="3" xp="4" lootTable="tree"><costs><item id="energy" count="2"/></costs></object>
              <object id="gate" steps="1" xp="1"><preconditions>
                <condition itemId="wood" count="2"/><condition itemId="axe" count="1" removePreconditionItems="0"/></preconditions></object>
              <object id="well" steps="2" resetTime="1" xp="1"><costs><item id="energy" count="1"/></costs></object>
              <object id="spring" steps="1" resetTime="1" xp="3"/>
              <object id="basket" steps="1" lootTable="tree"/>
              <object id="meadow" maxObjects="2" respawnTimeInHours="1"><locations>
                <location x="1" y="2" createType="flower"/><location x="5" y="6" createType="flower"/><location x="9" y="9" createType="flower"/>
              </locations></object>
            </interactiveObjects></room>
            <room name="Slnt_TrainStation" dependsQuest="q1"><interactiveObjects>
              <object id="luggage" steps="1" xp="1"><costs><item id="energy" count="1"/></costs></object>
            </interactiveObjects></room>
            <room name="Tower" minLevel="3"><interactiveObjects>
              <object id="stairs" steps="1" xp="1"><costs><item id="energy" count="1"/></costs></object>
            </interactiveObjects></room>
            <room name="Private" width="24" length="24" cellSize="6" openCells="1x1,2x1"><interactiveObjects>
              <object id="old_mill" type="mining" visualType="mill" dir="e" x="8" y="2"/>
              <object id="old_organ" type="mining" visualType="organ" dir="e" x="2" y="8"/></interactiveObjects><expansionCosts>
              <cell id="1x0"><cost itemId="currency" basePrice="100" costFactor="0.5"/></cell>
              <cell id="2x0"><cost itemId="currency" basePrice="100" costFactor="0.5"/></cell>
              <cell id="3x3"><cost itemId="currency" basePrice="1" costFactor="0"/></cell></expansionCosts></room></Rooms>)"},
        {"rooms/depletables.xml",
         R"(<Depletables><object id="flower" depletable_cat="meadow" steps="1" xp="2" depletable="1"/></Depletables>)"},
        {"io_loots.xml",
         R"(<LootTables><LootTable id="tree"><loot items="wood" lootChance="1" itemChance="100"/></LootTable>
            <LootTable id="craft_nails"><loot items="nails" lootChance="1" itemChance="100"/></LootTable></LootTables>)"},
        {"quests.xml", R"(<Quests><Quest id="q1"><Goals><Goal roomName="Vesk_Bakery">
              <Condition type="InteractiveObject" objectId="tree"><States><State when="onActive">
                <object steps="1"><costs/></object></State></States></Condition>
              <Condition type="OwnItems" itemId="wood" count="2" removeItem="true"/></Goal></Goals>
            <Rewards><Reward item="currency" count="30"/></Rewards></Quest>
          <Quest id="mills"><Goals><Goal><Condition type="HavePrivateRoomItem" buildingItemId="mill" count="2"/></Goal></Goals>
            <Rewards><Reward item="token" count="1"/></Rewards></Quest>
          <Quest id="lights"><Community prizeName="Fair" neededByAll="4"/><Goals><Goal><Condition type="StartCraft" objectType="bench"
              craftingOptionId="nails"/></Goal></Goals><Rewards><Reward item="token" count="2"/></Rewards></Quest>
          <Quest id="song"><States>
              <State when="onActive" roomName="Vesk_Bakery" objectId="gate"><object><preconditions/></object></State>
              <State when="onActive" roomName="Vesk_Bakery" objectId="spring"><object xp="7"/></State></States><Goals><Goal><Condition type="FinishBuilding" itemId="organ"/></Goal>
            <Goal><Condition type="InteractiveObject" objectId="gate"/></Goal></Goals></Quest></Quests>)"},
        {"chapters.json", R"({"Chapters": {"c_0": {"quests": ["q1"], "reward": [{"itemId": "token", "count": 1}]}}})"},
        {"dailyQuests.xml", R"(<Quests><Tier><Quest id="d1"><Goals><Goal roomName="Vesk_Bakery">
              <Condition type="InteractiveObject" objectId="basket"><States><State when="onActive">
                <object lootTable="" xp="1"/></State></States></Condition></Goal></Goals>
            <Rewards><Reward item="currency" count="5"/></Rewards></Quest></Tier></Quests>)"},
    };
}
