/*
 * Checks how a character's look is parsed, changed, saved and fetched. The fixture supplies shared
 * files and server replies as strings, and global events and CHARACTER_LOOK_READY both land in one
 * list, heard, so a test can assert what was told and in which order. The first two tests work on
 * descriptions alone. The others go through the manager that Core hands out, so it has to exist
 * first, and run() lets pending work happen before results are checked.
 */
#include "game/Application/AppKernel.h"
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/CharacterCustomization/Events/CharacterCustomizationEvents.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/utils/GlobalEvents.h"
#include "items/PlayerFixture.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Hair has no itemColor, which is read as 0, while the trousers carry 5. The male side is present
// with an empty list, which is not the same as a side that is left out.
constexpr const char* LOOK = R"({"gender": "female", "female": {"skinColor": "7FF7FF7FF7FF", "itemList": [
    {"itemId": "bob", "itemType": "HAIR"}, {"itemId": "jeans", "itemType": "PANTS", "itemColor": 5}]},
    "male": {"itemList": []}})";

class LookTest : public PlayerTest {
protected:
    LookTest()
    {
        // Set in the constructor, so that the files are in place before a test logs in.
        shared["baseCharLook.json"] = LOOK;
        shared["npcs.json"] = R"({"F_Oda": {"gender": "female"}})";
        // The cap names no type and is listed under DEFAULT. The gown names one and is listed
        // under it for women.
        shared["Items/clothes.json"] = R"({"items": {"cap": {"isMaleItem": true}, "gown": {"type": "solanthe"}}})";
        for (const char* type : {CharacterCustomizationController::CHAR_LOOK_CHANGE_EVENT,
                                 CharacterCustomizationController::CHAR_CREATED_EVENT})
            GlobalEvents::listen(type, &owner, [this](rt::Event& event) { heard.push_back(event.type()); });
    }
    // manager() dereferences what Core returns, so this can't be done in the constructor; the
    // tests call it after login().
    void listen()
    {
        manager().addEventListener(CharacterCustomizationEvents::CHARACTER_LOOK_READY, this, &LookTest::onReady);
        controller.init();
    }
    static CharacterCustomizationManager& manager() { return *Core::characterCustomization(); }
    void onReady(CharacterLookReadyEvent& event) { heard.push_back(event.userName + " " + event.charName); }

    CharacterCustomizationController controller;
    std::vector<std::string> heard;
};

// Flattens each item to type, id and colour, such as "PANTS jeans 5". List order is kept, so
// ElementsAre checks the order of the items as well.
std::vector<std::string> worn(const CharacterDescription& description)
{
    std::vector<std::string> items;
    for (const ItemDescription& item : description.itemList())
        items.push_back(item.itemType + " " + item.itemId + " " + std::to_string(item.itemColor));
    return items;
}

} // namespace

TEST(CharacterDescriptionTest, AHatIsWornOverTheHairAndGoesWhenHairIsChosen)
{
    CharacterDescription description = *CharLookData{std::string(LOOK)}.description();
    description.changeItem("HAT", "bowler");
    EXPECT_THAT(worn(description), ElementsAre("HAIR bob 0", "PANTS jeans 5", "HAT bowler 0"));
    // The hair chosen here is the one already worn. The choice alone takes the hat off, not a
    // change of id.
    description.changeItem("HAIR", "bob");
    EXPECT_THAT(worn(description), ElementsAre("HAIR bob 0", "PANTS jeans 5"));
}

TEST(CharacterDescriptionTest, ADressAndTrousersTakeEachOtherOff)
{
    const CharLookData look{std::string(LOOK)};
    CharacterDescription description = *look.description();
    description.changeItem("DRESS", "gown");
    // The trousers' entry is not dropped for the dress: it gets a substitute id and keeps its
    // place and its colour 5.
    EXPECT_THAT(worn(description), ElementsAre("HAIR bob 0", "PANTS FPShaggy 5", "DRESS gown 0"));
    // New trousers take over the colour 5 of that entry, and the dress is removed entirely.
    description.changeItem("PANTS", "slacks");
    EXPECT_THAT(worn(description), ElementsAre("HAIR bob 0", "PANTS slacks 5"));
    description.changeItem("HAIR", "");
    description.removeItem("PANTS");
    EXPECT_THAT(worn(description), ElementsAre("HAIR bob 0"));
    EXPECT_EQ(worn(*look.description()).size(), 2U); // a value of its own
    EXPECT_FALSE(look.getCharDescByGender("other"));
    // Empty text gives a look without a description, whereas text that breaks off within the JSON
    // throws.
    EXPECT_FALSE(CharLookData(std::string()).description());
    EXPECT_ANY_THROW(CharLookData(std::string("{")));
}

