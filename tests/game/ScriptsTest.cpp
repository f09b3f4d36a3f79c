/*
 * Runs tutorial scripts written as XML and checks which steps took effect. A step made by say()
 * dispatches a global event whose listener adds its word to `said`, so that list shows the order
 * of the steps and, with "complete", the end of the script. load() must come before runScript():
 * it serves the script file, logs in, attaches the listeners and then initialises the controller.
 */
#include "items/PlayerFixture.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Controllers/Scripts/ScriptsController.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/DisplayObjectContainer.h"

using namespace game;
using testing::ElementsAre;

class ScriptsTest : public PlayerTest {
protected:
    // "say" raises an event that ends up in `said`.
    static std::string say(const std::string& word) { return "<a c='DispatchGlobalEvent' name='say " + word + "'/>"; }

    void load(const std::string& steps)
    {
        shared["scripts.xml"] = "<s><script id='tutorial'>" + steps + "</script></s>";
        login();
        for (const std::string word : {"a", "b", "c", "d"})
            GlobalEvents::listen("say " + word, this, [this, word](rt::Event&) { said.push_back(word); });
        GlobalEvents::listen(TutorialCompleteEvent::TYPE, this, [this](rt::Event&) { said.push_back("complete"); });
        scripts.init();
    }

    ScriptsController scripts;
    std::vector<std::string> said;
};

TEST_F(ScriptsTest, stepsFollowEachOtherAndWaitForWhatTheyWaitFor)
{
    load(say("a") + "<wait c='WaitForGlobalEvent' eventName='go'/>" + say("b") + "<w c='wait' time='0.5'/>" + say("c"));
    EXPECT_FALSE(scripts.runScript("another"));
    EXPECT_TRUE(scripts.runScript("tutorial"));
    // An event other than the one waited for must not move the script on.
    GlobalEvents::dispatch("stop");
    EXPECT_THAT(said, ElementsAre("a"));
    GlobalEvents::dispatch("go");
    GlobalEvents::dispatch("go"); // heard once
    EXPECT_THAT(said, ElementsAre("a", "b"));
    EXPECT_TRUE(scripts.scriptRunning());
    // Long enough for the wait of 0.5 s, after which "c" and the completion follow.
    run(600);
    EXPECT_THAT(said, ElementsAre("a", "b", "c", "complete"));
    EXPECT_FALSE(scripts.scriptRunning());
}

TEST_F(ScriptsTest, goesOnWithoutADialogThatDoesNotExist)
{
    runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
    Symbols::init();
    // Neither the dialog that can't be made nor the wait for its frame may hold up the script, or
    // "a" would not be said.
    load("<a c='AddDialog' type='NoSuchSymbol' name='x'/><wait c='SetDialogFrame' name='x' frameLabel='y'/>" +
         say("a"));
    scripts.runScript("tutorial");
    EXPECT_THAT(said, ElementsAre("a", "complete"));
}

TEST_F(ScriptsTest, leavesOutWhatHasBeenDone)
{
    const auto layer = std::make_shared<rt::Sprite>(), window = std::make_shared<rt::Sprite>();
    // The window named "done" is open when the script runs, so the steps up to the next EndOfIf
    // are skipped and "b" is missing; no window is called "open", so "c" is said.
    load("<a c='Clear'/>" + say("a") + "<a c='IfExitsSkip' target='Dialog.done'/>" + say("b") + "<a c='EndOfIf'/>" +
         "<a c='IfExitsSkip' target='Dialog.open'/>" + say("c") + "<a c='EndOfIf'/>" + say("d"));
    ModalDialogsManager::init(layer, std::make_shared<rt::Sprite>(), 1024, 768);
    window->name = "done";
    ModalDialogsManager::addModalWindow(window);
    scripts.runScript("tutorial");
    EXPECT_THAT(said, ElementsAre("a", "c", "d", "complete"));
    // The manager is used through static calls, so its window would outlast this test.
    ModalDialogsManager::reset();
}

TEST_F(ScriptsTest, aScriptWithAnUnknownStepIsLeftOut)
{
    load(say("a") + "<wait c='DispatchGlobalEvent'/>"); // which is an action
    // The whole script is refused, so not even the valid first step runs.
    EXPECT_FALSE(scripts.runScript("tutorial"));
    EXPECT_THAT(said, ElementsAre());
}
