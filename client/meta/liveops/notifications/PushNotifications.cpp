#include "client/meta/liveops/notifications/PushNotifications.h"

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/sdkbridge/notifications/KestrelBridge_PushRelay.h"

namespace Tallow {

namespace {

namespace PushRelay = KestrelBridge_PushRelay;

constexpr char kPushSwitch[] = "PushNotificationsEnabled";

}  // namespace

INJECT_FIELDS(KestrelPushNotificationManager, Larkhill::Object, _playerDataManager, _namedValueService,
              _identityProvider, _ageCompliance)

void KestrelPushNotificationManager::Initialize(Larkhill::Callback<> onInitialized) {
    if (_playerDataManager->HasDeviceBool(kPushSwitch)) {
        if (IsEnabled())
            EnablePushNotifications();
        else
            DisablePushNotifications();
    }
    onInitialized();
}

bool KestrelPushNotificationManager::IsEnabled() {
    return _namedValueService->IsEnabled(NamedThrottles::PushNotificationsEnabled) &&
           GetAndSetDefaultPushNotificationsEnabled();
}

bool KestrelPushNotificationManager::GetAndSetDefaultPushNotificationsEnabled() {
    if (!ArePushNotificationsRegistered() && !_playerDataManager->HasDeviceBool(kPushSwitch))
        _playerDataManager->SetDeviceBool(kPushSwitch, true);
    return _playerDataManager->GetDeviceBool(kPushSwitch, false);
}

void KestrelPushNotificationManager::EnablePushNotifications() {
    if (!_namedValueService->IsEnabled(NamedThrottles::PushNotificationsEnabled))
        return DisablePushNotifications();
    PushRelay::Start(_identityProvider->CurrentPersonaId(), GetAgeInSeconds(), IsSandboxed());
    _playerDataManager->SetDeviceBool(kPushSwitch, true);
}

void KestrelPushNotificationManager::DisablePushNotifications() {
    PushRelay::StartDisabled(_identityProvider->CurrentPersonaId(), GetAgeInSeconds(),
                             PushRelay::DisabledReason::OPT_OUT, IsSandboxed());
    _playerDataManager->SetDeviceBool(kPushSwitch, false);
}

bool KestrelPushNotificationManager::ArePushNotificationsRegistered() const {
    return PushRelay::getRegistrationStatus();
}

std::string KestrelPushNotificationManager::GetPushNotificationDisableStatus() const {
    return PushRelay::getDisableStatus();
}

// Returns the player's age, which the push service gets in place of the date of birth. Returns 0 if the
// birthday is not known.
double KestrelPushNotificationManager::GetAgeInSeconds() const {
    const std::optional<DateTime> birthday = _ageCompliance->GetBirthday();
    return birthday ? (TimeConversion::ToMutableLocalTime(DateTime::UtcNow()) - *birthday).TotalSeconds() : 0;
}

bool KestrelPushNotificationManager::IsSandboxed() const {
    return _namedValueService->BoolValue(NamedBools::PushNotificationsSandboxed);
}

}  // namespace Tallow
