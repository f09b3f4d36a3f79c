/*
 * Checks two stacks of windows, the modal one with a background that keeps taps from the room and
 * the undimmed one on the tutorial layer, and the dialogs and confirmations that use the modal
 * one. Windows are small clips named by single letters, and many checks read back which letters
 * are visible. Both managers are reached through static calls, so the fixture resets them after
 * each test. Time matters: a tap beside a window that has just opened does not close it, so tests
 * wait 400 ms before closing one that way.
 */
#include "ToolkitFixture.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Controllers/ConfirmationWindowController.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/CantBuyExpansionModal.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/ModalDialogs/SimpleDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/clips/CpuPainter.h"

using namespace game;
using testing::ElementsAre;

class DialogsTest : public ToolkitTest {
protected:
    // begin() puts tutorialLayer on the stage, which works because member initialisers have run
    // before this body. modalLayer and background are made by begin() itself.
    DialogsTest() { begin(false); }
    ~DialogsTest() override
    {
        ModalDialogsManager::reset();
        SimpleDialogsManager::reset();
    }

    // A test may call this again to start over as a phone, with an emptied stage and a new modal
    // layer. The tutorial layer is added last and so lies above the modal one. The phone
    // background has its origin in the middle of its top edge, the tablet one in its left corner.
    void begin(bool isPhone)
    {
        stage->removeChildren();
        modalLayer = std::make_shared<rt::Sprite>();
        stage->addChild(modalLayer);
        stage->addChild(tutorialLayer);
        background = clip(isPhone ? "<rect x='-50' width='100' height='100'/>" : "<rect width='100' height='100'/>");
        ModalDialogsManager::init(modalLayer, background, WIDTH, HEIGHT, isPhone);
        ModalDialogsManager::resize();
        for (const char* type : {ModalDialogEvents::MODAL_DIALOG_OPENED, ModalDialogEvents::MODAL_DIALOG_CLOSED})
            ModalDialogsManager::addEventListener(type, this, &DialogsTest::note);
        SimpleDialogsManager::init(tutorialLayer, WIDTH, HEIGHT);
    }
    // Adds " active" if the manager counts a window as active while the event is being sent. The
    // bare names expected below mean that opening is told before that state begins, and closing
    // after it has ended.
    void note(rt::Event& event)
    {
        events.push_back(event.type() + (ModalDialogsManager::isModalActive() ? " active" : ""));
    }

    std::shared_ptr<rt::MovieClip> window(const std::string& name, double width = 200, double height = 100,
                                          const std::string& content = "") const
    {
        auto made = clip(box("paper", width, height) + content);
        made->name = name;
        return made;
    }
    // Opens it so that a tap beside it, or the back key, closes it, and leaves the time to see it.
    void open(const std::shared_ptr<rt::MovieClip>& window)
    {
        // The function given here does the closing: the manager calls it, and it removes the
        // window. It holds its own copy of the pointer. Without such a function CloseTopWindow()
        // returns false.
        ModalDialogsManager::addModalWindow(window, true, [=] { ModalDialogsManager::removeModalWindow(window); });
        wait(400);
    }
    static std::string shownOn(const rt::Sprite& layer)
    {
        // Reads the children from the bottom up, so "AB" means that B lies on top. Longer names
        // are passed over, which keeps other clips on the layer out of the result.
        std::string names;
        for (const auto& child : layer.children())
            if (child->visible() && child->name.size() == 1) names += child->name;
        return names;
    }

    std::shared_ptr<rt::Sprite> modalLayer;
    std::shared_ptr<rt::Sprite> tutorialLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::MovieClip> background;
    std::vector<std::string> events;
    const rt::Point beside{5, 5};
};

