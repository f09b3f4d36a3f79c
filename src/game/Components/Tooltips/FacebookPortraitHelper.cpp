/*
 * Stands in for a network's portraits and names: it fills a portrait's place with a loading clip
 * and swaps names with unsuitable characters for a fixed one.
 */
#include "game/Components/Tooltips/FacebookPortraitHelper.h"

#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {

void FacebookPortraitHelper::loadFaceBookPortrait(const std::string&, rt::DisplayObjectContainer& portraitContainer,
                                                  const rt::DisplayObject* sizeRef)
{
    const rt::DisplayObject& size = sizeRef ? *sizeRef : portraitContainer;
    // Measured before removeChildren, since without sizeRef the size comes from the container
    // about to be emptied.
    const double width = size.width(), height = size.height();
    const auto placeholder = rt::runtime().clips->create("LoadingSymbol");
    placeholder->setWidth(width);
    placeholder->setHeight(height);
    placeholder->setPosition(width / 2, height / 2);
    portraitContainer.removeChildren();
    portraitContainer.addChild(placeholder);
}

std::string FacebookPortraitHelper::setAsciiName(const std::string& name)
{
    // Bytes of other letters are negative.
    const bool isPlain = std::ranges::all_of(name, [](char letter) { return letter >= ' '; });
    // One character below a blank, such as a newline, replaces the whole name; an empty name
    // passes unchanged.
    return isPlain ? name : "Citizen";
}

} // namespace game
