/*
 * Turns the player's choice on the age gate into an age, a matching tier and the state of the
 * buttons, then hands the confirmed age to IAgeCompliance. From then on the plus and minus buttons
 * and further confirmations are ignored until a status event arrives, upon which the screen is
 * left. The models double as the state of the class: the handlers read the age, the running check
 * and the limits of the buttons back from them.
 */
#include <algorithm>
#include <cmath>

#include "client/boot/compliance/agegate/AgeGateUiData.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/telemetry/beacon/SmallDispatchers.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the data of the age gate, the screen that asks for the player's age. The plus and minus buttons
// only call SetAge. That moves the slider, which sends "AgeValueChanged" to update the rest of the screen.
class AgeGateDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _ageCompliance, _localizationManager, _gameEventManager, _navigationService,
               _hyperlinkTelemetryDispatcher, _gdprDataManager, _connectivityMonitor, _ageGateUiDataProvider);
    using Self = AgeGateDataProvider;

    void Initialize() override {
        Subscribe<&Self::OnNetworkStatusChanged>(_connectivityMonitor->NetworkStatusChanged, this);
        // The event reports only later changes, so the present status has to be read once as well.
        _isNetworkAvailable = _connectivityMonitor->IsNetworkAvailable();
        AddActionListener<&Self::OnAgeValueChanged>("AgeValueChanged", this);
        AddActionListener<&Self::OnAgeConfirmed>("AgeConfirmed", this);
        AddActionListener<&Self::OnSliderMaxReached>("AgeGateSliderMaxReached", this);
        AddActionListener<&Self::OnAgeValueIncreased>("AgeValueIncreased", this);
        AddActionListener<&Self::OnAgeValueDecreased>("AgeValueDecreased", this);
        AddActionListener<&Self::OnEulaLinkClicked>("EulaLinkClicked", this);
        // The screen plays a sound whenever this model changes. So create the model with the sound of the
        // first tier: then SetAge(0) doesn't change it, and the screen opens without a sound.
        const std::vector<AgeTierData>& tiers = _ageGateUiDataProvider->GetAgeTierMappingData();
        _tierAudioEventId = AddModel(IntModel::Create(
            "TierAudioEventId", tiers.empty() ? 0 : tiers.front().AudioEventId.IdOrDefault()));
        // Must come after the sound model has been created, because SetAge writes to it whenever a
        // tier matches.
        SetAge(0);

        const ILocalizationManager& texts = *_localizationManager;
        const bool isEuropean = _gdprDataManager->IsCurrentLocaleEuropean();
        AddModel(StringModel::Create("AcceptanceButtonText",
                                     texts.Translate(isEuropean ? "GENERIC_CONTINUE" : "GENERIC_CONFIRM")));
        // The two link texts are translated first and then inserted into the sentence, so their
        // order has to match the placeholders in both versions of it.
        AddModel(StringModel::Create(
            "AcceptanceText",
            texts.Translate(isEuropean ? "GENERIC_USER_AGREEMENT_EU" : "GENERIC_USER_AGREEMENT",
                            {texts.Translate("URL_EULA_TOS"), texts.Translate("URL_PRIVACY_POLICY")})));
    }

    // Sets the age, and selects the tier to which the age belongs. If the age is above all tiers, the
    // previous tier stays selected.
    void SetAge(int32_t age) {
        _age->SetValue(age);
        const std::vector<AgeTierData>& tiers = _ageGateUiDataProvider->GetAgeTierMappingData();
        // Takes the first tier whose limit isn't below the age, so the tiers have to be sorted by
        // ascending TierMaxAge. With limits of 12, 17 and 99, an age of 12 gives index 0 and an
        // age of 13 gives index 1.
        const auto tier =
            std::ranges::find_if(tiers, [age](const AgeTierData& row) { return row.TierMaxAge >= age; });
        if (tier == tiers.end()) return;
        _ageTier->SetValue(static_cast<int32_t>(tier - tiers.begin()));
        _tierImage->SetValue(tier->TierImage);
        _tierAudioEventId->SetValue(tier->AudioEventId.IdOrDefault());
    }

    // An age of 0 is the starting value and counts as no choice, so the player has to move the
    // slider before confirming. Has to be called after a change of either the age or the network
    // status.
    void UpdateConfirmButton() { _confirmButtonStatus->SetValue(_isNetworkAvailable && _age->AsInt() > 0); }

    void OnNetworkStatusChanged(NetworkStatus status) {
        _isNetworkAvailable = status == NetworkStatus::StatusOk;
        UpdateConfirmButton();
    }

    void OnAgeValueChanged(ActionParams params) {
        const float* value = params.Get<float>(0);
        if (!value) return;
        // Rounds down, so a slider between two whole years counts as the lower one: 12.9 becomes
        // 12.
        SetAge(static_cast<int32_t>(std::floor(*value)));
        _ageValueText->SetValue(_age->AsString());
        UpdateConfirmButton();
        _canDecreaseAge->SetValue(_age->AsInt() > 0);
        // Any move of the slider lifts the upper limit again. At the far end, OnSliderMaxReached
        // therefore has to run after this method, or the plus button would stay enabled and the
        // text would lose its plus sign.
        _canIncreaseAge->SetValue(true);
    }

    void OnAgeValueIncreased() {
        // The highest age isn't known here. Only _canIncreaseAge, which OnSliderMaxReached turns
        // off, stops the age from rising further.
        if (!_isVerifyingAge->AsBool() && _canIncreaseAge->AsBool()) SetAge(_age->AsInt() + 1);
    }

    void OnAgeValueDecreased() {
        if (!_isVerifyingAge->AsBool() && _canDecreaseAge->AsBool()) SetAge(_age->AsInt() - 1);
    }

    void OnSliderMaxReached() {
        // The last position stands for that age and above: if the slider ends at 30, the text
        // becomes "30+", while the age itself stays 30.
        _ageValueText->SetValue(_age->AsString() + "+");
        _canIncreaseAge->SetValue(false);
    }

    void OnAgeConfirmed() {
        if (_isVerifyingAge->AsBool()) return;
        _isVerifyingAge->SetValue(true);
        // Subscribes before the age is handed over, so that a status broadcast during that call is
        // caught too.
        Subscribe<&Self::OnStatusChanged>(_gameEventManager,
                                          GameEvents::AgeCompliance::AgeComplianceStatusChanged, this);
        _ageCompliance->SetBirthday(_age->AsInt());
    }

    // Leaves the screen whatever the status is; the boot steps decide whether the player may go
    // on. Unsubscribes only from the game events, so the network status is still followed.
    void OnStatusChanged(AgeComplianceStatus) {
        _isVerifyingAge->SetValue(false);
        _gameEventManager->Unsubscribe(this);
        _navigationService->HandleNavigationRequest("enter_empty");
    }

    void OnEulaLinkClicked(ActionParams params) {
        // Only records the tap for telemetry. Without a link in the parameters, nothing is logged.
        if (const std::string* link = params.Get<std::string>(0))
            _hyperlinkTelemetryDispatcher->LogOpenHyperlink(*link, "engagement", "", "");
    }

    IAgeCompliance* _ageCompliance = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    INavigationService* _navigationService = nullptr;
    HyperlinkTelemetryDispatcher* _hyperlinkTelemetryDispatcher = nullptr;
    const GDPRDataManager* _gdprDataManager = nullptr;
    NetworkConnectivityMonitor* _connectivityMonitor = nullptr;
    const AgeGateUiDataProvider* _ageGateUiDataProvider = nullptr;

    bool _isNetworkAvailable = false;
    ModelRef<IntModel> _age = AddModel(IntModel::Create("Age"));
    ModelRef<IntModel> _ageTier = AddModel(IntModel::Create("AgeTier"));
    // Created in Initialize and not here, because its first value comes from the injected tier
    // data.
    ModelRef<IntModel> _tierAudioEventId;
    ModelRef<SimpleImageModel> _tierImage = AddModel(SimpleImageModel::Create("TierImage"));
    ModelRef<StringModel> _ageValueText = AddModel(StringModel::Create("AgeValueText", "0"));
    ModelRef<BoolModel> _confirmButtonStatus = AddModel(BoolModel::Create("ConfirmButtonStatus"));
    ModelRef<BoolModel> _isVerifyingAge = AddModel(BoolModel::Create("IsVerifyingAge"));
    ModelRef<BoolModel> _canDecreaseAge = AddModel(BoolModel::Create("CanDecreaseAge"));
    ModelRef<BoolModel> _canIncreaseAge = AddModel(BoolModel::Create("CanIncreaseAge", true));
};
AUTHORED(AgeGateDataProvider, UIDataProviderBase);

}  // namespace Tallow
