#pragma once

#include <optional>

#include "engine/math/Rect.h"

// What the cameras draw on and the player looks at. Its points are pixels from the lower left.
namespace Engine::Screen {

int Width();
int Height();
float Dpi();
Rect SafeArea();  // the part that no notch and no system bar covers

// The screen's own comes from its shape; the device may also lie flat.
enum class Orientation { Landscape, Portrait, FaceUp, FaceDown };
Orientation ScreenOrientation();
Orientation DeviceOrientation();

// The rest is for what shows the frames (Window, Offscreen), and for tests that need no picture.

void Resize(int width, int height);  // the safe area becomes all of it
void SetDpi(float dpi);
void SetSafeArea(Rect area);
void SetDeviceOrientation(std::optional<Orientation> orientation);  // none: as the screen's

// Where OpenGL draws; kNoFramebuffer while nothing shows the frames, and then cameras draw nothing.
constexpr int kNoFramebuffer = -1;
int Framebuffer();
void SetFramebuffer(int framebuffer);

}  // namespace Engine::Screen
