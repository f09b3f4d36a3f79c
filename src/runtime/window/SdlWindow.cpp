/*
 * Shows the game in an SDL window and turns SDL's events into calls on the stage. The constructor
 * finds a usable display, fits the stage to it, then opens window and context. From then on input
 * comes in through deliverInput: it keeps the caller's matrix, hands the waiting events to
 * deliver, and lastly brings text input, cursor and screen saver in line with the stage and the
 * runtime. Positions go from points or finger fractions to pixels, and by the matrix to stage
 * coordinates, so measure has to run when the size changes.
 */
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"
#include "runtime/window/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <string_view>
#include <utility>

namespace rt {
namespace {

// The interface is drawn for screens up to this height. Higher ones show the whole picture larger.
constexpr double HIGHEST_STAGE = 2160;

// Letters come from SDL in lower case and leave as capitals: SDLK_d, three after SDLK_a, gives
// 'D'. They have to be tested before the printable range, which contains them and passes its keys
// on unchanged. The result 0 stands for a key that the stage isn't told about.
int keyCode(SDL_Keycode key)
{
    if (key >= SDLK_a && key <= SDLK_z) return 'A' + (key - SDLK_a);
    if (key >= SDLK_SPACE && key < SDLK_DELETE) return key;
    switch (key) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: return KeyCode::BACK;
    case SDLK_BACKSPACE: return KeyCode::BACKSPACE;
    case SDLK_TAB: return KeyCode::TAB;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return KeyCode::ENTER;
    case SDLK_END: return KeyCode::END;
    case SDLK_HOME: return KeyCode::HOME;
    case SDLK_LEFT: return KeyCode::LEFT;
    case SDLK_UP: return KeyCode::UP;
    case SDLK_RIGHT: return KeyCode::RIGHT;
    case SDLK_DOWN: return KeyCode::DOWN;
    case SDLK_DELETE: return KeyCode::DELETE;
    default: return 0;
    }
}

class SdlWindow : public Window {
public:
    explicit SdlWindow(Runtime& runtime);
    ~SdlWindow() override;
    int width() const override { return mSize.first; }
    int height() const override { return mSize.second; }
    bool isShown() const override { return mShown; }
    void deliverInput(Runtime& runtime, const Matrix2D& toStage) override;
    void swap() override { SDL_GL_SwapWindow(mWindow); }
    void hide() override { SDL_HideWindow(mWindow); }
    bool takeUncovered() override { return std::exchange(mUncovered, false); }

private:
    using Finger = std::pair<SDL_TouchID, SDL_FingerID>;

    void deliver(Runtime& runtime, const SDL_Event& event);
    void deliverKey(Runtime& runtime, const SDL_KeyboardEvent& key);
    void setShown(Runtime& runtime, bool shown);
    void moveFinger(Stage& stage, const SDL_TouchFingerEvent& finger);
    void tellFingers(Stage& stage) const;
    void followTyping(const Stage& stage);
    void followPointer(Stage& stage);
    void measure();
    Point stagePoint(double x, double y) const
    {
        return mToStage.apply(Point{x * mPixelsPerPoint, y * mPixelsPerPoint});
    }

