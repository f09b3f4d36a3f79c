/*
 * Notes the state that callers set, queues their draws, and later carries out a whole queue with
 * instanced driver calls. drawTriangles copies mState and the constants into a queue; carryOut
 * gathers the vertex constants of the queue's draws into one buffer, and apply tells the driver
 * what differs from mApplied. mApplied can be relied on only while mDriverIsOurs is set, so code
 * that changes driver state noted there must call leaveDriver. lose drops the driver's objects and
 * restore makes the context's own anew, but buffers, textures and programs from before a loss stay
 * unusable and have to be created again.
 */
#include "runtime/gpu/GlContext3D.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace rt {
namespace {

// Vertex constants reach the shader as attributes that advance once per instance. With 12
// registers they take locations 3 to 14, which must match the layout locations of c0 to c11 in the
// text put before each vertex program.
constexpr GLuint FIRST_INSTANCE_ATTRIBUTE = 3; // the streams come first

// The factors of DrawState keep their own enum, so they can be compared and stored without the
// driver; they are translated here when apply finds a difference.
GLenum glFactor(BlendFactor factor)
{
    switch (factor) {
    case BlendFactor::zero: return GL_ZERO;
    case BlendFactor::one: return GL_ONE;
    case BlendFactor::sourceAlpha: return GL_SRC_ALPHA;
    case BlendFactor::oneMinusSourceAlpha: return GL_ONE_MINUS_SRC_ALPHA;
    }
    return GL_ONE;
}

// Orders the six samplers as three unfiltered ones, then three linear ones, each group by mip
// mode. Linear filtering with MipMode::linear gives 3 + 2 = 5, the last slot of mSamplers.
std::size_t samplerIndex(Sampler sampler) { return (sampler.linear ? 3 : 0) + static_cast<std::size_t>(sampler.mip); }

} // namespace

GlContext3D::GlContext3D() { restore(); }

GlContext3D::~GlContext3D() { lose(); }

// Needs a current GL context, as it calls the driver at once. It makes the names that lose
// deletes, so the two have to be kept in step: a name added here needs its deletion there.
void GlContext3D::restore()
{
    mLost = false;
    enableErrorChecking = true;
    mVertexConstants.fill(0);
    mFragmentConstants.fill(0);
    mWidth = mHeight = 1;

    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &mLargestTexture);
    mHasBaseInstance = epoxy_has_gl_extension("GL_EXT_base_instance");
    glGenVertexArrays(1, &mVertexArray);
    glGenBuffers(1, &mInstanceBuffer);
    // Attribute settings are recorded in the bound vertex array, so it has to be bound before the
    // loop and before pointToInstances. The instance buffer must exist by then too.
    glBindVertexArray(mVertexArray);
    for (GLuint i = 0; i < VERTEX_REGISTERS; ++i) {
        glEnableVertexAttribArray(FIRST_INSTANCE_ATTRIBUTE + i);
        // A divisor of 1 keeps a register the same for all vertices of one draw and moves it on
        // for the next instance.
        glVertexAttribDivisor(FIRST_INSTANCE_ATTRIBUTE + i, 1);
    }
    pointToInstances(0);
    glGenSamplers(static_cast<GLsizei>(mSamplers.size()), mSamplers.data());
    for (const bool linear : {false, true}) {
        // Indexed by the mip mode, so the order has to stay none, nearest, linear. Magnifying has
        // no mip levels, which is why its filter depends on linear alone.
        const GLint minify[] = {linear ? GL_LINEAR : GL_NEAREST,
                                linear ? GL_LINEAR_MIPMAP_NEAREST : GL_NEAREST_MIPMAP_NEAREST,
                                linear ? GL_LINEAR_MIPMAP_LINEAR : GL_NEAREST_MIPMAP_LINEAR};
        for (const MipMode mip : {MipMode::none, MipMode::nearest, MipMode::linear}) {
            const GLuint sampler = mSamplers[samplerIndex({linear, mip})];
            glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, minify[static_cast<int>(mip)]);
            glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, linear ? GL_LINEAR : GL_NEAREST);
            glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
            glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        }
    }
}

