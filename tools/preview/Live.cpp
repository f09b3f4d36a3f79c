/*
 * Shows a clip in a window and rebuilds it when a clip file changes. A timer compares the newest
 * file time with the last one seen; a difference empties the library, makes the clip again and
 * replaces what is on the stage. Keys step through the frames of the current clip, and mouse
 * events switch clips with button states. The runtime needs its stage before the preview is made,
 * because the preview listens to it and fills it at once.
 */
#include "Live.h"

#include "Preview.h"

#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/window/FrameLoop.h"
#include "runtime/window/Window.h"

#include <iostream>

using namespace rt;

namespace {

// The newest change of any clip file, the shown one included.
std::filesystem::file_time_type lastChange(const Path& symbols, const std::string& shown)
{
    std::error_code gone; // an editor may be replacing the file right now
    // The shown name may be a symbol instead of a path. Asking for its time then fails without
    // throwing, and the oldest possible time stands in, so the files of the folder decide.
    auto latest = std::filesystem::last_write_time(shown, gone);
    if (gone) latest = std::filesystem::file_time_type::min();
    for (const std::string& file : listFiles(symbols, true)) {
        const auto changed = std::filesystem::last_write_time(symbols / file, gone);
        // A file that vanished after the listing is passed over.
        if (!gone) latest = std::max(latest, changed);
    }
    return latest;
}

class LivePreview : public Owner {
public:
    LivePreview(Runtime& runtime, std::string symbolOrFile)
        : mRuntime(runtime),
          mShown(std::move(symbolOrFile)),
          mSymbols(runtime.settings.text("symbols", "world/symbols")),
          mLibrary(mSymbols),
          mReload(*runtime.loop, 200)
    {
        Stage& stage = *mRuntime.stage;
        stage.listen(KeyboardEvent::KEY_DOWN, this, [this](Event& event) { step(static_cast<KeyboardEvent&>(event)); });
        for (const char* type : {"mouseOver", "mouseOut", "mouseDown", "mouseUp"}) {
            stage.listen(type, this, [this](Event& event) { showLook(event); });
        }
        mReload.onTick(this, [this] { reloadWhenChanged(); });
        mReload.start();
        // Shows the clip at once instead of after the first tick.
        reloadWhenChanged();
    }

private:
    void reloadWhenChanged()
    {
        const auto changed = lastChange(mSymbols, mShown);
        if (changed == mChanged) return;
        // The time is kept before the clip is made, so a broken file reports its error once and
        // not at every tick; the next change tries again.
        mChanged = changed;
        // Without this the library could hand out definitions read before the change.
        mLibrary.forgetAll();
        try {
            show(makeClip(mLibrary, mShown, mRuntime.settings));
        } catch (const std::exception& error) {
            std::cerr << error.what() << '\n'; // the last good picture stays
        }
    }

    void show(const std::shared_ptr<MovieClip>& clip)
    {
        Stage& stage = *mRuntime.stage;
        stage.removeChildren();
        const auto background = std::make_shared<Shape>();
        const std::string color = mRuntime.settings.text("background", "8fb56a");
        background->drawRect({0, 0, stage.stageWidth(), stage.stageHeight()},
                             static_cast<std::uint32_t>(std::stoul(color, nullptr, 16)));
        stage.addChild(background);

        const Rect area = areaOf(*clip);
        const double scale = mRuntime.settings.number("scale", 1);
        clip->setScale(scale);
        // Centres the area, not the clip's origin. On a stage 1024 wide, an area from -50 to 50 at
        // scale 2 puts the origin at 512 and the left edge at 412.
        clip->setPosition((stage.stageWidth() - area.width * scale) / 2 - area.x * scale,
                          (stage.stageHeight() - area.height * scale) / 2 - area.y * scale);
        stage.addChild(clip);
        mClip = clip;
    }

    void step(const KeyboardEvent& key)
    {
        if (key.keyCode == KeyCode::RIGHT) mClip->gotoAndStop(mClip->currentFrame() + 1);
        if (key.keyCode == KeyCode::LEFT) mClip->gotoAndStop(mClip->currentFrame() - 1);
        if (key.keyCode == KeyCode::BACK) mRuntime.exit();
    }

    // Buttons look as in the game: the nearest clip with states takes the event's.
    void showLook(const Event& event)
    {
        auto* node = dynamic_cast<DisplayObject*>(event.target());
        for (; node; node = node->parent()) {
            auto* clip = dynamic_cast<MovieClip*>(node);
            if (!clip || !clip->hasLabel("mouseOut")) continue;
            // After a release the pointer is still over the button, hence the look for that. A
            // clip lacking the label asked for shows "mouseOut", which the search above has made
            // sure of.
            const std::string look = event.type() == "mouseUp" ? "mouseOver" : event.type();
            clip->gotoAndStop(clip->hasLabel(look) ? look : "mouseOut");
            return;
        }
    }

    // The order matters: members are made in the order of declaration, and the library is built
    // from mSymbols.
    Runtime& mRuntime;
    std::string mShown;
    Path mSymbols;
    ClipLibrary mLibrary;
    // An empty clip to begin with, so that the keys have something to act on when the first load
    // fails.
    std::shared_ptr<MovieClip> mClip = std::make_shared<MovieClip>();
    std::filesystem::file_time_type mChanged = std::filesystem::file_time_type::min();
    Timer mReload;
};

} // namespace

int showLive(const std::string& symbolOrFile, const Settings& settings)
{
    Runtime runtime(settings, std::make_unique<RealClock>());
    runtime.stage = std::make_shared<Stage>(settings.number("width", 1024), settings.number("height", 768));
    FrameLoop frames(runtime, openWindow(runtime));
    LivePreview preview(runtime, symbolOrFile);
    frames.run();
    return 0;
}
