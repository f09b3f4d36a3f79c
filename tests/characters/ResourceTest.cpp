/*
 * Checks how atlases are requested, shared, given up and loaded again. Each ResourceRequester
 * registers what it wants with the common manager, which fetches through the fixture's http and
 * drops an unwanted atlas only some time after its release. Calls to run() let that time pass, so
 * their length decides whether a fetch or a sweep has happened.
 */
#include "CharactersFixture.h"

#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Vantrel/CoreInternalResourceWrapper.h"
#include "game/Vantrel/ResourceManager.h"
#include "game/Vantrel/ResourceRequester.h"
#include "game/utils/GlobalEvents.h"

using namespace game;

namespace {

class ResourceTest : public CharactersTest {
protected:
    static constexpr const char* HEAD = "HEAD_M_round_Bip01 Head";
    ResourceTest() { CharacterFramework::init(); }
    CoreResourceManager& manager() { return *ResourceManager::getManager(); }
    // The space in the name may be asked for encoded or as it is, so both spellings are added up.
    long headRequests() const
    {
        return requested("HEAD_M_round_Bip01%20Head_etc.amf") + requested("HEAD_M_round_Bip01 Head_etc.amf");
    }
};

} // namespace

TEST_F(ResourceTest, AnAtlasIsFetchedOnceAndKeptWhileItIsWanted)
{
    ResourceRequester first, second;
    first.requestResource(HEAD);
    first.requestResource(HEAD);
    second.requestResource(HEAD);
    run(500);
    EXPECT_TRUE(manager().isResourceAvailable(HEAD));
    EXPECT_EQ(headRequests(), 1);

    // The first requester asked twice, and releaseAll() gives up both; a claim left behind would
    // keep the atlas alive at the end.
    first.releaseAll();
    second.releaseResource(HEAD);
    second.requestResource(HEAD); // taken back before anybody swept
    // The same wait removes the atlas further down, so its survival here is due to the renewed
    // request.
    run(1500);
    EXPECT_TRUE(manager().getResource(HEAD));
    EXPECT_EQ(headRequests(), 1);
    second.releaseResource(HEAD);
    // Giving up what is no longer held throws.
    EXPECT_ANY_THROW(second.releaseResource(HEAD));
    run(1500);
    EXPECT_FALSE(manager().getResource(HEAD));
}

TEST_F(ResourceTest, NobodyWaitsForWhatCantBeHad)
{
    http->bodies["HEAD_M_broken_etc.amf"] = bytes("no atlas");
    ResourceRequester requester;
    requester.requestResource("HEAD_M_missing");
    requester.requestResource("HEAD_M_broken");
    run(30'000);
    // Available means here that waiting is over, not that there is a usable atlas.
    EXPECT_TRUE(manager().isResourceAvailable("HEAD_M_missing"));
    EXPECT_TRUE(manager().isResourceAvailable("HEAD_M_broken"));
}

TEST_F(ResourceTest, WhatCameDamagedIsAskedForAgain)
{
    // Puts damaged bytes in place and keeps the good ones for later.
    const auto good = std::exchange(http->bodies["Vantrel/CORE/HEAD_M_round_Bip01 Head_etc.amf"], bytes("no atlas"));
    ResourceRequester first, second;
    // Lets time pass before looking, and counts both a missing atlas and one marked as failed.
    const auto fails = [&] {
        run(500);
        const CoreInternalResourceWrapper* atlas = manager().getResource(HEAD);
        return !atlas || atlas->isFailed();
    };
    first.requestResource(HEAD);
    EXPECT_TRUE(fails());
    second.requestResource(HEAD);
    EXPECT_TRUE(fails());
    http->bodies["Vantrel/CORE/HEAD_M_round_Bip01 Head_etc.amf"] = good;
    EXPECT_TRUE(fails()) << "nobody has asked";
    // Good bytes on the server change nothing by themselves; the loaded room is what sets off
    // another fetch.
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_LOADED, nullptr));
    EXPECT_FALSE(fails());
}

TEST_F(ResourceTest, QualityAndPlatformChooseTheFile)
{
    // The quality HD selects another folder, and the platform decides whether the name ends in
    // _etc.
    for (const auto& [quality, platform, file] :
         {std::tuple("", "android", "CORE/HAT_etc.amf"), std::tuple("HD", "android", "CORE.HD/HAT_etc.amf"),
          std::tuple("HD", "ios", "CORE.HD/HAT.amf")}) {
        CoreResourceManager one(quality);
        one.setPlatform(platform);
        one.requestResource("HAT");
        run(500);
        EXPECT_GT(requested(std::string("Vantrel/") + file), 0) << file;
    }
}

TEST_F(ResourceTest, AtlasesComeBackIntoANewContext)
{
    ResourceRequester requester;
    requester.requestResource(HEAD);
    run(500);
    stage3D.loseContext();
    run();
    // The requester keeps its claim through the loss of the context. The atlas counts as
    // unavailable at first and is back after a while without a new request.
    renderer().setContex3D(*stage, *stage3D.context3D());
    EXPECT_FALSE(manager().isResourceAvailable(HEAD));
    run(500);
    EXPECT_TRUE(manager().isResourceAvailable(HEAD)); // it is still wanted
}
