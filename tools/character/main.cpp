// Draws characters as the game does, so that they can be drawn and moved by looking at them.
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/Vantrel/AnimatedCharAbstract.h"
#include "game/Vantrel/CharacterFramework.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Download/ICacheManager.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/CommandLine.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Text.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"
#include "runtime/net/Http.h"

#include <iostream>
#include <set>

namespace {

const rt::CommandLineOption OPTIONS[] = {
    {"look", "NAME", "of world/content/npcs.json; without it, what new characters wear"},
    {"gender", "male|female", "of a new character"},
    {"wear", "TYPE=ID,...", "other clothes"},
    {"skin", "TONE", "skin tone, 12 digits"},
    {"animations", "A,B", "rows of the picture (WALK_DOWN,WALK_LEFT_DOWN,WALK_LEFT,WALK_LEFT_UP,WALK_UP)"},
    {"frames", "N", "pictures in a row (8)"},
    {"step", "N", "frames between them (3)"},
    {"scale", "N", "size (1.5; in rooms 0.75)"},
    {"device", "ID", "(google)"},
    {"over", "FILE", "picture to stand on"},
    {"out", "FILE", "PNG to write (character.png)"},
    {"world", "FOLDER", "what worldpack has made (build/world)"},
};

// Serves the content network's files from a folder.
class WorldFiles : public game::ILocalResourceManager {
public:
    // Files are looked up beneath this folder; run() passes the ASSETS1 folder of what worldpack
    // has made.
    explicit WorldFiles(rt::Path folder) : mFolder(std::move(folder)) {}
    std::optional<rt::Bytes> getResource(const std::string& key) const override
    {
        // Leading slashes go first, because joining a folder with an absolute path would drop the
        // folder: "/a/b.png" is read as a/b.png inside it. For a key made of slashes alone the
        // search finds nothing, and the clamp to the key's size keeps substr from throwing.
        return rt::readFile(mFolder / key.substr(std::min(key.find_first_not_of('/'), key.size())));
    }

private:
    rt::Path mFolder;
};

// What isn't there stays away.
class NoNetwork : public rt::Http {
public:
    void send(rt::HttpRequest request, const rt::Owner* owner, Done done, Progress) override
    {
        // The set lets each address be reported once, however often it is asked for. Addresses
        // ending in .zip are remembered too, but not printed.
        if (mMissing.insert(request.url).second && !request.url.ends_with(".zip"))
            std::cout << "missing: " << request.url << '\n';
        // The 404 is posted to the loop instead of being handed over here, so the callback runs
        // after send() has returned and not in the middle of the caller's work.
        rt::runtime().loop->post(owner, [done = std::move(done)] { done({404, nullptr, "missing"}); });
    }
    void ping(const std::string&) override {}
    int pending() const override { return 0; }

private:
    std::set<std::string> mMissing;
};

// The whole picture as one renderable: the floor as a quad, then the characters in list order, so
// later ones cover earlier ones. The renderer is given this object's address, so it has to live
// until the renderer is gone.
class Scene : public game::IHWRenderable {
public:
    Scene(int width, int height, const std::string& picture)
    {
        rt::BitmapData floor(width, height);
        floor.fillRect({0, 0, double(width), double(height)}, 0xCFE0A8, 1);
        // The picture is laid over the plain colour from the top left corner. When the file can't
        // be read, the plain colour stays as the floor.
        if (const auto file = rt::readFile(picture)) floor.draw(rt::BitmapData(rt::decodeImage(*file, picture)));
        mFloor = std::make_unique<game::RenderableSprite>(*floor.image());
    }
    void render() override
    {
        game::HardwareRoomDisplay& renderer = *game::HardwareRoomDisplay::instance();
        renderer.drawQuad(*renderer.programs().defaultProgram, *mFloor, {});
        for (const auto& character : characters) character->render();
    }
    void dispose() override {}

