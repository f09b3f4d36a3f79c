#pragma once

#include <vector>

namespace game {

class IHWRenderable;

// A fixed number of layers of drawables, each drawable once a layer, in order of adding.
class HWLayers {
public:
    using Layer = std::vector<IHWRenderable*>;

    explicit HWLayers(int layerNumber) : mLayers(static_cast<std::size_t>(layerNumber)) {}

    // A layer beyond the last means layer 0.
    void addObjectToLayer(IHWRenderable* object, int layer = 0);
    void removeObjectFromLayer(const IHWRenderable* object, int layer = -1); // -1: every layer
    int layers() const { return static_cast<int>(mLayers.size()); }
    const Layer& objects(int layer) const { return mLayers[index(layer)]; }

    void render(); // the highest layer first: layer 0 lies on top
    void renderLayer(int layer);
    void clear(); // without disposing

private:
    std::size_t index(int layer) const;

    std::vector<Layer> mLayers;
};

} // namespace game
