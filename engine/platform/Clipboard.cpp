#include "engine/platform/Clipboard.h"

#include <SDL.h>

namespace Engine {
namespace {

std::string ownText;

}  // namespace

std::string Clipboard::Text() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return ownText;
    char* copy = SDL_GetClipboardText();
    std::string text = copy;
    SDL_free(copy);
    return text;
}

void Clipboard::SetText(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
    else
        ownText = text;
}

}  // namespace Engine