    std::vector<std::shared_ptr<game::CharacterView>> characters;

private:
    std::unique_ptr<game::RenderableSprite> mFloor;
};

// Builds the description that all views share. Without a name the whole of baseCharLook.json is
// the look; with one it is the entry of that name in npcs.json. Both come from world/content below
// the working directory, not from the --world folder.
game::CharacterDescription readLook(const rt::Settings& settings)
{
    const std::string name = settings.text("look");
    const std::string file = name.empty() ? "baseCharLook.json" : "npcs.json";
    const rt::Json content = rt::Json::parse(rt::readTextFile("world/content/" + file).value_or(""), file);
    const game::CharLookData look(name.empty() ? content : content[name]);
    // The look's own gender is the default, so --gender matters only when it differs from that.
    auto description = look.getCharDescByGender(settings.text("gender", look.gender()));
    if (!description) throw std::runtime_error("there is no look \"" + name + "\"");
    description->skinColor = settings.text("skin", description->skinColor);
    // Each entry is cut at its first equals sign: "A=12,B=7" changes item A to 12 and then B to 7.
    // Entries without an equals sign are skipped.
    for (const std::string& item : rt::split(settings.text("wear"), ",")) {
        const std::size_t equal = item.find('=');
        if (equal != std::string::npos) description->changeItem(item.substr(0, equal), item.substr(equal + 1));
    }
    return *description;
}

int run(int argc, char** argv)
{
    if (rt::asksForHelp(argc, argv)) {
        std::cout << "Usage: character [options]\n\n" << rt::describe(OPTIONS);
        return 0;
    }
    rt::checkCommandLine(argc, argv, OPTIONS);
    const rt::Settings settings = rt::Settings::read("", argc, argv);
    const auto animations =
        rt::split(settings.text("animations", "WALK_DOWN,WALK_LEFT_DOWN,WALK_LEFT,WALK_LEFT_UP,WALK_UP"), ",");
    const int frames = static_cast<int>(settings.number("frames", 8));
    // The step is counted in thirtieths of a second, so the default of 3 becomes 0.1, which is
    // what update() is given further down.
    const double scale = settings.number("scale", 1.5), step = settings.number("step", 3) / 30;
    const rt::Path world = settings.text("world", "build/world");

    // This clock moves only when wait() advances it, so the animation times don't depend on how
    // fast the machine is.
    rt::Runtime runtime(settings, std::make_unique<rt::SteppedClock>());
    // The device has to be set before the next lines, which use it for the name of the feature
    // file and for the scale factor.
    game::ConfigurationManager::setDevice(settings.text("device", "google"));
    game::EnableFeatures::setFastRenderFeatureVariables(
        rt::Json::parse(rt::readTextFile("world/content/EnableFeatures/EnableFeaturesRelease_" +
                                         game::ConfigurationManager::device() + ".json")
                            .value_or("{}")));
    // With a scale of 1.5 and a device factor of 1, a cell is 165 x 342 pixels, and 8 frames of 5
    // animations make a picture of 1320 x 1710.
    const double size = scale * game::ConfigurationManager::deviceScaleFactor();
    const int cellWidth = static_cast<int>(110 * size), cellHeight = static_cast<int>(228 * size);
    const int width = cellWidth * frames, height = cellHeight * static_cast<int>(animations.size());
    runtime.stage = std::make_shared<rt::Stage>(width, height);
    runtime.clips = std::make_shared<rt::ClipLibrary>(world / "package" / "symbols");
    runtime.http = std::make_shared<NoNetwork>();
    // The GL context has to exist before the 3D stage is asked for its own, and it has the size of
    // the finished picture.
    const rt::OffscreenGl gl(width, height);
    rt::GlStage3D stage3D(*runtime.loop);
    stage3D.requestContext3D();
    // Runs what the request has put into the loop, before context3D() is dereferenced below.
    runtime.loop->runDue();
    game::HardwareRoomDisplay::setInstance(std::make_unique<game::HardwareRoomDisplay>());
    game::HardwareRoomDisplay& renderer = *game::HardwareRoomDisplay::instance();
    renderer.setContex3D(*runtime.stage, *stage3D.context3D());
    game::DownloadManager& downloads = *game::DownloadManager::instance();
    downloads.setLocalResourceManager(std::make_shared<WorldFiles>(world / "cdn" / "Resources" / "ASSETS1"));
    game::CharacterFramework::init();

    // Advances the clock by 50 ms at a time and runs what is due. After each advance it stays
    // until no work is pending, however long that really takes, so slow loading uses up no clock
    // time. wait(500) makes ten such advances.
    const auto wait = [&](double ms) {
        for (double i = 0; i < ms; i += 50) {
            static_cast<rt::SteppedClock&>(*runtime.clock).advance(50);
            runtime.loop->runDue();
            while (runtime.loop->pendingWork() > 0) {
                runtime.loop->waitForPost(1000);
                runtime.loop->runDue();
            }
        }
    };
    const game::CharacterDescription look = readLook(settings);
    Scene scene(width, height, settings.text("over"));
    for (std::size_t row = 0; row < animations.size(); ++row) {
        for (int column = 0; column < frames; ++column) {
            const auto view = std::make_shared<game::CharacterView>("", scale);
            view->setDesc(look, animations[row]);
            // Views stand in the middle of their column and at 94% of their row's height. In cells
            // of 165 x 342 the first one is at 82.5, 321.48.
            view->setPosition((column + 0.5) * cellWidth, (static_cast<double>(row) + 0.94) * cellHeight);
            scene.characters.push_back(view);
        }
    }
    wait(500);
    // Twenty rounds at time 0: each lets the loop work for 400 ms of clock time, so that what one
    // update has started can be finished before the next.
    for (int round = 0; round < 20; ++round) {
        for (const auto& view : scene.characters) view->character()->update(0);
        wait(400);
    }
    for (std::size_t i = 0; i < scene.characters.size(); ++i) {
        game::CharacterView& view = *scene.characters[i];
        // Views were added row by row, so dividing the index by the row length gives the row and
        // the remainder gives the column. With 8 frames, view 10 is in row 1, column 2.
        view.setAnimation(animations[i / static_cast<std::size_t>(frames)]);
        view.character()->update(0);
    }
    wait(2000);
    // Each column shows a later moment: column 2 with a step of 0.1 is drawn at 0.2001. The small
    // addition keeps a time on the border between two frames from being rounded into the earlier
    // one.
    for (std::size_t i = 0; i < scene.characters.size(); ++i)
        scene.characters[i]->character()->update(static_cast<double>(i % static_cast<std::size_t>(frames)) * step +
                                                 1e-4);
    renderer.ScreenObjects().addObjectToLayer(&scene);
    renderer.render();
    const std::string out = settings.text("out", "character.png");
    // The pixels are read back from the context after render(), so this can't move ahead of it.
    if (!rt::replaceFile(out, rt::encodePng(renderer.context3D()->readPresented())))
        throw std::runtime_error(out + ": can't be written");
    std::cout << out << ": " << width << " x " << height << '\n';

    // The views and the global instances are released while the runtime, the GL context and the 3D
    // stage, which are locals of this function, still exist. Left alone, the instances would
    // outlive them.
    scene.characters.clear();
    game::CharacterFramework::reset();
    game::HardwareRoomDisplay::setInstance(nullptr);
    game::DownloadManager::reset();
    return 0;
}

} // namespace

int main(int argc, char** argv)
{
    try {
        return run(argc, argv);
    } catch (const std::exception& error) {
        std::cerr << "character: " << error.what() << '\n';
        return 1;
    }
}
