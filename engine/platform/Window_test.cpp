#include "engine/platform/Window.h"

#include <EGL/egl.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/core/Component.h"
#include "engine/core/Frame.h"
#include "engine/core/Scene_testing.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Alert.h"
#include "engine/platform/Composition.h"
#include "engine/platform/Links.h"
#include "engine/platform/Screen.h"

namespace Engine {
namespace {

using Kind = InputEvent::Kind;

// An X server that draws into memory, for one window. It ends when the program of that window has ended,
// even after a crash.
class DisplayInMemory {
  public:
    DisplayInMemory() {
        char number[20] = "";
        if (fscanf(_server, "%d%19s", &_process, number) != 2) throw std::runtime_error("Xvfb doesn't start");
        setenv("DISPLAY", (std::string(":") + number).c_str(), true);
    }
    DisplayInMemory(const DisplayInMemory&) = delete;
    ~DisplayInMemory() {
        unsetenv("DISPLAY");
        kill(_process, SIGTERM);
        pclose(_server);
    }

  private:
    FILE* _server =
        popen("echo $$; exec Xvfb -displayfd 1 -terminate -screen 0 1920x1080x24 2>/dev/null", "r");
    pid_t _process = 0;
};

bool Has(Kind kind) {
    return std::ranges::find(Input::Events(), kind, &InputEvent::kind) != Input::Events().end();
}

// Calls `play` in each frame, until `play` closes the window.
struct Player : Component {
    std::function<void()> play;
    void OnFrame(float) override {
        if (!Has(Kind::Quit)) play();
    }
};

class WindowTest : public SceneTest {
  protected:
    // Restores the screen and the OpenGL context for the other tests of this process, which draw without
    // a window.
    ~WindowTest() override {
        Window::TargetFrameRate = 0;
        Screen::Resize(1280, 720);
        if (_context) eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, _context);
    }

    void Play(std::function<void()> play) {
        Player& player = SceneObject::Create("player").Add<Player>();
        player.play = std::move(play);
        const DisplayInMemory display;
        Window window("Test", extent);
        _window = &window;
        window.Run();
        extent = window.CurrentExtent();
        DestroyNow(player.Object());
        Step(0);  // so that the next test doesn't get the Quit event
        Step(0);
    }

    static void Close() { Input::Post({.kind = Kind::Quit}); }

    // True if SDL 2 is only a layer on top of SDL 3, as on newer systems.
    static bool IsOnSdl3() {
        SDL_version version;
        SDL_GetVersion(&version);
        return version.patch >= 50;
    }

    // Bypasses SDL's queue, because SDL 2 on top of SDL 3 crashes when a program pushes a text.
    static void Send(const SDL_Event& event) { _window->PostInOrder(event); }

    // `meaning` is the key that the keyboard layout puts in the place of `key`.
    static void PressKey(SDL_Scancode key, SDL_Keycode meaning = 0, SDL_Keymod modifiers = KMOD_NONE) {
        Send({.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = key, .sym = meaning, .mod = modifiers}}});
    }

    static void ReleaseKey(SDL_Scancode key, SDL_Keycode meaning = 0) {
        Send({.key = {.type = SDL_KEYUP, .keysym = {.scancode = key, .sym = meaning}}});
    }

    static void Type(const char* text) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        Send(event);
    }

    Window::Extent extent;  // the extent of the last window, with which the next one opens

  private:
    static inline Window* _window = nullptr;
    EGLDisplay _display = eglGetCurrentDisplay();
    EGLContext _context = eglGetCurrentContext();
};

TEST_F(WindowTest, AClickBetweenTwoFramesReachesTheSecondFrame) {
    Window::TargetFrameRate = 4;
    int64_t frameBefore = 0, frameOfClick = 0;
    std::jthread hand;
    Play([&] {
        if (frameBefore == 0) {
            frameBefore = Time::Frame();
            hand = std::jthread([] {
                std::this_thread::sleep_for(std::chrono::milliseconds(60));
                SDL_Event event{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}};
                SDL_PushEvent(&event);
            });
        }
        if (!Has(Kind::PointerDown)) return;
        frameOfClick = Time::Frame();
        Close();
    });
    EXPECT_EQ(frameOfClick, frameBefore + 1);
}

