#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "client/foundation/injection/Injector.h"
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
// Whatever the player can't do, and every wait that runs out, throws with a description of the screen.
class Player {
  public:
    static constexpr float kFrameTime = 1.0f / 30;
    static constexpr double kPatience = 30;  // seconds of game time

    Player();
    ~Player();

    // ---- What the next start finds

    // A named value, as the server overrides it. "TutorialsEnabled" and "Events" are off until a test
    // switches them on.
    void SetThrottle(const std::string& name, bool isEnabled);
    void SetBool(const std::string& name, bool value);
    void SetInt(const std::string& name, int32_t value);
    void SetFloat(const std::string& name, float value);
    void SetString(const std::string& name, const std::string& value);
    void UseOlderBoot(bool isUsed = true);  // as "--full" does
    GameServer::ServerContent& Content();
    void SetLocale(const std::string& locale);  // "en_US" at first
    void ReadNarratives();                      // else it taps away what a level tells, whenever it waits
    void Install(std::unique_ptr<Larkhill::Module> module);  // what it binds decides

    // ---- The program

    void Start();  // no frame has run when it returns: the server can be scripted
    void
    ReachHub();  // starts if need be, answers all that the boot asks (as an adult), and waits for the landing
    void PassAgeGate(int age = 30);  // of the older boot
    void Quit();
    void Kill();  // the disk keeps what had been written, and nothing that an orderly end would save
    // Plays once, and keeps the disk as it is before each write of the client or the server, and at the end.
    // Then, for each of those moments, it is as if the program had been killed there: `check` starts it
    // again. Gives the number of moments.
    int KillAtEachWrite(const std::function<void()>& play, const std::function<void()>& check);
    void SoftReboot();  // comes back when the new boot has begun
    void StayInBackground(double seconds);
    void TurnClock(double seconds);  // as who sets the device's clock; back if less than 0
    bool IsRunning() const;          // no longer when the game has quit by itself

    // ---- Playing. Tap, Drag and Read first wait for their object, and for the screens to rest

    void Tap(std::string_view name);
    void Drag(std::string_view name, Engine::Vector2 way);
    void Type(std::string_view text);
    void PressBack();
    void Navigate(std::string_view transitionName);  // past the buttons, and rests
    Engine::Hand& Hand();                            // for all other gestures

    // ---- Waiting

    void Frame();
    void Wait(double seconds);
    void Skip(double seconds);  // so much time passes before one frame
    void WaitUntil(std::string_view what, const std::function<bool()>& condition, double seconds = kPatience);
    void WaitFor(std::string_view name, double seconds = kPatience);  // until it shows, and the screens rest
    void WaitUntilGone(std::string_view name, double seconds = kPatience);
    void WaitForScreen(std::string_view state,
                       double seconds = kPatience);  // and for the loading screen to go
    void Rest();                                     // until no navigation, panel or popup is on its way

    // ---- Looking

    bool Sees(std::string_view name) const;
    std::string Read(std::string_view name);
    bool IsOn(std::string_view state) const;  // in that state of any navigation space, or below it
    std::string Describe() const;             // states, layers, what can be tapped, the end of the log
    // As NAME.png in PicturesFolder, which is "pictures" beside the program.
    void SavePicture(const std::string& name);
    static std::string PicturesFolder();

    // ---- Behind the scenes

    template <class Service>
    static Service& Get() {
        return *Services().Get<Service>();
    }
    GameServer::LocalServer& Server();
    const std::string& DataFolder() const;

    void ExpectError(std::string part);  // errors in the log that contain this are as they should be
    std::string UnexpectedErrors() const;
    int CountInLog(std::string_view part) const;

  private:
    struct State;

    static Larkhill::Injector& Services();
    void ChangeOverrides(const std::function<void(grovenova::NamedValueOverrides&)>& change);
    void WaitUntilTouchable(std::string_view name);
    bool IsAtRest() const;
    void LetWritesEnd();
    void WaitOneFrame();

    std::unique_ptr<State> _state;
};

}  // namespace Tallow
