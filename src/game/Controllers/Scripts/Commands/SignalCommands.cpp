/*
 * Sends signals out of the script, as a global event, a sound or a report to the analytics
 * services; each step completes in the same call.
 */
#include "game/Controllers/Scripts/Commands/SignalCommands.h"

#include "game/Backend/Core.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Controllers/Scripts/ScriptsConstants.h"
#include "game/Controllers/SoundController.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"

namespace game::scripts {

void DispatchGlobalEventCommand::execute()
{
    GlobalEvents::dispatch(text("name"));
    complete();
}

void PlaySoundCommand::execute()
{
    // Any other "what" plays nothing, and the step still completes. Only an effect heeds "loop".
    if (text("what") == ScriptsConstants::SOUND_EFFECT)
        SoundController::playSoundEffect(text("type"), 1, text("loop") == "true");
    else if (text("what") == ScriptsConstants::SOUND_URL)
        SoundController::setMusicURL(DownloadManager::instance()->getCDNUrl(text("type")));
    complete();
}

void SwrveReportCommand::execute()
{
    rt::Json payload;
    // extraParam is sent only when the element has "params". Flurry doesn't get it: there the
    // event's name is fixed, and the step's name goes along as a value.
    if (const auto params = mDataObject.attribute("params")) payload.set("extraParam", params.value());
    Core::swrveMetrics()->sendEvent(text("name"), payload);
    Core::flurryMetrics()->sendEvent("TUTORIAL_EVENT", rt::Json::object({{"name", text("name")}}));
    complete();
}

} // namespace game::scripts
