#pragma once

#include <thread>

#include "client/sdkbridge/core/JsonNode.h"

namespace Tallow {

// Starts the SDK, and tells it of each pause and resume once, however many events say the same.
class KestrelLifeCycle {
  public:
    static void Launch(const JsonNode& configuration);

    void OnApplicationFocus(bool isFocused);
    void OnApplicationPause(bool isPaused);
    void OnPause(bool isPaused);
    void OnApplicationQuit();

  private:
    bool m_paused = false;
    std::jthread
        _suspendThread;  // joined at the next pause, and at the end: else it would log into what is gone
};

}  // namespace Tallow