TEST_F(DialogsTest, showsTheTopWindowAndTellsOfTheFirstAndTheLast)
{
    const auto a = window("A"), b = window("B");
    open(a);
    EXPECT_THAT(events, ElementsAre("MODAL_DIALOG_OPENED"));
    EXPECT_TRUE(ModalDialogsManager::isModalActive() && background->visible());
    // The window is centred: (1024 - 200) / 2 = 412 and (768 - 100) / 2 = 334.
    EXPECT_EQ(rt::Point(a->x(), a->y()), (rt::Point{412, 334}));
    open(b);
    EXPECT_EQ(shownOn(*modalLayer), "B");
    // A tap on the window itself leaves it open, unlike the one beside it that follows.
    tap(*b);
    EXPECT_EQ(ModalDialogsManager::activeModal(), b);
    tap(beside);
    EXPECT_EQ(shownOn(*modalLayer), "A");
    // B came and went without an event, because A was in the stack all the while.
    EXPECT_EQ(events.size(), 1U);
    EXPECT_TRUE(ModalDialogsManager::CloseTopWindow());
    EXPECT_THAT(events, ElementsAre("MODAL_DIALOG_OPENED", "MODAL_DIALOG_CLOSED"));
    EXPECT_FALSE(ModalDialogsManager::CloseTopWindow());
    EXPECT_FALSE(background->visible());

    open(a);
    // With false, the window beneath stays in view instead of being hidden.
    ModalDialogsManager::addModalWindow(b, false);
    EXPECT_EQ(shownOn(*modalLayer), "AB");
    EXPECT_FALSE(ModalDialogsManager::CloseTopWindow()) << "nothing closes it from outside";
}

TEST_F(DialogsTest, aWindowKeepsTapsFromWhatLiesBeneath)
{
    const auto room = clip(box("tree", WIDTH, HEIGHT));
    // Index 0 puts the room under the modal layer, so a window gets the tap first.
    stage->addChildAt(room, 0);
    int taps = 0;
    room->listen("mouseDown", this, [&](rt::Event&) { ++taps; });
    tap({512, 384});
    EXPECT_EQ(taps, 1);
    open(window("A"));
    tap({512, 384});
    open(window("B", 100, 50));
    // B covers x 462 to 562 and y 359 to 409, while the hidden A covers 412 to 612 and 334 to 434.
    // The point is on A but outside B, so it closes B.
    tap({430, 350}); // on the hidden window
    EXPECT_EQ(ModalDialogsManager::activeModal()->name, "A") << "that was beside the shown one";
    tap(beside);
    // Each tap comes 300 ms after the last, and together they go on well past the 400 ms that let
    // a tap through further down. So a swallowed tap has to start the wait afresh.
    for (int quickly = 0; quickly < 3; ++quickly) {
        wait(300);
        tap(beside);
    }
    EXPECT_EQ(taps, 1) << "he meant the window that he has closed";
    // The wait holds for the place of the closing tap; in the middle of the stage the room hears a
    // tap at once.
    tap({512, 384});
    EXPECT_EQ(taps, 2);
    wait(400);
    tap(beside);
    EXPECT_EQ(taps, 3);

    const auto quickly = window("C");
    // Added directly and not through open(), whose wait would let the next tap close it.
    ModalDialogsManager::addModalWindow(quickly, true, [=] { ModalDialogsManager::removeModalWindow(quickly); });
    tap(beside);
    EXPECT_EQ(ModalDialogsManager::activeModal(), quickly) << "a second tap on what has opened it";
    // Closing without the pointer starts no wait, so the tap right after it reaches the room.
    ModalDialogsManager::CloseTopWindow(); // by a key
    tap(beside);
    EXPECT_EQ(taps, 4);
}

TEST_F(DialogsTest, openingAnOpenWindowAgainRaisesItAndTheBackKeyClosesWhatIsInView)
{
    const auto a = window("A"), b = window("B");
    open(a);
    open(b);
    // The stack goes by name: the new clip is not shown, and the A that is already there comes to
    // the top.
    open(window("A")); // another clip of that name
    EXPECT_EQ(shownOn(*modalLayer), "A");
    EXPECT_EQ(ModalDialogsManager::findWindowByName("A"), a);
    EXPECT_EQ(ModalDialogsManager::findWindowByName("C"), nullptr);
    ModalDialogsManager::CloseTopWindow();
    EXPECT_EQ(shownOn(*modalLayer), "B");
    ModalDialogsManager::CloseTopWindow();
    EXPECT_FALSE(ModalDialogsManager::isModalActive());
}

