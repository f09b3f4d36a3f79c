#pragma once

#include "game/Call.h"

namespace server {

// Commands are under way for a while: what the game starts began a little earlier.
constexpr double TRANSIT_MS = 5000;

struct CommandEntry {
    const char* script;
    const char* action; // value of "action" or "request"
    void (*run)(Call&);
    bool needsLogin = true;
};

// Null when there is no such command.
const CommandEntry* findCommand(const std::string& script, const Parameters& parameters);

namespace commands {

void getServerConfig(Call& call);
void login(Call& call);
void registerPlayer(Call& call);
void setEmail(Call& call);
void getTimestamp(Call& call);
void renewToken(Call& call);
void saveUserData(Call& call);

void updateItemCount(Call& call);
void levelUp(Call& call);
void spendPoint(Call& call);
void requestRenew(Call& call);
void processPurchase(Call& call);
void buyItem(Call& call);
void useConsumable(Call& call);

void getRoomData(Call& call);
void getRoomObject(Call& call);
void getInteractiveObjects(Call& call);
void getPrivateRoomObjects(Call& call);
void setDepletablesCreationData(Call& call);
void uncoverCell(Call& call);

void interact(Call& call);

void addBuilding(Call& call);
void addFromStorage(Call& call);
void moveBuilding(Call& call);
void moveToStorage(Call& call);
void sellBuilding(Call& call);
void upgradeBuilding(Call& call);
void startProduction(Call& call);
void harvest(Call& call);
void speedUp(Call& call);
void videoSpeedUp(Call& call);
void getRoomDecorations(Call& call);

void activateQuest(Call& call);
void saveCondition(Call& call);
void completeCondition(Call& call);
void completeQuest(Call& call);
void requestQuests(Call& call);

void saveCharacter(Call& call);
void getCharacterLook(Call& call);

void creditDemo(Call& call);
void getPromotions(Call& call);
void redeemCode(Call& call);
void nothingToDo(Call& call);

} // namespace commands

constexpr double DAY_MS = 24 * 3600e3;

// A room without gloom is one cell, which is open.
constexpr const char* WHOLE_ROOM = "";
std::vector<std::string> openCells(const Player& owner, const Room& room);
std::string cellOf(const Room& room, const FoundBuilding& found); // that it waits under
// What waited there belongs to the player now. Gives the ids of the buildings.
std::vector<std::string> uncover(Player& player, const Room& room, const std::string& cell);

// The game registers a device under the name "UUID", and the server chooses the account's.
bool isDevice(const std::string& name);

// What earlier editions of the world have left in a player's state.
void bringUpToDate(Call& call);
std::string presentName(std::string clothing); // some hats were hair once

bool isUnlocked(const Call& call, const std::string& room);      // as the map says
bool isGoodId(const std::string& id);                            // of something that the game has made
bool isFacing(const std::string& text);                          // one of the four directions
bool isFoundInTheHouse(const Call& call, const std::string& id); // a building under the safehouse's fog
// Drops what the world no longer knows, and waits longer than its rules say.
void tidyRooms(const World& world, Player& player, double now);
// When a building can be emptied.
double operationEnds(const Player& owner, const Building& building);
// Sends the state of buildings that the game didn't ask for: of news to it.
void tellBuildings(Call& call, const std::vector<std::string>& ids);
void tellSafehouse(Call& call);

// Whether the quest can be worked at, and whether it changes an object in this way now.
bool isOpen(const Call& call, const Quest& quest);
bool isInForce(const Call& call, const std::string& questState);
// Remembers what conditions have been met by what the player has at this moment.
void notePossessions(Call& call);
bool isFulfilled(const Quest::Condition& condition, const ConditionState& state);
void forgetDailyQuests(Call& call); // of the days before
// Once all players together are done, each who has helped can complete the quest after the next login.
void endCommunityWork(Call& call);

// Renewable items grow by whole intervals, online or not, and never beyond their maximum.
void renewItemsAtLogin(Call& call);
void limitRefills(Call& call); // time in which an item was full brings nothing later

// Elements of the player's state, as the login sends them.
rt::Json questState(const Call& call);
rt::Json characterState(const Player& player);
void payForTutorialTrap(Call& call); // for who has spent the money before the tutorial asks for it
// Takes over the levels that the game has claimed, once the experience counted here allows it.
void settleLevels(Call& call);
// Takes one of the rewards of that type that today's advertisements still offer. The signature is made
// of a time that this server gave the player; each counts once. No item: a free speed-up.
bool takeAdvertisement(Call& call, const std::string& type, const ItemCount& reward, const std::string& signature);

} // namespace server
