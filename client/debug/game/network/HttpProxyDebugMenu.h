#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/events/Action.h"

namespace Tallow {

class RoutineCreator;

// Reads a line that the player types. This needs no text field on the screen.
class AsciiKeyboardInputProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    using OnText = Larkhill::Action<const std::string&>;

    // Calls `onUpdate` after each change, and `onComplete` with the line in the frame after the enter key.
    void GetStringFromKeyboard(OnText onUpdate, OnText onComplete, std::string initialValue = "");

  private:
    RoutineCreator* _routines = nullptr;
};

// Sends all requests through a proxy that is typed in, and kept across runs.
class HttpProxyDebugMenu final : public DebugManager {
    INJECTABLE();

  public:
    static constexpr const char* CustomHttpProxyPlayerPrefKey = "CustomHttpProxyPlayerPrefKey";
    static constexpr const char* DefaultHttpProxyPlayerPrefValue = "No Proxy Setup Currently";

  private:
    void SetUp() override;
    void OnSetHttpProxy();
    void OnResetHttpProxy();
    void TrySetCustomHttpProxy(const std::string& text);

    AsciiKeyboardInputProvider* _asciiKeyboardInputProvider = nullptr;
    std::string _httpProxy;
};

}  // namespace Tallow
