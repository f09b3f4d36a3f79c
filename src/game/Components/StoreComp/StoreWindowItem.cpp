/*
 * Fills one cell of the store from an item: name, price, picture and a panel of stats that depends
 * on the kind of item or on why it is locked. Activation runs in a fixed order, because the stats
 * step may overwrite the price or hide the buy button that the price step has just set up. A tap
 * is remembered with its place and passed to the buy handler, and the store answers through the
 * same cell, which starts its floating texts from there. Equipment cells also follow the inventory
 * until they are deactivated.
 */
#include "game/Components/StoreComp/StoreWindowItem.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Controllers/QuestController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Helpers/BuildingsHelper.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Text.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* PHONE_SYMBOL = "StoreItemSymbol_phone"; // the list gives it its scale
constexpr double REFUSAL_HEIGHT = 100;                        // pixels above the finger
constexpr double ICON_GAP = 6;

// Goes by a part of the id, so a product with any other prefix or suffix around it counts as well.
bool isOfferWall(const ItemData& item) { return item.itemId().find("offerwall") != std::string::npos; }

std::string currencyOf(const ItemData& item)
{
    // The first price entry decides which currency the button shows; an item without a price gives
    // an empty id.
    return item.price().empty() ? "" : item.price().begin()->second.itemId();
}

std::string iconOf(const std::string& currency)
{
    if (currency == SpecialItemsTypes::CHARM_CURRENCY) return "charm";
    const bool isKnown = currency == SpecialItemsTypes::SOFT_CURRENCY || currency == SpecialItemsTypes::HARD_CURRENCY;
    // Currencies without a picture of their own share the label "any", and showPrice loads their
    // icon if that frame has a place for it.
    return isKnown ? currency : "any";
}

// "5", or "5-40" when the last differs.
std::string rangeEnd(const std::string& first, const std::string& last) { return first == last ? "" : "-" + last; }

std::string timeOf(const MiningOption& option)
{
    return Utilities::convertSecondsToTimeDisplay(static_cast<int>(option.miningTime().seconds()));
}

std::string incomeOf(const MiningOption& option)
{
    return rt::numberToText(option.income() ? option.income()->itemCount() : 0);
}

void floatUp(rt::Point place, LoseReceiveData lines)
{
    GlobalEvents::dispatchEvent(AnimationRequestEvent(place, std::move(lines)));
}

} // namespace

void StoreWindowItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC,
                               LoadedHandler onLoaded)
{
    mItemObject = itemData;
    mItem = itemData.as<const ItemData>();
    // A clip handed in is filled again; without one the cell makes its own.
    mClip = itemMC ? std::move(itemMC) : rt::runtime().clips->create(PHONE_SYMBOL);
    mClip->interactable = false; // unless a script marks it
    // The list is emptied so that its order holds after each activation: the whole cell first, the
    // buy button last. lock relies on both places.
    mButtons.clear();
    addButton(mClip);
    Utilities::fitTextToField(Utilities::textField(*mClip, "itemName"), mItem->displayName());
    // Count and stats start hidden, since showStats leaves early for some items and a clip used
    // before could still show the previous item's values.
    mClip->find("itemCountSymbol")->setVisible(false);
    mClip->find("itemStats")->setVisible(false);
    showPrice();
    showStats();
    // The handler has to be in place before loadIcon, whose callback calls it.
    mOnLoaded = std::move(onLoaded);
    loadIcon();
}

void StoreWindowItem::deactivate()
{
    // Ends the subscription that showStats makes for equipment, so that the inventory no longer
    // calls this cell.
    QWBackend::inventory()->removeEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                &StoreWindowItem::onItemCount);
    for (const auto& button : mButtons) button->deactivate();
}

void StoreWindowItem::addButton(const std::shared_ptr<rt::MovieClip>& clip)
{
    mButtons.push_back(std::make_shared<KVNButton>(clip));
    // The whole cell and the buy button share one handler, so a tap on either means the same
    // purchase.
    mButtons.back()->setClickHandler([this](rt::MouseEvent& event) { onClick(event); });
}

void StoreWindowItem::onClick(rt::MouseEvent& event)
{
    // During the tutorial a tap counts only if a script has marked this cell.
    if (!TutorialHelper::isTutorialComplete() && !mClip->interactable) return;
    // Stored before the buy handler runs, because the store may answer within that call and the
    // floating texts start from this point.
    mLastClick = {event.stageX, event.stageY};
    mOnBuy(*mItem, *this);
}

void StoreWindowItem::loadIcon()
{
    const auto container = mClip->find<rt::Sprite>("imageContainer");
    IconLoader(container, mItem, this, [this, container] {
        // The picture can be looked up only once it has arrived; if it is a movie clip, its
        // animation is stopped.
        if (const auto picture = container->find<rt::MovieClip>("image")) picture->stopAll();
        if (mOnLoaded) mOnLoaded(*this);
    });
}

