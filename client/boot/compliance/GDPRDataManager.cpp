#include "client/boot/compliance/GDPRDataManager.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "client/telemetry/beacon/SmallDispatchers.h"

namespace Tallow {

namespace {

const std::vector<std::string> kUSLocaleList = {"US"};
const std::vector<std::string> kUsageSharingBlacklistedLocales = {"CU", "IR", "SD", "SY", "UA"};
const std::vector<std::string> kEuropeanLocaleCodes = {
    "AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR", "HU", "IS", "IE",
    "IT", "LV", "LT", "LI", "LU", "MT", "NL", "NO", "PL", "PT", "RO", "SK", "SI", "ES", "SE",
    "GB", "AL", "AD", "BA", "GE", "XK", "MK", "MD", "MC", "ME", "SM", "RS", "TR", "VA", "CH"};

bool IsUsageSharingBlocked() { return LocaleUtils::IsCurrentLocaleInList(kUsageSharingBlacklistedLocales); }

void LogOptOutWithoutStorage(const std::string& complaint, GDPRKey key) {
    const char* name = key == GDPRKey::VantorOptOut ? "VantorOptOut" : "ThirdPartyOptOut";
    TallowLog::Exception(LogCategory::System, std::out_of_range(complaint + " for " + name + "."));
}

}  // namespace

INJECT_FIELDS(GDPRDataManager, Larkhill::Object, _kestrelTagsCache, _namedValueService, _ageCompliance,
              _gameEventManager, _kestrelTracking, _settingsTelemetryDispatcher)

void GDPRDataManager::Initialize(Larkhill::Callback<> onInitialized) {
    ApplyAgeTo(GDPRKey::VantorOptOut);
    ApplyAgeTo(GDPRKey::ThirdPartyOptOut);
    onInitialized();
}

bool GDPRDataManager::IsEnabled(GDPRKey key) const {
    if (key == GDPRKey::UsageSharing) return _kestrelTracking->IsEnabled() && !IsUsageSharingBlocked();
    LogOptOutWithoutStorage("No toggle state", key);
    return false;
}

void GDPRDataManager::SetFlag(GDPRKey key, bool isEnabled) {
    if (key == GDPRKey::UsageSharing)
        _kestrelTracking->SetEnabled(isEnabled && !IsUsageSharingBlocked());
    else
        LogOptOutWithoutStorage("Cannot set toggle state", key);
    _gameEventManager->Broadcast(GameEvents::GDPR::GDPRFlagStateChanged);
}

void GDPRDataManager::TrackTelemetryOnStateChange(GDPRKey key, bool newValue) {
    if (IsEnabled(key) == newValue || key == GDPRKey::UsageSharing) return;
    _settingsTelemetryDispatcher->DispatchPrivacyTelemetry(
        key == GDPRKey::VantorOptOut ? "opt_in_first_party_ads" : "opt_in_third_party_ads", !newValue);
}

void GDPRDataManager::ApplyAgeTo(GDPRKey optOut) {
    SetFlag(optOut, IsEnabled(optOut) || !_ageCompliance->IsOfAge());
}

bool GDPRDataManager::IsCurrentLocaleEuropean() const {
    return LocaleUtils::IsCurrentLocaleInList(kEuropeanLocaleCodes);
}

bool GDPRDataManager::IsEligibleForThirdPartyPrompt() const {
    if (!_ageCompliance->IsOfAge()) return false;
    if (IsCurrentLocaleEuropean() ||
        _namedValueService->IsEnabled(NamedThrottles::ForceGDPRBootPromptForAllLocales))
        return true;
    const int32_t age = _ageCompliance->GetAge();
    return LocaleUtils::IsCurrentLocaleInList(kUSLocaleList) &&
           age >= _namedValueService->IntValue(NamedInts::MinAgeForUSThirdPartyGDPRPrompt) &&
           age <= _namedValueService->IntValue(NamedInts::MaxAgeForUSThirdPartyGDPRPrompt);
}

bool GDPRDataManager::ShouldShowThirdPartyGDPRPrompt() const {
    return !_kestrelTagsCache->HasShownThirdPartyGDPRPrompt() && IsEligibleForThirdPartyPrompt() &&
           _namedValueService->IsEnabled(NamedThrottles::IsGDPRBootPromptEnabled);
}

void GDPRDataManager::MarkThirdPartyGDPRPromptAsShown() {
    ApplyAgeTo(GDPRKey::ThirdPartyOptOut);
    if (ShouldShowThirdPartyGDPRPrompt()) _kestrelTagsCache->StoreHasShownThirdPartyGDPRPromptTag(true);
}

}  // namespace Tallow
