/*
 * Checks what Configuration makes of one small JSON wardrobe: which meshes belong to a list of
 * worn items, which defaults are added, which animation is mirrored and what has to be downloaded.
 * The tests share one parsed configuration and just ask it questions; no character is drawn and
 * nothing is loaded.
 */
#include "game/Vantrel/Data/Configuration.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;

namespace {

// Parsed at the first call and then kept for the other tests, which get it as const and so can't
// disturb each other.
const Configuration& wardrobe()
{
    static Configuration configuration;
    if (!configuration.isReady())
        configuration.parse(R"({
            "Settings": {"CharacterTypes": ["F"], "CharOffset": {"F": -7},
                "DefaultItems": {"F": [{"type": "SHIRT", "value": "vest"}, {"type": "SHOES", "value": "boots"}]}},
            "Items": {
                "SHIRT": {"Spine": {"meshType": "skinnedMesh", "SupportedCompositeItems": [
                    {"ItemType": "COAT", "ReplaceMainMeshIfCompositeIsUsed": true}, {"ItemType": "SCARF"}]}},
                "SHOES": {"xmlOverride": "SOCKS", "Foot": {"meshType": "bitmapMesh", "SupportedCompositeItems": []}}},
            "MirrorAnimations": {"WALK_RIGHT": "WALK_LEFT"}})",
                            "test");
    return configuration;
}

} // namespace

TEST(ConfigurationTest, WhatIsWornOverSomethingCoversOrReplacesIt)
{
    struct Case {
        std::vector<ItemEntry> worn;
        std::string mesh, over;
    };
    const ItemEntry vest{"vest", "SHIRT"}, coat{"fur", "COAT"}, noCoat{"", "COAT"}, scarf{"red", "SCARF"};
    // The coat has the flag for replacing, so its mesh takes the place of the vest's; the scarf
    // has none and is laid over it. With both worn the coat wins, even if the scarf comes first in
    // the list. A coat without a name counts as not worn and leaves the scarf its place.
    for (const Case& c : {Case{{vest}, "SHIRT_F_vest_Spine", ""}, Case{{vest, coat}, "COAT_F_fur_Spine", ""},
                          Case{{vest, scarf}, "SHIRT_F_vest_Spine", "SCARF_F_red_Spine"},
                          Case{{scarf, vest, coat}, "COAT_F_fur_Spine", ""},
                          Case{{vest, noCoat, scarf}, "SHIRT_F_vest_Spine", "SCARF_F_red_Spine"}}) {
        const std::vector<MeshEntry> meshes = wardrobe().itemListToMeshList(c.worn, "F");
        ASSERT_EQ(meshes.size(), 1U);
        EXPECT_EQ(meshes[0].meshName, c.mesh);
        EXPECT_EQ(meshes[0].compositeItem, c.over);
        // Item and XML name stay those of the vest, even where the coat's mesh is shown.
        EXPECT_EQ(meshes[0].itemName, "vest");
        EXPECT_EQ(meshes[0].meshXmlName, "SHIRT_F_Spine");
    }
    // The xmlOverride takes the place of the item type: SOCKS_F_Foot, not SHOES_F_Foot.
    EXPECT_EQ(wardrobe().itemListToMeshList({{"boots", "SHOES"}}, "F")[0].meshXmlName, "SOCKS_F_Foot");
    EXPECT_THAT(wardrobe().itemListToMeshList({{"cup", "TEA"}}, "F"), IsEmpty());
}

TEST(ConfigurationTest, KnowsDefaultsMirrorImagesAndWhatToDownload)
{
    std::vector<ItemEntry> worn{{"socks", "SHOES"}};
    wardrobe().addDefaultItemsIfMissing(worn, "F");
    // The socks already fill SHOES, so the default boots stay away; SHIRT was missing, and the
    // vest is added at the end.
    EXPECT_THAT(worn, ElementsAre(Field(&ItemEntry::itemName, "socks"), Field(&ItemEntry::itemName, "vest")));
    EXPECT_EQ(wardrobe().getMirrorAnimationSource("WALK_RIGHT"), "WALK_LEFT");
    EXPECT_EQ(wardrobe().getMirrorAnimationSource("WALK_UP"), "WALK_UP");
    EXPECT_EQ(wardrobe().getCharOffset("F"), -7);
    EXPECT_EQ(wardrobe().getCharOffset("M"), 0);
    // SCARF has no entry of its own under Items; its joint comes from the SHIRT entry that
    // supports it.
    EXPECT_THAT(wardrobe().itemListToDownloadList("SCARF", "red", "F"), ElementsAre("SCARF_F_red_Spine"));
    Configuration empty;
    EXPECT_ANY_THROW(empty.parse("{}", "empty"));
    EXPECT_FALSE(empty.isReady());
}
