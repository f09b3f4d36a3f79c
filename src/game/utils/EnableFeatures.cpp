/*
 * Copies values from a JSON object into the static switches of EnableFeatures. A table pairs each
 * key with the address of a variable, and the type of that pointer decides how the JSON value is
 * converted. Keys absent from the object leave their variables as they were, so a second call
 * changes just what it names, and keys absent from the table are ignored.
 */
#include "game/utils/EnableFeatures.h"

#include "game/utils/BaseJsonContainer.h"

#include <variant>

namespace game {
namespace {

// One row of the table. The pointer's type stands for the type of the setting, so a new setting of
// these three types needs a row and no new code.
struct Feature {
    const char* fileKey;
    std::variant<bool*, double*, std::string*> value;
};

// The keys are the spelling used in the file and must match it exactly, even where the member
// differs, as with "cacheEnable" and cacheEnabled. A member without a row, such as disableMipMap,
// keeps its default whatever the file says.
const Feature FEATURES[] = {
    {"multipassCharacter_NeededForOutline", &EnableFeatures::multipassCharacter_NeededForOutline},
    {"outlineShader", &EnableFeatures::outlineShader},
    {"outlineAlphaLow", &EnableFeatures::outlineAlphaLow},
    {"outlineAlphaHigh", &EnableFeatures::outlineAlphaHigh},
    {"outlineRGBMultiplier", &EnableFeatures::outlineRGBMultiplier},
    {"outlineAlphaMultiplier", &EnableFeatures::outlineAlphaMultiplier},
    {"outlineBlurRadius", &EnableFeatures::outlineBlurRadius},
    {"frustrumCulling", &EnableFeatures::frustrumCulling},
    {"useByteArrayForVertexData", &EnableFeatures::useByteArrayForVertexData},
    {"useSharedSprite", &EnableFeatures::useSharedSprite},
    {"alphaThreshold", &EnableFeatures::alphaThreshold},
    {"maxScale", &EnableFeatures::maxScale},
    {"buyEnergyWithLocalCurrency", &EnableFeatures::buyEnergyWithLocalCurrency},
    {"useTileBasedBackground", &EnableFeatures::useTileBasedBackground},
    {"RenderPrivateRoomTiles", &EnableFeatures::RenderPrivateRoomTiles},
    {"LoadATFBackground", &EnableFeatures::LoadATFBackground},
    {"ObjectsQuality", &EnableFeatures::ObjectsQuality},
    {"NPCQuality", &EnableFeatures::NPCQuality},
    {"useStaticNPC", &EnableFeatures::useStaticNPC},
    {"loadAllAnimation", &EnableFeatures::loadAllAnimation},
    {"clearAnimationOnRoomExit", &EnableFeatures::clearAnimationOnRoomExit},
    {"DynamicPlacementObjectQuaility", &EnableFeatures::dynamicPlacementObjectQuaility},
    {"GloomCellLite", &EnableFeatures::GloomCellLite},
    {"GloomAlpha", &EnableFeatures::GloomAlpha},
    {"enableRoomDownloader", &EnableFeatures::enableRoomDownloader},
    {"garbageCollectorTimer", &EnableFeatures::garbageCollectorTimer},
    {"UseNewCacheFolder", &EnableFeatures::UseNewCacheFolder},
    {"cacheEnable", &EnableFeatures::cacheEnabled},
    {"loginPasswordStorage", &EnableFeatures::loginPasswordStorage},
    {"storeCredentialsOnSecondaryStorage", &EnableFeatures::storeCredentialsOnSecondaryStorage},
    {"tryToLoginFromSecondaryStorage", &EnableFeatures::tryToLoginFromSecondaryStorage},
    {"regsiterIfFailToLoginFromSecondaryStorage", &EnableFeatures::regsiterIfFailToLoginFromSecondaryStorage},
    {"registerOnFail", &EnableFeatures::registerOnFail},
    {"ReportAchivmentsOnSignIn", &EnableFeatures::ReportAchivmentsOnSignIn},
};

} // namespace

void EnableFeatures::setFastRenderFeatureVariables(const rt::Json& data)
{
    for (const Feature& feature : FEATURES) {
        if (!data.has(feature.fileKey)) continue;
        const rt::Json& value = data[feature.fileKey];
        // The variant holds a pointer, so get_if yields a pointer to that pointer, hence the two
        // stars.
        if (auto* flag = std::get_if<bool*>(&feature.value))
            **flag = BaseJsonContainer::toBoolean(value);
        else if (auto* number = std::get_if<double*>(&feature.value))
            **number = BaseJsonContainer::toNumber(value);
        else
            *std::get<std::string*>(feature.value) = value.isText() ? value.asText() : value.dump();
    }
}

} // namespace game
