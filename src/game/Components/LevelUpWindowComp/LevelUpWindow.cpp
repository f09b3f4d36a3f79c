/*
 * Waits for level-up events, fills a dialog with the new level's number, energy gain, text and
 * narrator, and opens it with a sound.
 */
#include "game/Components/LevelUpWindowComp/LevelUpWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/UserLevel/Data/LevelData.h"
#include "game/Backend/UserLevel/Events/UserLevelUpEvent.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/SoundController.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

LevelUpWindow::LevelUpWindow()
{
    QWBackend::userLevel()->addEventListener(UserLevelEvents::LEVEL_UP_EVENT, this, &LevelUpWindow::onLevelUp);
}

void LevelUpWindow::onLevelUp(UserLevelUpEvent& event)
{
    // The dialog is built only when none is open. A further level-up before it is closed refills
    // the same one, so that buttons and the closing handler aren't added twice.
    if (!mWindow.isOpen()) {
        mWindow.create("LevelUpSymbol");
        mWindow.addCloseButton();
        mWindow.addCloseButton("acceptButton");
        mWindow.onClosed([] { AppKernel::adsController()->notifyLevelUp(); });
    }
    fill(*mWindow.mc(), event.levelData());
    mWindow.open();
    SoundController::playSoundEffect(SoundController::SFX_LEVEL_UP);
}

void LevelUpWindow::fill(const rt::MovieClip& clip, const LevelData& level)
{
    const auto& levels = QWBackend::userLevel()->getLevelList();
    // The gain is measured against the entry before this one. With a maximum of 30 now and 25
    // before, the window tells of 5; level 0 has no entry before it, so its gain is 0.
    const int energyBefore = level.level() > 0 ? levels[level.level() - 1].maxEnergy() : level.maxEnergy();
    Utilities::showText(clip, "upgradeLevel.levelTF",
                        StringsTranslator::getString(StringTable::LEVEL_UP, {{"LEVEL_UP", level.level() + 1}}));
    Utilities::showText(
        clip, "maxEnergy",
        StringsTranslator::getString(StringTable::LEVEL_ENERGY_UP, {{"ENERGY_UP", level.maxEnergy() - energyBefore}}));
    Utilities::showText(clip, "levelUpTF", level.description());
    const auto narrator = clip.find<rt::Sprite>("narratorSymbol.narrator");
    // A dialog that is filled again still holds the preceding narrator.
    narrator->removeChildren();
    IconLoader(narrator, NarratorItemData{level.narrator()}, this);
}

} // namespace game
