// Moving sprites: the display tree and the GPU context beside SDL's own renderer, which draws the
// same textures in the same order. Both run off screen on the same driver, to the last pixel.
#include "runtime/display/Bitmap.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/gpu/AtlasPainter.h"
#include "runtime/gpu/GlContext3D.h"
#include "runtime/gpu/OffscreenGl.h"

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

using namespace rt;

namespace {

constexpr int WIDTH = 1024, HEIGHT = 768, SIZE = 32, PICTURES = 16;

// Draws a disc with hard edges: opaque within 15 pixels of the centre at 15.5, transparent beyond.
// Red tells the pictures apart, green grows with x and blue with y. In picture 3 the pixel (10,
// 20) is 48, 80, 160 and opaque, at a distance of about 7.1.
Image picture(int number)
{
    Image image(SIZE, SIZE);
    for (int y = 0; y < SIZE; ++y)
        for (int x = 0; x < SIZE; ++x) {
            std::uint8_t* p = &image.pixels[static_cast<std::size_t>(y * SIZE + x) * 4];
            p[0] = static_cast<std::uint8_t>(number * 16);
            p[1] = static_cast<std::uint8_t>(x * 8);
            p[2] = static_cast<std::uint8_t>(y * 8);
            p[3] = std::hypot(x - 15.5, y - 15.5) < 15 ? 255 : 0;
        }
    return image;
}

struct Sprite {
    double x, y;
    int picture;
};

// Spreads the sprites without chance, so all three benchmarks draw the same scene: sprite 30
// starts at (118, 358) with picture 2. The pictures follow one another as 0, 7, 14, 5 and so on,
// so neighbours in drawing order never share a texture.
std::vector<Sprite> sprites(std::int64_t count)
{
    std::vector<Sprite> all;
    for (int i = 0; i < count; ++i)
        all.push_back({double(i * 37 % (WIDTH - SIZE)), double(i * 61 % (HEIGHT - SIZE)), i * 7 % PICTURES});
    return all;
}

void move(std::vector<Sprite>& all)
{
    // Each sprite moves in each frame: 992 becomes 993, which is past the limit and goes back to
    // 0.
    for (Sprite& sprite : all) sprite.x = sprite.x > WIDTH - SIZE ? 0 : sprite.x + 1;
}

// As bitmaps in a display tree.
void throughTree(benchmark::State& state)
{
    // Comes first, because the painter needs a current context, both when it is made and when it
    // is destroyed.
    const OffscreenGl gl(WIDTH, HEIGHT);
    AtlasPainter painter;
    std::vector<std::shared_ptr<BitmapData>> pictures;
    for (int i = 0; i < PICTURES; ++i) pictures.push_back(std::make_shared<BitmapData>(picture(i)));
    auto all = sprites(state.range(0));
    const auto tree = std::make_shared<DisplayObjectContainer>();
    // Adds one bitmap for each sprite in the same order, so that index i means the same sprite in
    // both lists. Bitmaps with the same picture share its data.
    for (const Sprite& s : all)
        tree->addChild(std::make_shared<Bitmap>(pictures[static_cast<std::size_t>(s.picture)], true));
    std::uint32_t pixel = 0;
    for (auto _ : state) {
        move(all);
        for (std::size_t i = 0; i < all.size(); ++i) tree->children()[i]->setPosition(all[i].x, all[i].y);
        glClear(GL_COLOR_BUFFER_BIT);
        painter.begin(WIDTH, HEIGHT);
        tree->drawNode(painter, {}, {});
        painter.end();
        // Reading a pixel back waits until the frame is really drawn, and this wait is meant to be
        // part of the time.
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    }
    state.counters["draws"] = painter.drawCalls();
}

void throughSdl(benchmark::State& state)
{
    // Both hints must be there before the window and the textures are made.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    if (SDL_Init(SDL_INIT_VIDEO) == 0) {
        window = SDL_CreateWindow("", 0, 0, WIDTH, HEIGHT, SDL_WINDOW_OPENGL);
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    }
    // Without a renderer the benchmark is reported as skipped, with SDL's message, and nothing is
    // drawn.
    if (!renderer) {
        state.SkipWithError(SDL_GetError());
        return;
    }
    std::vector<SDL_Texture*> textures;
    for (int i = 0; i < PICTURES; ++i) {
        const Image image = picture(i);
        textures.push_back(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, SIZE, SIZE));
        SDL_UpdateTexture(textures.back(), nullptr, image.pixels.data(), SIZE * 4);
        SDL_SetTextureBlendMode(textures.back(), SDL_BLENDMODE_BLEND);
    }
    auto all = sprites(state.range(0));
    std::uint32_t pixel = 0;
    for (auto _ : state) {
        move(all);
        SDL_RenderClear(renderer);
        for (const Sprite& s : all) {
            const SDL_FRect place{static_cast<float>(s.x), static_cast<float>(s.y), SIZE, SIZE};
            SDL_RenderCopyF(renderer, textures[static_cast<std::size_t>(s.picture)], nullptr, &place);
        }
        const SDL_Rect corner{0, 0, 1, 1};
        // Sends off the collected copies and waits for them. This is inside the measured time, as
        // in the other two benchmarks.
        SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
    }
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_Quit();
}

