#include "engine/render/Offscreen.h"

#define EGL_NO_X11
#include <EGL/egl.h>
#include <EGL/eglext.h>

#include <stdexcept>
#include <string>

#include "engine/platform/Screen.h"

namespace Engine {
namespace {

void Require(bool succeeded, const char* step) {
    if (!succeeded)
        throw std::runtime_error(std::string("No OpenGL without a display: ") + step +
                                 " failed with EGL error " + std::to_string(eglGetError()));
}

// Opens OpenGL's context at the first call. It stays open until the program ends, with all its textures
// and shaders.
void OpenContext() {
    static const bool isOpen = [] {
        EGLDisplay display =
            eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
        Require(eglInitialize(display, nullptr, nullptr), "eglInitialize");
        Require(eglBindAPI(EGL_OPENGL_ES_API), "eglBindAPI");
        constexpr EGLint kContext[]{EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
        EGLContext context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, kContext);
        Require(context, "eglCreateContext");
        Require(eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context), "eglMakeCurrent");
        return true;
    }();
    (void)isOpen;
}

}  // namespace

Offscreen::Offscreen(int width, int height) : _texture((OpenContext(), width), height) {
    Screen::Resize(width, height);
    Screen::SetFramebuffer(_texture.Target().framebuffer);
}

Offscreen::~Offscreen() { Screen::SetFramebuffer(Screen::kNoFramebuffer); }

}  // namespace Engine
