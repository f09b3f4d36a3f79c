#include "game/Renderer/HWRD2.h"

#include "game/Application/AppKernel.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Renderer/HWBG2.h"

namespace game {

bool HWRD2::inPrivateRoom() const
{
    const RoomDisplayManager* room = AppKernel::room();
    return room && room->inPrivateRoom();
}

std::unique_ptr<HWBackground> HWRD2::createHWBG(rt::Point startingPoint) const
{
    return std::make_unique<HWBG2>(*this, startingPoint);
}

} // namespace game
