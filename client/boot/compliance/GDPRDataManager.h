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

// Stores the player's consent on the device, and decides by country and age whether to ask for it. In a
// blocked country nobody shares usage data, and players who are not of age are opted out of all ads.
class GDPRDataManager final : public Larkhill::Object, public IGDPRConsent, public IInitializable {
    INJECTABLE();

  public:
    // If the player is a child, sets VantorOptOut and ThirdPartyOptOut.
    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool IsEnabled(GDPRKey key) const override;
    void SetFlag(GDPRKey key, bool isEnabled);
    // Reports a changed opt-out to telemetry. Call this before SetFlag, because it compares `newValue` with
    // the stored value.
    void TrackTelemetryOnStateChange(GDPRKey key, bool newValue);

    bool IsPlayersChoice(GDPRKey key) const;  // false if the country or the age decides

    bool IsCurrentLocaleEuropean() const;
    bool ShouldShowThirdPartyGDPRPrompt() const;
    void MarkThirdPartyGDPRPromptAsShown();

  private:
    bool IsRefused(GDPRKey key) const;  // true if a refusal is stored on the device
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