TEST_F(WindowTest, OnlyTheLeftButtonOfAMouseCountsAsATap) {
    std::vector<int> buttons;
    Play([&] {
        for (const InputEvent& event : Input::Events())
            if (event.kind == Kind::PointerDown) buttons.push_back(event.button);
        if (!buttons.empty()) return Close();
        // SDL_BUTTON_X1 is the thumb button that leads back in browsers.
        for (const uint8_t button : {SDL_BUTTON_X1, SDL_BUTTON_X2, SDL_BUTTON_RIGHT, SDL_BUTTON_LEFT})
            Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = button}});
    });
    EXPECT_EQ(std::ranges::count(buttons, InputEvent::kLeft), 1);
}

TEST_F(WindowTest, FramesKeepTheirBeatThoughEachSleepEndsLate) {
    Window::TargetFrameRate = 30;
    std::vector<float> times;
    Play([&] {
        times.push_back(Time::RealDelta());
        if (times.size() == 21) Close();
    });
    std::ranges::nth_element(times, times.begin() + 10);
    // The frames are a little longer if SDL knows the display's rate.
    EXPECT_THAT(times[10], testing::AnyOf(testing::FloatEq(1.0f / 30), testing::FloatEq(1.004f / 30)));
}

TEST_F(WindowTest, DrawsFewerFramesWhileAnotherWindowHasTheFocusUntilSomethingHappensHere) {
    Window::TargetFrameRate = 30;
    const auto sendFocus = [](SDL_WindowEventID change) {
        Send({.window = {.type = SDL_WINDOWEVENT, .event = uint8_t(change)}});
    };
    static std::vector<double> pauses;  // between two drawings
    pauses.clear();
    SetFrameStep(FrameStep::Cameras, [] {
        static double last = 0;
        pauses.push_back(Time::Real() - std::exchange(last, Time::Real()));
    });
    std::vector<double> frames, away;
    Play([&] {
        frames.push_back(Time::RealDelta());
        if (frames.size() == 5) sendFocus(SDL_WINDOWEVENT_FOCUS_LOST);
        if (frames.size() == 10) pauses.clear();
        if (frames.size() == 30) away = std::exchange(pauses, {});
        if (frames.size() >= 30) {
            SDL_Event event{.motion = {.type = SDL_MOUSEMOTION}};
            SDL_PushEvent(&event);
        }
        if (frames.size() < 40) return;
        sendFocus(SDL_WINDOWEVENT_FOCUS_GAINED);
        Close();
    });
    SetFrameStep(FrameStep::Cameras, [] {});
    // Another event or a busy computer can change single frames.
    const auto median = [](std::vector<double>& times) {
        std::ranges::sort(times);
        return times.at(times.size() / 2);
    };
    EXPECT_GT(median(away), 0.09);
    EXPECT_LT(median(frames), 0.09) << "loading and battles go on as fast as before";
    EXPECT_LT(median(pauses), 0.09);
}

TEST_F(WindowTest, OpensWithTheSizeAndTheModeOfTheLastWindow) {
    Vector2 size;
    auto look = [&] {
        size = {float(Screen::Width()), float(Screen::Height())};
        Close();
    };
    Play(look);
    EXPECT_EQ(size, (Vector2{1600, 900}));

    extent = {.width = 500, .height = 5000};
    Play(look);
    EXPECT_EQ(size, (Vector2{500, 1026})) << "with its title bar no larger than the display";

    extent = {.width = 1, .height = 1};
    Play(look);
    EXPECT_EQ(size, (Vector2{320, 180})) << "large enough to be found";

    // There is no window manager here that would enlarge the window, so we look at the flag. SDL 3 sets it
    // only when a window manager has answered.
    for (bool wasFull : {false, true, false}) {
        Play([&] {
            const uint32_t flags = SDL_GetWindowFlags(SDL_GL_GetCurrentWindow());
            EXPECT_EQ(bool(flags & SDL_WINDOW_FULLSCREEN), wasFull && !IsOnSdl3());
            PressKey(SDL_SCANCODE_F11);
            Close();
        });
        EXPECT_EQ(extent.kind == Window::Extent::WholeScreen, !wasFull);
    }
}

TEST_F(WindowTest, AMaximizedWindowKeepsTheSizeThatThePlayerChoseBefore) {
    extent = {.width = 800, .height = 600};
    Play([&] {
        SDL_Window* const window = SDL_GL_GetCurrentWindow();
        if (Screen::Width() == 800) return SDL_SetWindowSize(window, 1000, 700);
        // Without a window manager, SDL can maximize only a hidden window.
        SDL_HideWindow(window);
        SDL_MaximizeWindow(window);
        SDL_ShowWindow(window);
        Close();
    });
    EXPECT_TRUE(extent.kind == Window::Extent::Desktop || IsOnSdl3()) << "SDL 3 waits for a window manager";
    EXPECT_EQ(extent.width, 1000);
    EXPECT_EQ(extent.height, 700);
}

