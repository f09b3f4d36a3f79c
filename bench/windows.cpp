// Opening a window as large as the store: the clip, its buttons and texts, and its first picture.
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/LayoutTabsManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Fonts.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"
#include "runtime/gpu/AtlasPainter.h"
#include "runtime/gpu/OffscreenGl.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

using namespace game;

namespace {

constexpr int WIDTH = 1024, HEIGHT = 768, ITEMS = 12;
const char* const PACKAGE = "build/world/package";

std::string image(const std::string& id, const std::string& part, int x, int y, const std::string& more = "")
{
    return "<image id='" + id + "' href='parts/" + part + ".svg' x='" + std::to_string(x) + "' y='" +
           std::to_string(y) + "' " + more + "/>";
}

std::string text(const std::string& id, int x, int y, const std::string& field)
{
    return "<text id='" + id + "' data-field='" + field + "' x='" + std::to_string(x) + "' y='" + std::to_string(y) +
           "' font-family='Toonish' font-size='17'>-</text>";
}

std::string storeWindow()
{
    std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 960 700'>" +
                      image("panel", "Panel", 0, 0, "width='960' height='700' preserveAspectRatio='none'") +
                      image("title", "Title", 300, 0) + image("closeButton", "CloseButton", 900, 0) +
                      "<g id='tabs' transform='translate(40 90)'/>";
    for (int i = 0; i < 6; ++i) svg += image("tab" + std::to_string(i), "Tab", 40 + 140 * i, 50);
    for (int i = 0; i < ITEMS; ++i) {
        svg += "<g id='item" + std::to_string(i) + "' transform='translate(" + std::to_string(30 + i % 4 * 230) + " " +
               std::to_string(140 + i / 4 * 180) + ")'>" + image("slot", "Slot", 0, 0) + image("icon", "Icon", 20, 20) +
               text("name", 110, 20, "110 24") + text("count", 110, 44, "110 44 wrap") +
               image("buy", "GoldButton", 0, 110) + "</g>";
    }
    return svg + "</svg>";
}

template <class F>
void forEachNode(const rt::DisplayObject& node, const F& use)
{
    for (const auto& child : node.children()) {
        use(child);
        forEachNode(*child, use);
    }
}

void openingAStore(benchmark::State& state)
{
    const rt::OffscreenGl gl(WIDTH, HEIGHT);
    rt::AtlasPainter painter;
    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    runtime.stage = std::make_shared<rt::Stage>(WIDTH, HEIGHT);
    runtime.clips = std::make_shared<rt::ClipLibrary>(std::string(PACKAGE) + "/symbols");
    rt::embedFontsIn(std::string(PACKAGE) + "/fonts");
    ConfigurationManager::setDevice("google");
    const auto layer = std::make_shared<rt::Sprite>();
    runtime.stage->addChild(layer);
    ModalDialogsManager::init(layer, runtime.clips->create("ModalDialogsBGSymbol"), WIDTH, HEIGHT);
    ModalDialogsManager::resize();
    const std::string svg = storeWindow();
    const auto definition = runtime.clips->parse(rt::asBytes(svg), "Store.svg");

    for (auto _ : state) {
        const auto window = std::make_shared<rt::MovieClip>(definition);
        std::vector<std::unique_ptr<KVNButton>> buttons;
        int texts = 0;
        forEachNode(*window, [&](const std::shared_ptr<rt::DisplayObject>& node) {
            const auto clip = std::dynamic_pointer_cast<rt::MovieClip>(node);
            if (clip && clip->hasLabel("mouseOver")) buttons.push_back(std::make_unique<KVNButton>(clip));
            const auto field = std::dynamic_pointer_cast<rt::TextField>(node);
            if (!field) return;
            Utilities::setDefaultTextFieldStyle(field.get());
            field->setText("Ware " + Utilities::formatNumber(++texts * 1000));
        });
        LayoutTabsManager tabs(window->find<rt::Sprite>("tabs"), Layouts::LAYOUT_HORIZONTAL, 1, 10);
        tabs.activate({{"ALL", "Alles"}, {"FOOD", "Essen"}, {"TOOLS", "Werkzeug"}, {"HOUSE", "Haus und Hof"}},
                      "SubtabButtonSymbol");
        ModalDialogsManager::addModalWindow(window);
        runtime.stage->runFrame();
        painter.begin(WIDTH, HEIGHT);
        runtime.stage->paint(painter, {}, {});
        painter.end();
        glFinish();
        ModalDialogsManager::removeModalWindow(window);
    }
    state.counters["draws"] = painter.drawCalls();
    state.counters["rasterised"] = painter.rasterised();
    ModalDialogsManager::reset();
}
BENCHMARK(openingAStore)->Unit(benchmark::kMillisecond);

} // namespace
