#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IAgeCompliance;
class IIdentityProvider;
class INamedValueService;
class IPlayerDataManager;

// Starts the SDK's push service switched on or off, as the throttle and the device's own switch say.
class KestrelPushNotificationManager final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;  // does nothing until the switch was set

    bool IsEnabled();  // a device that is not registered and was never asked counts as switched on from now
    void EnablePushNotifications();
    void DisablePushNotifications();
    bool ArePushNotificationsRegistered() const;
    std::string GetPushNotificationDisableStatus() const;

  private:
    bool GetAndSetDefaultPushNotificationsEnabled();
    double GetBirthdate() const;
    bool IsSandboxed() const;

    IPlayerDataManager* _playerDataManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
};

}  // namespace Tallow
