#pragma once

#include <optional>

#include "engine/math/Rect.h"

// What the cameras draw on and the player looks at. Its points are pixels from the lower left.
namespace Engine::Screen {

int Width();
int Height();
float Dpi();
Rect SafeArea();  // the part that no notch and no system bar covers

// The screen is Landscape or Portrait, as its shape says. The device may also lie flat.
enum class Orientation { Landscape, Portrait, FaceUp, FaceDown };
Orientation ScreenOrientation();
Orientation DeviceOrientation();

// The rest is only for Window and Offscreen, which show the frames, and for tests that need no picture.

void Resize(int width, int height);  // the safe area becomes the whole screen
void SetDpi(float dpi);
void SetSafeArea(Rect area);
void SetDeviceOrientation(std::optional<Orientation> orientation);  // nullopt: the same as the screen's

// The framebuffer in which OpenGL draws. It is kNoFramebuffer while nothing shows the frames; then cameras
// draw nothing.
constexpr int kNoFramebuffer = -1;
int Framebuffer();
void SetFramebuffer(int framebuffer);

}  // namespace Engine::Screen
