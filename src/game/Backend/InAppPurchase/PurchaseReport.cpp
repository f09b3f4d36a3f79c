#include "game/Backend/InAppPurchase/PurchaseReport.h"

#include "runtime/Runtime.h"
#include "runtime/files/EncryptedStore.h"

namespace game {
namespace {

constexpr const char* KEY = "QW::APP::PURCHASE::"; // the transaction's id behind it

} // namespace

const std::string& PurchaseReport::transactionId() const
{
    return purchaseData[purchaseData.has("purchaseToken") ? "purchaseToken" : "transactionId"].asText();
}

std::vector<PurchaseReport> UnansweredPurchases::all()
{
    const rt::EncryptedStore& store = *rt::runtime().encryptedStore;
    std::vector<PurchaseReport> reports;
    for (const std::string& key : store.keys()) {
        if (!key.starts_with(KEY)) continue;
        const rt::Bytes text = store.getItem(key).value_or(rt::Bytes());
        const rt::Json report = rt::Json::parse(rt::asText(text), key);
        reports.push_back({report["receipt"].asText(), report["purchaseData"], report["sandbox"].asBool(),
                           report["store"].asText(), report["user"].asText()});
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
