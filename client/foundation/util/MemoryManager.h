#pragma once

#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Larkhill {

// Warns the client when memory runs low. Each warning has a text.
class MemoryManager final : public Object, public ILifecycleAware {
  public:
    // The method gets the text of each warning. A second subscription has no effect.
    template <auto Method, class Owner>
    void SubscribeToWarnings(Owner* owner) {
        UnsubscribeFromWarnings<Method>(owner);
        Subscribe<Method>(_lowMemoryWarningEvent, owner);
    }
    template <auto Method, class Owner>
    void UnsubscribeFromWarnings(Owner* owner) {
        Unsubscribe<Method>(_lowMemoryWarningEvent, owner);
    }

    // For warnings that do not come from the engine. A warning less than 2 seconds after the last one is not
    // passed on.
    void DidReceiveMemoryWarning(const std::string& message);
    bool IsDeviceLowOnMemory() const;  // true for half a minute after DidReceiveMemoryWarning

    void OnAppReset() override;

  protected:
    void PostConstruct() override;

  private:
    void LowMemoryCallback();

    Event<const std::string&> _lowMemoryWarningEvent;
    double _lastReceivedLowMemoryWarningTime = 0;  // 0 before the first warning
};

}  // namespace Larkhill
