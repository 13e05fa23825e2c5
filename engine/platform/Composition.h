#pragma once

#include <string>

#include "engine/math/Rect.h"

// The text that an input method is making of the keys pressed so far, before it is typed.
namespace Engine::Composition {

const std::string& Text();
void SetText(std::string text);  // for the window, and for tests

// Where the method's list of choices opens: beside this part of the screen, in pixels.
void ShowListAt(Rect screen);

}  // namespace Engine::Composition
