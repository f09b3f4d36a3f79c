/*
 * Prepares all that a character needs to be loaded and drawn without a network. The constructor
 * first lays configuration, meshes and animations into the fake server, then gets a graphics
 * context and hands it to the renderer, so a derived test finds everything in place. Framework and
 * renderer are global, so the destructor clears them for the next test. The regular shapes and
 * movements let tests work out the expected pixels or frames by hand.
 */
#pragma once

#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Renderer/HWRD2.h"
#include "game/Vantrel/CharacterFramework.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/utils/EnableFeatures.h"
#include "items/PlayerFixture.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"
#include "worldpack/CharacterFiles.h"

// Characters of a head, a shirt and a tool, each a plain square, with animations of ten frames.
class CharactersTest : public PlayerTest {
protected:
    static constexpr int SIDE = 256;
    static constexpr std::uint32_t RED = 0xFF0000, BLUE = 0x0000FF, FLOOR = 0xFFFFFF;

    CharactersTest()
    {
        game::ConfigurationManager::setDevice("google");
        runtime.clips = std::make_shared<rt::ClipLibrary>(folder / "package" / "symbols");
        http->bodies["Vantrel/config.js"] = bytes(R"({
            "Settings": {"CharacterTypes": ["M", "F"], "CharOffset": {"M": -10},
                "DefaultItems": {"M": [{"type": "HEAD", "value": "round"}, {"type": "SHIRT", "value": "plain"}], "F": []}},
            "Items": {
                "HEAD": {"Bip01 Head": {"meshType": "bitmapMesh", "SupportedCompositeItems": []}},
                "SHIRT": {"Bip01 Spine": {"meshType": "skinnedMesh", "SupportedCompositeItems": []}},
                "HAND": {"Bip01 Prop": {"meshType": "bitmapMesh", "SupportedCompositeItems": []}}},
            "MirrorAnimations": {"WALK_RIGHT": "WALK_LEFT"}})");
        for (const std::string body : {"M", "F"}) {
            // The names are built from item type, body, item and joint, as in "HEAD_M_round_Bip01
            // Head". The tool's item name itself begins with the body, which gives
            // "HAND_M_MHANDAx_Bip01 Prop".
            serveMesh("HEAD_" + body + "_round_Bip01 Head", RED);
            serveMesh("SHIRT_" + body + "_plain_Bip01 Spine", BLUE);
            serveMesh("HAND_" + body + "_" + body + "HANDAx_Bip01 Prop", 0x00FF00);
            // WALK_RIGHT has no file of its own, since the configuration above derives it from
            // WALK_LEFT.
            for (const char* animation : {"WALK_LEFT", "IDLE_LEFT_DOWN", "CHOPTREE_LEFT_DOWN"})
                http->bodies["Vantrel/Embed/" + body + "_" + animation + ".amf"] =
                    std::make_shared<const rt::Bytes>(worldpack::makeCharacterAnimation(joints()));
        }
        // The context is delivered by way of the loop, so run has to come between the request and
        // its use below.
        stage3D.requestContext3D();
        run();
        game::HardwareRoomDisplay::setInstance(std::make_unique<game::HardwareRoomDisplay>());
        renderer().setContex3D(*stage, *stage3D.context3D());
    }
    ~CharactersTest() override
    {
        game::CharacterFramework::reset();
        game::HardwareRoomDisplay::setInstance(nullptr);
    }

    static rt::SharedBytes bytes(std::string_view text) { return std::make_shared<const rt::Bytes>(rt::toBytes(text)); }
    game::HardwareRoomDisplay& renderer() { return *game::HardwareRoomDisplay::instance(); }

    // A square of 20 pixels around the joint, half of it skin.
    void serveMesh(const std::string& name, std::uint32_t rgb)
    {
        // The square covers 65 to 85 in a picture of 150, so its middle is at 75, the middle of
        // the picture. The shirt's corners at -75 and 75 put that point on the joint.
        rt::BitmapData picture(150, 150), skin(150, 150);
        picture.fillRect({65, 65, 20, 20}, rgb, 1);
        skin.fillRect({65, 65, 20, 20}, 0, 1);
        http->bodies["Vantrel/CORE/" + name + "_etc.amf"] = std::make_shared<const rt::Bytes>(
            worldpack::makeAtlas({{worldpack::MeshPicture::picture, 0, 0, *picture.image()},
                                  {worldpack::MeshPicture::skinMask, 0, 0, *skin.image()}}));
    }
    // The head stands still at -30, -50; the shirt moves down by a pixel a frame.
    static worldpack::Joints joints()
    {
        worldpack::Joints joints;
        joints["Bip01 Spine"].uv = {0, 0, 1, 0, 0, 1, 1, 1};
        // Two triangles that share the edge between corners 1 and 2 make up the rectangle.
        joints["Bip01 Spine"].triangles = {0, 1, 2, 2, 1, 3};
        for (int frame = 0; frame < 10; ++frame) {
            const double y = frame;
            // The first number is the place in the drawing order: the shirt has 1, the head 2 and
            // the tool 3, so they are drawn in this order from back to front.
            joints["Bip01 Head"].frames.push_back({2, 0, 0, 0, -30, -50});
            joints["Bip01 Prop"].frames.push_back({3, 0, 0, 0, -30, 20});
            joints["Bip01 Spine"].frames.push_back(
                {.order = 1, .vertices = {-75, y - 75, 75, y - 75, -75, y + 75, 75, y + 75}});
        }
        return joints;
    }

    // What was asked of the content network, by the end of the address.
    long requested(const std::string& end) const
    {
        // Repeated requests count again, so a test can tell a second fetch from a single one.
        return std::ranges::count_if(http->requests, [&](const auto& request) { return request.url.ends_with(end); });
    }

    // Declared before stage3D, so the OpenGL context exists when that is built and outlives it
    // when the members are destroyed in reverse.
    rt::OffscreenGl gl{SIDE, SIDE};
    rt::GlStage3D stage3D{*runtime.loop};
    std::shared_ptr<rt::Stage> stage = std::make_shared<rt::Stage>(SIDE, SIDE);
};
