#pragma once

#include <string>

namespace rt {
class Json;
}

namespace game {

// Switches and tuning values that fit one code base to devices of very different power.
// The shared content's file for the device class overwrites them at start.
class EnableFeatures {
public:
    // Characters go through an off-screen texture, which the outline needs.
    static inline bool multipassCharacter_NeededForOutline = true;
    static inline bool outlineShader = true;
    static inline double outlineAlphaLow = 0.1;
    static inline double outlineAlphaHigh = 0.9;
    static inline double outlineRGBMultiplier = 0.9;
    static inline double outlineAlphaMultiplier = 4;
    static inline double outlineBlurRadius = 1.8;
    static inline bool frustrumCulling = true;
    static inline bool useByteArrayForVertexData = false;
    // Room objects and interface bitmaps share one quad.
    static inline bool useSharedSprite = true;
    static inline double alphaThreshold = 0;
    static inline double maxScale = 1.6; // largest zoom of the room camera
    static inline bool disableMipMap = false;
    static inline bool buyEnergyWithLocalCurrency = false;
    static inline bool useTileBasedBackground = false;
    static inline bool RenderPrivateRoomTiles = false;
    static inline bool LoadATFBackground = true; // false: room backgrounds are plain images
    static inline std::string ObjectsQuality;
    static inline std::string NPCQuality;
    static inline bool useStaticNPC = false;
    static inline bool loadAllAnimation = true;
    static inline bool clearAnimationOnRoomExit = false;
    static inline std::string dynamicPlacementObjectQuaility;
    static inline bool GloomCellLite = true;
    static inline double GloomAlpha = 0.5;
    static inline bool enableRoomDownloader = true;
    static inline double garbageCollectorTimer = 0; // ms; 0: none
    static inline bool UseNewCacheFolder = true;
    static inline bool cacheEnabled = true;
    // Which of the two stores on the device holds the credentials first.
    static inline bool loginPasswordStorage = true;
    static inline bool storeCredentialsOnSecondaryStorage = true;
    static inline bool tryToLoginFromSecondaryStorage = true;
    static inline bool regsiterIfFailToLoginFromSecondaryStorage = false;
    static inline bool registerOnFail = false;
    static inline bool ReportAchivmentsOnSignIn = true;

    // Overwrites the switches that the object names.
    static void setFastRenderFeatureVariables(const rt::Json& data);

    // Lookups of a debug file that no build ships: each answers its default.
    static bool enabledDebugSlow(std::string_view) { return true; }
    static double valueDebugSlow(std::string_view) { return -1; }
    template <class T>
    static T getDataDebugSlow(std::string_view, T fallback)
    {
        return fallback;
    }
    static void initDebug() {}
};

} // namespace game
