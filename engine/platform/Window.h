#pragma once

#include <SDL.h>

#include <stdexcept>
#include <vector>

#include "engine/platform/Input.h"

namespace Engine {

// The program's window: turns what the player does there into input, and shows the frames.
class Window {
  public:
    struct Unavailable : std::runtime_error {
        using runtime_error::runtime_error;
    };

    // Whether there is a display to open one on.
    static bool IsPossible();

    static inline int TargetFrameRate = 0;  // frames a second at most; 0 or less leaves it to the display

    explicit Window(const char* title);  // throws Unavailable
    ~Window();

    // Steps and shows frame after frame, until the player closes the window or somebody posts Quit.
    void Run();

  private:
    void Measure();
    void Post(const SDL_Event& event);
    void PostWindowEvent(uint8_t event);
    void SetPaused(bool isPaused);
    void CancelPointers();
    void PostFinger(InputEvent::Kind kind, const SDL_TouchFingerEvent& finger);
    Vector2 MousePosition(int x, int y) const;  // in pixels of the screen

    SDL_Window* _window;
    SDL_GLContext _context;
    bool _isPaused = false;
    bool _isQuitting = false;
    std::vector<SDL_FingerID> _fingers;  // by their numbers as pointers
};

}  // namespace Engine
