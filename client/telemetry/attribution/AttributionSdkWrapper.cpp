/*
 * Forwards events, revenue and player settings to the attribution SDK, and checks the throttles on
 * each call. AttributionSdkInitialization starts the SDK and then supplies the player's id,
 * consent and age, once from the current state and again after each matching game event. It goes
 * through AttributionSdkWrapper for this, so its calls have no effect while the SDK is switched
 * off.
 */
#include "client/telemetry/attribution/AttributionSdkWrapper.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/files/StandInFor.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "engine/platform/DataPath.h"
#include "sdk/attribution/AttributionSdk.h"

namespace Tallow {

INJECT_FIELDS(AttributionSdkWrapper, Larkhill::Object, _namedValues)

Attribution::Sdk& AttributionSdkWrapper::Sdk() {
    return StandInFor<Attribution::Sdk>(Engine::DataPath::Get() / "attribution");
}

// Returns a marker instead of the key, so a caller can tell a switched-off SDK from an empty key.
std::string AttributionSdkWrapper::ApiKey() const { return IsEnabled() ? Sdk().ApiKey : "[disabled]"; }
std::string AttributionSdkWrapper::ApiSecret() const { return IsEnabled() ? Sdk().ApiSecret : "[disabled]"; }

void AttributionSdkWrapper::InitializeSdk(const std::string& apiKey, const std::string& apiSecret) {
    if (!IsEnabled()) return;
    // Key and secret must be in place before Start.
    Sdk().ApiKey = apiKey;
    Sdk().ApiSecret = apiSecret;
    Sdk().Start();
}

void AttributionSdkWrapper::ReportEvent(const AttributionEvent& event) {
    // An event without parameters is sent with empty text, not with the JSON text of a null value.
    if (IsEnabled())
        Sdk().Event(event.Name, event.Parameters.HasValue() ? event.Parameters.Values.ToString() : "");
}

void AttributionSdkWrapper::ReportRevenue(const AttributionRevenueParameters& revenue) {
    // Revenue has a throttle of its own, so it can be stopped while other events continue.
    if (!IsEnabled() || _namedValues->IsDisabled(NamedThrottles::AttributionSdkRevenueReporting)) return;
    // A sale is reported as one item, so an Amount of 4.99 gives a Quantity of 1 and a Price of
    // 4.99.
    Sdk().CustomRevenue({.EventName = AttributionSdkConstants::IapEventName,
                         .Currency = revenue.Currency,
                         .Amount = revenue.Amount,
                         .Sku = revenue.Sku,
                         .Quantity = 1,
                         .Price = revenue.Amount});
}

void AttributionSdkWrapper::SetTelemetryOptedOut(bool isOptedOut) {
    if (IsEnabled()) isOptedOut ? Sdk().StopAllTracking() : Sdk().ResumeAllTracking();
}

void AttributionSdkWrapper::SetAge(int32_t years) {
    if (IsEnabled() && _namedValues->IsEnabled(NamedThrottles::AttributionSdkAgeReporting))
        Sdk().SetAge(years);
}

void AttributionSdkWrapper::SetUnderage(bool isUnderage) {
    // Acts only on true. Passing false makes no call, so it does not reverse an earlier true.
    if (IsEnabled() && isUnderage) Sdk().TrackingUnder13();
}

void AttributionSdkWrapper::SetCustomerUserId(const std::string& userId) {
    const bool isReported = _namedValues->IsEnabled(NamedThrottles::AttributionSdkCustomerIdReporting);
    // With id reporting off, the call is still made, but with empty text in place of the player's
    // id.
    if (IsEnabled()) Sdk().SetCustomUserId(isReported ? userId : "");
}

void AttributionSdkWrapper::SetGlobalProperty(const std::string& key, const std::string& value) {
    if (IsEnabled()) Sdk().SetGlobalProperty(key, value);
}

bool AttributionSdkWrapper::IsEnabled() const {
    // Read afresh each time, so a change of the throttle affects the very next call.
    return _namedValues->IsEnabled(NamedThrottles::AttributionSdkEnabled);
}

INJECT_FIELDS(AttributionSdkInitialization, Larkhill::Object, _namedValues, _sdk, _identity, _gameEvents,
              _consent, _age)

void AttributionSdkInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = AttributionSdkInitialization;
    // Comes first, because the calls below pass their settings to an SDK that has been given its
    // key and started.
    _sdk->InitializeSdk(_namedValues->StringValue(NamedStrings::AttributionApiKey),
                        _namedValues->StringValue(NamedStrings::AttributionApiSecret));
    // Subscribes before looking at the current state. An identity that is already there is handled
    // by the next line, and one that arrives later by the event. Consent and age follow the same
    // pattern.
    Subscribe<&Self::SetCustomerUserId>(_gameEvents, GameEvents::Identity::IdentityAvailable, this);
    if (_identity->IsIdentityAvailable()) SetCustomerUserId();
    Subscribe<&Self::UpdateGdprSettings>(_gameEvents, GameEvents::GDPR::GDPRFlagStateChanged, this);
    UpdateGdprSettings();
    Subscribe<&Self::OnAgeComplianceStatusChanged>(
        _gameEvents, GameEvents::AgeCompliance::AgeComplianceStatusChanged, this);
    UpdateAge();
    _sdk->SetGlobalProperty("release_type", _namedValues->StringValue(NamedStrings::AttributionReleaseType));
    onInitialized();
}

void AttributionSdkInitialization::SetCustomerUserId() {
    _sdk->SetCustomerUserId(_identity->CurrentPersonaId());
}

void AttributionSdkInitialization::UpdateGdprSettings() {
    // Consent and opting out are opposites, hence the negation. The setting is read again after a
    // change of any flag, so a repeated call just sends the same state.
    _sdk->SetTelemetryOptedOut(!_consent->IsEnabled(GDPRKey::UsageSharing));
}

void AttributionSdkInitialization::UpdateAge() {
    // Before the age gate there is no age to report. AgeComplianceStatusChanged leads back here
    // once the status changes.
    if (!_age->HasPassedAgeGate()) return;
    _sdk->SetAge(_age->GetAge());
    _sdk->SetUnderage(!_age->IsOfAge());
}

}  // namespace Tallow
