#pragma once

#include <thread>

#include "client/sdkbridge/core/JsonNode.h"

namespace Tallow {

// Starts the SDK, and tells it about each pause and resume only once, even if several events report it.
class KestrelLifeCycle {
  public:
    static void Launch(const JsonNode& configuration);

    void OnApplicationFocus(bool isFocused);
    void OnApplicationPause(bool isPaused);
    void OnPause(bool isPaused);
    void OnApplicationQuit();

  private:
    bool m_paused = false;
    // Joined at the next pause, in OnApplicationQuit and in the destructor, so that the thread never uses a
    // log that is already destroyed.
    std::jthread _suspendThread;
};

}  // namespace Tallow
