#include "engine/platform/Window.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>
#include <string>
#include <thread>
#include <utility>

#include "engine/core/Frame.h"
#include "engine/platform/Composition.h"
#include "engine/platform/Focus.h"
#include "engine/platform/Input.h"
#include "engine/platform/Links.h"
#include "engine/platform/Screen.h"
#include "engine/render/Image.h"

namespace Engine {
namespace {

using Kind = InputEvent::Kind;

constexpr SDL_FingerID kNoFinger = -1;

using Clock = std::chrono::steady_clock;
// A frame takes at least kShortestFrame, in case the display doesn't set the pace. The game advances by at
// most kLongestFrame, so that after a long pause it goes on where it was.
constexpr std::chrono::milliseconds kShortestFrame{8}, kLongestFrame{333};
// The time between two checks whether the game was started again.
constexpr std::chrono::milliseconds kSecondStartPause{200};
// While the player is busy in another window, a frame is drawn only if the last drawing is older than this.
constexpr std::chrono::milliseconds kDrawingWithoutFocus{90};
// The smallest size of the window. Players could hardly find a window of a few pixels again.
constexpr SDL_Point kSmallest{320, 180};

template <class T>
T Require(T result, const char* what) {
    if (!result) throw Window::Unavailable(std::string("Can't open ") + what + ": " + SDL_GetError());
    return result;
}

// Returns the key that the player's keyboard layout puts in this place. On a French keyboard, for example, A
// is where others have Q. If the layout has no Latin letter there, returns the key that a US keyboard has
// there.
Key ToKey(const SDL_Keysym& key) {
    if (key.scancode == SDL_SCANCODE_AC_BACK || key.sym == SDLK_ESCAPE) return Key::Escape;
    if (key.scancode == SDL_SCANCODE_KP_ENTER) return Key::Enter;
    if (key.sym == SDLK_BACKSPACE) return Key::Backspace;  // in some layouts also Caps Lock
    if (key.sym >= SDLK_a && key.sym <= SDLK_z) return Key(int(Key::A) + key.sym - SDLK_a);
    const int code = key.sym & SDLK_SCANCODE_MASK ? key.sym & ~SDLK_SCANCODE_MASK : int(key.scancode);
    return code < int(Key::Count) ? Key(code) : Key::None;
}

int ToButton(uint8_t button) {
    switch (button) {
        case SDL_BUTTON_LEFT:
            return InputEvent::kLeft;
        case SDL_BUTTON_RIGHT:
            return InputEvent::kRight;
        default:
            return InputEvent::kOther;
    }
}

// Chooses the size of a window for which none is given: 16:9, and small enough to leave a part of the desktop
// free. Changes a given size that is too large for the desktop, or smaller than kSmallest.
void FitToDesktop(Window::Extent& extent) {
    SDL_Rect desktop{0, 0, 1280, 720};
    SDL_GetDisplayUsableBounds(0, &desktop);
    const int height = std::min(desktop.h, desktop.w * 9 / 16) * 5 / 6;
    const int mostHeight = desktop.h * 19 / 20;  // leaves room for the title bar
    extent.width = std::min(extent.width > 0 ? extent.width : height * 16 / 9, desktop.w);
    extent.height = std::min(extent.height > 0 ? extent.height : height, mostHeight);
    extent.width = std::max(extent.width, kSmallest.x);
    extent.height = std::max(extent.height, kSmallest.y);
}

uint32_t FlagOf(Window::Extent::Kind kind) {
    switch (kind) {
        case Window::Extent::Desktop:
            return SDL_WINDOW_MAXIMIZED;
        case Window::Extent::WholeScreen:
            return SDL_WINDOW_FULLSCREEN_DESKTOP;
        default:
            return 0;
    }
}

// Returns the window's position in the coordinates of SDL's global mouse functions. On Wayland, these begin
// at the window's own corner.
SDL_Point PlaceOf(SDL_Window* window) {
    SDL_Point place{};
    if (SDL_GetCurrentVideoDriver() != std::string("wayland"))
        SDL_GetWindowPosition(window, &place.x, &place.y);
    return place;
}

void TurnDeviceOver() {
    bool isFaceDown = Screen::DeviceOrientation() == Screen::Orientation::FaceDown;
    Screen::SetDeviceOrientation(isFaceDown ? std::nullopt : std::optional(Screen::Orientation::FaceDown));
}

}  // namespace

bool Window::IsPossible() {
    // Without a display server, looking for a display would only write errors to the console.
    bool isLinux = SDL_GetPlatform() == std::string("Linux");
    if (isLinux && !std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) return false;
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    std::string driver = SDL_GetCurrentVideoDriver();
    bool isReal = driver != "offscreen" && driver != "dummy" && driver != "evdev";
    // A real driver stays open for the window: an X server resets when its only client leaves, and refuses
    // new clients meanwhile.
    if (!isReal) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return isReal;
}

Window::Window(const char* title, Extent extent) : _extent(extent) {
    SDL_SetHint(SDL_HINT_APP_NAME, title);                 // the desktop's volume control shows it
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // allows composed texts of more than 32 bytes
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // a click also counts if it focuses the window
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // By default, SDL asks the desktop to switch its effects off while the window is open. KDE then does so for
    // all programs.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (!IsPossible()) throw Unavailable("There is no display to open a window on");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);

    FitToDesktop(_extent);
    constexpr uint32_t kFlags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    _window = Require(SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, _extent.width,
                                       _extent.height, kFlags | FlagOf(_extent.kind)),
                      "a window");
    SDL_SetWindowMinimumSize(_window, kSmallest.x, kSmallest.y);
    _context = Require(SDL_GL_CreateContext(_window), "OpenGL ES 3");
    // Some drivers give every window a framebuffer that converts linear colours to sRGB. Ours are sRGB
    // already, and would look washed out.
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
    // SDL keeps the screen on and unlocked while a program runs, even if it is minimised. Players tap often
    // enough to keep it on themselves.
    SDL_EnableScreenSaver();
    Measure();
    Screen::SetFramebuffer(0);
}

