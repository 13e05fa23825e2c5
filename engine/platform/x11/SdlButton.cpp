#include "engine/platform/x11/SdlButton.h"

#include <SDL_syswm.h>

namespace Engine {

void TellSdlOfButton(SDL_Window* window, uint8_t button, bool isDown) {
    SDL_SysWMinfo info{};
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
    XEvent event{.xbutton = {.type = isDown ? ButtonPress : ButtonRelease,
                             .display = info.info.x11.display,
                             .window = info.info.x11.window,
                             .button = button}};
    XPutBackEvent(event.xbutton.display, &event);
}

}  // namespace Engine