// May be called repeatedly: the destructor calls it even if the context was lost before, and the
// flag keeps names from being deleted twice. The driver must still accept calls at this point,
// since names are deleted here.
void GlContext3D::lose()
{
    if (mLost) return;
    mLost = true;
    // The objects outlive this, as callers share their ownership. With mContext null their later
    // uploads and releases do nothing, and own no longer accepts them. forget isn't used here,
    // because it would erase from mObjects during the loop and would carry out draws that are
    // about to be dropped.
    for (GlObject* object : mObjects) {
        object->deleteNames();
        object->mContext = nullptr;
    }
    mObjects.clear();
    mBack.free();
    mPublished.free();
    glDeleteVertexArrays(1, &mVertexArray);
    glDeleteBuffers(1, &mInstanceBuffer);
    glDeleteSamplers(static_cast<GLsizei>(mSamplers.size()), mSamplers.data());
    mTextureDraws.clear();
    mNext.clear();
    mShown.clear();
    mBackIsCurrent = false;
    mChanges.add({0, 0, 1, 1}); // of a picture that has no size any more
    // The state points to objects that were just cut off, so none of it may survive into a
    // restored context.
    mState = {};
    mDriverIsOurs = false;
}

std::string GlContext3D::driverInfo() const
{
    if (mLost) return "";
    return std::string(reinterpret_cast<const char*>(glGetString(GL_VERSION))) + ", " +
           reinterpret_cast<const char*>(glGetString(GL_RENDERER));
}

// Called by an object that is about to go, while its driver names still exist. Afterwards neither
// the noted state nor mApplied may be trusted to hold its address.
void GlContext3D::forget(GlObject& object)
{
    // Has to come first: draws that wait still point to the object and need its content.
    finishUses(object);
    // mApplied compares objects by address. A new object could get the address of this one and
    // would then pass for already bound, so the driver's state is told afresh.
    leaveDriver();
    mObjects.erase(&object);
    const auto isIt = [&object](const GlObject* used) { return used == &object; };
    if (isIt(mState.program)) mState.program = nullptr;
    if (isIt(mState.target)) mState.target = nullptr;
    std::ranges::replace_if(mState.textures, isIt, nullptr);
    // Clears the buffer alone; offset and format stay. A stream without a buffer counts as absent
    // in missing.
    std::ranges::replace_if(mState.streams, isIt, DrawStream{}, &DrawStream::buffer);
}

// On a lost context this still returns an object, but one without a driver name that ignores
// uploads. The same holds for the other create methods.
std::shared_ptr<VertexBuffer> GlContext3D::createVertexBuffer(int vertices, int floatsPerVertex)
{
    if (vertices < 1 || floatsPerVertex < 1) throw std::invalid_argument("an empty vertex buffer");
    return std::make_shared<GlVertexBuffer>(this, vertices, floatsPerVertex);
}

std::shared_ptr<IndexBuffer> GlContext3D::createIndexBuffer(int indices)
{
    if (indices < 1) throw std::invalid_argument("an empty index buffer");
    return std::make_shared<GlIndexBuffer>(this, indices);
}

std::shared_ptr<Texture> GlContext3D::createTexture(int width, int height, TextureFormat format, bool renderTarget)
{
    // The limit was asked from the driver in restore. A texture within it gets its memory with the
    // first upload, or at once if it is a render target.
    if (width < 1 || height < 1 || width > mLargestTexture || height > mLargestTexture)
        throw std::invalid_argument("no texture can measure " + std::to_string(width) + " x " + std::to_string(height) +
                                    " (at most " + std::to_string(mLargestTexture) + ")");
    return std::make_shared<GlTexture>(this, width, height, format, renderTarget);
}

std::shared_ptr<Program> GlContext3D::createProgram(std::string_view vertex, std::string_view fragment,
                                                    Sampler sampler0, Sampler sampler1)
{
    return std::make_shared<GlProgram>(this, vertex, fragment, std::array{sampler0, sampler1});
}

template <class Gl, class Object>
const Gl* GlContext3D::own(const Object* object) const
{
    // The cast isn't checked at run time, so the object must come from a GlContext3D. The
    // comparison then sorts out those of another context and those that lose has cut off, whose
    // mContext is null.
    const auto* mine = static_cast<const Gl*>(object);
    return mine && mine->mContext == this ? mine : nullptr;
}

void GlContext3D::setProgram(const Program* program) { mState.program = own<GlProgram>(program); }

void GlContext3D::setVertexConstants(int firstRegister, std::span<const float> values)
{
    const auto first = static_cast<std::size_t>(firstRegister) * 4;
    if (first + values.size() > VERTEX_FLOATS) throw std::out_of_range("no such vertex constant");
    std::ranges::copy(values, mVertexConstants.begin() + static_cast<std::ptrdiff_t>(first));
}

