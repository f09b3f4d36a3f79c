/*
 * Starts loading the configuration on construction and answers for the values that need a
 * fallback, a debugging build or a choice between sources. The fallback helpers step in only for a
 * missing or null key, so a value that is present but false or empty is kept. Until the server has
 * answered, its part is empty and the fallbacks apply.
 */
#include "game/Backend/Configuration/ConfigurationManager.h"

#include "runtime/Runtime.h"

namespace game {
namespace {

bool debuggingBuild() { return rt::runtime().settings.flag("debug"); }

} // namespace

ConfigurationManager::ConfigurationManager(std::string basePath, rt::Json launchParameters)
    : mBasePath(std::move(basePath)), mAppParams(std::move(launchParameters))
{
    loadConfiguration();
}

std::string ConfigurationManager::textOr(std::string_view key, const std::string& fallback) const
{
    return mData[key].isNull() ? fallback : getDataString(key);
}

bool ConfigurationManager::flagOr(std::string_view key, bool fallback) const
{
    return mData[key].isNull() ? fallback : getDataBoolean(key);
}

bool ConfigurationManager::serverFlagOr(std::string_view key, bool fallback) const
{
    return mServer.getDataObject(key).isNull() ? fallback : mServer.getDataBoolean(key);
}

double ConfigurationManager::speedUpFactor() const
{
    // The factor never goes below 1: in a debugging build 3 stays 3, while 0.5 becomes 1.
    return debuggingBuild() ? std::max(1.0, getDataNumber("speedUpFactor")) : 1;
}

bool ConfigurationManager::alwaysShowAll() const { return debuggingBuild() && getDataBoolean("alwaysShowAll"); }

std::string ConfigurationManager::facebookAppLocation() const
{
    return textOr("facebookAppLocation", rt::runtime().settings.text("canvasPage"));
}

double ConfigurationManager::errorReportLimit() const
{
    // The server's limit wins whenever it is given, even as 0; otherwise the packaged file's
    // counts.
    const rt::Json& ofServer = mServer.getDataObject("errorReportLimit");
    return ofServer.isNull() ? getDataNumber("errorReportLimit") : toNumber(ofServer);
}

} // namespace game