// --- price

void StoreWindowItem::showPrice()
{
    // The offer wall shows the hard currency's icon whatever its own price says, but as it costs
    // none it gets the ordinary "buy" frame.
    const std::string currency = isOfferWall(*mItem) ? SpecialItemsTypes::HARD_CURRENCY : currencyOf(*mItem);
    const bool isHard = currency == SpecialItemsTypes::HARD_CURRENCY && !isOfferWall(*mItem);
    const rt::MovieClip& buttons = showFrame("buttonsSet", isHard ? "buy_hard" : "buy");
    const auto icon = buttons.find<rt::MovieClip>("buyBtn.itemIcon");
    icon->gotoAndStop(iconOf(currency));
    icon->setVisible(true);
    // Only icon frames with an image container need a loaded picture; the others already contain
    // theirs.
    if (const auto holder = icon->find<rt::Sprite>("imageContainer"))
        IconLoader(holder, QWBackend::items()->getItemById(currency), this);
    // An empty text leaves the field as it is. For products sold for real money showStats writes
    // the price afterwards.
    if (const std::string text = priceText(); !text.empty()) setText("buttonsSet.buyBtn.priceTF", text);
    // Added after the whole cell, which makes it the last button in the list, the one that lock
    // hides.
    addButton(buttons.find<rt::MovieClip>("buyBtn"));
    mButtons.back()->setVisible(true);
}

std::string StoreWindowItem::priceText() const
{
    if (isOfferWall(*mItem)) return StringsTranslator::getString(StringTable::HARD_CURRENCY_FREE_BTN_CAPTION);
    std::string text;
    // Entries whose item is unknown or is not kept in the inventory are passed over, so the text
    // may stay empty. If several qualify, the last one's amount is shown.
    for (const auto& [key, price] : mItem->price())
        if (const ItemData* paid = QWBackend::items()->getItemById(price.itemId()); paid && paid->isInventoryItem())
            text = rt::numberToText(price.itemCount());
    return text;
}

// --- what it does

void StoreWindowItem::showStats()
{
    const auto* building = dynamic_cast<const ItemBuilding*>(mItem);
    // An unfinished quest is named before the level is looked at, so a building that lacks both
    // shows the quest. The return skips the ordinary stats.
    if (building && !building->quest().empty() && !AppKernel::quest()->isQuestComplete(building->quest())) {
        const IQuest* quest = QWBackend::quests()->getQuestByID(building->quest());
        return lock(StringsTranslator::getString(StringTable::STORE_ITEM_REQUIRED_QUEST,
                                                 {{"QUEST", quest ? quest->questTitle() : ""}}));
    }
    // Reaching the level is enough: an item of level 5 is locked at level 4 and open at level 5.
    if (static_cast<int>(mItem->level()) > QWBackend::userLevel()->userLevel())
        return lock(StringsTranslator::getString(StringTable::STORE_ITEM_REQUIRED_LEVEL, {{"LEVEL", mItem->level()}}));

    if (building) return showBuildingStats(*building);
    if (const auto* equipment = dynamic_cast<const ItemEquipment*>(mItem)) {
        showOwnedCount();
        // Locked equipment has returned above and does not subscribe. For the rest the owned count
        // follows each change until deactivate.
        QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                 &StoreWindowItem::onItemCount);
        showFrame("itemStats", "equipment");
        setText("itemStats.attack.count", rt::numberToText(equipment->attack())).setAutoSize("left");
        setText("itemStats.defense.count", rt::numberToText(equipment->defense())).setAutoSize("left");
    } else if (const auto* product = dynamic_cast<const RealMoneyStoreItem*>(mItem); product && !isOfferWall(*mItem)) {
        // The category serves as the label of the icon, and the reward takes the place of a
        // building's income.
        showIncome(product->category(), rt::numberToText(product->rewardCount()));
        // showPrice has just made this icon visible; a price in real money is written as text
        // alone.
        mClip->find("buttonsSet.buyBtn.itemIcon")->setVisible(false);
        // Reads the first entry without a check, so a product has to come with at least one price.
        const double amount = product->price().begin()->second.itemCount();
        setText("buttonsSet.buyBtn.priceTF",
                StringsTranslator::getString(StringTable::PRICE, {{"AMOUNT", rt::numberToText(amount)}}));
    }
}

void StoreWindowItem::showOwnedCount()
{
    const unsigned owned = QWBackend::inventory()->getItemCount(mItem->itemId());
    mClip->find("itemCountSymbol")->setVisible(owned > 0);
    Utilities::showWhole(Utilities::textField(*mClip, "itemCountSymbol.itemCount"), std::to_string(owned));
}

