#pragma once

#include <SDL.h>

#include <chrono>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/platform/Input.h"

namespace Engine {

// The program's window: turns what the player does there into input, and shows the frames. F11 switches to
// the whole screen and back.
class Window {
  public:
    struct Unavailable : std::runtime_error {
        using runtime_error::runtime_error;
    };

    // Whether there is a display to open one on.
    static bool IsPossible();

    static inline int TargetFrameRate = 0;  // frames a second at most; 0 or less leaves it to the display

    // What of the display it takes.
    struct Extent {
        enum Kind { Rectangle, Desktop, WholeScreen } kind = Rectangle;
        int width = 0, height = 0;  // when it is a rectangle; 0 leaves them to the display
    };

    Window(const char* title, Extent extent);  // throws Unavailable
    ~Window();

    // Steps and shows frame after frame, until the player closes the window or somebody posts Quit.
    void Run();

    Extent CurrentExtent() const;

  private:
    std::chrono::steady_clock::duration FrameTime() const;
    void AnswerSecondStart();
    void SwitchFullScreen();
    void Measure();
    void PostInOrder(const SDL_Event& event);
    void PostHeldKeys();
    void Post(const SDL_Event& event);
    bool RunShortcut(const SDL_KeyboardEvent& event);  // whether it is one
    void PostWindowEvent(uint8_t event);
    void SetPaused(bool isPaused);
    void CancelPointers();
    void PostMouse(InputEvent event) const;
    SDL_Point MouseInWindow() const;
    void PostFinger(InputEvent::Kind kind, const SDL_TouchFingerEvent& finger);

    SDL_Window* _window;
    SDL_GLContext _context;
    Extent _extent;  // the rectangle is the last that it was
    Extent::Kind _kindBeforeFull = Extent::Rectangle;
    int _refreshRate = 0;  // of the display; 0 if it doesn't say
    bool _isPaused = false;
    bool _isQuitting = false;
    std::chrono::steady_clock::time_point _nextLook;  // for a second start
    std::vector<SDL_Event> _heldKeys;                 // which wait for a word, and what they type
    std::chrono::steady_clock::time_point _wordDue;
    bool _wasKeyDown = false;            // the last event
    std::optional<SDL_Point> _mouse;     // in the window; none since that has changed under it
    std::vector<SDL_FingerID> _fingers;  // by their numbers as pointers
};

}  // namespace Engine
