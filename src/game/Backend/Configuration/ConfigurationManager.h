#pragma once

#include "game/Backend/Configuration/Data/ApplicationParamsData.h"
#include "game/Backend/Configuration/Data/UpdateAlertData.h"
#include "runtime/events/Owner.h"

#include <optional>

namespace game {

struct DeviceClass;
class getServerConfigurationMessage;

// The configuration: the device class (static, there from the first moment), the packaged
// file "/conf/conf.json", and what the game server says at start. Ready when the server's
// part has arrived.
class ConfigurationManager : public BaseJsonContainer, public rt::Owner {
public:
    // --- the device class
    static std::string device();
    static void setDevice(const std::string& id); // throws for an unknown one
    static int screenWidth();
    static int screenHeight();
    static bool isHD();
    static bool isLD();
    static bool isIPhone();
    static bool isIPodTouch4();
    static bool isTablet();
    static bool isIPad();
    static double deviceScaleFactor();
    static double scaleUpAnimations();
    static double scaleUpRoomItems();
    static double scaleUpBackground();
    static double animationOffest();
    static std::string packageAssetsQuaility();
    static std::string platformStoreType();
    static std::string platform(); // "ios" or "android"
    static bool isAndroidDevice();
    static bool runningOnDevice(); // every system but Windows counts as a device
    static int TILE_WIDTH();       // pixels
    // A length of the interface, larger on phones and on high-definition screens.
    static double getValueForDevice(double value);

    // `basePath`: the folder that holds "conf/conf.json". Starts loading.
    ConfigurationManager(std::string basePath, rt::Json launchParameters);

    const ApplicationParamsData& appParams() const { return mAppParams; }
    bool runningOnIOS() const { return runningOnDevice(); }
    bool runningOnIOSDontCreateUser() const { return false; }
    // Whether the platform can show its store inside the application.
    bool IOS6Supported() const { return mStoreViewSupported; }
    void setIOS6Supported(bool value) { mStoreViewSupported = value; }

    // --- the packaged file; before it is read, each answers as for a missing key
    const std::string& version() const { return getDataString("version"); }
    std::string language() const { return textOr("language", "EN"); }
    const std::string& currencySymbol() const { return getDataString("currencySymbol"); }
    const std::string& appId() const { return getDataString("appId"); }
    const std::string& assetsLocation() const { return getDataString("assetsLocation"); }
    std::string configurationLocation() const { return textOr("configurationLocation", assetsLocation()); }
    std::string vantCdnLocation() const { return textOr("vantCdnLocation", assetsLocation()); }
    std::string metricsLocation() const { return textOr("metricsCodeLocation", "http://127.0.0.1/Code/metrics"); }
    std::string defaultRequestMethod() const { return textOr("defaultRequestMethod", "GET"); }
    bool useLocalSharedFiles() const { return getDataBoolean("useLocalSharedFiles"); }
    bool enableRoomDownloader() const { return flagOr("enableRoomDownloader", true); }
    bool throwExceptionOnError() const { return getDataBoolean("throwExceptionOnError"); }
    bool throwExceptionOnWarning() const { return getDataBoolean("throwExceptionOnWarning"); }
    bool throwExceptionOnNotice() const { return getDataBoolean("throwExceptionOnNotice"); }
    bool isDebug() const { return getDataBoolean("isDebug"); }
    bool isQA() const { return getDataBoolean("isQA"); }
    bool useIOSUniqueLogin() const { return getDataBoolean("useIOSUniqueLogin"); }
    bool showDebugTiles() const { return getDataBoolean("showDebugTiles"); }
    bool showFPS() const { return getDataBoolean("showFPS"); }
    bool remoteConsole() const { return getDataBoolean("remoteConsole"); }
    double speedUpFactor() const; // above 1 in a debugging build only
    bool alwaysShowAll() const;   // true in a debugging build only
    const std::string& fbAppId() const { return getDataString("fbAppId"); }
    std::string facebookAppLocation() const;
    bool cachedDisabled() const { return getDataBoolean("cachedDisabled"); }
    double timeout() const { return getDataNumber("timeout"); }
    bool localZipFilesFeatureOn() const { return getDataBoolean("localZipFilesFeatureOn"); }

    // --- what the server says
    bool isReady() const { return mReady; }
    // Base of every command's address; empty when no server is known.
    std::string codeLocation() const;
    void setCodeLocation(const std::string& location) { mCodeLocation = location; }
    void handle_getServerConfiguration(const getServerConfigurationMessage& reply);
    // The address that replaces this resource; empty when none does.
    const std::string& getOverrideURL(const std::string& path) const { return mOverrides[path].asText(); }
    const UpdateAlertData& updateAlertData() const { return mUpdateAlert; }
    bool downtimeMode() const { return mServer.getDataBoolean("downtime_mode"); }
    bool allowFramerateHack() const { return mServer.getDataObject("allow_framerate_hack").asBool(); }
    bool stopReportAfterLogin() const { return serverFlagOr("stopReportAfterLogin", true); }
    double errorReportLimit() const; // -1: none
    bool downloadContentOnlyWhenUpdateExist() const { return serverFlagOr("downloadContentOnlyWhenUpdateExist", true); }
    bool pushEnabled() const { return mServer.getDataBoolean("pushEnabled"); }
    bool useUrbanairship() const { return mServer.getDataBoolean("useUrbanAirship"); }
    const std::string& AIRSHIP_KEY() const { return mServer.getDataString("AIRSHIP_KEY"); }
    const std::string& AIRSHIP_SECRET() const { return mServer.getDataString("AIRSHIP_SECRET"); }
    const std::string& GCM_PROJECT_NUMBER() const { return mServer.getDataString("GCM_PROJECT_NUMBER"); }

private:
    std::string textOr(std::string_view key, const std::string& fallback) const;
    bool flagOr(std::string_view key, bool fallback) const;
    bool serverFlagOr(std::string_view key, bool fallback) const;

    void loadConfiguration();
    void readPackagedFile(const std::string& text);
    void loadCodeLocations();
    void chooseCodeLocation(const rt::Json& list);

    std::string mBasePath;
    ApplicationParamsData mAppParams;
    std::optional<std::string> mCodeLocation;
    BaseJsonContainer mServer;
    rt::Json mOverrides;
    UpdateAlertData mUpdateAlert;
    bool mStoreViewSupported = false;
    bool mReady = false;
};

} // namespace game
