#pragma once

namespace Larkhill {

// A service that has something to clear before a soft reboot. The injector registers the services that it
// creates, so that OnAppReset is called on them.
class ILifecycleAware {
  public:
    virtual void OnAppReset() = 0;
};

}  // namespace Larkhill
