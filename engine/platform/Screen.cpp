#include "engine/platform/Screen.h"

namespace Engine {
namespace {

int width = 1280, height = 720;
float dpi = 160;
Rect safeArea{0, 0, 1280, 720};
std::optional<Screen::Orientation> deviceOrientation;
int framebuffer = Screen::kNoFramebuffer;

}  // namespace

int Screen::Width() { return width; }
int Screen::Height() { return height; }
float Screen::Dpi() { return dpi; }
Rect Screen::SafeArea() { return safeArea; }
int Screen::Framebuffer() { return framebuffer; }

Screen::Orientation Screen::ScreenOrientation() {
    return width >= height ? Orientation::Landscape : Orientation::Portrait;
}

Screen::Orientation Screen::DeviceOrientation() { return deviceOrientation.value_or(ScreenOrientation()); }
void Screen::SetDeviceOrientation(std::optional<Orientation> orientation) { deviceOrientation = orientation; }

void Screen::Resize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    safeArea = {0, 0, float(width), float(height)};
}

void Screen::SetDpi(float newDpi) { dpi = newDpi; }
void Screen::SetSafeArea(Rect area) { safeArea = area; }
void Screen::SetFramebuffer(int newFramebuffer) { framebuffer = newFramebuffer; }

}  // namespace Engine
