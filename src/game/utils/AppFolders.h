#pragma once

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "runtime/Runtime.h"

namespace game {

// Where the application keeps files of its own on this class of device.
inline rt::Path applicationFolder()
{
    const rt::Folders& folders = rt::runtime().folders;
    return ConfigurationManager::isAndroidDevice() ? folders.storage : folders.documents;
}

} // namespace game
