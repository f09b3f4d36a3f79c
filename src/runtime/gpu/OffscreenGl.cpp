/*
 * Opens OpenGL ES 3 through EGL without a window: it finds a display, picks a configuration, makes
 * a pbuffer surface and a context, and makes them current. A context is current for one thread, so
 * the object has to be made, used and destroyed on the same one.
 */
#include "runtime/gpu/OffscreenGl.h"

#include <epoxy/egl.h>

#include <stdexcept>

namespace rt {

struct OffscreenGl::Handles {
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLSurface surface = EGL_NO_SURFACE;
    EGLContext context = EGL_NO_CONTEXT;
};

OffscreenGl::OffscreenGl(int width, int height) : mHandles(std::make_unique<Handles>())
{
    auto& [display, surface, context] = *mHandles;
    // The surfaceless platform needs no display server. Where it is missing or gives nothing, the
    // default display is tried.
    if (epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"))
        display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (!display) display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    if (!eglInitialize(display, nullptr, nullptr)) throw std::runtime_error("no EGL driver");

    constexpr EGLint wanted[] = {EGL_SURFACE_TYPE,
                                 EGL_PBUFFER_BIT,
                                 EGL_RENDERABLE_TYPE,
                                 EGL_OPENGL_ES3_BIT,
                                 EGL_RED_SIZE,
                                 8,
                                 EGL_GREEN_SIZE,
                                 8,
                                 EGL_BLUE_SIZE,
                                 8,
                                 EGL_ALPHA_SIZE,
                                 8,
                                 EGL_NONE};
    const EGLint size[] = {EGL_WIDTH, width, EGL_HEIGHT, height, EGL_NONE};
    constexpr EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint found = 0;
    eglBindAPI(EGL_OPENGL_ES_API);
    eglChooseConfig(display, wanted, &config, 1, &found);
    // Without a fitting configuration both handles stay empty and the check below throws.
    if (found > 0) {
        surface = eglCreatePbufferSurface(display, config, size);
        context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
    }
    // The one surface serves for drawing and for reading.
    if (!surface || !context || !eglMakeCurrent(display, surface, surface, context))
        throw std::runtime_error("the EGL driver gives no OpenGL ES 3 context");
}

OffscreenGl::~OffscreenGl()
{
    // EGL puts off destroying a context or surface that is still current, so they are released
    // first.
    eglMakeCurrent(mHandles->display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(mHandles->display, mHandles->context);
    eglDestroySurface(mHandles->display, mHandles->surface);
}

} // namespace rt
