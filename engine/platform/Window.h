#pragma once

#include <SDL.h>

#include <chrono>
#include <map>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/platform/Input.h"

namespace Engine {

struct Image;

// The program's window: turns what the player does there into input, and shows the frames. F11 switches to
// the whole screen and back.
class Window {
  public:
    struct Unavailable : std::runtime_error {
        using runtime_error::runtime_error;
    };

    // True if there is a display on which a window can be opened.
    static bool IsPossible();

    // In frames per second, as near as the display's own rate allows. 0 or less: the display decides.
    static inline int TargetFrameRate = 0;

    // The part of the display that the window takes.
    struct Extent {
        enum Kind { Rectangle, Desktop, WholeScreen } kind = Rectangle;
        int width = 0, height = 0;  // the size as a Rectangle, whatever `kind` is; 0: fits the display
    };

    Window(const char* title, Extent extent);  // throws Unavailable
    ~Window();

    // Steps and shows frame after frame, until the player closes the window or somebody posts Quit.
    void Run();

    Extent CurrentExtent() const;

    void SetIcon(const Image& icon);  // for the taskbar and the list of open windows

    void PostInOrder(const SDL_Event& event);  // turns an event into input; only Run and tests call this

  private:
    int RefreshesOfAFrame() const;
    std::chrono::steady_clock::duration FrameTime() const;
    void NoticeSlowerDisplay(std::chrono::steady_clock::duration frame);
    void AnswerSecondStart();
    void SwitchFullScreen();
    void Measure();
    void PostHeldKeys();
    void Post(const SDL_Event& event);
    void PostKey(const SDL_KeyboardEvent& event);
    bool IsShortcut(const SDL_Keysym& key) const;
    bool RunShortcut(const SDL_KeyboardEvent& event);  // false if the key is no shortcut
    void PostWindowEvent(uint8_t event);
    void SetPaused(bool isPaused);
    void CancelPointers();
    void PostMouse(InputEvent event) const;
    SDL_Point MouseInWindow() const;
    void PostFinger(InputEvent::Kind kind, const SDL_TouchFingerEvent& finger);

    SDL_Window* _window;
    SDL_GLContext _context;
    Extent _extent;  // keeps the normal size while the window is maximized or in full screen
    Extent::Kind _kindBeforeFull = Extent::Rectangle;
    int _refreshRate = 0;   // how often the display refreshes in a second; 0 if unknown
    int _swapInterval = 0;  // for how many refreshes OpenGL shows a frame at least
    int _longFrames = 0;    // how many frames in a row have lasted much longer than planned
    bool _isPaused = false;
    bool _isQuitting = false;
    std::chrono::steady_clock::time_point _nextLook;  // when to look next for a second start of the game
    std::vector<SDL_Event> _heldKeys;                 // events that wait for a composed word: see PostInOrder
    std::chrono::steady_clock::time_point _wordDue;
    std::map<SDL_Scancode, Key> _keysDown;  // the held keys, by their places on the keyboard
    bool _wasKeyDown = false;               // whether the last event was a KeyDown
    bool _isShortcut = false;               // IsShortcut of the last KeyDown
    // The mouse's position in the window, or nullopt if the window has changed since the mouse moved.
    std::optional<SDL_Point> _mouse;
    std::vector<SDL_FingerID> _fingers;  // indexed by InputEvent::pointer
};

}  // namespace Engine
