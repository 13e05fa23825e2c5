#include "engine/platform/Composition.h"

#include <SDL.h>

#include <utility>

#include "engine/platform/Screen.h"

namespace Engine {
namespace {

std::string composed;
Rect listPlace;

}  // namespace

const std::string& Composition::Text() { return composed; }
void Composition::SetText(std::string text) { composed = std::move(text); }

void Composition::ShowListAt(Rect screen) {
    SDL_Window* window = SDL_GetKeyboardFocus();
    if (!window || std::exchange(listPlace, screen) == screen) return;
    int width, height;  // in units of the desktop, not in pixels
    SDL_GetWindowSize(window, &width, &height);
    const float x = float(width) / Screen::Width(), y = float(height) / Screen::Height();
    const SDL_Rect place{int(screen.x * x), int(height - screen.Max().y * y), int(screen.width * x),
                         int(screen.height * y)};
    SDL_SetTextInputRect(&place);
}

}  // namespace Engine
