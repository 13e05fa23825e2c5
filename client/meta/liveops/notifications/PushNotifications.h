#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IAgeCompliance;
class IIdentityProvider;
class INamedValueService;
class IPlayerDataManager;

// Starts the SDK's push service, either enabled or disabled. It is enabled if both the server's switch and
// the device's own setting, each called "PushNotificationsEnabled", are on.
class KestrelPushNotificationManager final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    // Starts the push service, unless this device has no setting for push notifications yet.
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Returns whether push notifications are switched on. The first call on a new device switches them on,
    // unless the server's switch is off.
    bool IsEnabled();
    void EnablePushNotifications();
    void DisablePushNotifications();
    bool ArePushNotificationsRegistered() const;
    std::string GetPushNotificationDisableStatus() const;

  private:
    bool GetAndSetDefaultPushNotificationsEnabled();
    double GetAgeInSeconds() const;
    bool IsSandboxed() const;

    IPlayerDataManager* _playerDataManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
};

}  // namespace Tallow
