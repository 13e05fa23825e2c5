#pragma once

#include "client/diagnostics/crash/CrashReportConsent.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"

namespace Tallow {

class GameEventManager;
class IErrorRouter;
class IKestrelCorvaneEnvironment;
class INamedValueService;
class IServerClock;
class KestrelTagsCache;

// Tells the game how old the player is, and whether they are of age. The SDK keeps the birth date, and knows
// the age limit.
class KestrelAgeComplianceWrapper final : public Larkhill::Object,
                                          public IAgeCompliance,
                                          public IPlayerAge,
                                          public IDeclaredAge {
    INJECTABLE();

  public:
    void Initialize() override;
    bool HasPassedAgeGate() const override { return _status != AgeComplianceStatus::Unknown; }
    bool IsOfAge() const override;
    AgeComplianceStatus GetStatus() const override { return _status; }

    std::optional<DateTime> GetBirthday() const override;
    std::string GetBirthdayForTracking() const override;
    void SetBirthday(int32_t age) override;
    int32_t GetAge() const override;
    void RequestRequirements(Larkhill::Callback<bool> callback) override;

    bool IsKnownToBeOfAge() const override { return _status == AgeComplianceStatus::OfAge; }
    std::string BirthdayForTracking() const override { return GetBirthdayForTracking(); }

  private:
    class CheckAgeComplianceOperation;

    void CheckCompliance(DateTime birthDate, Larkhill::Callback<> onAnswered = {});
    void SetStatus(AgeComplianceStatus status);

    GameEventManager* _gameEventManager = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    KestrelTagsCache* _kestrelTagsCache = nullptr;
    const IServerClock* _serverClock = nullptr;
    const IKestrelCorvaneEnvironment* _corvaneEnvironment = nullptr;
    const INamedValueService* _namedValueService = nullptr;

    AgeComplianceStatus _status = AgeComplianceStatus::Unknown;
};

}  // namespace Tallow
