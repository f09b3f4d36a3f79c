#pragma once

#include "game/Call.h"

namespace server {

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
void completeInteract(Call& call);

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
void redeemCode(Call& call);
void nothingToDo(Call& call);

} // namespace commands

// Elements of the player's state, as the login sends them.
rt::Json questState(const Call& call);
rt::Json characterState(const Player& player);
// Takes over the levels that the game has claimed, once the experience counted here allows it.
void settleLevels(Call& call);
// Whether an advertisement's reward is signed with a time that this server gave the player; a time counts once.
bool spendSignature(Call& call, const std::string& signature);

} // namespace server
