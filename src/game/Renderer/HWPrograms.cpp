/*
 * Builds the shader programs by joining pieces of GLSL. A vertex program takes a position through
 * the world matrix at vc[4] and then the view at vc[0], and hands on texture coordinates or a
 * colour. A fragment program turns these into the pixel's colour. The constructor pairs the two
 * kinds and adds a sampler where a texture is read.
 */
#include "game/Renderer/HWPrograms.h"

#include <string>

namespace game {
namespace {

using std::string;

// --- vertex programs

const string ON_SCREEN = R"(
vec4 through(vec4 p, int m) { return vec4(dot(p, vc[m]), dot(p, vc[m + 1]), dot(p, vc[m + 2]), dot(p, vc[m + 3])); }
vec4 onScreen(vec4 position) { return through(through(position, 4), 0); }
)";

// va1 goes on untouched, so this serves texture coordinates as well as the corner colours of
// VERTEX_COLOUR.
const string WORLD = ON_SCREEN + R"(
out vec4 uv;
void main() { gl_Position = onScreen(va0); uv = va1; }
)";

const string WORLD_WITH_SKIN_MASK = ON_SCREEN + R"(
out vec4 uv;
out vec4 maskUv;
void main() { gl_Position = onScreen(va0); uv = va1; maskUv = va2; }
)";

// The matrix for the coordinates starts at vc[8], a register that UNIT_QUAD reads with another
// meaning.
const string WORLD_WITH_UV_MATRIX = ON_SCREEN + R"(
out vec4 uv;
void main() { gl_Position = onScreen(va0); uv = through(va1, 8); }
)";

// One quad with corners at 0 and 1 serves every size: xy scale and shift the position, zw the
// texture coordinates. A width of 64 and a shift of 10 put the corners at 10 and 74.
const string UNIT_QUAD = ON_SCREEN + R"(
out vec4 uv;
void main()
{
    gl_Position = onScreen(vec4(va0.xy * vc[8].xy + vc[9].xy, 0, 1));
    uv = vec4(va0.xy * vc[8].zw + vc[9].zw, 0, 1);
}
)";

// --- fragment programs

const string TEXTURED = R"(
in vec4 uv;
void main() { colour = texture(fs0, uv.xy) * fc[0]; }
)";

const string VERTEX_COLOUR = R"(
in vec4 uv;
void main() { colour = uv; }
)";

// mesh() multiplies the colour by its alpha: (0.8, 0.4, 0.2, 0.5) becomes (0.4, 0.2, 0.1, 0.5).
// inside() includes the left and top limits but not the right and bottom, so adjoining rectangles
// share no point.
const string MESH_PARTS = R"(
in vec4 uv;
vec4 mesh() { vec4 c = texture(fs0, uv.xy); return vec4(c.rgb * c.a, c.a); }
bool inside(vec2 p, vec4 limits) { return p.x >= limits.x && p.x < limits.z && p.y >= limits.y && p.y < limits.w; }
)";

// The mask is the alpha of the same texture, read at maskUv. The result's own alpha is 0, so
// adding it tints a pixel without making it more opaque.
const string SKIN_TONE = R"(
in vec4 maskUv;
vec4 skin(float amount) { return vec4(texture(fs0, maskUv.xy).a * amount * fc[4].rgb, 0); }
)";

// MESH_PARTS comes first because GLSL wants a function declared before it is used.
const string MESH = MESH_PARTS + "void main() { colour = mesh() * fc[0]; }";
const string MESH_WITH_SKIN_TONE = MESH_PARTS + SKIN_TONE + "void main() { colour = (mesh() + skin(1.0)) * fc[0]; }";
// The texture is read before the discard: a read needs its neighbours' coordinates.
const string SKINNED = MESH_PARTS + R"(
void main()
{
    colour = mesh() * fc[0];
    if (!inside(uv.xy, fc[1])) discard;
}
)";
// Outside the mask's rectangle fc[3] the tint is merely 0 and the pixel stays; only leaving fc[1]
// discards it.
const string SKINNED_WITH_SKIN_TONE = MESH_PARTS + SKIN_TONE + R"(
void main()
{
    colour = (mesh() + skin(inside(maskUv.xy, fc[3]) ? 1.0 : 0.0)) * fc[0];
    if (!inside(uv.xy, fc[1])) discard;
}
)";

// Where the neighbourhood is half transparent runs the silhouette's edge.
const string OUTLINE = R"(
in vec4 uv;
void main()
{
    vec2 up = fc[1].xy, down = vec2(fc[1].x, -fc[1].y);
    float around = (texture(fs0, uv.xy + up).a + texture(fs0, uv.xy - up).a + texture(fs0, uv.xy + down).a +
                    texture(fs0, uv.xy - down).a) / fc[1].w;
    vec4 c = texture(fs0, uv.xy);
    if (around >= fc[5].x && around < fc[5].y) c = vec4(c.rgb * fc[5].z, around * fc[5].w);
    c.a = clamp(c.a, 0.0, 1.0);
    colour = c * fc[0];
}
)";

// The three differ only in their use of mip levels: none, the nearest one, or a blend of two.
constexpr rt::Sampler PLAIN{true, rt::MipMode::none};
constexpr rt::Sampler NEAREST_MIP{true, rt::MipMode::nearest};
constexpr rt::Sampler SMOOTH_MIP{true, rt::MipMode::linear};

} // namespace

// Some members share sources and sampler, such as the three sprite programs, yet each is created
// by itself: a change meant for all of them has to be made on each line.
HWPrograms::HWPrograms(rt::Context3D& context)
    : defaultProgram(context.createProgram(WORLD, TEXTURED, PLAIN)),
      defaultProgramCompressed(context.createProgram(WORLD, TEXTURED, PLAIN)),
      defaultProgramCompressedAlpha(context.createProgram(WORLD, TEXTURED, NEAREST_MIP)),
      defaultProgramMipMap(context.createProgram(WORLD, TEXTURED, NEAREST_MIP)),
      programBitmapMeshSkinToneMipMap(context.createProgram(WORLD_WITH_SKIN_MASK, MESH_WITH_SKIN_TONE, SMOOTH_MIP)),
      programBitmapMeshMipMap(context.createProgram(WORLD, MESH, SMOOTH_MIP)),
      programSkinnedMeshSkinToneMipMap(context.createProgram(WORLD_WITH_SKIN_MASK, SKINNED_WITH_SKIN_TONE, SMOOTH_MIP)),
      programSkinnedMeshMipMap(context.createProgram(WORLD, SKINNED, SMOOTH_MIP)),
      defaultProgramOutline(context.createProgram(WORLD_WITH_UV_MATRIX, OUTLINE, PLAIN)),
      defaultProgramMultipassNoOutline(context.createProgram(WORLD_WITH_UV_MATRIX, TEXTURED, NEAREST_MIP)),
      spriteProgramDefault(context.createProgram(UNIT_QUAD, TEXTURED, NEAREST_MIP)),
      spriteProgramCompressedAlpha(context.createProgram(UNIT_QUAD, TEXTURED, NEAREST_MIP)),
      spriteProgramCompressedAlphaNoDx5(context.createProgram(UNIT_QUAD, TEXTURED, NEAREST_MIP)),
      coloredTriangleProgram(context.createProgram(WORLD, VERTEX_COLOUR))
{
}

} // namespace game
