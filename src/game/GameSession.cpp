#include "game/GameSession.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/PHPLayer.h"
#include "game/Controllers/SoundController.h"
#include "game/QWBackend.h"
#include "game/QW_GooglePlay.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/ModalDialogs/SimpleDialogsManager.h"
#include "game/Vantrel/CharacterFramework.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

namespace game {

GameSession::GameSession() : mEntry(std::make_shared<QW_GooglePlay>())
{
    rt::runtime().stage->addChild(mEntry);
    mEntry->start();
}

// What lives as long as the application still holds timers and clips of the runtime.
GameSession::~GameSession()
{
    rt::runtime().stage->removeChildren();
    mEntry.reset();
    AppKernel::reset();
    CharacterFramework::reset();
    ModalDialogsManager::reset();
    SimpleDialogsManager::reset();
    SoundController::reset();
    HardwareRoomDisplay::setInstance(nullptr);
    QWBackend::reset();
    PHPLayer::reset();
    DownloadManager::reset();
}

} // namespace game
