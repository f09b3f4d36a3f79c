#include "game/Components/HUDComp/HiddenHud.h"

#include "game/Application/AppKernel.h"
#include "game/Components/HUDComp/IHUDPublic.h"

namespace game {
namespace {

int count = 0; // a window may open before the one it follows has let go

} // namespace

HiddenHud::HiddenHud()
{
    if (count++ == 0 && AppKernel::hud()) AppKernel::hud()->hide();
}

HiddenHud::~HiddenHud()
{
    if (--count == 0 && AppKernel::hud()) AppKernel::hud()->show();
}

} // namespace game
