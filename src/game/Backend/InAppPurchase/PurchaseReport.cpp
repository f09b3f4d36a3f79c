#include "game/Backend/InAppPurchase/PurchaseReport.h"

#include "game/QWBackend.h"
#include "game/Storage/ILocalStoreWrapper.h"
#include "runtime/Runtime.h"
#include "runtime/files/EncryptedStore.h"

namespace game {
namespace {

constexpr const char* KEY = "QW::APP::PURCHASE::";       // the transaction's id behind it
constexpr const char* KEY_OF_ALL = "QW::APP::PURCHASES"; // under which earlier versions kept a list

PurchaseReport readReport(const rt::Json& kept)
{
    return {kept["receipt"].asText(), kept["purchaseData"], kept["sandbox"].asBool(), kept["store"].asText(),
            kept["user"].asText()};
}

void takeOverList()
{
    ILocalStoreWrapper& store = *QWBackend::encryptedLocalStore();
    const auto text = store.read(KEY_OF_ALL);
    if (!text) return;
    const rt::Json list = rt::Json::parse(*text, KEY_OF_ALL);
    for (const rt::Json& kept : list.items()) UnansweredPurchases::add(readReport(kept));
    store.remove(KEY_OF_ALL);
}

} // namespace

const std::string& PurchaseReport::transactionId() const
{
    return purchaseData[purchaseData.has("purchaseToken") ? "purchaseToken" : "transactionId"].asText();
}

std::vector<PurchaseReport> UnansweredPurchases::all()
{
    takeOverList();
    const rt::EncryptedStore& store = *rt::runtime().encryptedStore;
    std::vector<PurchaseReport> reports;
    for (const std::string& key : store.keys()) {
        if (!key.starts_with(KEY)) continue;
        const rt::Bytes text = store.getItem(key).value_or(rt::Bytes());
        reports.push_back(readReport(rt::Json::parse(rt::asText(text), key)));
    }
    return reports;
}

bool UnansweredPurchases::add(const PurchaseReport& report)
{
    rt::EncryptedStore& store = *rt::runtime().encryptedStore;
    const std::string key = KEY + report.transactionId();
    if (store.getItem(key)) return false;
    const rt::Json kept = rt::Json::object({{"receipt", report.receipt},
                                            {"purchaseData", report.purchaseData},
                                            {"sandbox", report.sandbox},
                                            {"store", report.store},
                                            {"user", report.user}});
    store.setItem(key, rt::asBytes(kept.dump()));
    return true;
}

void UnansweredPurchases::remove(const std::string& transactionId)
{
    rt::runtime().encryptedStore->removeItem(KEY + transactionId);
}

} // namespace game
