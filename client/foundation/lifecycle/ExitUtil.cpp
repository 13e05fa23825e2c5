#include "client/foundation/lifecycle/ExitUtil.h"

#include <SDL.h>

#include <cstdlib>

#include "client/foundation/files/PlayerFileFlusher.h"
#include "engine/core/Log.h"
#include "engine/platform/Input.h"

namespace Tallow {

void ExitUtil::CleanExit() { Engine::Input::Post({Engine::InputEvent::Kind::Quit}); }

void ExitUtil::HardExit() {
    PlayerFileFlusher::SaveEverything();
    std::_Exit(EXIT_SUCCESS);
}

void ExitUtil::Minimize() {
    Engine::Log::Info("The back key minimizes the game");
    if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_MinimizeWindow(window);
}

}  // namespace Tallow
