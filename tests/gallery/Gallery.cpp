/*
 * Runs the game's symbols and windows without a network or a visible window, saves a picture of
 * each and collects what doesn't fit. The constructor builds a runtime with a stepped clock, a
 * folder in place of the content network and an offscreen window, then sets up the game's global
 * managers. show opens a clip as a modal window, pass moves time on, and take saves the screen.
 * Text checks, size checks and uncaught errors all end up in mFaults. The destructor resets global
 * managers, so the next device can set up its own.
 */
#include "Gallery.h"

#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/MapComp/IMap.h"
#include "game/Components/MapComp/MapUI.h"
#include "game/Components/PreloaderComp/SplashScreen.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/Renderer/HWRD2.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"
#include "runtime/events/UncaughtErrors.h"
#include "runtime/net/Http.h"
#include "runtime/window/MakeRuntime.h"
#include "runtime/window/Window.h"

#include <set>

namespace gallery {
namespace {

using namespace game;

// The content network as a folder.
class FolderHttp : public rt::Http {
public:
    explicit FolderHttp(rt::Path folder) : mFolder(std::move(folder)) {}

    // The file is read at once, but the answer is posted to the loop, so done runs after send has
    // returned, as it would with a real network. A file that can't be read becomes a 404 without a
    // body.
    void send(rt::HttpRequest request, const rt::Owner* owner, Done done, Progress) override
    {
        // Cuts off the query: "a.png?v=3" reads "a.png". Without a question mark, find gives npos
        // and substr keeps the whole address.
        const auto bytes = rt::readFile(mFolder / request.url.substr(0, request.url.find('?')));
        rt::runtime().loop->post(owner, [bytes, done = std::move(done)] {
            done({bytes ? 200 : 404, bytes ? std::make_shared<const rt::Bytes>(*bytes) : nullptr, ""});
        });
    }
    void ping(const std::string&) override {}
    // Answers wait in the loop and not here, so there is nothing to count.
    int pending() const override { return 0; }

private:
    rt::Path mFolder;
};

rt::Settings settingsFor(const Device& device, const std::string& world)
{
    rt::Settings settings;
    settings.set("device", device.name);
    settings.set("screenWidth", std::to_string(device.width));
    settings.set("screenHeight", std::to_string(device.height));
    settings.set("package", world + "/package");
    return settings;
}

} // namespace

// The clock has to be a SteppedClock because pass casts it to one. It moves only when pass
// advances it, so the pictures don't depend on the speed of the machine.
Gallery::Gallery(const Device& device, const std::string& world, rt::Path pictures)
    : mDevice(device),
      mPictures(std::move(pictures)),
      mRuntime(rt::makeRuntime(settingsFor(device, world), std::make_unique<rt::SteppedClock>()))
{
    std::filesystem::create_directories(mPictures);
    rt::uncaughtErrors().listen(rt::UncaughtErrorEvent::UNCAUGHT_ERROR, mRuntime.get(), [this](rt::Event& event) {
        // The brackets make the text a std::string first; two plain character pointers can't be
        // added.
        mFaults.push_back(mDevice.name + (": " + static_cast<rt::UncaughtErrorEvent&>(event).text));
    });
    mRuntime->http = std::make_shared<FolderHttp>(world + "/cdn/Resources/ASSETS1");
    mFrames = std::make_unique<rt::FrameLoop>(*mRuntime, rt::makeOffscreenWindow(device.width, device.height));
    // Has to come before Symbols::init, since the device decides which form of a symbol is used.
    ConfigurationManager::setDevice(device.name);
    Symbols::init();
    DownloadManager::instance()->setCdnLocation("");
    StringsTranslator::init(rt::readTextFile(mRuntime->folders.package / "strings.xml").value_or(""));
    HWConfiguration::setResolution(device.width, device.height);

    const auto layer = std::make_shared<rt::Sprite>();
    mRuntime->stage->addChild(layer);
    ModalDialogsManager::init(layer, Symbols::getSymbol("ModalDialogsBGSymbol"), device.width, device.height,
                              ConfigurationManager::isIPhone());
    ModalDialogsManager::resize();
    mRuntime->stage3D->requestContext3D();
    // The context is dereferenced below, so it must have arrived by then. 20 ms make two frames,
    // as both 0 and 16.7 lie below 20.
    pass(20);
    HardwareRoomDisplay::setInstance(std::make_unique<HWRD2>());
    HardwareRoomDisplay::instance()->setContex3D(*mRuntime->stage, *mRuntime->stage3D->context3D());
}

// The body runs before the members are destroyed, so the global managers are reset while the
// runtime with its stage and context still exists.
Gallery::~Gallery()
{
    ModalDialogsManager::reset();
    HardwareRoomDisplay::setInstance(nullptr);
    DownloadManager::reset();
}

// Advances in whole frames of a sixtieth of a second, rounding up: 16 ms give one frame, 20 ms
// give two. Within a frame the order is clock, waiting work, game logic, GPU scene and at last the
// frame itself, so a picture taken afterwards shows the newest state.
void Gallery::pass(double ms)
{
    constexpr double FRAME = 1000.0 / 60;
    for (double passed = 0; passed < ms; passed += FRAME) {
        static_cast<rt::SteppedClock&>(*mRuntime->clock).advance(FRAME);
        // Pending work is finished before the frame is drawn, so pictures that are still loading
        // don't make the result vary from run to run.
        while (mRuntime->loop->pendingWork() > 0) {
            mRuntime->loop->waitForPost(1000);
            mRuntime->loop->runDue();
        }
        GlobalEvents::dispatch("enterFrame");
        // There is no renderer yet when the constructor calls pass for the first time.
        if (HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance()) renderer->render();
        mFrames->runFrame();
    }
}

void Gallery::take(const std::string& name)
{
    const rt::Bytes png = rt::encodePng(mFrames->screenshot());
    rt::replaceFile(mPictures / (name + ".png"), png);
}

// Goes through the tree below the node, children before their parents. A hidden child is skipped
// with everything in it. Only fields with a fixed size are measured, because the others adapt to
// their text.
void Gallery::checkTexts(const std::string& name, const rt::DisplayObject& node)
{
    for (const auto& child : node.children()) {
        if (!child->visible()) continue;
        checkTexts(name, *child);
        auto* field = dynamic_cast<rt::TextField*>(child.get());
        if (!field || field->autoSize() != "none") continue;
        // Styled before measuring, since the style can change the size of the text.
        Utilities::setDefaultTextFieldStyle(field);
        const rt::Rect box = field->localBounds();
        // Half a unit is allowed for rounding: in a field 100 wide, a text of 100.5 still fits.
        if (field->textWidth() > box.width + 0.5 || field->textHeight() > box.height + 0.5)
            mFaults.push_back(std::string(mDevice.name) + ", " + name + ": \"" + field->text() + "\" in " +
                              field->name + " doesn't fit");
    }
}

// Needs a clip that isn't null. It stays open as a modal window, and the caller has to remove it.
// The size is checked after the frames have run, so the window is measured where it ended up.
void Gallery::show(const std::string& name, const std::shared_ptr<rt::MovieClip>& clip)
{
    clip->name = name;
    checkTexts(name, *clip);
    ModalDialogsManager::addModalWindow(clip);
    pass(100);
    take(name);
    const auto reference = clip->find("windowSizeRef");
    if (!reference) return; // no window, or one that fills the screen
    // Measured in the stage's coordinates, so scaling and moving by the parents count.
    const rt::Rect area = reference->getBounds(mRuntime->stage.get());
    if (area.x < -0.5 || area.y < -0.5 || area.right() > mDevice.width + 0.5 || area.bottom() > mDevice.height + 0.5)
        mFaults.push_back(std::string(mDevice.name) + ", " + name + ": larger than the screen");
}

// Stops with an exception if the file can't be read, because value() throws on an empty optional.
std::shared_ptr<const rt::ClipDefinition> Gallery::art(const std::string& file) const
{
    const auto svg = rt::readTextFile(rt::Path(GALLERY_FOLDER) / file).value();
    return mRuntime->clips->parse(rt::asBytes(svg), file);
}

// The splash screen goes straight onto the stage and not into a modal window, so show and its
// checks don't apply to it.
void Gallery::showSplash()
{
    SplashScreen splash;
    mRuntime->stage->addChild(splash.mc());
    pass(1000);
    take("PreloaderSymbol");
    mRuntime->stage->removeChild(splash.mc());
}

void Gallery::showSymbols()
{
    showSplash();
    // A directory is listed in no particular order; the set sorts the names, so each run shows
    // them alike.
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(mRuntime->folders.package / "symbols"))
        if (file.is_regular_file()) names.insert(file.path().stem().string());
    // MapUI needs a map to talk to; this one does nothing. It is declared before the MapUI that
    // uses it and so outlives it.
    struct Logic : IMap {
        std::shared_ptr<rt::Sprite> mc() const override { return nullptr; }
        void closeNavigationWindow() override {}
        void navigateToRoom(const std::string&) override {}
    } logic;
    const MapUI map(logic); // fits itself to the screen
    for (const std::string& name : names) {
        // Phone forms are reached through their plain names: on a phone, getSymbol can pick
        // StoreWindowSymbol_phone for StoreWindowSymbol. The background of the dialogs is already
        // in use, and showSplash has shown the preloader.
        if (name.ends_with("_phone") || name.starts_with("ModalDialogs") || name.starts_with("Preloader")) continue;
        const auto clip =
            name == "MapSymbol" ? std::dynamic_pointer_cast<rt::MovieClip>(map.mc()) : Symbols::getSymbol(name);
        show(name, clip);
        ModalDialogsManager::removeModalWindow(clip);
    }
}

} // namespace gallery
