/*
 * Ties the view of the options window to its sound switches and serves as the target of the view's
 * buttons.
 */
#pragma once

#include "game/Components/OptionsComp/IOptions.h"
#include "game/Components/OptionsComp/OptionsUI.h"
#include "game/Components/OptionsComp/SoundComponent.h"

namespace game {

// The options window: sound and music, help, news, and the platform's game services.
class Options : public rt::Owner, public IOptions {
public:
    Options();

    void openSupport() override;
    void downLoadMovie() override;
    void closeOptionsWindow() override;
    void openGameCenter() override;
    void clearCache() override;
    void openNewsWindow() override;
    void setGooglePlayListener(std::function<void()> callback) override;
    void signInGooglePlay() override;
    void signOutGooglePlay() override;
    void openGoogleAchievementWindow() override;

private:
    void open();

    // Must stay declared before mSound, which is built from clips that this view hands out;
    // members are built in the order of declaration.
    OptionsUI mView;
    SoundComponent mSound;
};

} // namespace game
