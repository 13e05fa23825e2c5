#pragma once

#include <optional>

#include "engine/math/Rect.h"

// The screen on which the cameras draw. Its points are pixels from the lower left.
namespace Engine::Screen {

int Width();
int Height();
float Dpi();
Rect SafeArea();  // the part that no notch and no system bar covers

// ScreenOrientation is Landscape or Portrait, depending on the screen's shape. DeviceOrientation may also be
// FaceUp or FaceDown, if the device lies flat.
enum class Orientation { Landscape, Portrait, FaceUp, FaceDown };
Orientation ScreenOrientation();
Orientation DeviceOrientation();

// The functions below that change the screen are only for Window and Offscreen, which show the frames, and
// for tests and the tour.

void Resize(int width, int height);  // the safe area becomes the whole screen
void SetDpi(float dpi);
void SetSafeArea(Rect area);
void SetDeviceOrientation(std::optional<Orientation> orientation);  // nullopt: the same as the screen's

// The framebuffer in which OpenGL draws. While there is neither a Window nor an Offscreen, it is
// kNoFramebuffer, and cameras draw nothing.
constexpr int kNoFramebuffer = -1;
int Framebuffer();
void SetFramebuffer(int framebuffer);

}  // namespace Engine::Screen