TEST_F(DialogsTest, tabletsShrinkWindowsThatAreTooTall)
{
    const auto tall = window("A", 1000, 900);
    // The offset is half of what shrinking takes away: 1000 * 0.29 / 2 = 145 across and 900 * 0.29
    // / 2 = 130.5 down.
    const auto expectShrunk = [&] {
        EXPECT_EQ(tall->scaleX(), 0.71);
        EXPECT_EQ(ModalDialogsManager::currentWindowScaling(), 0.71);
        EXPECT_NEAR(ModalDialogsManager::activeWindowOffset().x, 145, 1e-9);
        EXPECT_NEAR(ModalDialogsManager::activeWindowOffset().y, 130.5, 1e-9);
    };
    open(tall);
    expectShrunk();
    EXPECT_NEAR(tall->x(), (WIDTH - 710) / 2, 1e-9);
    open(window("B"));
    EXPECT_EQ(ModalDialogsManager::currentWindowScaling(), 1);
    // B is not shrunk, yet the offset keeps the value that the tall window left.
    EXPECT_NEAR(ModalDialogsManager::activeWindowOffset().x, 145, 1e-9);
    ModalDialogsManager::CloseTopWindow();
    ModalDialogsManager::CloseTopWindow();
    // The clip still carries its 0.71 from the first time. Shrinking it again from there would
    // give about 0.5.
    open(tall);
    expectShrunk();

    // The manager was set up with isPhone false, so here it is the device name that keeps the
    // window at full size.
    ConfigurationManager::setDevice("googlephone");
    const auto onPhone = window("C", 1000, 900);
    open(onPhone);
    EXPECT_EQ(onPhone->scaleX(), 1);
}

TEST_F(DialogsTest, placesWindowsByTheirMarkedPartOrAroundTheirCentreOnPhones)
{
    // The middle of the marked part, (20 + 50, 10 + 25) = (70, 35), goes to the middle of the
    // stage. The wider paper does not count.
    const auto marked = window("A", 300, 100, box("windowSizeRef", 100, 50, 20, 10));
    open(marked);
    EXPECT_EQ(rt::Point(marked->x(), marked->y()), (rt::Point{512 - 70, 384 - 35}));
    const auto tooTall = window("B", 300, 100, box("windowSizeRef", 100, 800));
    tooTall->getChildByName("paper")->setVisible(false);
    ConfigurationManager::setDevice("googlephone"); // where nothing shrinks
    open(tooTall);
    // Centring a part 800 high would put the top at 384 - 400 = -16, so it is held at 0.
    EXPECT_EQ(tooTall->y(), 0);

    begin(true);
    EXPECT_EQ(background->getBounds(stage.get()), (rt::Rect{0, 0, WIDTH, HEIGHT}));
    // The layers lie inside an object of double scale, and the window stands at 512. They have to
    // move to -256 and 256 for their left edges to meet 0 and 1024 on the stage.
    const auto phone =
        clip("<g id='displayObject' transform='scale(2)'>" + box("leftLayer") + box("rightLayer") + "</g>");
    open(phone);
    EXPECT_EQ(phone->x(), 512);
    EXPECT_EQ(phone->find("displayObject.leftLayer")->getBounds(stage.get()).x, 0);
    EXPECT_EQ(phone->find("displayObject.rightLayer")->getBounds(stage.get()).x, WIDTH);
}

TEST_F(DialogsTest, theLoadingIndicatorGivesWayToAnyWindow)
{
    ModalDialogsManager::showLoading(window("L"));
    // The indicator cannot be tapped away, and a second one does not replace it.
    tap(beside);
    ModalDialogsManager::showLoading(window("M"));
    EXPECT_EQ(shownOn(*modalLayer), "L");
    open(window("A"));
    EXPECT_EQ(shownOn(*modalLayer), "A");
    // The indicator has already given way to A, so hiding it now must not take A along.
    ModalDialogsManager::hideLoading();
    EXPECT_EQ(shownOn(*modalLayer), "A");
    ModalDialogsManager::showLoading(window("N"));
    EXPECT_EQ(shownOn(*modalLayer), "N");
    // The active window is the indicator N. Removing it in the ordinary way must also end the
    // loading state, or O would be turned down as M was.
    ModalDialogsManager::removeModalWindow(ModalDialogsManager::activeModal());
    ModalDialogsManager::showLoading(window("O"));
    EXPECT_EQ(shownOn(*modalLayer), "O");
}

TEST_F(DialogsTest, whoeverIsRefusedMayAskAgain)
{
    ModalDialog dialog;
    int refused = 0;
    // A std::function and not auto, because the lambda calls itself by this name.
    const std::function<void(const char*)> ask = [&](const char* name) {
        dialog.create(window(name));
        dialog.onClosed([&] {
            if (++refused == 1) ask("B"); // while C is asking
        });
        dialog.open();
    };
    ask("A");
    // Asking for C turns A away, and A's handler asks for B in the middle of that. B is turned
    // away as C carries on, which makes two refusals. The count keeps the second one from asking
    // again.
    ask("C");
    EXPECT_EQ(shownOn(*modalLayer), "C");
    EXPECT_EQ(refused, 2);
    dialog.close();
    EXPECT_FALSE(ModalDialogsManager::isModalActive());
}

