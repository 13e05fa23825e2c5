#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/assets/legacy/AssetInfo.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/meta/navigation/CustomerSupportManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the settings screen: the sound, the versions, and links to pages outside the game.
class SettingsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _sound, _identityProvider, _customerSupport, _gameData, _namedValues,
               _openUrlHelper);
    using Self = SettingsDataProvider;

    void Initialize() override {
        _isAudioEnabled = AddModel(BoolModel::Create("IsAudioEnabled", !_sound->GetMuted()));
        _sfxVolume = AddModel(FloatModel::Create("SFXVolume", _sound->GetSfxVolume()));
        _musicVolume = AddModel(FloatModel::Create("MusicVolume", _sound->GetMusicVolume()));
        AddModel(StringModel::Create("BuildVersion", BuildInfo::BuildVersion));
        AddModel(StringModel::Create("ServerVersion", "Unknown"));
        AddModel(StringModel::Create("DataVersion", _gameData->Model().Version));
        AddModel(StringModel::Create("PlayerID", _identityProvider->AnonymousPlayerKey()));
        AddModel(StringModel::Create("AssetVersionHash", Larkhill::AssetInfo::ManifestHash));

        AddActionListener<&Self::OnMuteToggleChanged>("MuteToggleChange", this);
        AddActionListener<&Self::OnSFXVolumeChanged>("SFXVolumeChange", this);
        AddActionListener<&Self::OnMusicVolumeChanged>("MusicVolumeChange", this);
        AddActionListener<&Self::OnEULAClick>("EULAClick", this);
        AddActionListener<&Self::OnPrivacyClick>("PrivacyClick", this);
        AddActionListener<&Self::OnPreReleaseFeedbackAgreementClick>("PreReleaseFeedbackAgreementClick",
                                                                     this);
        AddActionListener<&Self::OnCustomerSupportClick>("CustomerSupportClick", this);
    }

    void OnMuteToggleChanged(ActionParams params) {
        if (const bool* isOn = params.Get<bool>(0)) _sound->SetMuted(!*isOn);
        _isAudioEnabled->SetValue(!_sound->GetMuted());
    }

    void OnSFXVolumeChanged(ActionParams params) {
        if (const float* volume = params.Get<float>(0)) _sound->SetSfxVolume(*volume);
        _sfxVolume->SetValue(_sound->GetSfxVolume());
    }

    void OnMusicVolumeChanged(ActionParams params) {
        if (const float* volume = params.Get<float>(0)) _sound->SetMusicVolume(*volume);
        _musicVolume->SetValue(_sound->GetMusicVolume());
    }

    void OnEULAClick() { OpenPage(NamedStrings::EulaLink); }
    void OnPrivacyClick() { OpenPage(NamedStrings::PrivacyAndCookiePolicyLink); }
    void OnPreReleaseFeedbackAgreementClick() { OpenPage(NamedStrings::PreReleaseFeedbackTermsLink); }
    void OnCustomerSupportClick() {
        _customerSupport->OpenExternalHelpURL(CustomerSupportManager::CarelineURL::IDFlow);
    }
    void OpenPage(std::string_view key) { _openUrlHelper->OpenUrl(_namedValues->StringValue(key)); }

    GameSoundManager* _sound = nullptr;
    const IIdentityProvider* _identityProvider = nullptr;
    CustomerSupportManager* _customerSupport = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    const INamedValueService* _namedValues = nullptr;
    IOpenUrlHelper* _openUrlHelper = nullptr;

    ModelRef<BoolModel> _isAudioEnabled;
    ModelRef<FloatModel> _sfxVolume, _musicVolume;
};
AUTHORED(SettingsDataProvider, UIDataProviderBase);

}  // namespace Tallow