// As the game's renderer draws: a shared unit quad, and constants for each object.
void throughContext(benchmark::State& state)
{
    const OffscreenGl gl(WIDTH, HEIGHT);
    GlContext3D context;
    context.configureBackBuffer(WIDTH, HEIGHT);
    const auto quad = context.createVertexBuffer(4, 2);
    // The corners (0, 0), (0, 1), (1, 0) and (1, 1); the shader stretches them to the size of a
    // sprite.
    quad->upload(std::vector<float>{0, 0, 0, 1, 1, 0, 1, 1}, 0);
    const auto indices = context.createIndexBuffer(6);
    // Two triangles, 0-1-2 and 2-1-3, which share the edge between corners 1 and 2.
    indices->upload(std::vector<std::uint16_t>{0, 1, 2, 2, 1, 3}, 0);
    // The registers are a contract with the loop below: vc[0] to vc[3] hold the projection, vc[4]
    // to vc[7] the place of the sprite, vc[8] its size and the texture's scale, vc[9] the offsets
    // of both. The fragment shader multiplies the texture by fc[0].
    const auto program =
        context.createProgram(R"(
        out vec2 uv;
        void main() {
            vec4 p = vec4(va0.xy * vc[8].xy + vc[9].xy, 0, 1);
            p = vec4(dot(p, vc[4]), dot(p, vc[5]), dot(p, vc[6]), dot(p, vc[7]));
            gl_Position = vec4(dot(p, vc[0]), dot(p, vc[1]), dot(p, vc[2]), dot(p, vc[3]));
            uv = va0.xy * vc[8].zw + vc[9].zw;
        })",
                              "in vec2 uv; void main() { colour = texture(fs0, uv) * fc[0]; }", {}, {});
    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < PICTURES; ++i) {
        textures.push_back(context.createTexture(SIZE, SIZE, TextureFormat::bgra, false));
        textures.back()->upload(picture(i));
    }
    const std::array<float, 4> white{1, 1, 1, 1};
    // Fills vc[8] and vc[9]: 32 pixels each way, the whole texture, no offsets.
    const std::array<float, 8> whole{SIZE, SIZE, 1, 1, 0, 0, 0, 0};
    context.setBlendFactors(BlendFactor::sourceAlpha, BlendFactor::oneMinusSourceAlpha);
    auto all = sprites(state.range(0));
    const int before = context.driverDraws();
    for (auto _ : state) {
        move(all);
        context.clear(1, 1, 1, 1);
        // Turns pixels with y pointing down into clip space. The far corner of a sprite at (100,
        // 50) is (132, 82), which becomes about (-0.74, 0.79).
        context.setVertexMatrix(0, Matrix4::scaling(2.0 / WIDTH, -2.0 / HEIGHT).then(Matrix4::translation(-1, 1)));
        for (const Sprite& s : all) {
            // Everything is set again for each sprite, though only its matrix and texture differ,
            // so the cost of repeated state is part of the measurement.
            context.setProgram(program.get());
            context.setVertexMatrix(4, Matrix4::translation(s.x, s.y));
            context.setVertexConstants(8, whole);
            context.setFragmentConstants(0, white);
            context.setStream(0, quad.get(), 0, VertexFormat::float2);
            context.setTexture(0, textures[static_cast<std::size_t>(s.picture)].get());
            context.drawTriangles(indices.get(), 0, 2);
        }
        context.present();
        // Waits for the driver within the round, so that drawing counts as well as handing over.
        glFinish();
    }
    // `before` leaves out whatever was drawn during the set-up; the rest is the average for a
    // frame.
    state.counters["draws"] = (context.driverDraws() - before) / static_cast<double>(state.iterations());
}

// Wall time for 300 and for 10,000 sprites, since the frame may be finished by other threads or by
// the GPU.
BENCHMARK(throughTree)->Arg(300)->Arg(10'000)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(throughContext)->Arg(300)->Arg(10'000)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(throughSdl)->Arg(300)->Arg(10'000)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