// A register is four floats, so register 2 starts at float 8. The values are copied and take
// effect with the next draw; draws that already wait keep the ones they were added with.
void GlContext3D::setFragmentConstants(int firstRegister, std::span<const float> values)
{
    const auto first = static_cast<std::size_t>(firstRegister) * 4;
    if (first + values.size() > FRAGMENT_FLOATS) throw std::out_of_range("no such fragment constant");
    std::ranges::copy(values, mFragmentConstants.begin() + static_cast<std::ptrdiff_t>(first));
}

void GlContext3D::setStream(int index, const VertexBuffer* buffer, int offsetFloats, VertexFormat format)
{
    const auto* mine = own<GlVertexBuffer>(buffer);
    // Format none means no stream. It is stored as a default DrawStream, so that all absent
    // streams compare equal and don't split runs or cause driver calls.
    const bool used = mine && format != VertexFormat::none;
    mState.streams.at(static_cast<std::size_t>(index)) = used ? DrawStream{mine, offsetFloats, format} : DrawStream{};
}

void GlContext3D::setTexture(int sampler, const Texture* texture)
{
    mState.textures.at(static_cast<std::size_t>(sampler)) = own<GlTexture>(texture);
}

void GlContext3D::setBlendFactors(BlendFactor source, BlendFactor destination)
{
    mState.source = source;
    mState.destination = destination;
}

void GlContext3D::setScissor(const Rect* rect) { mState.scissor = rect ? std::optional(*rect) : std::nullopt; }

void GlContext3D::setRenderToTexture(const Texture* texture)
{
    const auto* target = own<GlTexture>(texture);
    // A texture has a framebuffer only if it was created with renderTarget set, so this is caught
    // here and not at the draw.
    if (target && !target->mFramebuffer) throw std::invalid_argument("the texture wasn't made as a render target");
    mState.target = target;
}

void GlContext3D::setRenderToBackBuffer() { mState.target = nullptr; }

// Returns the first lack as a literal text, or null if the draw can go ahead. The program is
// tested first because the rest reads through it. Inputs that the program doesn't read may be
// absent, and a texture has no levels until it gets memory.
const char* GlContext3D::missing(const DrawState& state) const
{
    if (!state.program) return "a draw without a program";
    if (!state.indices) return "a draw without indices";
    for (std::size_t i = 0; i < state.textures.size(); ++i)
        if (state.program->mReadsTexture[i] && !(state.textures[i] && state.textures[i]->mLevels > 0))
            return "the program reads a texture that isn't there";
    for (std::size_t i = 0; i < state.streams.size(); ++i)
        if (state.program->mReadsStream[i] && !state.streams[i].buffer)
            return "the program reads a stream that isn't there";
    return nullptr;
}

// Calls no draw function itself; it checks the draw and queues it. A lack throws while
// enableErrorChecking is set and otherwise drops the draw silently.
void GlContext3D::drawTriangles(const IndexBuffer* indices, int firstIndex, int triangles, const Rect* clipSpace)
{
    if (mLost) return;
    mState.indices = own<GlIndexBuffer>(indices);
    if (const char* lack = missing(mState)) {
        if (enableErrorChecking) throw std::logic_error(lack);
        return;
    }
    // Cuts the draw to whole triangles within the buffer. With 10 indices and firstIndex 3 there
    // are 7 / 3 = 2 triangles left, so a request for 5, or a negative count meaning all, becomes 6
    // indices.
    const int available = (static_cast<int>(mState.indices->mIndices) - firstIndex) / 3;
    mState.firstIndex = firstIndex;
    mState.indexCount = 3 * (triangles < 0 ? available : std::min(triangles, available));
    // Nothing to draw isn't an error. Draws to the back buffer are also dropped while isWatched is
    // false, but those into textures aren't, since a later picture may read them.
    if (firstIndex < 0 || mState.indexCount <= 0 || (!mState.target && !isWatched)) return;

    if (mState.target) {
        // Waiting back buffer draws may read this texture as it is now. They are carried out
        // before the new draw changes it.
        if (mNext.draws.uses(*mState.target)) drawBack();
        // The new number marks the texture as changed, so a later draw that reads it isn't taken
        // for one that read the old content.
        mState.target->mContent = GlObject::newContent();
    }
    DrawQueue& queue = mState.target ? mTextureDraws : mNext.draws;
    queue.add(mState, mVertexConstants, mFragmentConstants, areaOf(clipSpace));
}