TEST_F(WindowTest, AChangeOfSizeCancelsThePressAndGivesTheRestingMouseItsNewPosition) {
    // SDL gives a click the last position to which the mouse moved in the window.
    const auto press = [] {
        SDL_Event event{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}};
        SDL_GetMouseState(&event.button.x, &event.button.y);
        SDL_PushEvent(&event);
    };
    Window::TargetFrameRate = 10;
    extent = {.width = 800, .height = 600};  // in the middle of the display, at 560, 240
    std::vector<Vector2> presses;
    bool isLetGo = false;
    int frame = 0;
    Play([&] {
        for (const InputEvent& event : Input::Events())
            if (event.kind == Kind::PointerDown) presses.push_back(event.position);
        ++frame;
        if (frame == 2) SDL_WarpMouseGlobal(900, 500);
        if (frame == 4) press();
        if (frame == 6) {
            SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 1920, 1080);
            SDL_SetWindowPosition(SDL_GL_GetCurrentWindow(), 0, 0);
        }
        if (frame > 6) isLetGo |= Has(Kind::PointerCancel);
        if (frame == 8) {
            EXPECT_EQ(Input::PointerPosition(), (Vector2{900.5f, 579.5f}));
            press();
        }
        if (frame == 10) Close();
    });
    EXPECT_TRUE(isLetGo);
    EXPECT_THAT(presses, testing::ElementsAre(Vector2{340.5f, 339.5f}, Vector2{900.5f, 579.5f}));
}

TEST_F(WindowTest, ASecondStartPassesOnItsLinkAndTheFocus) {
    std::string link;
    const std::string folder = testing::TempDir() + "window" + std::to_string(getpid());
    std::filesystem::create_directory(folder);
    Links::SetSharedFolder(folder);
    Play([&] {
        if (Has(Kind::FocusGained)) link += Links::TakeLaunchLink();
        if (!link.empty()) return Close();
        if (Time::Frame() % 20 == 0) Links::PassOn("grove3://open");
    });
    EXPECT_EQ(link, "grove3://open");
    EXPECT_FALSE(Links::IsPassedOn());
    std::filesystem::remove_all(folder);
}

