#include "game/Backend/InAppPurchase/PHP/InAppPurchasePHP.h"

namespace game {
namespace {

FormField secretBase64(const char* name, const std::string& text)
{
    FormField field(name, rt::base64Encode(rt::asBytes(text)));
    field.secret = true;
    return field;
}

} // namespace

PHPCommand InAppPurchasePHP::buildProcessPurchase(const PurchaseReport& report)
{
    return buildCompleteURL("inAppPurchase.php", {{"action", "processPurchase"},
                                                  secretBase64("receipt", report.receipt),
                                                  secretBase64("pdata", report.purchaseData.dump()),
                                                  {"sb", report.sandbox ? 1 : 0},
                                                  {"store", report.store}});
}

} // namespace game
