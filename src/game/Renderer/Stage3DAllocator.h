#pragma once

#include "runtime/gpu/Context3D.h"

#include <memory>
#include <string>

namespace game {

// Makes and frees every GPU buffer and texture, and knows who made each (`hint`) and in which
// room. Freeing what it doesn't hold, or twice, throws std::logic_error.
class Stage3DAllocator {
public:
    // Null for none.
    static std::shared_ptr<rt::VertexBuffer> createVertexBuffer(int numVertices, int data32PerVertex,
                                                                const std::string& hint);
    static std::shared_ptr<rt::IndexBuffer> createIndexBuffer(int numIndices, const std::string& hint);
    static std::shared_ptr<rt::Texture> createTexture(int width, int height, rt::TextureFormat format,
                                                      bool optimizedForRenderToTexture, const std::string& hint);

    static void dispose(const std::shared_ptr<rt::VertexBuffer>& buffer);
    static void dispose(const std::shared_ptr<rt::IndexBuffer>& buffer);
    static void dispose(const std::shared_ptr<rt::Texture>& texture);

    static const std::string& currentRoom();
    static void setCurrentRoom(const std::string& room);

    // A line for each hint ever seen: objects and megabytes.
    static std::string summaryString();
};

} // namespace game