// A pixel larger than told: edges are rounded.
DrawQueue::Area GlContext3D::areaOf(const Rect* clipSpace) const
{
    constexpr float EVERYWHERE = std::numeric_limits<float>::max();
    // Without a given area the draw has to count as covering everything, so it meets any area with
    // an extent.
    if (!clipSpace) return {-EVERYWHERE, -EVERYWHERE, EVERYWHERE, EVERYWHERE};
    // Clip space is 2 wide, from -1 to 1, so in a target 200 pixels wide one pixel is 0.01. The
    // size is that of the target the draw goes to.
    const double pixelX = 2.0 / (mState.target ? mState.target->mWidth : mWidth);
    const double pixelY = 2.0 / (mState.target ? mState.target->mHeight : mHeight);
    return {static_cast<float>(clipSpace->x - pixelX), static_cast<float>(clipSpace->y - pixelY),
            static_cast<float>(clipSpace->right() + pixelX), static_cast<float>(clipSpace->bottom() + pixelY)};
}

// Carries out a queue in two passes: it collects the constants of the draws, then makes one driver
// call for each run that has any left. back may be null only if there is no limit and all runs go
// to textures. The limit is in pixels of back.
void GlContext3D::carryOut(const DrawQueue& queue, const GlPicture* back, const std::optional<Rect>& limit)
{
    const std::vector<DrawQueue::Draw>& draws = queue.draws();
    mInstances.clear();
    mRunLengths.clear();
    for (const DrawQueue::Run& run : queue.runs()) {
        const std::size_t before = mInstances.size();
        // The draws of a run are linked by next and needn't be neighbours in the queue, so the
        // count ends the loop. A draw outside the limit is left out, which can shorten a run or
        // empty it.
        for (std::size_t i = run.first, left = static_cast<std::size_t>(run.draws); left > 0; i = draws[i].next, --left)
            if (!limit || queue.pixelsOf(draws[i], back->width, back->height).intersects(*limit))
                mInstances.push_back(draws[i].constants);
        mRunLengths.push_back(static_cast<GLsizei>(mInstances.size() - before));
    }
    if (mInstances.empty()) return;
    enterDriver();
    // One upload serves all runs. If two runs of 3 and 2 draws lose one draw of the first to the
    // limit, the buffer holds 4 sets, and the runs start at instances 0 and 2.
    glBindBuffer(GL_ARRAY_BUFFER, mInstanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(mInstances.size() * sizeof(VertexConstants)),
                 mInstances.data(), GL_STREAM_DRAW);
    GLuint first = 0;
    for (std::size_t i = 0; i < queue.runs().size(); ++i) {
        const GLsizei count = mRunLengths[i];
        if (count == 0) continue;
        const DrawState& state = queue.runs()[i].state;
        if (state.target)
            bind(state.target->mFramebuffer, state.target->mWidth, state.target->mHeight);
        else
            bind(back->framebuffer, back->width, back->height);
        // The limit and the draw's own scissor both have to hold, so a run with both gets their
        // intersection.
        apply(queue.runs()[i], limit && state.scissor ? limit->intersection(*state.scissor)
                               : limit                ? limit
                                                      : state.scissor);
        // With an index buffer bound this is an offset in bytes, and indices are 16 bits:
        // firstIndex 6 starts at byte 12.
        const auto* start = reinterpret_cast<const void*>(static_cast<std::uintptr_t>(state.firstIndex) * 2);
        if (mHasBaseInstance) {
            glDrawElementsInstancedBaseInstanceEXT(GL_TRIANGLES, state.indexCount, GL_UNSIGNED_SHORT, start, count,
                                                   first);
        } else {
            // Without a base instance the driver counts instances from 0, so the attributes are
            // moved to the run's first set instead. In the other case they stay where restore
            // pointed them.
            pointToInstances(first);
            glDrawElementsInstanced(GL_TRIANGLES, state.indexCount, GL_UNSIGNED_SHORT, start, count);
        }
        first += static_cast<GLuint>(count);
        ++mDriverDraws;
    }
}

// Needs mVertexArray bound. It binds the buffer itself, because apply leaves a stream's buffer
// bound. A set is 12 * 16 = 192 bytes, so register 1 of instance 2 lies at 2 * 192 + 16 = 400.
void GlContext3D::pointToInstances(std::size_t first)
{
    glBindBuffer(GL_ARRAY_BUFFER, mInstanceBuffer);
    for (GLuint i = 0; i < VERTEX_REGISTERS; ++i)
        glVertexAttribPointer(FIRST_INSTANCE_ATTRIBUTE + i, 4, GL_FLOAT, GL_FALSE, sizeof(VertexConstants),
                              reinterpret_cast<const void*>(first * sizeof(VertexConstants) + i * 16));
}

