#include "client/boot/compliance/GDPRDataManager.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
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

// Stores refusals, not consents, so the default (false) means "not refused".
struct Refusal {
    bool (KestrelTags::*Get)() const;
    void (KestrelTags::*Set)(bool);
};

const Refusal& RefusalOf(GDPRKey key) {
    static constexpr Refusal kRefusals[] = {
        {&KestrelTags::UsageSharingRefused, &KestrelTags::SetUsageSharingRefused},
        {&KestrelTags::VantorOptOut, &KestrelTags::SetVantorOptOut},
        {&KestrelTags::ThirdPartyOptOut, &KestrelTags::SetThirdPartyOptOut}};
    return kRefusals[static_cast<size_t>(key)];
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
    const bool isRefused = IsRefused(key) || !IsPlayersChoice(key);
    return key == GDPRKey::UsageSharing ? !isRefused && _kestrelTracking->IsEnabled() : isRefused;
}

bool GDPRDataManager::IsRefused(GDPRKey key) const { return (_kestrelTagsCache->Tags.*RefusalOf(key).Get)(); }

bool GDPRDataManager::IsPlayersChoice(GDPRKey key) const {
    return key == GDPRKey::UsageSharing ? !IsUsageSharingBlocked() : _ageCompliance->IsOfAge();
}

void GDPRDataManager::SetFlag(GDPRKey key, bool isEnabled) {
    (_kestrelTagsCache->Tags.*RefusalOf(key).Set)(isEnabled == (key != GDPRKey::UsageSharing));
    _kestrelTagsCache->Sync();
    if (key == GDPRKey::UsageSharing) _kestrelTracking->SetEnabled(isEnabled && IsPlayersChoice(key));
    _gameEventManager->Broadcast(GameEvents::GDPR::GDPRFlagStateChanged);
}

void GDPRDataManager::TrackTelemetryOnStateChange(GDPRKey key, bool newValue) {
    if (IsEnabled(key) == newValue || key == GDPRKey::UsageSharing) return;
    _settingsTelemetryDispatcher->DispatchPrivacyTelemetry(
        key == GDPRKey::VantorOptOut ? "opt_in_first_party_ads" : "opt_in_third_party_ads", !newValue);
}

void GDPRDataManager::ApplyAgeTo(GDPRKey optOut) {
    const bool isChild = _ageCompliance->GetStatus() == AgeComplianceStatus::UnderAge;
    SetFlag(optOut, IsRefused(optOut) || isChild);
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
