/*
 * Builds the loading picture from its symbol, fits it to the screen and connects the progress bar
 * and its text to the loader bar. The layout comes first and also clears the text fields, except
 * on phones. Children that some versions of the picture lack are tested before use, while the
 * background and the progress bar must be there.
 */
#include "game/Components/PreloaderComp/SplashScreen.h"

#include "game/Application/StringTable.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

SplashScreen::SplashScreen() : mClip(Symbols::getSymbol("PreloaderSymbol"))
{
    fitToScreen();
    const auto progress = mClip->find<rt::MovieClip>("progressBar.progress");
    progress->gotoAndStop(1);
    progress->setVisible(true);
    if (const auto loading = mClip->getChildByName("loadingSymbol")) loading->setVisible(false);
    if (const auto message = messageTxt(); message && ConfigurationManager::isTablet()) message->setVisible(false);
    mLoaderBar.init(progress, mClip->find<rt::TextField>("dataTxt"), StringTable::LOADING_PROGRESS,
                    {{"INITIAL_LOADER_SECTION_1", 25},
                     {"INITIAL_LOADER_SECTION_2", 50},
                     {"INITIAL_LOADER_SECTION_3", 75},
                     {"INITIAL_LOADER_SECTION_4", 100}});
}

std::shared_ptr<rt::TextField> SplashScreen::messageTxt() const { return mClip->find<rt::TextField>("messageTxt"); }

// The picture is as high as the screen and stands in its middle; what lies on it keeps its
// size. Phone art is drawn to fit.
void SplashScreen::fitToScreen()
{
    const double width = ConfigurationManager::screenWidth(), height = ConfigurationManager::screenHeight();
    if (const auto logo = mClip->getChildByName("dolbyLogo"))
        logo->setVisible(ConfigurationManager::device().find("amazon") != std::string::npos);
    // Phones skip all the scaling and centring below: the clip's origin goes to the top middle of
    // the screen.
    if (ConfigurationManager::isIPhone() || ConfigurationManager::isIPodTouch4())
        return mClip->setPosition(width / 2, 0);

    // A screen 768 high and a clip 1024 high give 0.75. Only the background is scaled by it; the
    // other parts just have their heights on the picture multiplied.
    const double ratio = height / mClip->height();
    const auto background = mClip->getChildByName("background");
    background->setScale(ratio);
    // Uses the background's width after scaling. On a screen 1024 wide, a background 800 wide at x
    // 10 puts the clip at 512 - 410 = 102, so the picture's middle lands on 512.
    mClip->setX(width / 2 - (background->width() / 2 + background->x()));
    // Children are placed in the clip's own coordinates, so the middle of the screen is converted,
    // and only after the clip has its final x.
    const double middle = mClip->globalToLocal({width / 2, 0}).x;
    if (const auto bleed = mClip->getChildByName("bleed")) {
        bleed->setWidth(width);
        bleed->setHeight(height);
        // Undoes the clip's own offset, so that the bleed starts at the left edge of the screen: a
        // clip at 102 puts it at -102.
        bleed->setX(-mClip->x());
    }
    for (const char* name : {"progressBar", "loadingSymbol"})
        if (const auto child = mClip->getChildByName(name)) child->setPosition(middle, child->y() * ratio);
    centre(mClip->find<rt::TextField>("dataTxt"), middle, ratio);
    centre(messageTxt(), middle, ratio);
}

void SplashScreen::centre(const std::shared_ptr<rt::TextField>& field, double x, double ratio)
{
    if (!field) return;
    // The position is that of the left edge, hence half the width: a field 200 wide around 410
    // starts at 310. At a ratio of 0.75, a y of 400 becomes 300.
    field->setPosition(x - field->width() / 2, field->y() * ratio);
    field->setText("");
}

} // namespace game
