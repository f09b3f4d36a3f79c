// Opening the store with 1,000 goods: their order, the clip, its buttons and texts, and its first picture.
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Helpers/StoreHelper.h"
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

#include <algorithm>

using namespace game;

namespace {

// GOODS must be at least the number of text fields in the window, because each field takes the
// next item by index.
constexpr int WIDTH = 1024, HEIGHT = 768, GOODS = 1000;
// Relative to the working directory, so the benchmark has to start in the directory that holds
// build.
const char* const PACKAGE = "build/world/package";

std::vector<ItemEquipment> makeGoods()
{
    std::vector<ItemEquipment> goods;
    for (int i = 0; i < GOODS; ++i) {
        // As 37 and 500 share no factor, the first 500 prices all differ and then repeat: items 0
        // and 500 both cost 0.
        const rt::Json price = rt::Json::object({{"itemId", "currency"}, {"count", i * 37 % 500}});
        // Levels run through 0 to 11 out of order: 0, 7, 2, 9. Items of equal price differ here:
        // item 0 has level 0, item 500 has level 8.
        goods.emplace_back(std::to_string(i), rt::Json::object({{"name", "Ware " + std::to_string(i)},
                                                                {"level", i * 7 % 12},
                                                                {"price", rt::Json::array({price})}}));
    }
    return goods;
}

// Visits parents before their children, but not the node it is given.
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
    // Declared before the painter and so destroyed after it.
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
    const std::vector<ItemEquipment> goods = makeGoods();

    for (auto _ : state) {
        // Each pass sorts pointers afresh from the order of goods, so no pass profits from an
        // earlier one.
        std::vector<const ItemEquipment*> sorted;
        for (const ItemEquipment& item : goods) sorted.push_back(&item);
        // A negative result puts the first item in front; equal items stay in the order of their
        // numbers.
        std::ranges::stable_sort(sorted, [](auto* a, auto* b) { return StoreHelper::sortBuildings(*a, *b) < 0; });
        const auto window = runtime.clips->create("StoreWindowSymbol");
        // Keeps the buttons alive until the end of the pass, and goes before the window does.
        std::vector<std::unique_ptr<KVNButton>> buttons;
        int texts = 0;
        forEachNode(*window, [&](const std::shared_ptr<rt::DisplayObject>& node) {
            const auto clip = std::dynamic_pointer_cast<rt::MovieClip>(node);
            if (clip && clip->hasLabel("mouseOver")) buttons.push_back(std::make_unique<KVNButton>(clip));
            const auto field = std::dynamic_pointer_cast<rt::TextField>(node);
            if (!field) return;
            Utilities::setDefaultTextFieldStyle(field.get());
            field->setText(sorted[static_cast<std::size_t>(texts++)]->displayName());
        });
        // Made after the walk, so the walk gives no goods' names to the texts of the tabs.
        LayoutTabsManager tabs(window->find<rt::Sprite>("subTabsContainer"), Layouts::LAYOUT_HORIZONTAL, 1, 10);
        tabs.activate({{"ALL", "Alles"}, {"FOOD", "Essen"}, {"TOOLS", "Werkzeug"}, {"HOUSE", "Haus und Hof"}},
                      "SubtabButtonSymbol");
        ModalDialogsManager::addModalWindow(window);
        runtime.stage->runFrame();
        painter.begin(WIDTH, HEIGHT);
        runtime.stage->paint(painter, {}, {});
        painter.end();
        // Waits until the drawing is done; otherwise the time would cover little more than
        // queueing the commands.
        glFinish();
        // Without this, windows would pile up on the layer from pass to pass.
        ModalDialogsManager::removeModalWindow(window);
    }
    state.counters["draws"] = painter.drawCalls();
    state.counters["rasterised"] = painter.rasterised();
    // The manager is used through static calls and would otherwise outlast the layer given to it
    // above.
    ModalDialogsManager::reset();
}
BENCHMARK(openingAStore)->Unit(benchmark::kMillisecond);

} // namespace
