#pragma once

#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Larkhill {

// Tells the client in words that memory runs low.
class MemoryManager final : public Object, public ILifecycleAware {
  public:
    Event<const std::string&> LowMemoryWarningEvent;

    // For warnings that come another way than from the engine. Those that follow each other within 2 seconds
    // are one.
    void DidReceiveMemoryWarning(const std::string& message);
    bool IsDeviceLowOnMemory() const;  // for half a minute after such a warning

    void OnAppReset() override;

  protected:
    void PostConstruct() override;

  private:
    void LowMemoryCallback();

    double _lastReceivedLowMemoryWarningTime = 0;  // 0 before the first
};

}  // namespace Larkhill
