#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "client/foundation/injection/Injector.h"
#include "engine/core/Frame.h"
#include "engine/math/Vector2.h"

namespace Engine {
class Hand;
}
namespace GameServer {
class LocalServer;
class ServerContent;
}  // namespace GameServer
namespace grovenova {
class NamedValueOverrides;
}
namespace Larkhill {
class Module;
}

namespace Tallow {

// Plays the real program on a new device: without a display, on the virtual clock, at 30 frames a second.
//
// Names are those of active objects, as for Engine::Hand: "dialog/ok" is an "ok" anywhere below a "dialog".
// If the player can't do something, or a wait takes too long, the call throws and describes the screen.
//
// Normally each answer of the server and the SDK arrives in the next frame. If the environment variable
// LATE_ANSWERS is set, answers arrive only once a second of game time. UseBadNetwork makes the network worse.
class Player {
  public:
    static constexpr float kFrameTime = 1.0f / 30;
    static constexpr double kPatience = 30;  // how long a wait may take, in seconds of game time

    Player();
    ~Player();

    // ---- Settings for the next start

    // Override a named value, as the server does. "TutorialsEnabled" and "Events" are disabled until a test
    // enables them.
    void SetThrottle(const std::string& name, bool isEnabled);
    void SetBool(const std::string& name, bool value);
    void SetInt(const std::string& name, int32_t value);
    void SetFloat(const std::string& name, float value);
    void SetString(const std::string& name, const std::string& value);
    void UseFullBoot(bool isUsed = true);  // starts the full boot, as "--full" does
    GameServer::ServerContent& Content();
    void SetLocale(const std::string& locale);  // the default is "en_US"
    // Call this in a test that checks what happens within a second of a request. It disables LATE_ANSWERS.
    void NeedFastAnswers();
    // Makes the network slow and unreliable (see BadNetwork), also after a restart. All waits get longer
    // time-outs. Seed 0 makes the network good again.
    void UseBadNetwork(uint32_t seed);
    // Keeps narratives open, such as the text before a level. Without this call, every wait closes narratives
    // by a tap.
    void ReadNarratives();
    // From now on, every wait calls `react` before each frame. Use this for what may happen at any time, such
    // as an error message.
    void WhileWaiting(std::function<void()> react);
    // Adds a module to the game. The module's bindings override the client's.
    void Install(std::unique_ptr<Larkhill::Module> module);

    // ---- The program

    void Start();  // runs no frame yet, so the server can still be scripted
    // Starts the program if necessary, answers the boot's questions as an adult, and waits for the hub.
    void ReachHub();
    void PassAgeGate(int age = 30);  // only the full boot has an age gate
    void Quit();
    void Kill();  // ends the game without saving; the disk keeps only what was written before
    // Calls `play` once, and copies the disk before each write and at the end. Then restores each copy, as if
    // the program had been killed at that moment, and calls `check`, which has to start the program again.
    // Returns the number of copies.
    int KillAtEachWrite(const std::function<void()>& play, const std::function<void()>& check);
    void SoftReboot();  // returns when the new boot has begun
    void StayInBackground(double seconds);
    void TurnClock(double seconds);  // sets the device's clock ahead, or back if `seconds` is negative
    bool IsRunning() const;          // false once the game has quit, also if it quit by itself

    // ---- Playing. Tap, Drag and Read first wait for their object, and for the screens to rest (see Rest)

    void Tap(std::string_view name);
    void Drag(std::string_view name, Engine::Vector2 way);
    void Type(std::string_view text);
    void PressBack();
    void Navigate(std::string_view transitionName);  // triggers a transition, then calls Rest
    Engine::Hand& Hand();                            // use this for all other gestures

    // ---- Waiting

    void Frame();
    // Runs the engine in each frame. Film_testing.cpp replaces this function, to draw what it films.
    static inline std::function<void(float dt)> Step = [](float dt) { Engine::Step(dt); };
    void Wait(double seconds);
    void Skip(double seconds);  // moves the clock ahead at once, and then runs one frame
    void WaitUntil(std::string_view what, const std::function<bool()>& condition, double seconds = kPatience);
    // Waits until the object is visible and the screens are at rest (see Rest).
    void WaitFor(std::string_view name, double seconds = kPatience);
    void WaitUntilGone(std::string_view name, double seconds = kPatience);
    // Waits until the screens are at rest in that navigation state, and the loading screen has closed.
    void WaitForScreen(std::string_view state, double seconds = kPatience);
    void Rest();  // waits until no navigation, panel or popup is in transition
    // Calls `action` once, after `seconds`, while the test goes on playing.
    void Interrupt(double seconds, std::function<void()> action);

    // ---- Looking

    bool Sees(std::string_view name) const;
    // True if a tap on the object would count now. InputGate ignores taps on objects that have only just
    // appeared.
    bool TakesTap(std::string_view name) const;
    std::string Read(std::string_view name);
    bool IsOn(std::string_view state) const;  // true in that navigation state and in its substates
    std::string Describe() const;  // lists states, layers, what can be tapped, and the end of the log
    // Saves NAME.png in PicturesFolder. This is "pictures" beside the program, or a new temporary folder if
    // the user may not write there.
    void SavePicture(const std::string& name);
    static std::string PicturesFolder();

    // ---- Behind the scenes

    template <class Service>
    static Service& Get() {
        return *Services().Get<Service>();
    }
    GameServer::LocalServer& Server();
    const std::string& DataFolder() const;

    void ExpectError(std::string part);  // errors that contain `part` don't fail the test
    std::string UnexpectedErrors() const;
    int CountInLog(std::string_view part) const;

  private:
    struct State;

    static Larkhill::Injector& Services();
    void ChangeOverrides(const std::function<void(grovenova::NamedValueOverrides&)>& change);
    void WaitUntilTouchable(std::string_view name);
    bool IsAtRest() const;
    void LetWritesEnd();
    void SetNetwork();
    void AwaitAnswers(int steps = 1);
    void AwaitServer();
    void EndProgram();
    void WaitOneFrame();

    std::unique_ptr<State> _state;
};

}  // namespace Tallow
