#include "game/Backend/InAppPurchase/PurchaseReport.h"

#include "game/QWBackend.h"
#include "game/Storage/ILocalStoreWrapper.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* KEY = "QW::APP::PURCHASES";

void keep(const std::vector<PurchaseReport>& reports)
{
    if (reports.empty()) return QWBackend::encryptedLocalStore()->remove(KEY);
    rt::Json list = rt::Json::array();
    for (const PurchaseReport& report : reports)
        list.push(rt::Json::object({{"receipt", report.receipt},
                                    {"purchaseData", report.purchaseData},
                                    {"sandbox", report.sandbox},
                                    {"store", report.store},
                                    {"user", report.user}}));
    QWBackend::encryptedLocalStore()->write(KEY, list.dump());
}

} // namespace

const std::string& PurchaseReport::transactionId() const
{
    return purchaseData[purchaseData.has("purchaseToken") ? "purchaseToken" : "transactionId"].asText();
}

std::vector<PurchaseReport> UnansweredPurchases::all()
{
    std::vector<PurchaseReport> reports;
    const auto text = QWBackend::encryptedLocalStore()->read(KEY);
    if (!text) return reports;
    const rt::Json list = rt::Json::parse(*text, KEY);
    for (const rt::Json& report : list.items())
        reports.push_back({report["receipt"].asText(), report["purchaseData"], report["sandbox"].asBool(),
                           report["store"].asText(), report["user"].asText()});
    return reports;
}

bool UnansweredPurchases::add(PurchaseReport report)
{
    auto reports = all();
    if (std::ranges::find(reports, report.transactionId(), &PurchaseReport::transactionId) != reports.end())
        return false;
    reports.push_back(std::move(report));
    keep(reports);
    return true;
}

void UnansweredPurchases::remove(const std::string& transactionId)
{
    auto reports = all();
    if (std::erase_if(reports, [&](const auto& report) { return report.transactionId() == transactionId; }) > 0)
        keep(reports);
}

} // namespace game
