#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "game/Controllers/Scripts/UniversalCommandObject.h"
#include "game/UIUtilities/KVNArrowPointer.h"

namespace game::scripts {

// An arrow on a thing, which can be tapped from then on. What goes and comes back, with a window
// or a room, is marked again, until a clear.
class PlaceArrowObjectCommand : public BaseScriptCommand {
public:
    using BaseScriptCommand::BaseScriptCommand;
    void execute() override;
    void terminate() override;

private:
    void follow();
    void mark(const UniversalCommandObject& target);
    void pointAt(const std::shared_ptr<rt::DisplayObjectContainer>& clip); // null: at nothing
    void unmark();

    std::optional<UniversalCommandObject> mTarget; // while it is there
    KVNArrowPointer mArrow;                        // on clips of the interface
    std::shared_ptr<rt::DisplayObjectContainer> mPointedAt;
};

} // namespace game::scripts
