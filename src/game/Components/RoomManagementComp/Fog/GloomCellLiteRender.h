#pragma once

#include "runtime/events/Owner.h"

#include <memory>

namespace rt {
class IndexBuffer;
class VertexBuffer;
} // namespace rt

namespace game {

// The dark diamond that every gloom cell is drawn with.
class GloomCellLiteRender : public rt::Owner {
public:
    static GloomCellLiteRender& instance();
    void render(double x, double y) const; // its left end is at x, its upper one at y

private:
    GloomCellLiteRender();
    void build(); // anew for each GPU context

    std::shared_ptr<rt::VertexBuffer> mVertices;
    std::shared_ptr<rt::IndexBuffer> mIndices;
};

} // namespace game
