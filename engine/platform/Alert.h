#pragma once

#include <functional>
#include <string>

// The system's own message box, for when the game can't draw one. Without a window nothing shows, and tests
// read and press it here. For the main thread.
namespace Engine::Alert {

struct Texts {
    std::string Title, Message, Button;
};

// Nothing happens while another one shows. The action runs at the start of the frame after the press.
void Show(Texts texts, std::function<void()> onPressed);

// For before there is a window: comes back when it is closed, or if there is no display for it.
void ShowAtOnce(const Texts& texts);

const Texts* Current();  // none while none shows
void Press();
void Dismiss();  // without its action

}  // namespace Engine::Alert