Window::~Window() {
    Screen::SetFramebuffer(Screen::kNoFramebuffer);
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::SetIcon(const Image& icon) {
    // Icons are square by convention, so this adds margins.
    const int size = std::max(icon.width, icon.height);
    const int left = (size - icon.width) / 2, top = (size - icon.height) / 2;
    std::vector<uint8_t> square(size_t{4} * size * size);  // its rows are stored from the top down
    for (int y = 0; y < icon.height; ++y)
        std::copy_n(&icon.pixels[4 * icon.width * (icon.height - 1 - y)], 4 * icon.width,
                    &square[4 * (size * (top + y) + left)]);
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(square.data(), size, size, 32, 4 * size, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(_window, surface);
    SDL_FreeSurface(surface);
}

void Window::Run() {
    Clock::time_point last = Clock::now(), lastDrawn = last;
    while (std::ranges::find(Input::Events(), Kind::Quit, &InputEvent::kind) == Input::Events().end()) {
        while (_isPaused && !_isQuitting) {
            SDL_Event event;
            if (SDL_WaitEventTimeout(&event, kSecondStartPause.count())) Post(event);
            AnswerSecondStart();
        }
        // The next frame is due one frame time after the last one was due, not after it really began: each
        // sleep ends a little late, and these delays would add up.
        const Clock::time_point due = std::max(last + FrameTime(), Clock::now());
        std::this_thread::sleep_until(due);
        bool isDrawn = HasFocus() || due - lastDrawn > kDrawingWithoutFocus;
        // Reads the events after the sleep, so that the frame answers those that came meanwhile.
        for (SDL_Event event; SDL_PollEvent(&event); isDrawn = true)
            PostInOrder(event);
        if (Clock::now() > _wordDue) PostHeldKeys();
        AnswerSecondStart();
        Step(std::chrono::duration<float>(std::min<Clock::duration>(due - last, kLongestFrame)).count(),
             isDrawn);
        NoticeSlowerDisplay(due - last);
        last = due;
        if (!isDrawn) continue;
        lastDrawn = due;
        const int refreshes = RefreshesOfAFrame();
        if (std::exchange(_swapInterval, refreshes) != refreshes) SDL_GL_SetSwapInterval(refreshes);
        SDL_GL_SwapWindow(_window);
    }
}

// If the player has started the game again, perhaps with a link, brings this window to the front. FocusGained
// makes the game follow the link.
void Window::AnswerSecondStart() {
    if (Clock::now() < _nextLook) return;  // not in each frame, because this reads the disk
    _nextLook = Clock::now() + kSecondStartPause;
    if (!Links::TakePassedOn()) return;
    if (SDL_GetWindowFlags(_window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(_window);
    SDL_RaiseWindow(_window);
    Input::Post({.kind = Kind::FocusGained});
}

// Returns for how many refreshes of the display a frame is shown, as near to TargetFrameRate as possible.
// With a fraction, some frames would show for longer than others.
int Window::RefreshesOfAFrame() const {
    if (TargetFrameRate <= 0 || _refreshRate <= 0) return 1;
    return std::max<int>(1, std::lround(double(_refreshRate) / TargetFrameRate));
}

Clock::duration Window::FrameTime() const {
    if (TargetFrameRate <= 0) return kShortestFrame;
    // Make each frame a little longer, because many displays are slower than they say: 59.79 instead of 60
    // refreshes a second. Frames that come too early would wait in a queue, and so show each tap later.
    constexpr double kReserve = 1.004;
    const std::chrono::duration<double> time(_refreshRate > 0 ? kReserve * RefreshesOfAFrame() / _refreshRate
                                                              : 1.0 / TargetFrameRate);
    return std::max<Clock::duration>(kShortestFrame, std::chrono::duration_cast<Clock::duration>(time));
}

// Notices that the display has become slower, for example because a laptop was unplugged. (On X11, SDL
// doesn't notice this.) After many long frames in a row, assumes 60 refreshes a second, the usual rate. If
// only the computer was slow, this does little harm.
void Window::NoticeSlowerDisplay(Clock::duration frame) {
    constexpr int kManyFrames = 15, kUsualRate = 60;
    // Frames that are even longer come from a covered window, and say nothing about the display.
    const bool isLong = frame > 1.1 * FrameTime() && frame < kLongestFrame;
    _longFrames = isLong ? _longFrames + 1 : 0;
    if (_longFrames >= kManyFrames) _refreshRate = std::min(_refreshRate, kUsualRate);
}

Window::Extent Window::CurrentExtent() const {
    Extent extent = _extent;
    if (extent.kind == Extent::WholeScreen) return extent;
    extent.kind = SDL_GetWindowFlags(_window) & SDL_WINDOW_MAXIMIZED ? Extent::Desktop : Extent::Rectangle;
    if (extent.kind == Extent::Rectangle) SDL_GetWindowSize(_window, &extent.width, &extent.height);
    return extent;
}

void Window::SwitchFullScreen() {
    _extent = CurrentExtent();
    const Extent::Kind next = _extent.kind == Extent::WholeScreen ? _kindBeforeFull : Extent::WholeScreen;
    _kindBeforeFull = std::exchange(_extent.kind, next);
    const SDL_Point window = PlaceOf(_window), mouse = MouseInWindow();
    // SDL keeps the mouse's position relative to the window, even if the window moves. So we put the mouse
    // back where it was on the display.
    const bool isMouseTaken = SDL_GetMouseFocus() == _window;
    SDL_SetWindowFullscreen(_window, next == Extent::WholeScreen ? FlagOf(next) : 0);
    // Set this size again, because SDL ignores it while the window fills the screen.
    SDL_SetWindowMinimumSize(_window, kSmallest.x, kSmallest.y);
    if (isMouseTaken) SDL_WarpMouseGlobal(window.x + mouse.x, window.y + mouse.y);
    if (next == Extent::Desktop) SDL_MaximizeWindow(_window);
}

void Window::Measure() {
    int width, height;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    Screen::Resize(width, height);
    const int display = SDL_GetWindowDisplayIndex(_window);
    float dpi;
    if (SDL_GetDisplayDPI(display, &dpi, nullptr, nullptr) == 0) Screen::SetDpi(dpi);
    SDL_DisplayMode mode;
    _refreshRate = SDL_GetCurrentDisplayMode(display, &mode) == 0 ? mode.refresh_rate : 0;
}

// When a key ends a composed word, an input method passes on the key first, and the word only afterwards. So
// this function holds the key back until the word has come, but no longer than kLongestWait.
void Window::PostInOrder(const SDL_Event& event) {
    constexpr auto kLongestWait = std::chrono::milliseconds(300);
    const bool isTyped = event.type == SDL_TEXTINPUT && _wasKeyDown;
    const bool isOfKey = event.type == SDL_KEYDOWN || event.type == SDL_KEYUP || isTyped;
    _wasKeyDown = event.type == SDL_KEYDOWN;
    // On keyboards without Latin letters, SDL also reports a typed letter for a shortcut such as Ctrl+A.
    // Ignore this letter, but not a composed word that the shortcut has ended.
    if (_wasKeyDown) _isShortcut = IsShortcut(event.key.keysym);
    if (isTyped && _isShortcut && Composition::Text().empty()) return;
    if (_heldKeys.empty() && _wasKeyDown && !Composition::Text().empty())
        _wordDue = Clock::now() + kLongestWait;
    else if (!isOfKey || _heldKeys.empty()) {
        Post(event);
        if (event.type == SDL_TEXTINPUT) PostHeldKeys();
        return;
    }
    _heldKeys.push_back(event);
}

void Window::PostHeldKeys() {
    for (const SDL_Event& event : std::exchange(_heldKeys, {}))
        Post(event);
}

void Window::Post(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION:
            _mouse = {event.motion.x, event.motion.y};
            PostMouse({.kind = Kind::PointerMove});
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            PostMouse({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                       .button = ToButton(event.button.button)});
            break;
        case SDL_MOUSEWHEEL:
            PostMouse({.kind = Kind::Wheel, .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
            PostFinger(Kind::PointerDown, event.tfinger);
            break;
        case SDL_FINGERMOTION:
            PostFinger(Kind::PointerMove, event.tfinger);
            break;
        case SDL_FINGERUP:
            PostFinger(Kind::PointerUp, event.tfinger);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            PostKey(event.key);
            break;
        case SDL_TEXTEDITING:
            Composition::SetText(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            Composition::SetText(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_TEXTINPUT:
            Input::Post({.kind = Kind::Text, .text = event.text.text});
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            SetPaused(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            SetPaused(false);
            break;
        case SDL_APP_LOWMEMORY:
            Input::Post({.kind = Kind::LowMemory});
            break;
        case SDL_QUIT:
            _isQuitting = true;
            Input::Post({.kind = Kind::Quit});
            break;
        case SDL_WINDOWEVENT:
            PostWindowEvent(event.window.event);
            break;
    }
}

// Posts a KeyUp for the same key as the KeyDown, even if the player has changed the keyboard layout in
// between.
void Window::PostKey(const SDL_KeyboardEvent& event) {
    const bool isDown = event.type == SDL_KEYDOWN;
    if (isDown && RunShortcut(event)) return;
    const Key key = _keysDown.try_emplace(event.keysym.scancode, ToKey(event.keysym)).first->second;
    if (!isDown) _keysDown.erase(event.keysym.scancode);
    Input::Post({.kind = isDown ? Kind::KeyDown : Kind::KeyUp, .key = key});
}

// True for a character that is pressed with Control or Command. False for AltGr, which some systems report as
// Control and Alt. Looks for Control in _keysDown, because SDL's modifiers may contain Control for ever if
// the keyboard layout changes while Control is held.
bool Window::IsShortcut(const SDL_Keysym& key) const {
    const auto isControl = [](const auto& down) { return IsControl(down.second); };
    return std::ranges::any_of(_keysDown, isControl) && !(key.mod & KMOD_ALT) &&
           !(key.sym & SDLK_SCANCODE_MASK);
}

// Runs the window's own shortcuts, whose keys the game doesn't get: F11 and Alt+Enter switch to the whole
// screen and back, and F9 acts as if the device were laid on its face, or picked up again.
bool Window::RunShortcut(const SDL_KeyboardEvent& event) {
    const SDL_Scancode key = event.keysym.scancode;
    const bool isAltEnter = key == SDL_SCANCODE_RETURN && event.keysym.mod & KMOD_ALT;
    if (key != SDL_SCANCODE_F9 && key != SDL_SCANCODE_F11 && !isAltEnter) return false;
    if (event.repeat) return true;
    if (key == SDL_SCANCODE_F9)
        TurnDeviceOver();
    else
        SwitchFullScreen();
    return true;
}

void Window::PostWindowEvent(uint8_t event) {
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_DISPLAY_CHANGED:
            Measure();
            _extent = CurrentExtent();  // remembers the size in case the window is maximized next
            CancelPointers();
            [[fallthrough]];
        case SDL_WINDOWEVENT_MOVED:
            _mouse.reset();
            if (SDL_GetMouseFocus() == _window) PostMouse({.kind = Kind::PointerMove});
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            Input::Post({.kind = Kind::FocusGained});
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            CancelPointers();
            Input::Post({.kind = Kind::FocusLost});
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            SetPaused(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
            SetPaused(false);
            break;
    }
}

void Window::SetPaused(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) == isPaused) return;
    if (isPaused) CancelPointers();
    Input::Post({.kind = isPaused ? Kind::Paused : Kind::Resumed});
}

// Cancels all pointers that are down, because SDL may not tell us when they come up.
void Window::CancelPointers() {
    Input::Post({.kind = Kind::PointerCancel, .position = Input::PointerPosition()});
    for (size_t finger = 0; finger < _fingers.size(); ++finger)
        if (std::exchange(_fingers[finger], kNoFinger) != kNoFinger)
            Input::Post(
                {.kind = Kind::PointerCancel, .pointer = int(finger), .position = Input::PointerPosition()});
}

void Window::PostFinger(InputEvent::Kind kind, const SDL_TouchFingerEvent& finger) {
    auto number = std::ranges::find(_fingers, finger.fingerId);
    if (number == _fingers.end()) number = std::ranges::find(_fingers, kNoFinger);
    if (number == _fingers.end()) number = _fingers.insert(number, kNoFinger);
    *number = kind == Kind::PointerUp ? kNoFinger : finger.fingerId;
    Input::Post({.kind = kind,
                 .pointer = int(number - _fingers.begin()),
                 .position = {finger.x * Screen::Width(), (1 - finger.y) * Screen::Height()}});
}

void Window::PostMouse(InputEvent event) const {
    const SDL_Point mouse = MouseInWindow();
    int width, height;
    SDL_GetWindowSize(_window, &width, &height);
    event.position = {(mouse.x + 0.5f) / width * Screen::Width(),
                      (height - mouse.y - 0.5f) / height * Screen::Height()};
    Input::Post(std::move(event));
}

// Returns the mouse's position in the window. If the window has moved or changed its size under a resting
// mouse, SDL reports no movement and gives clicks the old position. So this then asks SDL where the mouse
// is.
SDL_Point Window::MouseInWindow() const {
    if (_mouse) return *_mouse;
    SDL_Point mouse;
    SDL_GetGlobalMouseState(&mouse.x, &mouse.y);
    const SDL_Point window = PlaceOf(_window);
    return {mouse.x - window.x, mouse.y - window.y};
}

}  // namespace Engine
