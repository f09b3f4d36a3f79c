#pragma once

#include "runtime/events/Owner.h"

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace pugi {
class xml_document;
class xml_node;
} // namespace pugi

namespace game {

class BaseScriptCommand;

// Runs the tutorial's scripts, one step after another: the next begins when the one before says
// that it is done. Raises a TutorialCompleteEvent at the end of "tutorial".
class ScriptsController : public rt::Owner {
public:
    ScriptsController();
    ~ScriptsController() override;

    void init();                             // with the scripts of the content
    bool runScript(const std::string& name); // false when there is none
    bool scriptRunning() const { return mIsRunnning; }
    const BaseScriptCommand* currentStep() const; // null while none runs
    void terminate() { mIsRunnning = false; }

private:
    using Steps = std::vector<std::shared_ptr<BaseScriptCommand>>;

    Steps createSteps(pugi::xml_node script);
    void onStepDone();
    void executeNextCommand();
    bool follow(const BaseScriptCommand& marker); // false for a step that is to be executed
    void clear();
    void skip();
    void handleScriptComplete();

    std::shared_ptr<pugi::xml_document> mScriptsXML; // the steps read from it
    std::map<std::string, Steps> mScriptsHASH;
    std::deque<std::shared_ptr<BaseScriptCommand>> mRunningCommands; // still to come
    Steps mCommandsHistory;                                          // since the last clear
    std::string mActiveScript;
    bool mIsRunnning = false;
    bool mIsExecuting = false; // a step that ends at once is followed by the loop that began it
    bool mStepIsDone = false;
};

} // namespace game
