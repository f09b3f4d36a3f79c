#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/SessionEnd.h"
#include "runtime/Runtime.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

namespace game {
namespace {

using Window = ModalDialogsManager::Window;

constexpr double SHRUNK = 0.71;

double now() { return rt::runtime().clock->now(); }

struct ModalWindow {
    std::string Name;
    std::function<void()> OnTapOutCB;
    double shrunkBy = 1;
    rt::Rect hole{};
};

struct Stack : rt::Owner {
    std::shared_ptr<rt::Sprite> canvas;
    std::shared_ptr<rt::DisplayObject> background;
    std::shared_ptr<rt::Shape> hole = std::make_shared<rt::Shape>(); // erases the background
    double width = 0;
    double height = 0;
    bool isPhone = false;

    std::vector<ModalWindow> windows; // bottom first
    Window loading;                   // null while no indicator is shown
    bool locked = false;
    double openedAt = 0; // the last window, or quickly tapped beside since
    double scale = 1;
    rt::Point offset;
    rt::EventDispatcher events;

    auto recordOf(const std::string& name) { return std::ranges::find(windows, name, &ModalWindow::Name); }
    Window find(const std::string& name) const
    {
        return std::dynamic_pointer_cast<rt::Sprite>(canvas->getChildByName(name));
    }
    Window top() const { return windows.empty() ? nullptr : find(windows.back().Name); }
};

std::unique_ptr<Stack> stack;

void setRoomClickEnabled(bool enabled)
{
    if (HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance()) renderer->setClickEnabled(enabled);
}

// The GPU fills the pixels whose middle is inside. A hole that ends elsewhere, or has soft edges, shows a line
// around what it is cut for.
double gpuEdge(double edge) { return std::ceil(edge - 0.5); }

// The hole goes with its window.
void showHole()
{
    stack->hole->clear();
    if (!stack->windows.empty() && stack->windows.back().hole.width > 0)
        stack->hole->drawRect(stack->windows.back().hole, 0);
}

// The background lies right beneath the top window: one that stays in view behind it is dimmed too, and takes no taps.
void topChanged()
{
    Utilities::setOnTop(*stack->background);
    Utilities::setOnTop(*stack->hole);
    if (const Window top = stack->top()) Utilities::setOnTop(*top);
    showHole();
    stack->events.dispatchEvent(rt::Event(ModalDialogEvents::TOP_MODAL_DIALOG_CHANGED));
}

std::string symbolOf(const rt::Sprite& window)
{
    const auto* clip = dynamic_cast<const rt::MovieClip*>(&window);
    return clip ? clip->definition().symbol : "";
}

// A hand that taps twice means the window. When a tap has closed it, those that follow quickly near that place don't
// hit what has come to light there, unless it is the next page: a window of the same symbol.
void ignoreQuickTaps(rt::Stage& stage, const rt::Sprite& closed)
{
    if (!stage.isReleasing()) return;
    constexpr double NEAR = 1.0 / 8; // of the screen's height
    stage.takesPress = [&stage, symbol = symbolOf(closed), place = stage.pointer(),
                        last = now()](rt::Point tap) mutable {
        const Window top = ModalDialogsManager::activeModal();
        const bool isNear = std::hypot(tap.x - place.x, tap.y - place.y) < stage.stageHeight() * NEAR;
        if (!isNear || now() - last >= QUICK_TAPS_MS || (top && symbolOf(*top) == symbol)) return true;
        last = now();
        return false;
    };
}

// Who taps a button twice means the window that the first tap has opened, wherever it lies.
void tapBeside()
{
    if (now() - stack->openedAt >= QUICK_TAPS_MS)
        ModalDialogsManager::CloseTopWindow();
    else
        stack->openedAt = now();
}

// The window in view is also the one that closes first.
void showAgain(const Window& window)
{
    if (const Window top = stack->top()) top->setVisible(false);
    const auto record = stack->recordOf(window->name);
    std::rotate(record, record + 1, stack->windows.end());
    window->setVisible(true);
    stack->canvas->addChild(window);
    topChanged();
}

// How much smaller the part that has to be seen must be to be inside the screen.
double fittingScale(const rt::Sprite& window, const rt::DisplayObject* reference)
{
    const rt::Rect part = reference ? reference->getBounds(&window) : rt::Rect{0, 0, window.width(), window.height()};
    const double scale = reference ? window.scaleX() : 1;
    return std::min(stack->width / (part.width * scale), stack->height / (part.height * scale));
}

// Windows that are taller than the screen are shown at a smaller scale. Those drawn for phones fit them, unless
// they say that they need more.
double shrink(rt::Sprite& window)
{
    const bool isPhone = ConfigurationManager::isIPhone() || ConfigurationManager::isIPodTouch4();
    const auto reference = window.getChildByName("windowSizeRef");
    const double fitting = fittingScale(window, reference.get());
    if (isPhone ? !reference || fitting >= 1 : window.height() <= stack->background->height()) return 1;
    const double width = window.width(), height = window.height();
    stack->scale = isPhone ? fitting : std::min(SHRUNK, fitting);
    window.setScale(window.scaleX() * stack->scale);
    stack->offset = {(width - window.width()) / 2, (height - window.height()) / 2};
    return stack->scale;
}

void placeOnPhone(rt::Sprite& window)
{
    const auto named = window.find<rt::Sprite>("displayObject");
    const rt::Sprite& content = named ? *named : window;
    const double edge = stack->width / content.scaleX() / 2;
    for (const char* path : {"leftLayer", "background3D.leftLayer"})
        if (const auto left = content.find(path)) left->setX(-edge);
    if (const auto right = content.getChildByName("rightLayer")) right->setX(edge);
    window.setPosition(stack->width / 2, std::max(0.0, (stack->height - window.height()) / 2));
}

void place(rt::Sprite& window)
{
    if (const auto reference = window.getChildByName("windowSizeRef")) { // the part to put in the middle
        const double scale = window.scaleX();
        const rt::Rect part = reference->getBounds(&window);
        const double gap = std::max(0.0, (stack->height - part.height * scale) / 2); // above it
        window.setPosition(stack->width / 2 - (part.x + part.width / 2) * scale, gap - part.y * scale);
    } else if (stack->isPhone) {
        placeOnPhone(window);
    } else {
        window.setPosition((stack->width - window.width()) / 2, (stack->height - window.height()) / 2);
    }
}

} // namespace

void ModalDialogsManager::init(std::shared_ptr<rt::Sprite> canvas, std::shared_ptr<rt::DisplayObject> background,
                               double width, double height, bool isPhone)
{
    stack = std::make_unique<Stack>();
    atSessionEnd(&ModalDialogsManager::reset);
    stack->canvas = std::move(canvas);
    stack->background = std::move(background);
    stack->width = width;
    stack->height = height;
    stack->isPhone = isPhone;
    stack->canvas->addChild(stack->background);
    stack->canvas->addChild(stack->hole);
    stack->canvas->setBlendMode(rt::BlendMode::layer);
    stack->hole->setBlendMode(rt::BlendMode::erase);
    stack->background->setVisible(false);
    stack->background->listen(rt::MouseEvent::CLICK, stack.get(), [](rt::Event&) { tapBeside(); });
    if (isPhone) stack->background->setX(width / 2);
}

void ModalDialogsManager::reset() { stack.reset(); }

void ModalDialogsManager::resize()
{
    const rt::Point origin = stack->canvas->localToGlobal({0, 0});
    stack->background->setPosition(stack->isPhone ? stack->width / 2 : -origin.x, -origin.y);
    stack->background->setWidth(stack->width);
    stack->background->setHeight(stack->height);
}

void ModalDialogsManager::addModalWindow(const Window& window, bool hidePrevious, std::function<void()> onTapOut,
                                         rt::Sprite* layer)
{
    if (!window || stack->locked) return;
    hideLoading();
    if (window == activeModal()) return;
    stack->openedAt = now();
    if (stack->recordOf(window->name) != stack->windows.end()) {
        if (const Window open = stack->find(window->name)) showAgain(open);
        return;
    }
    stack->scale = 1;
    if (const Window top = activeModal(); top && hidePrevious) top->setVisible(false);
    if (!isModalActive()) stack->events.dispatchEvent(ModalDialogOpenedEvent());
    stack->background->setVisible(true);
    stack->windows.push_back({window->name, std::move(onTapOut), shrink(*window)});
    place(*window);
    (layer ? *layer : *stack->canvas).addChild(window);
    topChanged();
}

void ModalDialogsManager::removeModalWindow(const Window& window, rt::Sprite* layer)
{
    if (!window || stack->locked || !(layer ? layer : stack->canvas.get())->contains(window.get())) return;
    if (window == stack->loading) {
        setRoomClickEnabled(true);
        stack->loading = nullptr;
    } else if (window->stage()) {
        ignoreQuickTaps(*window->stage(), *window);
    }
    window->removeFromParent();
    if (const auto record = stack->recordOf(window->name); record != stack->windows.end()) {
        window->setScale(window->scaleX() / record->shrunkBy); // it may open again
        stack->windows.erase(record);
    }
    if (!isModalActive()) {
        stack->background->setVisible(false);
        stack->events.dispatchEvent(ModalDialogClosedEvent());
    } else if (const Window top = activeModal()) {
        top->setVisible(true);
    }
    topChanged();
}

bool ModalDialogsManager::CloseTopWindow()
{
    if (!isModalActive() || !stack->windows.back().OnTapOutCB) return false;
    const auto close = stack->windows.back().OnTapOutCB; // takes its own record away
    close();
    return true;
}

bool ModalDialogsManager::isModalActive() { return stack && !stack->windows.empty(); }
Window ModalDialogsManager::activeModal() { return stack ? stack->top() : nullptr; }

Window ModalDialogsManager::findWindowByName(const std::string& name)
{
    return stack && stack->recordOf(name) != stack->windows.end() ? stack->find(name) : nullptr;
}

void ModalDialogsManager::showLoading(const Window& clip)
{
    if (!clip || stack->loading || stack->locked) return;
    setRoomClickEnabled(false);
    addModalWindow(clip);
    stack->loading = clip;
}

void ModalDialogsManager::hideLoading() { removeModalWindow(Window(stack->loading)); }

void ModalDialogsManager::cutRectangle(double x, double y, double width, double height, const rt::Sprite& window)
{
    const auto record = stack->recordOf(window.name);
    if (record == stack->windows.end()) return; // it has closed
    const double left = gpuEdge(x), top = gpuEdge(y);
    record->hole = {left, top, gpuEdge(x + width) - left, gpuEdge(y + height) - top};
    showHole();
}

void ModalDialogsManager::setAsDowntimeModal()
{
    Utilities::setOnTop(*stack->canvas);
    stack->locked = true;
}

double ModalDialogsManager::currentWindowScaling() { return stack->scale; }
rt::Point ModalDialogsManager::activeWindowOffset() { return stack->offset; }
rt::EventDispatcher& ModalDialogsManager::events() { return stack->events; }

} // namespace game
