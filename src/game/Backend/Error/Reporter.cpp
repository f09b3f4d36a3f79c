/*
 * Builds a report's address from a template and its values and sends it with a ping whose result
 * is not looked at.
 */
#include "game/Backend/Error/Reporter.h"

#include "game/utils/Secrets.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/net/Http.h"

namespace game {

Reporter& Reporter::instance()
{
    static Reporter reporter;
    return reporter;
}

void Reporter::setCodeLocation(const std::string& location)
{
    // "a" and "a/" both give "a/report.html"; an empty location gives an empty address, which
    // makes forceReport return early.
    mAddress = location.empty() ? "" : location + (location.ends_with('/') ? "" : "/") + "report.html";
}

void Reporter::report(std::string_view pattern, const std::vector<std::string>& values)
{
    if (mEnabled) forceReport(pattern, values);
}

void Reporter::forceReport(std::string_view pattern, const std::vector<std::string>& values)
{
    if (mAddress.empty()) return;
    std::vector<std::string> escaped;
    // Encoded before the template is filled, so an "&" in a value can't start a new query field.
    for (const std::string& value : values) escaped.push_back(rt::percentEncode(reportText(value)));
    rt::runtime().http->ping(mAddress + "?username=" + rt::percentEncode(mUsername) +
                             "&version=" + rt::percentEncode(mVersion) + "&" + rt::fillTemplate(pattern, escaped));
}

} // namespace game