TEST_F(LookTest, TheFirstSaveMakesTheCharacter)
{
    login();
    listen();
    EXPECT_FALSE(controller.characterExists());
    // There is no look of the player's own yet, but the controller can still hand out descriptions
    // to start from, as the next steps show.
    EXPECT_EQ(manager().localCharacterLook(), nullptr);
    EXPECT_EQ(controller.getClothingItems("DEFAULT", "male").size(), 1U);
    EXPECT_EQ(controller.getClothingItems("solanthe", "female").size(), 1U);

    CharacterDescription female = controller.getCharacterLookByGender("female");
    const CharacterDescription male = controller.getCharacterLookByGender("male");
    // The umlaut, ampersand and plus sign would be changed or split the field if the request were
    // encoded carelessly. They must come back unaltered from what was sent.
    female.changeItem("HAIR", "ö&+ bun");
    controller.saveCharacter("Zoé & Co", "female", male, female);
    run();
    EXPECT_THAT(heard, ElementsAre("CHAR_LOOK_CHANGE_EVENT", "CHAR_CREATED_EVENT"));
    // A second save reports a changed look only; CHAR_CREATED_EVENT belongs to the first one.
    controller.saveCharacter("Zoé & Co", "female", male, female);
    run();
    EXPECT_THAT(heard, ElementsAre("CHAR_LOOK_CHANGE_EVENT", "CHAR_CREATED_EVENT", "CHAR_LOOK_CHANGE_EVENT"));

    ASSERT_EQ(sent("characterLook.php", "charname").size(), 2U);
    EXPECT_EQ(sent("characterLook.php", "charname")[0], "Zoé & Co");
    const CharLookData saved(sent("characterLook.php", "charLook")[0]);
    EXPECT_EQ(saved.description()->getItemIdForType("HAIR"), "ö&+ bun");
    EXPECT_EQ(manager().localCharacterName(), "Zoé & Co");
}

TEST_F(LookTest, LooksOfOthersAreAskedForOnce)
{
    login();
    listen();
    // The costume is a string that holds JSON itself, so the look is parsed a second time out of
    // the reply.
    replies["characterLook.php"] =
        rt::Json::array({element("characterCustomization", "loadCharacter",
                                 rt::Json::object({{"username", "p2"}, {"characterName", "Ida"}, {"costume", LOOK}}))})
            .dump();
    manager().requestCharacterLook("p2");
    run(100);
    EXPECT_THAT(heard, ElementsAre("p2 Ida"));
    // The look is held by now, so no second request goes out, yet the listener is still told, once
    // run() has let the event through.
    manager().requestCharacterLook("p2");
    EXPECT_EQ(heard.size(), 1U); // never within the call
    run();
    EXPECT_THAT(heard, ElementsAre("p2 Ida", "p2 Ida"));
    EXPECT_EQ(sent("characterLook.php", "requestedUserName").size(), 1U);

    // The @NPC@ prefix is not part of the key in npcs.json. An unknown name gives a null value
    // instead of an exception.
    EXPECT_EQ(manager().getNPCLook("@NPC@F_Oda")["gender"].asText(), "female");
    EXPECT_TRUE(manager().getNPCLook("@NPC@F_Nobody").isNull());
}

// It would be overwritten by a new one.
TEST_F(LookTest, ALookThatCantBeReadStopsTheStart)
{
    // One reply carries both the successful login and a costume that is not valid JSON, so the
    // failure comes from the look and not from the login.
    replies["login.php"] = rt::Json::array({element("authentication", "login", rt::Json::object({{"username", "p1"}})),
                                            element("characterCustomization", "loadCharacter",
                                                    rt::Json::object({{"username", "p1"}, {"costume", "{damaged"}}))})
                               .dump();
    start();
    Core::authentication()->requestLogin(AuthenticationManager::LOGIN_UNP, "p1", "secret");
    run(2000);
    EXPECT_THAT(errors, testing::Contains("GENERIC_ERROR"));
    EXPECT_FALSE(manager().isReady());
}

TEST_F(LookTest, WhatALookDoesntSayComesFromTheFirstOne)
{
    replies["characterLook.php"] = "[]";
    login();
    // The saved look has a male side without items and no female side at all.
    manager().requestSaveCharacter(
        "Ida", std::make_shared<const CharLookData>(std::string(R"({"gender": "male", "male": {"itemList": []}})")));
    listen();
    EXPECT_TRUE(controller.characterExists());
    // An empty list counts as said, so the man wears nothing. The missing female side is filled
    // from baseCharLook.json, whose hair is bob.
    EXPECT_THAT(worn(controller.getCharacterLookByGender("male")), IsEmpty());
    EXPECT_EQ(controller.getCharacterLookByGender("female").getItemIdForType("HAIR"), "bob");
}
