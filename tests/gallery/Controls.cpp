/*
 * Puts the game's controls on one page, each in a state worth seeing, and takes a single picture
 * of them. The page comes from an SVG whose named clips are handed to the controls; Entry fills
 * the slots of the item list. The controls are locals of showControls, so they are still alive
 * while show runs its frames. The page is removed only after that.
 */
#include "Gallery.h"

#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/UIUtilities/ColorPicker.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/KVNSelector.h"
#include "game/UIUtilities/LayoutTabsManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/ProgressBar.h"
#include "game/UIUtilities/TimeProgressBar.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/TextField.h"

#include <array>

namespace gallery {
namespace {

using namespace game;

// The list gets pointers to these records, so they live at namespace scope and outlast it.
const std::array ITEMS = {
    ItemEquipment("bread", rt::Json::parse(R"({"category":"Food"})")),
    ItemEquipment("XP", rt::Json::parse(R"({"category":"Dummies"})")),
    ItemEquipment("mint_tea", rt::Json::parse(R"({"category":"Food"})")),
    ItemEquipment("nowhere", rt::Json::parse(R"({"category":"Food"})")),
    ItemEquipment("fish_soup", rt::Json::parse(R"({"category":"Food"})")),
};

// Draws an item into the slot clip that the container hands over, so mc() is null until activate
// has run. The loaded handler is ignored, and the button list stays empty.
class Entry : public IItemsContainerItem {
public:
    void activate(const ItemObject& item, std::shared_ptr<rt::MovieClip> slot, LoadedHandler) override
    {
        mItem = item;
        mClip = std::move(slot);
        IconLoader(mClip->find<rt::Sprite>("imageContainer"), item.as<const ItemEquipment>());
    }
    void deactivate() override {}
    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItem; }
    const Buttons& buttons() const override { return mButtons; }

private:
    ItemObject mItem = std::string();
    std::shared_ptr<rt::MovieClip> mClip;
    Buttons mButtons;
};

} // namespace

void Gallery::showControls()
{
    const auto page = std::make_shared<rt::MovieClip>(art("Controls.svg"));
    // The smaller ratio keeps a page of 900 by 500 whole on the screen: 1024 by 768 gives 1.14 and
    // 1.54, so 1.14 is used.
    page->setScale(std::min(mDevice.width / 900.0, mDevice.height / 500.0));
    const auto clip = [&](const std::string& path) { return page->find<rt::MovieClip>(path); };

    TabsManager tabs(clip("tabsContainer"));
    tabs.activate();
    tabs.selectTab("HOUSE");
    LayoutTabsManager subTabs(clip("subTabsContainer"), Layouts::LAYOUT_HORIZONTAL, 1, 10);
    subTabs.activate({{"ALL", "Alles"}, {"FOOD", "Essen"}, {"TOOLS", "Werkzeug und Geräte"}}, "SubtabButtonSymbol");

    std::vector<const ItemEquipment*> items;
    for (const ItemEquipment& item : ITEMS) items.push_back(&item);
    KVNItemsPagingContainer list;
    list.activate(clip("itemsContainer"), Utilities::convertItemsVectorToObjectsVector(items),
                  [] { return std::make_unique<Entry>(); });

    // Each clip is named after the label at which it stops, so one picture shows the four looks
    // side by side.
    for (const char* look : {"mouseOut", "mouseOver", "mouseDown", "disabled"})
        clip(std::string("looks.") + look)->gotoAndStop(look);
    KVNSelector selector(clip("selector"), "5");
    ColorPicker picker(*clip("swatches"));
    picker.activate({"7FF7FF7FF7FF", "7EB7FF7FF7FF", "7D37FF7F57FF", "7D07F47F8805", "79A7EA7EA805", "7FF7FF7FF7FF"});
    TimeProgressBar time(clip("timeBar"));
    time.activate(10);
    time.setSecondsLeft(4);
    ProgressBar energy(clip("energy.bar"), page->find<rt::TextField>("energy.valueTF"), "{current}/{total}");
    // More than the total, to show how an overfull bar and its text look.
    energy.setValues(120, 100, false);
    Utilities::playLabelTillEnd(*clip("popUp"), "show", true);
    show("Controls", page);
    // show leaves the window open, so it is closed here.
    ModalDialogsManager::removeModalWindow(page);
}

} // namespace gallery
