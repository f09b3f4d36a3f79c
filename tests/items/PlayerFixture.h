/*
 * Gives tests a logged-in player over a small set of content and a scripted server. The
 * constructor fills shared with the content files, a test or derived fixture may replace some of
 * them, and login() then starts the application and plays the server's reply. After that, count()
 * reads the inventory, changes holds its events and sent() shows what reached the server. Content,
 * savedQuests and starting counts have to be set before login(), because it is then that they are
 * read.
 */
#pragma once

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "link/ServerFixture.h"

// A player who is logged in, over small content and a server that the test plays.
class PlayerTest : public ServerTest, public rt::Owner {
protected:
    PlayerTest()
    {
        // "both" is defined here and again among the buildings, for tests of ids that clash.
        shared["Items/equipment.json"] = R"({"items": {
            "energy": {}, "currency": {}, "axe": {"name": "Axe"}, "both": {"name": "tool"}}})";
        shared["Items/buildings.json"] = R"({"items": {
            "mill": {"visualType": "mill", "upgrades": [[]]}, "both": {"name": "house"}}})";
        // One direction only; the others have no size of their own.
        shared["Items/itemsTiles.json"] = R"({"mill_e": {"w": 3, "l": 2}})";
        // Two kinds of offer: gems is sold for money and becomes an item, energyHalf is paid in
        // hardCurrency and doesn't.
        shared["hardCurrencyStore.json"] = R"({"stores": [
            {"storeId": "hardCurrency", "displayName": "Gems", "items": [
                {"productId": "gems", "rewardId": "hardCurrency", "rewardCount": 20, "payItemId": "EUR", "payAmount": 2,
                 "displayName": "Bag"}]},
            {"storeId": "renewableItems", "items": [
                {"productId": "energyHalf", "rewardId": "energy", "rewardCount": 50, "payItemId": "hardCurrency",
                 "payAmount": 7, "localCurrencyPayAmount": 0.99}]}]})";
        // Each XP is the total at which a level begins: 0 to 99 is level 1, 100 to 249 level 2,
        // and 250 or more the last.
        shared["userlevel.json"] = R"({"levels": [
            {"XP": 0, "maxEnergy": 50},
            {"XP": 100, "maxEnergy": 55, "rewards": [{"itemId": "axe", "count": 1}]},
            {"XP": 250, "maxEnergy": 60, "rewards": [{"itemId": "currency", "count": 30}]}]})";
        shared["userSkills.json"] = R"({"skills": [
            {"skillId": "energy", "cost": 3, "gains": 2, "startValue": 99},
            {"skillId": "stamina", "cost": 1, "gains": 5}]})";
        // Energy grows by 5 every 300 seconds until the skill's limit stops it.
        shared["renewableItems.json"] = R"({"renewable_items": {"energy": {"renewSeconds": 300, "countPerRenew": 5}}})";
    }

    // The counts are the inventory as the server has it. An item left out counts as 0.
    void login(const std::string& counts = R"({"energy": 20, "currency": 20, "XP": 0})")
    {
        start();
        std::vector<rt::Json> reply = {
            element("authentication", "login", rt::Json::object({{"username", "p1"}, {"token", "t"}})),
            element("inventory", "loadInventory", rt::Json::parse(counts)),
            element("userSkills", "loadSkills", rt::Json::parse(R"({"energy": 50, "stamina": 10})")),
            element("userStorage", "loadUserStorage", R"({"havePurchases": false})")};
        if (!savedQuests.isNull()) reply.push_back(element("quests", "loadQuests", savedQuests));
        // Set before the request, which is answered from it while the loop runs.
        replies["login.php"] = rt::Json::array(std::move(reply)).dump();
        game::Core::authentication()->requestLogin(game::AuthenticationManager::LOGIN_UNP, "p1", "secret");
        run(500);
        // Added after the reply has been handled, so the counts that come with the login don't
        // appear in changes.
        game::Core::inventory()->addEventListener(game::InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                  &PlayerTest::onCount);
    }

    static double count(const std::string& item) { return game::Core::inventory()->getItemCount(item); }

    // What the server got of a script, each with the value of one field.
    std::vector<std::string> sent(const std::string& script, const std::string& name) const
    {
        std::vector<std::string> values;
        // In the order of sending, one value for each call of the script, so the size of the list
        // is also the number of calls.
        for (const std::string& command : commands)
            if (command.starts_with(script)) values.push_back(field(command, name));
        return values;
    }

    rt::Json savedQuests;                                // comes with the login unless it is null
    std::vector<std::pair<std::string, double>> changes; // the inventory's events

private:
    // Keeps the events in order, repeated ones included.
    void onCount(game::ItemQuantityChanged& event) { changes.emplace_back(event.itemId(), event.itemCount()); }
};
