/*
 * Turns a plain symbol name into the name used by one device family, has the clip library create
 * that clip, and can stop the clips nested in it. Subclasses supply the naming, and the phone one
 * also scales what the base class returns.
 */
#include "game/Application/Symbols/SymbolCreator.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"

namespace game {

std::shared_ptr<rt::MovieClip> SymbolCreator::getSymbol(const std::string& name, bool stop) const
{
    auto clip = rt::runtime().clips->create(getSymbolName(name));
    if (clip && stop) stopAll(*clip);
    return clip;
}

// Stops the clips inside the given one but not that clip itself. Children that aren't movie clips
// are passed over, along with whatever they contain.
void SymbolCreator::stopAll(const rt::DisplayObjectContainer& clip) const
{
    for (const auto& child : clip.children())
        if (auto* nested = dynamic_cast<rt::MovieClip*>(child.get())) nested->stopAll();
}

std::shared_ptr<rt::MovieClip> PhoneSymbolCreator::getSymbol(const std::string& name, bool stop) const
{
    auto clip = SymbolCreator::getSymbol(name, stop);
    const double height = ConfigurationManager::screenHeight();
    // On a screen 960 high the scale is 960 / 640 = 1.5. The height is held as a double, so the
    // division keeps its fraction.
    if (clip && height != BASE_HEIGHT) clip->setScale(height / BASE_HEIGHT);
    return clip;
}

// Phones show the plain buying window.
std::string PhoneSymbolCreator::getSymbolName(const std::string& name) const
{
    // "Map" becomes "Map_phone", while the buying window keeps its name but is still scaled by
    // getSymbol.
    return name == "BuyWindowSymbol" ? name : name + "_phone";
}

} // namespace game