    SDL_Window* mWindow = nullptr;
    SDL_GLContext mContext = nullptr;
    std::pair<int, int> mSize{1, 1};
    double mPixelsPerPoint = 1; // the system counts the pointer in points
    // Taken anew at the start of deliverInput, before an event is converted with it.
    Matrix2D mToStage;
    bool mShown = true;
    // True from the start, so the first call of takeUncovered asks for a picture.
    bool mUncovered = true;
    bool mPointerMoved = false;
    // The place last told to SDL, kept so that an unchanged one isn't told again.
    SDL_Rect mTypingPlace{};
    std::map<Finger, Point> mFingers; // stage coordinates
    SDL_Cursor* mArrow = nullptr;
    SDL_Cursor* mHand = nullptr;
};

SdlWindow::SdlWindow(Runtime& runtime)
{
    const auto fail = [](const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); };
    SDL_SetMainReady();
    // A variable that is set but empty counts as missing.
    const auto isSet = [](const char* variable) { return std::getenv(variable) && *std::getenv(variable); };
    if (!isSet("DISPLAY") && !isSet("WAYLAND_DISPLAY") && !isSet("SDL_VIDEODRIVER"))
        throw std::runtime_error("there is no display: start it from a graphical desktop, or set DISPLAY");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("the display can't be used");
    // Left to itself, the library would rather draw for nobody than fail.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!isSet("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("the display can't be used: is DISPLAY right?");
    }
    SDL_DisplayMode screen{};
    if (SDL_GetDesktopDisplayMode(0, &screen) == 0) {
        // The shorter side decides, so an upright screen is treated like a wide one. A screen of
        // 5120 x 2880 gives 2880 / 2160 = 1.33 and a display size of 3840 x 2160; one of 1920 x
        // 1080 stays as it is, because the growth is at least 1.
        const double growth = std::max(1.0, std::min(screen.w, screen.h) / HIGHEST_STAGE);
        runtime.displaySize = {std::round(screen.w / growth), std::round(screen.h / growth)};
        runtime.stage->resize(runtime.screenResolutionX(), runtime.screenResolutionY());
    }
    // SDL reads these attributes when it creates the window, so they have to be set before that.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 0);
    // A chosen size is shown in a window.
    const bool fillsScreen = runtime.settings.flag("fullscreen", runtime.settings.text("screenWidth").empty());
    SDL_Point size{static_cast<int>(runtime.stage->stageWidth()), static_cast<int>(runtime.stage->stageHeight())};
    // The width is still 0 if the desktop mode couldn't be read; the window then opens in the size
    // of the stage.
    if (fillsScreen && screen.w > 0) size = {screen.w, screen.h};
    mWindow = SDL_CreateWindow("Isometric Adventure", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                   (fillsScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0));
    if (!mWindow) fail("no window could be opened");
    mContext = SDL_GL_CreateContext(mWindow);
    if (!mContext) fail("the game needs OpenGL ES 3");
    SDL_GL_SetSwapInterval(1);
    // Off until followTyping finds that the stage wants text.
    SDL_StopTextInput();
    mArrow = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW);
    mHand = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    measure();
}