TEST_F(DialogsTest, aWindowCanStayForGood)
{
    bool closed = false;
    const auto downtime = window("D");
    // This function takes note and removes nothing, so the tap at the end can set the flag while D
    // stays.
    ModalDialogsManager::addModalWindow(downtime, true, [&] { closed = true; });
    ModalDialogsManager::setAsDowntimeModal();
    // The whole modal layer moves above the tutorial layer, which begin() had put on top.
    EXPECT_EQ(stage->children().back(), modalLayer);
    // Neither another window, nor the indicator, nor a plain removal can displace D from here on.
    // The wait inside open() also gives the later tap its effect.
    open(window("A"));
    ModalDialogsManager::showLoading(window("L"));
    ModalDialogsManager::removeModalWindow(downtime);
    EXPECT_EQ(shownOn(*modalLayer), "D");
    tap(beside);
    EXPECT_TRUE(closed);
}

TEST_F(DialogsTest, aHoleInTheBackgroundLeavesWindowsWhole)
{
    const auto a = window("A");
    open(a);
    // Paints the whole stage into a new image and looks at the fourth byte of the pixel, its
    // alpha. Above 0 means that something was drawn there.
    const auto drawnAt = [&](int x, int y) {
        rt::Image image{int(WIDTH), int(HEIGHT)};
        rt::CpuPainter painter(image);
        stage->paint(painter, {}, {});
        return image.pixels[(std::size_t(y) * std::size_t(WIDTH) + std::size_t(x)) * 4 + 3] > 0;
    };
    ModalDialogsManager::cutRectangle(0, 0, WIDTH, HEIGHT, *a);
    // A new hole replaces the former one, which took the whole stage, so x 50 is covered again.
    // This hole reaches from 100 to 600, and the window that starts at 412 is still drawn inside
    // it.
    ModalDialogsManager::cutRectangle(100, 300, 500, 100, *a);
    EXPECT_TRUE(drawnAt(50, 350));
    EXPECT_FALSE(drawnAt(150, 350));
    EXPECT_TRUE(drawnAt(500, 350)) << "on the window";
    // A pixel is judged by its middle. Pixel 100 has it at 100.5, on the left edge, and is cut;
    // pixel 300 has it at 300.5, on the right edge, and is not.
    ModalDialogsManager::cutRectangle(100.5, 300.5, 200, 60, *a); // as the GPU fills it
    EXPECT_TRUE(drawnAt(99, 330));
    EXPECT_FALSE(drawnAt(100, 300));
    EXPECT_FALSE(drawnAt(299, 359));
    EXPECT_TRUE(drawnAt(300, 330));
    // A rectangle without size closes the hole.
    ModalDialogsManager::cutRectangle(0, 0, 0, 0, *a);
    EXPECT_TRUE(drawnAt(150, 350));

    open(window("B"));
    // The hole is kept for A and comes into force once B is gone.
    ModalDialogsManager::cutRectangle(300, 300, 200, 60, *a);
    EXPECT_TRUE(drawnAt(350, 330)) << "cut for a window that another one covers";
    ModalDialogsManager::removeModalWindow(ModalDialogsManager::activeModal());
    EXPECT_FALSE(drawnAt(350, 330));
    // C is not open, so a request in its name must leave A's hole alone.
    ModalDialogsManager::cutRectangle(0, 0, 0, 0, *window("C"));
    EXPECT_FALSE(drawnAt(350, 330)) << "closed for a window that has gone";
}

