/*
 * Declares the profile dialog, which is opened with a character to show and passes its button
 * presses to an IProfile that has to outlive it.
 */
#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class CharacterView;
class IProfile;
class KVNItemsPagingContainer;
class TabsManager;

class ProfileUI : public rt::Owner {
public:
    static constexpr const char* DEFAULT_TAB = "MATERIALS";

    explicit ProfileUI(IProfile& logic) : mLogic(logic) {}
    void activate(std::shared_ptr<CharacterView> preview);
    void deactivate() { mDialog.close(); }

private:
    void showItems(KVNItemsPagingContainer& list);

    IProfile& mLogic;
    ModalDialog mDialog;
};

} // namespace game