// Brings the driver to a known state; from then on only differences are told to it.
void GlContext3D::enterDriver()
{
    if (mDriverIsOurs) return;
    mDriverIsOurs = true;
    // The calls below bring the driver to what a default DrawState says: no streams, factors one
    // and zero, no scissor. Whoever changes those defaults has to change these calls. Program,
    // textures and indices are null here, so the first run tells them anyway.
    mApplied = {};
    mBoundFramebuffer = 0;
    glBindVertexArray(mVertexArray);
    for (GLuint stream = 0; stream < 3; ++stream) glDisableVertexAttribArray(stream);
    // Blending stays on throughout; an opaque draw is expressed by the factors one and zero.
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ZERO);
    glDisable(GL_SCISSOR_TEST);
}

void GlContext3D::setDriverScissor(const std::optional<Rect>& scissor)
{
    if (scissor == mApplied.scissor) return;
    mApplied.scissor = scissor;
    if (!scissor) return glDisable(GL_SCISSOR_TEST);
    // Edges are rounded, not sizes, so rectangles that share an edge still meet without gap or
    // overlap. From 10.4 to 20.6 gives x = 10 and a width of 21 - 10 = 11. An intersection may be
    // empty, and the driver refuses negative sizes, hence the max.
    const auto [x, y] = std::pair(std::lround(scissor->x), std::lround(scissor->y));
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<GLint>(x), static_cast<GLint>(y),
              std::max(0, static_cast<GLsizei>(std::lround(scissor->right()) - x)),
              std::max(0, static_cast<GLsizei>(std::lround(scissor->bottom()) - y)));
}

// Needs enterDriver before it, or the comparisons with mApplied mean nothing.
void GlContext3D::apply(const DrawQueue::Run& run, const std::optional<Rect>& scissor)
{
    const DrawState& state = run.state;
    const GlProgram& program = *state.program;
    if (state.program != mApplied.program) {
        glUseProgram(program.mName);
        // Sampler choice belongs to the program here, so it is told again whenever the program
        // changes.
        for (GLuint unit = 0; unit < 2; ++unit)
            if (program.mReadsTexture[unit]) glBindSampler(unit, mSamplers[samplerIndex(program.mSamplers[unit])]);
    }
    for (std::size_t unit = 0; unit < state.textures.size(); ++unit) {
        // Units that the program doesn't read keep their texture, and mApplied keeps saying so.
        // The comparison is by object, not by name: a texture that gets a new name must call
        // leaveDriver, as bindForUpload does.
        if (!program.mReadsTexture[unit] || state.textures[unit] == mApplied.textures[unit]) continue;
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
        glBindTexture(GL_TEXTURE_2D, state.textures[unit]->mName);
        mApplied.textures[unit] = state.textures[unit];
    }
    for (std::size_t i = 0; i < state.streams.size(); ++i) {
        const DrawStream& stream = state.streams[i];
        if (stream == mApplied.streams[i]) continue;
        mApplied.streams[i] = stream;
        const auto index = static_cast<GLuint>(i);
        if (!stream.buffer) {
            glDisableVertexAttribArray(index);
            continue;
        }
        glEnableVertexAttribArray(index);
        glBindBuffer(GL_ARRAY_BUFFER, stream.buffer->mName);
        // The format's value serves as the number of floats per attribute. The driver records the
        // buffer bound now along with the pointer, so later bindings don't disturb the stream.
        glVertexAttribPointer(index, static_cast<GLint>(stream.format), GL_FLOAT, GL_FALSE,
                              static_cast<GLsizei>(stream.buffer->mFloatsPerVertex * sizeof(float)),
                              reinterpret_cast<const void*>(static_cast<std::uintptr_t>(stream.offsetFloats) * 4));
    }
    if (state.indices != mApplied.indices) glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state.indices->mName);
    if (state.source != mApplied.source || state.destination != mApplied.destination)
        glBlendFunc(glFactor(state.source), glFactor(state.destination));
    setDriverScissor(scissor);
    // Uniforms stay with their program, so each program remembers its own upload, and switching
    // back to it needs none if the values are the same. A program without fragment constants has 0
    // floats, which compares as equal. The program must be in use by now.
    if (!std::equal(run.fragment.begin(), run.fragment.begin() + static_cast<std::ptrdiff_t>(program.mFragmentFloats),
                    program.mFragmentUploaded.begin())) {
        glUniform4fv(program.mFragmentConstants, static_cast<GLsizei>(program.mFragmentFloats / 4),
                     run.fragment.data());
        program.mFragmentUploaded = run.fragment;
    }
    mApplied.program = state.program;
    mApplied.indices = state.indices;
    mApplied.source = state.source;
    mApplied.destination = state.destination;
}

} // namespace rt
