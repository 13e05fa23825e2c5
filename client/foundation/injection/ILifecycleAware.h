#pragma once

namespace Larkhill {

// A service that has something to clear before a soft reboot. Services that the injector has created are
// registered for it already.
class ILifecycleAware {
  public:
    virtual void OnAppReset() = 0;
};

}  // namespace Larkhill
