/*
 * Reads the scripts into lists of commands and plays one list at a time. runScript fills a queue,
 * from which executeNextCommand takes steps until one has to wait; when that one is done, its
 * handler comes back through onStepDone. Steps that were begun gather in mCommandsHistory until a
 * Clear terminates them.
 */
#include "game/Controllers/Scripts/ScriptsController.h"

#include "game/Backend/Error/ErrorManager.h"
#include "game/BackendInterfaces/IScriptsManager.h"
#include "game/Controllers/Scripts/Commands/MarkerCommands.h"
#include "game/Controllers/Scripts/ScriptCommands.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/loop/Log.h"

#include <utility>

namespace game {
namespace {

constexpr const char* TUTORIAL = "tutorial";

} // namespace

ScriptsController::ScriptsController() = default;
ScriptsController::~ScriptsController() { BaseScriptCommand::tutorialMC().reset(); }

void ScriptsController::init()
{
    mScriptsXML = QWBackend::scripts()->getScriptsXML();
    if (!mScriptsXML) return;
    for (const pugi::xml_node script : mScriptsXML->document_element().children()) {
        const std::string id = script.attribute("id").value();
        try {
            // The right side is evaluated first, so a script that throws leaves no entry and
            // runScript returns false for it.
            mScriptsHASH[id] = createSteps(script);
        } catch (const std::invalid_argument& error) { // the game can be played without it
            QWBackend::error()->reportError("Error", "script " + id + ": " + error.what());
        }
    }
}

ScriptsController::Steps ScriptsController::createSteps(pugi::xml_node script)
{
    Steps steps;
    for (const pugi::xml_node data : script.children()) {
        if (data.type() != pugi::node_element) continue;
        steps.push_back(createCommand(data));
        steps.back()->onCompleteHandler = [this] { onStepDone(); };
    }
    return steps;
}

bool ScriptsController::runScript(const std::string& name)
{
    const auto script = mScriptsHASH.find(name);
    if (script == mScriptsHASH.end()) return false;
    mActiveScript = name;
    mIsRunnning = true;
    // The queue shares its step objects with mScriptsHASH. A second run executes the same objects
    // again, so a step has to reset its own state in execute.
    mRunningCommands.assign(script->second.begin(), script->second.end());
    mCommandsHistory.clear();
    mStepIsDone = true;
    executeNextCommand();
    return true;
}

const BaseScriptCommand* ScriptsController::currentStep() const
{
    return mIsRunnning && !mCommandsHistory.empty() ? mCommandsHistory.back().get() : nullptr;
}

void ScriptsController::onStepDone()
{
    mStepIsDone = true;
    if (!mIsExecuting) executeNextCommand();
}

void ScriptsController::executeNextCommand()
{
    struct Executing { // also when a step throws
        bool& flag;
        explicit Executing(bool& f) : flag(f) { flag = true; }
        ~Executing() { flag = false; }
    };
    {
        const Executing executing(mIsExecuting);
        do {
            if (mRunningCommands.empty()) break;
            const auto step = mRunningCommands.front();
            mRunningCommands.pop_front();
            // A marker that follow deals with counts as done: continue jumps to the loop's
            // condition, which has to be true for the next step to be taken.
            mStepIsDone = true;
            if (follow(*step)) continue;
            // Cleared before execute, as a step may complete inside it; cleared afterwards, that
            // completion would be lost and the script would stand still.
            mStepIsDone = false;
            mCommandsHistory.push_back(step);
            rt::log("script: " + step->describe());
            step->execute();
        } while (mStepIsDone);
        // A last step that waits returns here too. Its completion calls this method again with an
        // empty queue, and only then does the script end.
        if (!mStepIsDone || !mRunningCommands.empty()) return;
    }
    handleScriptComplete();
}

bool ScriptsController::follow(const BaseScriptCommand& marker)
{
    if (dynamic_cast<const scripts::ClearCommand*>(&marker)) {
        clear();
        return true;
    }
    const auto* condition = dynamic_cast<const scripts::IfExitsSkipCommand*>(&marker);
    // When the condition isn't met, the steps after it simply run. The closing EndOfIf is then
    // executed like an ordinary step.
    if (condition && condition->meetsCondition()) skip();
    return condition != nullptr;
}

void ScriptsController::clear()
{
    // The history is emptied before the first terminate, so the loop runs over a list that nothing
    // else can change.
    for (const auto& step : std::exchange(mCommandsHistory, {})) step->terminate();
}

void ScriptsController::skip()
{
    // Stops behind the first EndOfIf: from A, EndOfIf, B only B remains. Without one, the rest of
    // the script is dropped.
    while (!mRunningCommands.empty()) {
        const auto step = mRunningCommands.front();
        mRunningCommands.pop_front();
        if (dynamic_cast<const scripts::EndOfIfCommand*>(step.get())) return;
    }
}

void ScriptsController::handleScriptComplete()
{
    // Listeners of this event still see the script as running, since the flag falls afterwards.
    if (mActiveScript == TUTORIAL) GlobalEvents::dispatchEvent(TutorialCompleteEvent());
    mIsRunnning = false;
    mActiveScript.clear();
}

} // namespace game
