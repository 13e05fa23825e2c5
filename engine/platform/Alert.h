#pragma once

#include <functional>
#include <string>

// The system's own message box, for when the game can't draw one. Without a window, Show opens no box; tests
// read the alert with Current and answer it with Press. Use all this only on the main thread.
namespace Engine::Alert {

struct Texts {
    std::string Title, Message, Button;
};

// Shows an alert between two frames. Does nothing while another alert is shown. `onPressed` runs at the start
// of the frame after the press.
void Show(Texts texts, std::function<void()> onPressed);

// Shows an alert before there is a window. Returns when the player has closed it, or at once if it can't be
// shown.
void ShowAtOnce(const Texts& texts);

const Texts* Current();  // null while no alert is shown
void Press();
void Dismiss();  // closes the alert without calling its onPressed

}  // namespace Engine::Alert
