#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/network/calls/PlayerStanding.h"

namespace Tallow {

class GameEventManager;
class IAgeCompliance;
class IKestrelTracking;
class INamedValueService;
class KestrelTagsCache;
class SettingsTelemetryDispatcher;

// The flags of consent, and whether the player's country and age call for the prompt. The two opt-outs have
// no storage: to read or set one logs an exception, and it reads false.
class GDPRDataManager final : public Larkhill::Object, public IGDPRConsent, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;  // sets both opt-outs for a child

    bool IsEnabled(GDPRKey key) const override;
    void SetFlag(GDPRKey key, bool isEnabled);
    void TrackTelemetryOnStateChange(GDPRKey key, bool newValue);  // of an opt-out, before it is set

    bool IsCurrentLocaleEuropean() const;
    bool ShouldShowThirdPartyGDPRPrompt() const;
    void MarkThirdPartyGDPRPromptAsShown();

  private:
    void ApplyAgeTo(GDPRKey optOut);
    bool IsEligibleForThirdPartyPrompt() const;

    KestrelTagsCache* _kestrelTagsCache = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    IKestrelTracking* _kestrelTracking = nullptr;
    Larkhill::Provider<SettingsTelemetryDispatcher> _settingsTelemetryDispatcher;
};

}  // namespace Tallow
