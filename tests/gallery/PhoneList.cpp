/*
 * Fills a scrolling list with 500 items and takes pictures of it at rest, while dragged and with
 * the pointer held down. The items are built first, then pointers to them go to the container,
 * which makes its rows through a factory. Pointer events are sent to the stage by hand, with
 * frames passing in between so that the list can follow. The list is disposed of before its page
 * is removed.
 */
#include "Gallery.h"

#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

namespace gallery {
namespace {

using namespace game;

constexpr int LENGTH = 500;
constexpr const char* PICTURES[] = {"bread", "mint_tea", "fish_soup"};

// Brings its own clip and ignores the slot it is offered. Rows share one definition, but each has
// a separate clip, so texts and icons don't mix.
class Row : public IItemsContainerItem {
public:
    explicit Row(std::shared_ptr<const rt::ClipDefinition> art) : mClip(std::make_shared<rt::MovieClip>(art)) {}

    void activate(const ItemObject& item, std::shared_ptr<rt::MovieClip>, LoadedHandler onLoaded) override
    {
        mItem = item;
        Utilities::fitTextToField(*mClip->find<rt::TextField>("nameTF"), "Ware Nummer " + item.itemId());
        mButtons.push_back(std::make_shared<KVNButton>(mClip->find<rt::MovieClip>("buyButton")));
        // The callback captures this, so it is registered under mOwner, which lives and dies with
        // the row.
        IconLoader(mClip->find<rt::Sprite>("imageContainer"), item.as<const ItemEquipment>(), &mOwner,
                   [this, onLoaded] {
                       // The container may pass no handler, and calling an empty std::function
                       // would throw.
                       if (onLoaded) onLoaded(*this);
                   });
    }
    // activate adds a new button each time, so the old one must go or a reused row would have two.
    void deactivate() override { mButtons.clear(); }
    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItem; }
    const Buttons& buttons() const override { return mButtons; }

private:
    std::shared_ptr<rt::MovieClip> mClip;
    ItemObject mItem = std::string();
    Buttons mButtons;
    struct Listener : rt::Owner {
    } mOwner;
};

} // namespace

void Gallery::showPhoneList()
{
    std::vector<ItemEquipment> items;
    // Three pictures are shared in turn: item 4 gets 4 % 3 = 1, which is mint_tea.
    for (int i = 0; i < LENGTH; ++i)
        items.emplace_back(std::to_string(i),
                           rt::Json::object({{"category", "Food"}, {"swf", PICTURES[i % std::size(PICTURES)]}}));
    // Pointers are taken only once the vector is full, because growing would move the items and
    // leave earlier pointers dangling.
    std::vector<const ItemEquipment*> records;
    for (const ItemEquipment& item : items) records.push_back(&item);

    const auto page = std::make_shared<rt::MovieClip>(art("List.svg"));
    ModalDialogsManager::addModalWindow(page);
    ModalDialogsManager::cutRectangle(0, 0, mDevice.width, mDevice.height, *page); // the GPU draws beneath
    KVNItemsScrollingContainer list;
    list.setAutoScaleBackground(true);
    // The art is parsed once, and the factory hands the same definition to each row.
    list.activate(
        page->find<rt::Sprite>("itemsContainer"), Utilities::convertItemsVectorToObjectsVector(records),
        [row = art("Row.svg")] { return std::make_unique<Row>(row); }, {}, false);
    pass(1000);
    take("List");

    rt::Stage& stage = *mRuntime->stage;
    stage.pointerDown({200, 600});
    // Ten moves from y 600 to 150, one frame apart, so that the list sees a gradual drag and not a
    // single jump.
    for (int y = 600; y > 100; y -= 50) {
        stage.pointerMove({200.0, static_cast<double>(y)});
        pass(16);
    }
    take("ListDragged");
    stage.pointerUp({200, 100});
    pass(1000);
    stage.pointerDown({200, 330});
    pass(16);
    // Taken before the pointer is released, or the pressed look would be gone.
    take("ListPressed");
    stage.pointerUp({200, 330});
    list.dispose();
    ModalDialogsManager::removeModalWindow(page);
}

} // namespace gallery
