#pragma once

#include <string>

// The text that the player copied last, in this program or another. Without a window, the program has a
// clipboard of its own.
namespace Engine::Clipboard {

std::string Text();
void SetText(const std::string& text);

}  // namespace Engine::Clipboard
