#include "client/boot/compliance/GDPRDataManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the switches of the privacy screen and of the consent prompt.
class PrivacyDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gdprDataManager, _gameEventManager);
    using Self = PrivacyDataProvider;

    void Initialize() override {
        AddLazyInstantiator("IsTrackingEnabled",
                            [this](std::string_view name) { AddSwitch(name, GDPRKey::UsageSharing); });
        AddLazyInstantiator("IsUserVantorOptedIn",
                            [this](std::string_view name) { AddSwitch(name, GDPRKey::VantorOptOut); });
        AddSwitch("IsUserThirdPartyOptedIn", GDPRKey::ThirdPartyOptOut);
        _canShareUsage = AddModel(
            BoolModel::Create("CanShareUsage", _gdprDataManager->IsPlayersChoice(GDPRKey::UsageSharing)));
        _canChooseAds = AddModel(
            BoolModel::Create("CanChooseAds", _gdprDataManager->IsPlayersChoice(GDPRKey::VantorOptOut)));
        AddModel(StringModel::Create("PrivacyPolicy", "URL_PRIVACY_POLICY", true));

        AddActionListener<&Self::OnSwitched<GDPRKey::UsageSharing>>("TrackUsageClick", this);
        AddActionListener<&Self::OnSwitched<GDPRKey::VantorOptOut>>("VantorOptInClick", this);
        AddActionListener<&Self::OnSwitched<GDPRKey::ThirdPartyOptOut>>("ThirdPartyOptInClick", this);
        AddActionListener<&Self::OnAccept>("BootPrivacyAccept", this);
        Subscribe<&Self::OnAgeChecked>(_gameEventManager,
                                       GameEvents::AgeCompliance::AgeComplianceStatusChanged, this);
        Subscribe<&Self::Refresh>(_gameEventManager, GameEvents::GDPR::GDPRFlagStateChanged, this);
    }

    // The player's age and country may become known while the screen is open.
    void OnAgeChecked(AgeComplianceStatus) { Refresh(); }
    void Refresh() {
        for (const GDPRKey key : {GDPRKey::UsageSharing, GDPRKey::VantorOptOut, GDPRKey::ThirdPartyOptOut})
            if (SwitchOf(key)) SwitchOf(key)->SetValue(Convert(key, _gdprDataManager->IsEnabled(key)));
        _canShareUsage->SetValue(_gdprDataManager->IsPlayersChoice(GDPRKey::UsageSharing));
        _canChooseAds->SetValue(_gdprDataManager->IsPlayersChoice(GDPRKey::VantorOptOut));
    }

    // Converts a flag of the GDPRDataManager to the state of its switch, or back. A switch is on if the
    // player consents, so it is the opposite of an opt-out flag.
    static bool Convert(GDPRKey key, bool flagOrSwitch) {
        return flagOrSwitch == (key == GDPRKey::UsageSharing);
    }

    void AddSwitch(std::string_view name, GDPRKey key) {
        SwitchOf(key) = AddModel(BoolModel::Create(name, Convert(key, _gdprDataManager->IsEnabled(key))));
    }

    ModelRef<BoolModel>& SwitchOf(GDPRKey key) { return _switches[static_cast<size_t>(key)]; }

    // If the player's country or age forbids consent, the switch must return to its old position. The switch
    // reacts only when the model's value changes, so set the model to the tapped value first, and then to the
    // value that applies.
    template <GDPRKey key>
    void OnSwitched(ActionParams params) {
        const bool* isOn = params.Get<bool>(0);
        if (!isOn) return;
        _gdprDataManager->SetFlag(key, Convert(key, *isOn));
        if (!SwitchOf(key)) return;
        SwitchOf(key)->SetValue(*isOn);
        SwitchOf(key)->SetValue(Convert(key, _gdprDataManager->IsEnabled(key)));
    }

    void OnAccept() { _gameEventManager->Broadcast(GameEvents::GDPR::GDPRBootPromptAccept); }

    GDPRDataManager* _gdprDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    ModelRef<BoolModel> _switches[3], _canShareUsage, _canChooseAds;
};
AUTHORED(PrivacyDataProvider, UIDataProviderBase);

}  // namespace Tallow