TEST_F(DialogsTest, undimmedDialogsHaveAStackOfTheirOwn)
{
    using Dialogs = SimpleDialogsManager;
    // The marked part has its middle at (10 + 50, 20 + 25) = (60, 45), which puts the window at
    // 512 - 60 = 452 and 384 - 45 = 339.
    const auto a = window("A", 100, 50, box("windowSizeRef", 100, 50, 10, 20)), b = window("B"), c = window("C");
    Dialogs::addModalWindow(a);
    EXPECT_EQ(rt::Point(a->x(), a->y()), (rt::Point{452, 339}));
    Dialogs::addModalWindow(b);
    EXPECT_EQ(shownOn(*tutorialLayer), "B");
    // Adding a window again shows it without moving it up the stack, so B is still the active one.
    Dialogs::addModalWindow(a);
    EXPECT_EQ(shownOn(*tutorialLayer), "A");
    EXPECT_EQ(Dialogs::activeModal(), b);
    Dialogs::removeModalWindow(a);
    EXPECT_EQ(shownOn(*tutorialLayer), "B");
    EXPECT_EQ(Dialogs::findWindowByName("A"), nullptr);
    // With false, adding neither shows C nor hides B. Removing C makes it visible again, and
    // removing it once more changes nothing.
    c->setVisible(false); // until the tutorial needs it
    Dialogs::addModalWindow(c, false);
    EXPECT_EQ(shownOn(*tutorialLayer), "B");
    Dialogs::removeModalWindow(c);
    EXPECT_TRUE(c->visible());
    Dialogs::removeModalWindow(c);

    ConfigurationManager::setDevice("googlephone");
    // On phones x goes to the middle, while y stays as the window had it.
    a->setY(77);
    Dialogs::addModalWindow(a);
    EXPECT_EQ(rt::Point(a->x(), a->y()), (rt::Point{512, 77}));
}

TEST_F(DialogsTest, aConfirmationAsksOnce)
{
    ConfirmationWindowController controller;
    std::string answers;
    const auto ask = [&](const std::string& buttons) {
        const auto question = window("Q", 200, 100, buttons);
        controller.confirm(
            question, [&] { answers += "yes "; }, [&] { answers += "no "; });
        return question;
    };
    const std::string all = box("okButton") + box("cancelButton", 20, 20, 30) + box("closeButton", 20, 20, 60);
    // The close button counts as a no. A tap on a button works at once, without the wait that a
    // tap beside the window needs.
    for (const char* name : {"okButton", "cancelButton", "closeButton"}) {
        tap(*ask(all)->getChildByName(name));
        EXPECT_FALSE(ModalDialogsManager::isModalActive()) << name;
    }
    EXPECT_EQ(answers, "yes no no ");
    // With no button for a no, a tap beside the window closes it and neither answer is given.
    ask(box("okButton"));
    wait(400);
    tap(beside);
    EXPECT_FALSE(ModalDialogsManager::isModalActive());
    EXPECT_EQ(answers, "yes no no ");

    const auto first = window("Q", 200, 100, all), second = window("R", 200, 100, all);
    // The yes handler asks the next question through the same controller. Putting the first window
    // away must not take the second one with it.
    controller.confirm(first, [&] { controller.confirm(second); });
    tap(*first->getChildByName("okButton"));
    EXPECT_EQ(shownOn(*modalLayer), "R");
}

TEST_F(DialogsTest, theCantExploreWindowClosesInEveryWay)
{
    write("CantExploreSymbol.svg", svg(box("paper") + box("okButton") + box("closeButton", 20, 20, 30)));
    Symbols::init();
    // No child is called "beside", so the lookup gives null and the tap goes next to the window.
    // That way needs the wait above it.
    for (const char* way : {"okButton", "closeButton", "beside"}) {
        CantBuyExpansionModal modal;
        int closed = 0;
        modal.setOnCloseHandler([&] { ++closed; });
        modal.activate();
        wait(400);
        const auto button = modal.mc()->getChildByName(way);
        tap(button ? middleOf(*button) : beside);
        EXPECT_FALSE(ModalDialogsManager::isModalActive()) << way;
        EXPECT_EQ(closed, 1) << way;
    }
}

TEST_F(DialogsTest, whatASymbolLacksIsNamed)
{
    write("BareSymbol.svg", svg(box("paper")));
    Symbols::init();
    // Returns the message of an invalid_argument, or empty text if nothing was thrown. Other
    // exceptions pass through and fail the test.
    const auto problemOf = [](const auto& action) {
        try {
            action();
        } catch (const std::invalid_argument& problem) {
            return std::string(problem.what());
        }
        return std::string();
    };
    ModalDialog dialog;
    // No symbol has this name, and the message has to carry it so that the gap can be found.
    EXPECT_THAT(problemOf([&] { dialog.create("BaerSymbol"); }), testing::HasSubstr("BaerSymbol"));
    rt::MovieClip& clip = dialog.create("BareSymbol");
    EXPECT_THAT(problemOf([&] { dialog.addCloseButton("closeBtn"); }), testing::HasSubstr("closeBtn"));
    EXPECT_THAT(problemOf([&] { Utilities::showText(clip, "titel", "Post"); }), testing::HasSubstr("titel"));
}
