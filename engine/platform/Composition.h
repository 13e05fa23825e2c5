#pragma once

#include <string>

#include "engine/math/Rect.h"

// The text that an input method, such as one for Japanese, is composing from the keys pressed so far. It is
// not typed yet.
namespace Engine::Composition {

const std::string& Text();
void SetText(std::string text);  // called by the window, and by tests

// Tells the input method to open its list of choices beside this part of the screen, in pixels.
void ShowListAt(Rect screen);

}  // namespace Engine::Composition