TEST_F(WindowTest, ABrowserInheritsTheUmaskOfThePlayerAndNotThatOfTheGame) {
    const std::string folder = testing::TempDir() + "browser" + std::to_string(getpid());
    std::filesystem::create_directory(folder);
    std::ofstream(folder + "/xdg-open") << "#!/bin/sh\necho page >" << folder << "/download\n";
    std::filesystem::permissions(folder + "/xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder + ":" + path).c_str(), true);
    const mode_t playersMask = umask(077);
    Play([&] {
        EXPECT_TRUE(Links::Open("https://example.com"));
        Close();
    });
    EXPECT_EQ(umask(playersMask), 077u);
    setenv("PATH", path.c_str(), true);
    struct stat download = {};
    for (int look = 0; look < 500 && stat((folder + "/download").c_str(), &download) != 0; ++look)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_EQ(download.st_mode & 0777, 0666 & ~playersMask);
    std::filesystem::remove_all(folder);
}

TEST_F(WindowTest, TheKeyThatEndsAComposedWordComesAfterTheWord) {
    const auto edit = [](const char* text) {
        SDL_Event event{.edit = {.type = SDL_TEXTEDITING}};
        SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
        Send(event);
    };
    std::string typed;
    int frame = 0;
    Play([&] {
        for (const InputEvent& event : Input::Events())
            if (event.kind == Kind::Text) typed += event.text;
        if (Input::WentDown(Key::Enter)) {
            EXPECT_EQ(Composition::Text(), "");
            return Close();
        }
        if (++frame != 1) return;
        // The events come in the order in which ibus and SDL send them.
        for (const auto& [word, key, text] :
             {std::tuple{"việt", SDL_SCANCODE_SPACE, " "}, {"nam", SDL_SCANCODE_RETURN, ""}}) {
            edit(word);
            PressKey(key);
            if (*text) Type(text);
            ReleaseKey(key);
            edit("");
            edit(word);
            edit("");
            Type(word);
            edit("");
        }
    });
    EXPECT_EQ(typed, "việt nam");
}

TEST_F(WindowTest, AShortcutFollowsTheKeyboardLayoutAndTypesNothing) {
    std::vector<Key> keys;
    std::string typed;
    int frame = 0;
    Play([&] {
        for (const InputEvent& event : Input::Events()) {
            if (event.kind == Kind::KeyDown) keys.push_back(event.key);
            if (event.kind == Kind::Text) typed += event.text;
        }
        if (++frame == 3) return Close();
        if (frame != 1) return;
        PressKey(SDL_SCANCODE_LCTRL, SDLK_LCTRL, KMOD_LCTRL);
        PressKey(SDL_SCANCODE_Q, SDLK_a, KMOD_LCTRL);  // French
        PressKey(SDL_SCANCODE_A, 0x444, KMOD_LCTRL);   // Russian
        Type("ф");
        // Some systems report AltGr as Control and Alt.
        PressKey(SDL_SCANCODE_E, SDLK_e, SDL_Keymod(KMOD_LCTRL | KMOD_RALT));
        Type("€");
        ReleaseKey(SDL_SCANCODE_LCTRL, SDLK_LCTRL);
        // In one Canadian layout, the right Control is only for typing more letters.
        PressKey(SDL_SCANCODE_RCTRL, SDLK_SCANCODE_MASK);
        PressKey(SDL_SCANCODE_W, SDLK_w);
        Type("ł");
        ReleaseKey(SDL_SCANCODE_RCTRL, SDLK_SCANCODE_MASK);
        // If the player presses Control and Space, the input method keeps the key Space, and then sends its
        // word.
        PressKey(SDL_SCANCODE_LCTRL, SDLK_LCTRL, KMOD_LCTRL);
        Type("你好");
    });
    EXPECT_THAT(keys, testing::ElementsAre(Key::LeftControl, Key::A, Key::A, Key::E, Key::None, Key::W,
                                           Key::LeftControl));
    EXPECT_EQ(typed, "€ł你好");
}

TEST_F(WindowTest, ControlComesUpAlthoughTheNewKeyboardLayoutHasNoSuchKey) {
    std::string typed;
    int frame = 0;
    Play([&] {
        for (const InputEvent& event : Input::Events())
            if (event.kind == Kind::Text) typed += event.text;
        if (++frame == 3) {
            EXPECT_FALSE(Input::IsDown(Key::RightControl));
            return Close();
        }
        if (frame != 1) return;
        PressKey(SDL_SCANCODE_RCTRL, SDLK_RCTRL, KMOD_RCTRL);
        ReleaseKey(SDL_SCANCODE_RCTRL, SDLK_SCANCODE_MASK);
        PressKey(SDL_SCANCODE_A, SDLK_a, KMOD_RCTRL);  // SDL has not noticed that Control came up
        Type("a");
    });
    EXPECT_EQ(typed, "a");
}

TEST_F(WindowTest, ComposedTextAndTheEnterOfTheNumberPadArrive) {
    bool isComposing = false;
    Play([&] {
        if (Input::WentDown(Key::Enter)) return Close();
        if (std::exchange(isComposing, true)) {
            EXPECT_EQ(Composition::Text(), "に");
            return PressKey(SDL_SCANCODE_KP_ENTER);
        }
        Send({.edit = {.type = SDL_TEXTEDITING, .text = "に"}});
    });
    Composition::SetText("");
}

TEST_F(WindowTest, AnAlertThatCantBeShownDoesNotBlockTheNextAlert) {
    if (IsOnSdl3()) return;  // it shows the alert on the window's display, whatever DISPLAY says
    int frames = 0;
    Play([&] {
        if (frames++ == 0) {
            setenv("DISPLAY", ":99999", true);
            Alert::Show({"Test", "Nobody sees this", "OK"}, [] { ADD_FAILURE() << "pressed"; });
        } else if (frames == 3) {
            EXPECT_FALSE(Alert::Current());
            Close();
        }
    });
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
}

TEST(Alert, ASignalEndsTheMessageBoxAndTheProgramThatWaitsForIt) {
    const DisplayInMemory display;
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EXIT(
        {
            ASSERT_TRUE(Window::IsPossible());  // from here on, SDL catches signals
            alarm(30);
            // The message box runs in a child process, which needs an alarm of its own.
            pthread_atfork(nullptr, nullptr, [] { alarm(30); });
            const std::jthread desktop([] {
                std::this_thread::sleep_for(std::chrono::milliseconds(500));
                kill(getpid(), SIGTERM);
            });
            Alert::ShowAtOnce({"Test", "It doesn't start", "OK"});
        },
        testing::KilledBySignal(SIGTERM), "");
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20)) << "the box stayed";
}

}  // namespace
}  // namespace Engine
