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

    // Calls `onUpdate` with the line after each change. When the player has pressed the enter key, calls
    // `onComplete` with the finished line in the next frame.
    void GetStringFromKeyboard(OnText onUpdate, OnText onComplete, std::string initialValue = "");

  private:
    RoutineCreator* _routines = nullptr;
};

// Debug commands that send all requests through an HTTP proxy. The developer types the proxy's address, which
// is stored for later starts.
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
