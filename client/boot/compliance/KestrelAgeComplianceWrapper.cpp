#include "client/boot/compliance/KestrelAgeComplianceWrapper.h"

#include <fmt/format.h>

#include <chrono>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/core/MarshalUtility.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"
#include "client/sdkbridge/identity/KestrelBridge_AgeCompliance.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"

namespace Tallow {

namespace {

DateTime YearsBefore(DateTime time, int32_t years) {
    DateTime::Parts parts = time.ToParts();
    parts.Year -= years;
    if (parts.Month == 2 && parts.Day == 29 && !std::chrono::year(parts.Year).is_leap()) parts.Day = 28;
    return DateTime::Of(parts, time.IsUtc);
}

}  // namespace

// Repeats a failed check when the player retries.
class KestrelAgeComplianceWrapper::CheckAgeComplianceOperation final : public IRetryableObject {
  public:
    CheckAgeComplianceOperation(KestrelAgeComplianceWrapper& service, DateTime birthDate)
        : _service(service), _birthDate(birthDate) {}

    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) override {
        _service.CheckCompliance(_birthDate, std::move(onRetryComplete));
    }

  private:
    KestrelAgeComplianceWrapper& _service;
    const DateTime _birthDate;
};

INJECT_FIELDS(KestrelAgeComplianceWrapper, Larkhill::Object, _gameEventManager, _errorRouter,
              _kestrelTagsCache, _serverClock, _corvaneEnvironment, _namedValueService)

void KestrelAgeComplianceWrapper::Initialize() {
    if (const std::optional<DateTime> birthDate = GetBirthday())
        CheckCompliance(*birthDate);
    else
        SetStatus(AgeComplianceStatus::Unknown);
}

bool KestrelAgeComplianceWrapper::IsOfAge() const {
    if (HasPassedAgeGate()) return IsKnownToBeOfAge();
    return !_namedValueService->IsEnabled(NamedThrottles::AgeGateEnabled);
}

std::optional<DateTime> KestrelAgeComplianceWrapper::GetBirthday() const {
    return KestrelBridge_AgeCompliance::GetBirthdate();
}

std::string KestrelAgeComplianceWrapper::GetBirthdayForTracking() const {
    const std::optional<DateTime> birthDate =
        _corvaneEnvironment->IsCorvaneEnvironmentReady() ? GetBirthday() : std::nullopt;
    if (!birthDate) return "unknown";
    const DateTime::Parts parts = birthDate->ToParts();
    return fmt::format("{:04}-{:02}", parts.Year, parts.Month);
}

void KestrelAgeComplianceWrapper::SetBirthday(int32_t age) {
    const DateTime birthDate = YearsBefore(_serverClock->Now(), age);
    KestrelBridge_AgeCompliance::SetBirthdate(birthDate);
    CheckCompliance(birthDate);

    AgeComplianceTags tags;
    tags.SetDob(Brindle::DateTimeExtension::ToIsoDate(birthDate));
    tags.SetIsAgeVerified(true);
    _kestrelTagsCache->StoreAgeComplianceTags(tags);
}

int32_t KestrelAgeComplianceWrapper::GetAge() const {
    const std::optional<DateTime> birthDate = GetBirthday();
    if (!birthDate) return 0;
    // Compare timestamps, because the server's clock is in UTC, but the birth date in local time.
    const double birth = MarshalUtility::DateTimeToUnixTimeStamp(*birthDate);
    return static_cast<int32_t>((_serverClock->ToTimestampSeconds() - birth) / 86400) / 365;
}

void KestrelAgeComplianceWrapper::RequestRequirements(Larkhill::Callback<bool> callback) {
    KestrelBridge_AgeCompliance::RequestRequirements(
        [this, callback = std::move(callback)](const JsonNode& requirements,
                                               const KestrelErrorHandle& error) mutable {
            if (error->IsNull()) {
                LocaleUtils::GeoIpCountryCode = requirements["country"].Value();
                _gameEventManager->Broadcast(GameEvents::GDPR::GDPRFlagStateChanged);
            }
            callback(error->IsNull());
        });
}

void KestrelAgeComplianceWrapper::CheckCompliance(DateTime birthDate, Larkhill::Callback<> onAnswered) {
    auto hear = [this, birthDate, onAnswered = std::move(onAnswered)](
                    bool isCompliant, const KestrelErrorHandle& error) mutable {
        onAnswered();
        if (error->IsNull())
            return SetStatus(isCompliant ? AgeComplianceStatus::OfAge : AgeComplianceStatus::UnderAge);
        const std::string message =
            fmt::format("{} {}", static_cast<int32_t>(error->GetCode()), error->GetReason());
        _errorRouter->OnError(
            TallowError::Builder(ClientErrorCode::AgeVerificationFailed, message)
                .SetRetryableObject(std::make_shared<CheckAgeComplianceOperation>(*this, birthDate)));
    };
    KestrelBridge_AgeCompliance::CheckCompliance(birthDate, std::move(hear));
}

void KestrelAgeComplianceWrapper::SetStatus(AgeComplianceStatus status) {
    _status = status;
    _gameEventManager->Broadcast(GameEvents::AgeCompliance::AgeComplianceStatusChanged, status);
}

}  // namespace Tallow
