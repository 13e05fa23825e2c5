#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"

namespace Tallow {

class IErrorRouter;
class IKestrelTracking;

// Reports the device's hardware to the tracking service.
class LogDeviceHardwareInitializable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IKestrelTracking* _kestrelTracking = nullptr;
};

// For the development program: shows an error when the service has found an event invalid.
class KestrelBeaconTelemetryValidationListener final : public Larkhill::Object,
                                                       public IInitializable,
                                                       public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;
    void OnBeaconResponse(const std::string& notice, const KestrelDictionary& userData,
                          const NotificationListenerHandle&);

  private:
    IErrorRouter* _errorRouter = nullptr;
    NotificationListenerHandle _listener;
};

}  // namespace Tallow
