#pragma once

#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Larkhill {

// Tells the client in words that memory runs low.
class MemoryManager final : public Object, public ILifecycleAware {
  public:
    // The method gets each warning's text once, however often it was subscribed.
    template <auto Method, class Owner>
    void SubscribeToWarnings(Owner* owner) {
        UnsubscribeFromWarnings<Method>(owner);
        Subscribe<Method>(_lowMemoryWarningEvent, owner);
    }
    template <auto Method, class Owner>
    void UnsubscribeFromWarnings(Owner* owner) {
        Unsubscribe<Method>(_lowMemoryWarningEvent, owner);
    }

    // For warnings that come another way than from the engine. Those that follow each other within 2 seconds
    // are one.
    void DidReceiveMemoryWarning(const std::string& message);
    bool IsDeviceLowOnMemory() const;  // for half a minute after such a warning

    void OnAppReset() override;

  protected:
    void PostConstruct() override;

  private:
    void LowMemoryCallback();

    Event<const std::string&> _lowMemoryWarningEvent;
    double _lastReceivedLowMemoryWarningTime = 0;  // 0 before the first
};

}  // namespace Larkhill
