#pragma once

namespace Larkhill {

// A service that has something to clear before a soft reboot. Those that the injector made need not register
// for it.
class ILifecycleAware {
  public:
    virtual void OnAppReset() = 0;
};

}  // namespace Larkhill
