#include "engine/platform/Screen.h"

namespace Engine {
namespace {

int width = 720, height = 1280;
float dpi = 160;
Rect safeArea{0, 0, 720, 1280};
int framebuffer = Screen::kNoFramebuffer;

}  // namespace

int Screen::Width() { return width; }
int Screen::Height() { return height; }
float Screen::Dpi() { return dpi; }
Rect Screen::SafeArea() { return safeArea; }
int Screen::Framebuffer() { return framebuffer; }

void Screen::Resize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    safeArea = {0, 0, float(width), float(height)};
}

void Screen::SetDpi(float newDpi) { dpi = newDpi; }
void Screen::SetSafeArea(Rect area) { safeArea = area; }
void Screen::SetFramebuffer(int newFramebuffer) { framebuffer = newFramebuffer; }

}  // namespace Engine
