/*
 * Opens a dialog for the player's e-mail address when the global event asks for it. The field
 * starts with the known address, or else with the symbol's example, which the first click empties.
 * Each change recolours the text by validity, and send checks it again before storing it and
 * closing the window.
 */
#include "game/Components/EmailUpdateComp/EmailUpdate.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {
namespace {

constexpr std::uint32_t VALID = 0xffffff, INVALID = 0xffaaaa;
constexpr const char* EXAMPLE_ADDRESS = "name@example.com"; // what the symbol's field shows at first

} // namespace

EmailUpdate::EmailUpdate()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_EMAIL_UPDATE_WINDOW_OPEN, this, &EmailUpdate::open);
}

void EmailUpdate::open()
{
    // A second request while the window is open would otherwise rebuild it and lose the typed
    // text.
    if (mWindow.isOpen()) return;
    rt::MovieClip& clip = mWindow.create("CommunityEmailRequestSymbol");
    mField = clip.find<rt::TextField>("playerEmail");
    Utilities::setDefaultTextFieldStyle(mField.get());
    mWindow.addButton("submitBtn", [this] { send(); });
    mWindow.addCloseButton();

    if (const std::string known = QWBackend::authentication()->email(); !known.empty())
        mField->setText(known);
    else
        mField->addEventListener(rt::MouseEvent::CLICK, this, &EmailUpdate::emptyField);
    mField->addEventListener("change", this, &EmailUpdate::showWhetherValid);

    mWindow.open({.closesOnTapOut = false}); // what has been typed would be lost
    // Leaves room for the keyboard of a phone.
    const rt::Rect seen = clip.getChildByName("windowSizeRef")->getBounds(clip.parent());
    // Centres the window in the upper half of the screen. With a height of 800 and a window of 300
    // the gap is (400 - 300) / 2 = 50; a window taller than 400 gets 0.
    const double gap = std::max(0.0, (ConfigurationManager::screenHeight() / 2.0 - seen.height) / 2);
    clip.setY(clip.y() + gap - seen.y);
}

void EmailUpdate::emptyField()
{
    // Once is enough: later clicks must not wipe what the player has typed.
    mField->removeEventListener(rt::MouseEvent::CLICK, this, &EmailUpdate::emptyField);
    mField->setText("");
}

void EmailUpdate::showWhetherValid()
{
    mField->setTextColor(Utilities::emailValidation(mField->text()) ? VALID : INVALID);
}

void EmailUpdate::send()
{
    const std::string address = mField->text();
    if (!Utilities::emailValidation(address)) return;
    // The example may well pass the format check, so it is refused by name and the window stays
    // open.
    if (address == EXAMPLE_ADDRESS) return mField->setTextColor(INVALID);
    // An unchanged address closes the window without another setEmail.
    if (address != QWBackend::authentication()->email()) QWBackend::authentication()->setEmail(address);
    mWindow.close();
}

} // namespace game
