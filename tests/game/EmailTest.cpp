/*
 * Follows an e-mail address from the window to the server and back from a login. The first test
 * needs real symbols, a stage and the dialog manager; it opens the window by a global event and
 * works it with events of its own. The second needs no window: it logs in with a prepared reply
 * and reads the address that the game took from it.
 */
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Components/EmailUpdateComp/EmailUpdate.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "link/ServerFixture.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

using game::ModalDialogsManager;

TEST_F(ServerTest, TheEmailWindowTakesAValidAddressOfThePlayersOwn)
{
    runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
    runtime.stage = std::make_shared<rt::Stage>(1024, 768);
    // The device is set before Symbols::init, and both come before the first symbol is fetched.
    game::ConfigurationManager::setDevice("google");
    game::Symbols::init();
    start();
    ModalDialogsManager::init(runtime.stage, game::Symbols::getSymbol("ModalDialogsBGSymbol"), 1024, 768);
    // Created before the event that opens it, because it has to be listening by then.
    const game::EmailUpdate window;
    // Looks up the active window on each press, so there must be one. The click is sent straight
    // to the button and needs no position on the screen.
    const auto press = [](const char* button) {
        ModalDialogsManager::activeModal()->getChildByName(button)->dispatchEvent(
            rt::MouseEvent(rt::MouseEvent::CLICK, {}, false));
    };

    game::GlobalEvents::dispatchEvent(game::WindowOpenEvent(game::WindowOpenEvent::ON_EMAIL_UPDATE_WINDOW_OPEN));
    const auto input = ModalDialogsManager::activeModal()->find<rt::TextField>("playerEmail");
    // Submitting the text that the window opens with must be refused and turn it red.
    press("submitBtn"); // the example address
    EXPECT_EQ(input->textColor(), 0xffaaaau);
    // One has no @, the other no dot after it. Both turn red as soon as they change, and
    // submitting them leaves the window open.
    for (const char* address : {"anna", "anna@home"}) {
        input->setText(address);
        input->dispatchEvent(rt::Event("change"));
        EXPECT_EQ(input->textColor(), 0xffaaaau);
        press("submitBtn");
        EXPECT_TRUE(ModalDialogsManager::isModalActive());
    }
    input->setText("anna@home.de");
    input->dispatchEvent(rt::Event("change"));
    EXPECT_EQ(input->textColor(), 0xffffffu);
    press("submitBtn");
    // Gives the command time to be answered; only then must the window be closed and the address
    // taken over.
    run(50);
    EXPECT_FALSE(ModalDialogsManager::isModalActive());
    EXPECT_EQ(game::Core::authentication()->email(), "anna@home.de");
    EXPECT_EQ(ServerTest::field(commands.back(), "email"), "anna@home.de");
    // The dialog manager is global and holds this test's stage, so it is reset before the test
    // ends.
    ModalDialogsManager::reset();
}

TEST_F(ServerTest, AnAddressThatOnlyTheRegistrationNeededCountsAsNone)
{
    using game::AuthenticationManager;
    start();
    // The placeholder must come back as an empty address, a real one unchanged. The address
    // reaches the game only through the login reply.
    for (const std::string address : {AuthenticationManager::PLACEHOLDER_EMAIL, "anna@home.de"}) {
        const rt::Json login = rt::Json::object({{"username", "anna"}, {"email", address}});
        replies["login.php"] = rt::Json::array({element("authentication", "login", login)}).dump();
        game::Core::authentication()->requestLogin(AuthenticationManager::LOGIN_UNP, "anna", "secret");
        run(200);
        EXPECT_EQ(game::Core::authentication()->email(),
                  address == AuthenticationManager::PLACEHOLDER_EMAIL ? "" : address);
    }
}
