/*
 * Keeps lists of drawables by layer and draws them from the highest layer number down, so that
 * what layer 0 holds is drawn last.
 */
#include "game/Renderer/HWLayers.h"

#include "game/Renderer/IHWRenderable.h"

#include <algorithm>

namespace game {

std::size_t HWLayers::index(int layer) const
{
    // With 5 layers, 4 stays 4, while 5 and -1 both become 0.
    return layer < 0 || layer >= layers() ? 0 : static_cast<std::size_t>(layer);
}

void HWLayers::addObjectToLayer(IHWRenderable* object, int layer)
{
    Layer& objects = mLayers[index(layer)];
    if (std::ranges::find(objects, object) == objects.end()) objects.push_back(object);
}

void HWLayers::removeObjectFromLayer(const IHWRenderable* object, int layer)
{
    // A negative number can't go through index() here, which would turn it into layer 0 alone.
    if (layer >= 0) {
        std::erase(mLayers[index(layer)], object);
    } else {
        for (Layer& objects : mLayers) std::erase(objects, object);
    }
}

void HWLayers::render()
{
    for (int layer = layers() - 1; layer >= 0; --layer) renderLayer(layer);
}

// By number: an object may leave while it is drawn.
void HWLayers::renderLayer(int layer)
{
    const Layer& objects = mLayers[index(layer)];
    for (std::size_t i = 0; i < objects.size(); ++i) objects[i]->render();
}

void HWLayers::clear()
{
    for (Layer& objects : mLayers) objects.clear();
}

} // namespace game
