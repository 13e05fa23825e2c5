#pragma once

#include <SDL.h>

namespace Engine {

// Tells SDL of a button of the mouse (SDL_BUTTON_LEFT, _MIDDLE or _RIGHT) as an X server does. SDL itself has
// no call for that, and takes no press of a button that it believes to be down.
void TellSdlOfButton(SDL_Window* window, uint8_t button, bool isDown);

}  // namespace Engine
