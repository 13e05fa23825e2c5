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

// The flags of consent, which the device keeps, and whether the player's country and age call for the prompt.
// Nobody shares how they play from a blocked country, and whoever is not of age is opted out of all ads.
class GDPRDataManager final : public Larkhill::Object, public IGDPRConsent, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(
        Larkhill::Callback<> onInitialized) override;  // opts a child out, also for when they are older

    bool IsEnabled(GDPRKey key) const override;
    void SetFlag(GDPRKey key, bool isEnabled);
    void TrackTelemetryOnStateChange(GDPRKey key, bool newValue);  // of an opt-out, before it is set

    bool IsPlayersChoice(GDPRKey key) const;  // else country or age decide

    bool IsCurrentLocaleEuropean() const;
    bool ShouldShowThirdPartyGDPRPrompt() const;
    void MarkThirdPartyGDPRPromptAsShown();

  private:
    bool IsRefused(GDPRKey key) const;  // by the player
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
