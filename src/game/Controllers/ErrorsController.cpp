/*
 * Turns backend error codes into windows that block the game. The constructor subscribes,
 * onError() picks a window by the code, and the show functions fill it through show(), which keeps
 * one window for each symbol. showErrorModal() can also be called directly, with other texts.
 */
#include "game/Controllers/ErrorsController.h"

#include "game/Application/StringsTranslator.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Error/Events/ErrorEvent.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Components/ErrorComp/ErrorWindowUI.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

// Where the platform has no way out of an application, there is no button for it.
std::function<void()> exitAction()
{
    if (!ConfigurationManager::isAndroidDevice()) return nullptr;
    return [] { rt::runtime().exit(); };
}

void openSupportPage()
{
    const std::string page = URLTranslator::getExteralUrsl("supportURL");
    // The name is percent-encoded because a character such as "&" would otherwise end the
    // parameter: "a&b" has to travel as "a%26b".
    const std::string user = QWBackend::authentication()->getUsername();
    rt::runtime().openUrl(page + "?uid=" + rt::percentEncode(user) + "&defaultIssue=loadingIssue&device=" +
                          ConfigurationManager::device() + "&version=" + QWBackend::configuration()->version());
}

std::string text(const char* key) { return StringsTranslator::getString(key); }

} // namespace

ErrorsController::ErrorsController()
{
    QWBackend::error()->addEventListener(ErrorEvents::ERROR_EVENT, this, &ErrorsController::onError);
}

// Defined here, where ErrorWindowUI is complete, because the map's unique_ptrs destroy the
// windows.
ErrorsController::~ErrorsController() = default;

void ErrorsController::onError(ErrorEvent& event)
{
    // Codes are compared exactly, and one that is not listed opens no window.
    const std::string& code = event.errorCode();
    if (code == "INCONSISTENT_STATE" || code == "ERROR_INVALID_TOKEN" || code == "ERROR_NOT_INTERACTABLE" ||
        code == "GENERIC_ERROR") {
        showLostConnection();
    } else if (code == "ERROR_MAINTENANCE") {
        showErrorModal(text("DOWN_TIME_TITLE"), text("DOWN_TIME_MESSAGE"));
    } else if (code == "ERROR_CONNECT") {
        // Takes the loader away before the message comes up.
        GlobalEvents::dispatch("HIDE_MAIN_LOADER");
        showErrorModal(text("ERROR_CONNECT_TITLE"), text("ERROR_CONNECT_MESSAGE"));
    } else if (code == "ERROR_WRONG_PASSWORD") {
        showSupport();
    }
}

// Sets no texts, so the window shows those of its symbol. Unlike the other two, it is not marked
// as a downtime modal.
void ErrorsController::showLostConnection()
{
    show("LostConnectionSymbol", [](ErrorWindowUI& window) { window.setButton("btnExitGame", exitAction()); });
}

void ErrorsController::showErrorModal(const std::string& title, const std::string& message)
{
    // Capturing by reference is fine here, because show() runs the function before it returns and
    // doesn't keep it.
    show("ErrorMessageSymbol", [&](ErrorWindowUI& window) {
        window.setTexts(title, message);
        window.setButton("btnExitGame", exitAction());
    });
    // Has to follow show(), which opens the window.
    ModalDialogsManager::setAsDowntimeModal();
}

void ErrorsController::showSupport()
{
    show("loginSupportSymbol", [](ErrorWindowUI& window) {
        window.setTexts(text("ERROR_PASSWORD_TITLE"), text("ERROR_PASSWORD_MESSAGE"));
        window.setButton("supportBtn", openSupportPage);
    });
    ModalDialogsManager::setAsDowntimeModal();
}

void ErrorsController::show(const std::string& symbol, const std::function<void(ErrorWindowUI&)>& fill)
{
    // Looking up a new symbol inserts an empty pointer, which is filled below. If the symbol
    // already has a window, that one stays with its first texts: maintenance followed by a
    // connection error, both "ErrorMessageSymbol", still shows the maintenance message.
    auto& window = mWindows[symbol];
    if (window) return;
    window = std::make_unique<ErrorWindowUI>(symbol);
    fill(*window);
    window->open();
}

} // namespace game
