#include "game/Backend/InAppPurchase/InAppPurchaseManager.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/InAppPurchase/Data/MobileProductData.h"
#include "game/Backend/InAppPurchase/Events/PurchaseResultEvent.h"
#include "game/Backend/InAppPurchase/PHP/InAppPurchasePHP.h"
#include "game/Backend/InAppPurchase/PHP/processPurchaseMessage.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/BackendInterfaces/IUserSkillData.h"

#include <algorithm>

namespace game {
namespace {

constexpr unsigned HALF_REFILL = 50; // percent
constexpr const char* HAVE_PURCHASES = "havePurchases";

rt::Json purchaseParameters(const std::string& productId, double payAmount, const std::string& reward, double count)
{
    return rt::Json::object(
        {{"productId", productId}, {"payAmount", payAmount}, {"rewardItemId", reward}, {"rewardCount", count}});
}

} // namespace

InAppPurchaseManager::InAppPurchaseManager() = default;
InAppPurchaseManager::~InAppPurchaseManager() = default;

void InAppPurchaseManager::onInitManager()
{
    for (const rt::Json& store : Core::contentLoader()->getRequiredJson("hardCurrencyStore.json")["stores"].items())
        for (const rt::Json& line : store["items"].items())
            mProducts.insert_or_assign(line["productId"].asText(), MobileProductData(line));
    for (const PurchaseReport& report : UnansweredPurchases::all())
        if (report.user == Core::authentication()->getUsername())
            PHPLayer::fetchUrl(InAppPurchasePHP::buildProcessPurchase(report));
}

std::vector<const MobileProductData*> InAppPurchaseManager::productsList() const
{
    std::vector<const MobileProductData*> products;
    for (const auto& [id, product] : mProducts) products.push_back(&product);
    return products;
}

const MobileProductData* InAppPurchaseManager::getProductData(const std::string& productId) const
{
    const auto found = mProducts.find(productId);
    return found == mProducts.end() ? nullptr : &found->second;
}

const MobileProductData* InAppPurchaseManager::getProductDataByITunesPID(const std::string& platformId) const
{
    const auto found = std::ranges::find_if(
        mProducts, [&](const auto& entry) { return entry.second.itunesProductId() == platformId; });
    return found == mProducts.end() ? nullptr : &found->second;
}

void InAppPurchaseManager::processPurchase(const std::string& receipt, const rt::Json& purchaseData, bool sandbox,
                                           const std::string& store)
{
    const PurchaseReport report{receipt, purchaseData, sandbox, store, Core::authentication()->getUsername()};
    if (UnansweredPurchases::add(report)) PHPLayer::fetchUrl(InAppPurchasePHP::buildProcessPurchase(report));
}

void InAppPurchaseManager::handle_processPurchase(const processPurchaseMessage& reply)
{
    const PurchaseReceipt receipt = reply.receipt();
    UnansweredPurchases::remove(receipt.transaction_id());
    dispatchEvent(PurchaseResultEvent(receipt));
    const MobileProductData* product = getProductDataByITunesPID(receipt.product_id());
    if (!product)
        return Core::error()->reportError(ErrorManager::SEVERITY_ERROR,
                                          "purchase of an unknown product: " + receipt.product_id());
    if (receipt.status() == 0)
        reportSuccess(*product);
    else
        reportRefusal(*product, receipt);
}

void InAppPurchaseManager::reportSuccess(const MobileProductData& product)
{
    SwrveMetricsManager& swrve = *Core::swrveMetrics();
    rt::Json parameters;
    if (product.rewardId() == SpecialItemsTypes::ENERGY) {
        const IUserSkillData* energy = Core::userSkills()->getSkillDataObject(SpecialItemsTypes::ENERGY);
        const std::string kind = product.rewardCount() == HALF_REFILL ? "HALF" : "FULL";
        const int amount = energy ? energy->skillValue() * static_cast<int>(product.rewardCount()) / 100 : 0;
        const double price = product.localCurrencyPayAmount();
        swrve.reportBuyEnergyOrStamina(SpecialItemsTypes::ENERGY, kind, amount, price);
        parameters = purchaseParameters(product.productId(), price, kind, amount);
    } else {
        parameters =
            purchaseParameters(product.productId(), product.payAmount(), product.rewardId(), product.rewardCount());
        swrve.reportPurchaseHardCurrencyStore(product.rewardId(), product.rewardCount(), product.payAmount());
    }
    Core::flurryMetrics()->sendEvent("IAP_CONFIRMED", parameters);

    rt::Json& userData = Core::userStorage()->userData();
    if (!userData.has(HAVE_PURCHASES) || BaseJsonContainer::toBoolean(userData[HAVE_PURCHASES])) return;
    userData.set(HAVE_PURCHASES, true);
    Core::userStorage()->saveUserData();
    swrve.reportFirstPurchase(product.productId(), product.localCurrencyPayAmount());
    Core::flurryMetrics()->sendEvent("FIRST_PURCHASE", parameters);
}

void InAppPurchaseManager::reportRefusal(const MobileProductData& product, const PurchaseReceipt& receipt)
{
    const std::string status = std::to_string(receipt.status());
    Core::flurryMetrics()->sendEvent(
        "IAP_FAILED", rt::Json::object({{"productId", product.productId()}, {"error", "bad status number:" + status}}));
    Core::swrveMetrics()->reportFailure("Purchase", "recipt Id: " + receipt.bid() + " receipt status: " + status);
}

} // namespace game