void StoreWindowItem::onItemCount(ItemQuantityChanged& event)
{
    if (event.itemId() != mItem->itemId()) return;
    showOwnedCount();
    // Runs the loaded handler again although no picture was loaded, since the cell now looks
    // different.
    if (mOnLoaded) mOnLoaded(*this);
}

void StoreWindowItem::showBuildingStats(const ItemBuilding& building)
{
    const auto options = BuildingsHelper::getSortedMiningOptions(building);
    // An empty list must end here, because front and back below need at least one option.
    if (options.empty() || building.type() == "DECORATIONS" || building.type() == "SPECIAL") return;
    const MiningOption &first = *options.front(), &last = *options.back();
    // A recipe price on the first option is taken to mean crafting: a general caption replaces
    // amounts and times.
    if (!first.recipePrice().empty()) {
        showFrame("itemStats", "general");
        setText("itemStats.generalTF", StringsTranslator::getString(StringTable::STORE_BUILDING_TYPE_CRAFTING_CAPTION));
        return;
    }
    const auto& income = building.miningOptions().front().income();
    // The range runs from the first to the last sorted option. Incomes of 10 and 10 give "10" and
    // an empty end, while 10 and 40 give "10" and "-40"; times are treated likewise, by their
    // displayed text.
    showIncome(income ? income->itemId() : "",
               StringsTranslator::getString(StringTable::STORE_BUILDING_MININGS_INFO,
                                            {{"INCOME_MIN", incomeOf(first)},
                                             {"INCOME_MAX", rangeEnd(incomeOf(first), incomeOf(last))},
                                             {"TIME_MIN", timeOf(first)},
                                             {"TIME_MAX", rangeEnd(timeOf(first), timeOf(last))}}));
}

void StoreWindowItem::showIncome(const std::string& itemId, const std::string& text)
{
    const rt::MovieClip& stats = showFrame("itemStats", "building");
    const auto icon = stats.find<rt::MovieClip>("itemIcon");
    // An id without a frame of its own, such as the empty one of a building without income, leaves
    // the icon on its present frame.
    if (icon->hasLabel(itemId)) icon->gotoAndStop(itemId);
    rt::TextField& info = setText("itemStats.miningsInfoTF", text);
    info.setAutoSize("left");
    // Picture and stats have different parents, so the picture's origin goes through global
    // coordinates to become an x within the stats panel.
    const double middle = stats.globalToLocal(mClip->find("imageContainer")->localToGlobal({})).x;
    // Icon, gap and text are centred as one block, which needs the text set beforehand to have its
    // width. With the middle at 100, an icon 20 wide and text 54 wide, half of 80 is taken off:
    // the icon starts at 60, the text at 86, and the block ends at 140.
    icon->setX(middle - (icon->width() + ICON_GAP + info.textWidth()) / 2);
    info.setX(icon->x() + icon->width() + ICON_GAP);
}

void StoreWindowItem::lock(const std::string& reason)
{
    showFrame("itemStats", "levelLocked");
    setText("itemStats.requiredLevelTF", reason);
    // Needs showPrice to have run, so that the last button is the buy button and not the whole
    // cell. Hiding the one and disabling the other closes both ways to a purchase.
    mButtons.back()->setVisible(false);
    mButtons.front()->disable();
}

rt::MovieClip& StoreWindowItem::showFrame(const char* clip, const std::string& label) const
{
    const auto shown = mClip->find<rt::MovieClip>(clip);
    shown->setVisible(true);
    shown->gotoAndStop(label);
    // The clip's parent keeps it alive after the local pointer is gone, so the reference stays
    // good while the cell's clip is unchanged.
    return *shown;
}

rt::TextField& StoreWindowItem::setText(const std::string& path, const std::string& text) const
{
    return Utilities::showText(*mClip, path, text);
}

// --- answers to a tap

void StoreWindowItem::playBuyIndication(const std::string& itemId, int count) const
{
    LoseReceiveData lines;
    lines.receive = {ItemCount::createItemCount(itemId, count)};
    // Each price is multiplied by the count: three pieces at 30 show 3 received and 90 lost.
    for (const auto& [key, price] : mItem->price())
        lines.lose.push_back(ItemCount::createItemCount(price.itemId(), price.itemCount() * count));
    floatUp(mLastClick, std::move(lines));
}

void StoreWindowItem::displayCantPlaceMoreOfSameType(int count) const
{
    LoseReceiveData lines;
    lines.failureText =
        StringsTranslator::getString(StringTable::CANNOT_PLACE_MORE_OF_SAME_BUILDING, {{"COUNT", count}});
    // The stage's y grows downwards, so subtracting lifts the text clear of the finger: a tap at
    // 400 puts it at 300.
    floatUp({mLastClick.x, mLastClick.y - REFUSAL_HEIGHT}, std::move(lines));
}

} // namespace game
