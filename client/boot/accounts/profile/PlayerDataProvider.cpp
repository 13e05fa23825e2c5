#include "client/boot/accounts/profile/AliasRules.h"
#include "client/boot/compliance/PlayerBanManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/PlayersText.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/widgets/DenyMessages.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Clipboard.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

// Shows the player's own profile, and lets them change their alias.
class PlayerDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _identityProvider, _displayNameHelper,
               _localizationManager, _progression, _namedValueService, _playerBanManager, _gameEvents);
    using Self = PlayerDataProvider;

    void Initialize() override {
        AddModel(IntModel::Create("PlayerAliasMaximumLength",
                                  _namedValueService->IntValue(NamedInts::PlayerAliasMaximumLength)));
        OnPersonaUpdated();
        ShowLevel();
        Subscribe<&Self::OnPersonaUpdated>(_identityProvider->OnPersonaUpdated, this);
        Subscribe<&Self::OnPlayerProgressionDataUpdated>(_progression->DataUpdated(), this);
        Subscribe<&Self::VerifyAliasChange>(_aliasInput->PropertyChangedImmediate, this);
        AddActionListener<&Self::CopyToClipboard>("CopyToClipboard", this);
        AddActionListener<&Self::SendAliasUpdateRequest>("UpdatePlayerAlias", this);
        AddActionListener<&Self::CancelAliasUpdate>("CancelPlayerAlias", this);
        AddActionListener<&Self::OpenPlayerAliasEditPanel>("OpenPlayerEditPanel", this);
        AddActionListener<&Self::VerifyAliasChange>("VerifyPlayerAliasChange", this);
    }

    const std::string& Nickname() const { return _identityProvider->CurrentPersona().nickName; }

    void OnPersonaUpdated() {
        _playerId->SetValue(_identityProvider->AnonymousPlayerKey());
        _alias->SetValue(Nickname().empty() ? _localizationManager->Translate("CREATE_ALIAS_TITLE")
                                            : Nickname());
        _nameForNow->SetValue(Nickname().empty() ? NameForNow(_identityProvider->CurrentPersonaId()) : "");
    }

    void OnPlayerProgressionDataUpdated(const PlayerProgressionInfo&) { ShowLevel(); }

    void ShowLevel() {
        _townLevel->SetValue(_progression->CurrentLevel());
        _playerLevel->SetValue(_progression->CurrentLevel());
    }

    void CopyToClipboard() {
        Engine::Clipboard::SetText(_identityProvider->AnonymousPlayerKey());
        _gameEvents->Broadcast(GameEvents::Application::OnDenyMessage, {"PROFILE_ID_COPIED"});
    }

    void OpenPlayerAliasEditPanel() {
        OnPersonaUpdated();
        _aliasInput->SetValue("");
        DisplayErrorMessage({});
        _navigationService->HandleNavigationRequest("edit_alias");
    }

    std::string TypedName() const { return PlayersText::OwnName(_aliasInput->Value()); }

    void VerifyAliasChange() {
        const std::string input = TypedName();
        std::string_view flaw = AliasRules::FindFlaw(input, *_namedValueService);
        const bool keepsNickname =
            StringExtensions::IsNullOrWhiteSpace(input)
                ? !StringExtensions::IsNullOrWhiteSpace(Nickname())
                : flaw.empty() && _playerBanManager->IsPlayerWarnedFor(GameContentType::UserName) &&
                      StringExtensions::EqualsWithInvariantCulture(input, Nickname());
        DisplayErrorMessage(keepsNickname ? AliasRules::PlayerAliasSameAsBeforeLocStringId : flaw);
    }

    void SendAliasUpdateRequest() {
        if (_pendingChange->AsBool()) return;
        VerifyAliasChange();
        if (_hasError->AsBool()) return;
        if (TypedName() == _alias->Value()) return ReturnToProfile();
        _pendingChange->SetValue(true);
        _displayNameHelper->SetNickname(TypedName(), {this, &Self::OnSetDisplayNameCallback});
    }

    void OnSetDisplayNameCallback(const std::string&, SetNameErrorStatus status) {
        _pendingChange->SetValue(false);
        if (status == SetNameErrorStatus::NoError) return ReturnToProfile();
        DisplayErrorMessage(AliasRules::ConvertErrorStatusToLocId(status));
    }

    void CancelAliasUpdate() {
        // Once the game server has allowed the name, it is too late: the window closes when the name is set.
        if (_pendingChange->AsBool() && !_displayNameHelper->TakeBackNickname()) return;
        DisplayErrorMessage({});
        _pendingChange->SetValue(false);
        ReturnToProfile();
    }

    // Shows the text with the localization key `locId`. An empty key clears the message.
    void DisplayErrorMessage(std::string_view locId) {
        _hasError->SetValue(!locId.empty());
        _errorMessage->SetValue(
            locId.empty() ? ""
                          : _localizationManager->Translate(locId, AliasRules::Limits(*_namedValueService)));
    }

    void ReturnToProfile() { _navigationService->HandleNavigationRequest("player_profile"); }

    INavigationService* _navigationService = nullptr;
    IIdentityProvider* _identityProvider = nullptr;
    KestrelKeystoneDisplayNameHelper* _displayNameHelper = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    PlayerProgressionDataManager* _progression = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const PlayerBanManager* _playerBanManager = nullptr;
    GameEventManager* _gameEvents = nullptr;

    ModelRef<StringModel> _playerId = AddModel(StringModel::Create("PlayerID"));
    ModelRef<StringModel> _alias = AddModel(StringModel::Create("PlayerAlias"));
    ModelRef<StringModel> _nameForNow = AddModel(StringModel::Create("PlayerNameForNow"));
    ModelRef<StringModel> _aliasInput = AddModel(StringModel::Create("PlayerAliasInput"));
    ModelRef<IntModel> _townLevel = AddModel(IntModel::Create("TownLevel"));
    ModelRef<IntModel> _playerLevel = AddModel(IntModel::Create("PlayerLevel"));
    ModelRef<BoolModel> _pendingChange = AddModel(BoolModel::Create("PendingChange"));
    ModelRef<BoolModel> _hasError = AddModel(BoolModel::Create("HasError"));
    ModelRef<StringModel> _errorMessage = AddModel(StringModel::Create("ErrorMessage"));
};
AUTHORED(PlayerDataProvider, UIDataProviderBase);

}  // namespace Tallow
