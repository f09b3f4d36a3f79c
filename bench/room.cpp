// What it costs to hand a full room to the driver: 300 objects in depth order, 50 overlays and
// 20 pieces on the screen. SDL's own renderer draws the same pictures in the same order. Time of
// the calling thread only; the picture itself is finished outside the measurement.
#include "game/Renderer/HWBitmap.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HWRD2.h"
#include "game/Renderer/SharedSpriteRenderableSprite.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/GlContext3D.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <ctime>
#include <random>

using namespace game;

namespace {

constexpr int WIDTH = 1024, HEIGHT = 768, SIZE = 64, PICTURES = 40;
constexpr int OBJECTS = 300, OVERLAYS = 50, SCREEN_PIECES = 20;

// Makes an opaque pattern that differs from number to number. Each fourth byte is alpha, the
// others are the index times number + 1, cut to 8 bits: in picture 2, byte 5 is 15 and byte 100 is
// 300 - 256 = 44.
rt::Image picture(int width, int height, int number)
{
    rt::Image image(width, height);
    for (std::size_t i = 0; i < image.pixels.size(); ++i)
        image.pixels[i] = i % 4 == 3 ? 255 : static_cast<std::uint8_t>(i * static_cast<std::size_t>(number + 1));
    return image;
}

struct Piece {
    float x, y;
    int picture;
};

// In drawing order.
std::vector<Piece> pieces()
{
    // With a fixed seed each call returns the same list. throughRenderer() relies on this when it
    // asks twice, and throughSdl() when it draws the same scene.
    std::mt19937 random(7);
    std::vector<Piece> all;
    // The remainders keep each piece wholly on the screen, with x up to 959 and y up to 703.
    // Values in braces are evaluated from left to right, so the random numbers are always taken in
    // the order x, y, picture.
    for (int i = 0; i < OBJECTS + OVERLAYS + SCREEN_PIECES; ++i)
        all.push_back({static_cast<float>(random() % (WIDTH - SIZE)), static_cast<float>(random() % (HEIGHT - SIZE)),
                       static_cast<int>(random() % PICTURES)});
    return all;
}

double threadSeconds()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

using Texture = SharedSpriteRenderableSprite;

// As room objects draw themselves.
class RoomObject : public IHWRenderable {
public:
    RoomObject(const Texture& texture, const Piece& piece) : mTexture(texture), mPiece(piece) {}
    void render() override
    {
        // Looks the renderer up at each drawing, so an instance has to be set before the first
        // frame.
        HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
        const auto world = rt::Matrix4::translation(mPiece.x, mPiece.y);
        if (!renderer.isSpriteInFrustrum(world, SIZE, SIZE)) return;
        renderer.drawSprite(*renderer.programs().spriteProgramCompressedAlpha, *mTexture.texture.stage3DTexture,
                            mTexture.spriteSheetConstants, world);
    }
    // Nothing to release: the texture belongs to the benchmark.
    void dispose() override {}

private:
    // Only a reference, so the texture must outlive the object.
    const Texture& mTexture;
    Piece mPiece;
};

void throughRenderer(benchmark::State& state)
{
    rt::setLogSink([](std::string_view) {});
    // Made before everything that uses OpenGL and therefore destroyed after it.
    const rt::OffscreenGl gl(WIDTH, HEIGHT);
    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    rt::GlStage3D stage3D(*runtime.loop);
    stage3D.requestContext3D();
    // The loop runs once between the request and the first use of the context.
    runtime.loop->runDue();
    rt::Stage stage(WIDTH, HEIGHT);
    HardwareRoomDisplay::setInstance(std::make_unique<HWRD2>());
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    renderer.setContex3D(stage, *stage3D.context3D());
    {
        // The block around this part ends before the renderer is removed, so objects and textures
        // are released while the renderer and its context still exist.
        renderer.setBackgroundFromBitmap(picture(WIDTH, HEIGHT, 0), {0, 0}, 1);
        renderer.isAtMinZoom = false;
        std::vector<std::unique_ptr<Texture>> textures;
        for (int i = 0; i < PICTURES; ++i)
            textures.push_back(std::make_unique<Texture>(picture(SIZE, SIZE, i), 0, 0, false, ""));
        // Owns the objects, while `world` and the renderer get plain pointers. These stay valid
        // when the vector grows, because only the unique_ptrs move.
        std::vector<std::unique_ptr<RoomObject>> objects;
        std::vector<IHWRenderable*> world;
        for (const Piece& piece : pieces()) {
            objects.push_back(std::make_unique<RoomObject>(*textures[static_cast<std::size_t>(piece.picture)], piece));
            RoomObject* object = objects.back().get();
            // Counts from 1, as the object is already in the list: 1 to 300 belong to the world,
            // 301 to 350 are overlays and 351 to 370 lie on the screen.
            const auto number = static_cast<int>(objects.size());
            if (number <= OBJECTS)
                world.push_back(object);
            else if (number <= OBJECTS + OVERLAYS)
                renderer.addHWOverlay(object);
            else
                renderer.ScreenObjects().addObjectToLayer(object);
        }
        // Taken after the set-up, so that only draws of the measured frames are reported.
        const int drawsBefore = stage3D.gl()->driverDraws();
        for (auto _ : state) {
            const double start = threadSeconds();
            // With argument 1 the background goes back and forth between 0 and -1, so no frame has
            // the view of the one before.
            if (state.range(0)) renderer.setBgX(renderer.bgX() == 0 ? -1 : 0);
            renderer.setObjects(world);
            renderer.render();
            state.SetIterationTime(threadSeconds() - start);
            // Waits for the driver after the time has been taken; otherwise the backlog of one
            // frame could slow down the next.
            glFinish();
        }
        state.counters["draws"] = (stage3D.gl()->driverDraws() - drawsBefore) / static_cast<double>(state.iterations());
        // Counts how often the texture changes in drawing order, to set beside the number of
        // draws. Pictures 4, 4, 7, 4 would give 2 + 2 = 4 runs.
        int runs = 2; // the background, and the first piece
        const auto all = pieces();
        for (std::size_t i = 1; i < all.size(); ++i) runs += all[i].picture != all[i - 1].picture;
        state.counters["textureRuns"] = runs;
    }
    // Removes the renderer while the OpenGL context, declared earlier, is still alive.
    HardwareRoomDisplay::setInstance(nullptr);
    rt::setLogSink(nullptr);
}

void throughSdl(benchmark::State& state)
{
    // The hints have to be set early: the video driver is chosen in SDL_Init(), the filter when a
    // texture is created.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    if (SDL_Init(SDL_INIT_VIDEO) == 0) {
        window = SDL_CreateWindow("", 0, 0, WIDTH, HEIGHT, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    }
    if (!renderer) {
        state.SkipWithError(SDL_GetError());
        return;
    }
    // On a little-endian machine ABGR8888 means the bytes red, green, blue, alpha, which fits a
    // picture with alpha in each fourth byte. A row takes width * 4 bytes.
    const auto texture = [renderer](const rt::Image& image) {
        SDL_Texture* made =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, image.width, image.height);
        SDL_UpdateTexture(made, nullptr, image.pixels.data(), image.width * 4);
        SDL_SetTextureBlendMode(made, SDL_BLENDMODE_BLEND);
        return made;
    };
    SDL_Texture* background = texture(picture(WIDTH, HEIGHT, 0));
    std::vector<SDL_Texture*> textures;
    for (int i = 0; i < PICTURES; ++i) textures.push_back(texture(picture(SIZE, SIZE, i)));
    const auto all = pieces();
    for (auto _ : state) {
        const double start = threadSeconds();
        SDL_RenderClear(renderer);
        SDL_RenderCopyF(renderer, background, nullptr, nullptr);
        for (const Piece& piece : all) {
            const SDL_FRect place{piece.x, piece.y, SIZE, SIZE};
            SDL_RenderCopyF(renderer, textures[static_cast<std::size_t>(piece.picture)], nullptr, &place);
        }
        // SDL collects its copies in a batch. Flushing hands them to the driver within the
        // measured time instead of at the later read.
        SDL_RenderFlush(renderer);
        state.SetIterationTime(threadSeconds() - start);
        std::uint32_t pixel = 0;
        const SDL_Rect corner{0, 0, 1, 1};
        // Reading one pixel makes the driver finish the frame, outside the measurement, as
        // glFinish() does for the game's renderer.
        SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
    }
    // Also frees the textures made with it, so they aren't destroyed one by one.
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_Quit();
}

// 1: the view moves, so that everything is drawn in each frame.
BENCHMARK(throughRenderer)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->UseManualTime();
BENCHMARK(throughSdl)->Unit(benchmark::kMicrosecond)->UseManualTime();

} // namespace