// Goes backwards through the constructor: the context before its window, the video system last.
SdlWindow::~SdlWindow()
{
    SDL_FreeCursor(mArrow);
    SDL_FreeCursor(mHand);
    SDL_GL_DeleteContext(mContext);
    SDL_DestroyWindow(mWindow);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// Has to run after each change of size, or pointer and fingers land in the wrong place. With 1600
// pixels across a window of 800 points the ratio is 2, and a click at point 100 means pixel 200.
void SdlWindow::measure()
{
    mUncovered = true;
    int points = 1;
    SDL_GetWindowSize(mWindow, &points, nullptr);
    SDL_GL_GetDrawableSize(mWindow, &mSize.first, &mSize.second);
    mPixelsPerPoint = static_cast<double>(mSize.first) / std::max(1, points);
}

void SdlWindow::deliverInput(Runtime& runtime, const Matrix2D& toStage)
{
    mToStage = toStage;
    // An exit request ends the loop early, so what is still waiting behind it doesn't reach the
    // stage.
    for (SDL_Event event; SDL_PollEvent(&event) && !runtime.exitRequested;) deliver(runtime, event);
    followTyping(*runtime.stage);
    followPointer(*runtime.stage);
    // The two sides are equal just when the screen saver is in the wrong state: enabled though the
    // game wants to stay awake, or disabled though it doesn't. SDL is called in these cases alone.
    if (runtime.keepAwake == (SDL_IsScreenSaverEnabled() == SDL_TRUE))
        runtime.keepAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void SdlWindow::deliver(Runtime& runtime, const SDL_Event& event)
{
    Stage& stage = *runtime.stage;
    switch (event.type) {
    case SDL_QUIT: return runtime.exit();
    case SDL_WINDOWEVENT:
        switch (event.window.event) {
        case SDL_WINDOWEVENT_EXPOSED: mUncovered = true; return;
        case SDL_WINDOWEVENT_SIZE_CHANGED: return measure();
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: return setShown(runtime, false);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_SHOWN: return setShown(runtime, true);
        case SDL_WINDOWEVENT_FOCUS_LOST: // where they are lifted isn't told
            mFingers.clear();
            return tellFingers(stage);
        default: return;
        }
    // Noted here and used by followPointer after the whole batch, so many movements cost one
    // search for a button.
    case SDL_MOUSEMOTION: mPointerMoved = true; return stage.pointerMove(stagePoint(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) stage.pointerDown(stagePoint(event.button.x, event.button.y));
        return;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) stage.pointerUp(stagePoint(event.button.x, event.button.y));
        return;
    // The wheel turns at the stage's last pointer position. The precise value keeps the fractions
    // of a smooth wheel.
    case SDL_MOUSEWHEEL: return stage.pointerWheel(stage.pointer(), double{event.wheel.preciseY});
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION: return moveFinger(stage, event.tfinger);
    case SDL_FINGERUP: mFingers.erase({event.tfinger.touchId, event.tfinger.fingerId}); return tellFingers(stage);
    case SDL_KEYDOWN:
    case SDL_KEYUP: return deliverKey(runtime, event.key);
    case SDL_TEXTINPUT: return stage.typeText(event.text.text);
    case SDL_TEXTEDITING: return stage.editText(event.edit.text);
    default: return;
    }
}

// A key that keyCode doesn't know is dropped. Other keys than BACK do repeat while held, as moving
// a text cursor needs.
void SdlWindow::deliverKey(Runtime& runtime, const SDL_KeyboardEvent& key)
{
    const int code = keyCode(key.keysym.sym);
    if (key.repeat && code == KeyCode::BACK) return; // held, it would open and close the same window
    const bool shift = key.keysym.mod & KMOD_SHIFT, control = key.keysym.mod & KMOD_CTRL;
    if (code == 0) return;
    if (key.type == SDL_KEYUP) return runtime.stage->keyUp(code, shift, control);
    runtime.stage->keyDown(code, shift, control);
}

// SDL may report one change by several events, such as restored and shown. Comparing with the last
// state makes "activate" and "deactivate" alternate; the window counts as shown at first, so the
// first event can only be "deactivate".
void SdlWindow::setShown(Runtime& runtime, bool shown)
{
    if (shown == mShown) return;
    mShown = shown;
    mUncovered = true;
    runtime.dispatchEvent(Event(shown ? "activate" : "deactivate"));
}

// The system sends the first one as the mouse, too: before its own event.
void SdlWindow::moveFinger(Stage& stage, const SDL_TouchFingerEvent& finger)
{
    // SDL gives a finger's place as a fraction of the window, so it is multiplied by pixels and
    // needs no mPixelsPerPoint: 0.5 across 1600 pixels is pixel 800. A new finger is added to the
    // map, a known one moved.
    mFingers[{finger.touchId, finger.fingerId}] =
        mToStage.apply(Point{double{finger.x} * mSize.first, double{finger.y} * mSize.second});
    tellFingers(stage);
}

// Tells the stage the whole set, not the change; an empty list means that no finger is left. The
// map sorts by device and finger, so the order doesn't depend on which of them moved last.
void SdlWindow::tellFingers(Stage& stage) const
{
    std::vector<Point> places;
    for (const auto& [finger, place] : mFingers) places.push_back(place);
    stage.touch(std::move(places));
}

void SdlWindow::followTyping(const Stage& stage)
{
    const bool typing = stage.isTyping();
    if (typing != (SDL_IsTextInputActive() == SDL_TRUE)) typing ? SDL_StartTextInput() : SDL_StopTextInput();
    if (!typing) return;
    // Where an input method shows its proposals.
    const auto field = stage.focus();
    // The way of stagePoint backwards: from stage coordinates to pixels by the inverse matrix,
    // then to points by the division below. It relies on the stage having a focus whenever
    // isTyping is true.
    const Rect box = mToStage.inverted().apply(field->getBounds(&stage));
    const SDL_Rect place{static_cast<int>(box.x / mPixelsPerPoint), static_cast<int>(box.y / mPixelsPerPoint),
                         static_cast<int>(box.width / mPixelsPerPoint), static_cast<int>(box.height / mPixelsPerPoint)};
    if (SDL_RectEquals(&place, &mTypingPlace)) return;
    mTypingPlace = place;
    SDL_SetTextInputRect(&place);
}

// Looks from the topmost object under the pointer up through its parents, so a picture or text
// inside a button shows the hand, too. Without a movement of the mouse the cursor stays as it is.
void SdlWindow::followPointer(Stage& stage)
{
    if (!std::exchange(mPointerMoved, false)) return;
    bool onButton = false;
    for (DisplayObject* node = stage.nodeAt(stage.pointer()); node && !onButton; node = node->parent())
        onButton = node->buttonMode;
    SDL_SetCursor(onButton ? mHand : mArrow);
}

} // namespace

std::unique_ptr<Window> openWindow(Runtime& runtime) { return std::make_unique<SdlWindow>(runtime); }

} // namespace rt
