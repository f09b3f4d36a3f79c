#include "game/Backend/Configuration/ConfigurationManager.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <exception>

namespace game {
namespace {

constexpr const char* LOOPBACK_CODE_LOCATION = "http://127.0.0.1/Code";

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
    return debuggingBuild() ? std::max(1.0, getDataNumber("speedUpFactor")) : 1;
}

bool ConfigurationManager::alwaysShowAll() const { return debuggingBuild() && getDataBoolean("alwaysShowAll"); }

std::string ConfigurationManager::facebookAppLocation() const
{
    return textOr("facebookAppLocation", rt::runtime().settings.text("canvasPage"));
}

double ConfigurationManager::errorReportLimit() const
{
    const rt::Json& ofServer = mServer.getDataObject("errorReportLimit");
    return ofServer.isNull() ? getDataNumber("errorReportLimit") : toNumber(ofServer);
}

std::string ConfigurationManager::codeLocation() const
{
    return mCodeLocation ? *mCodeLocation : getDataArray("codeLocations").at(0).asText();
}

void ConfigurationManager::loadConfiguration()
{
    Core::download()->loadText(mBasePath + "/conf/conf.json", this, [this](const Content& content) {
        try {
            readPackagedFile(std::string(content.text()));
        } catch (const std::exception& error) {
            Core::error()->reportError("Error", std::string("packaged configuration: ") + error.what());
            Core::error()->dispachError("ERROR_CONNECT");
        }
    });
}

void ConfigurationManager::readPackagedFile(const std::string& text)
{
    const std::string server = rt::runtime().settings.text("server", "http://127.0.0.1:8080");
    setDataObject(rt::Json::parse(rt::replaceAll(text, "{server}", server), "conf.json"));
    loadCodeLocations();
}

void ConfigurationManager::loadCodeLocations() { requestServerConfiguration(); }
void ConfigurationManager::requestServerConfiguration() { mReady = true; }
void ConfigurationManager::handle_getServerConfiguration(const getServerConfigurationMessage&) {}

} // namespace game
