#include "game/Components/RoomManagementComp/Fog/GloomCellLiteRender.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/Stage3DAllocator.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"

#include <array>

namespace game {
namespace {

constexpr int CELL_TILES = 6; // each way

} // namespace

GloomCellLiteRender& GloomCellLiteRender::instance()
{
    static GloomCellLiteRender render;
    return render;
}

GloomCellLiteRender::GloomCellLiteRender()
{
    build();
    GlobalEvents::addEventListener(Stage3DReady::STAGE_3D_READY, this, &GloomCellLiteRender::build);
}

void GloomCellLiteRender::build()
{
    const float w = static_cast<float>(CELL_TILES * ConfigurationManager::TILE_WIDTH()), h = w / 2;
    const float a = static_cast<float>(EnableFeatures::GloomAlpha);
    if (mVertices) {
        Stage3DAllocator::dispose(mVertices);
        Stage3DAllocator::dispose(mIndices);
    }
    mVertices = Stage3DAllocator::createVertexBuffer(4, 7, "Gloom Lite vertex");
    mVertices->upload(std::array{0.0F,  h / 2, 0.0F, 0.0F, 0.0F, 0.0F, a, w / 2, 0.0F,  0.0F, 0.0F, 0.0F, 0.0F, a,
                                 w / 2, h,     0.0F, 0.0F, 0.0F, 0.0F, a, w,     h / 2, 0.0F, 0.0F, 0.0F, 0.0F, a});
    mIndices = Stage3DAllocator::createIndexBuffer(6, "Gloom lite index");
    mIndices->upload(std::array<std::uint16_t, 6>{0, 1, 2, 2, 1, 3});
}

void GloomCellLiteRender::render(double x, double y) const
{
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    rt::Context3D& context = *renderer.context3D();
    context.setProgram(renderer.programs().coloredTriangleProgram.get());
    context.setTexture(0, nullptr);
    context.setStream(0, mVertices.get(), 0, rt::VertexFormat::float3);
    context.setStream(1, mVertices.get(), 3, rt::VertexFormat::float4);
    context.setVertexMatrix(HardwareRoomDisplay::VERTEX_PROGRAM_WORLD_MATRIX_CONSTANT_OFFSET,
                            rt::Matrix4::translation(x, y));
    context.setFragmentConstants(HardwareRoomDisplay::PIXEL_PROGRAM_COLOR_TRANSFORM_OFFSET, HWColorEffects::none);
    context.drawTriangles(mIndices.get());
}

} // namespace game
