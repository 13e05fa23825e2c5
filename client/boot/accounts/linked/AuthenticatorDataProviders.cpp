// The data providers for linked accounts in the settings.

#include <algorithm>
#include <map>

#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

enum class UIPlatform : int32_t { iOS, Android };
ENUM_NAMES(UIPlatform, iOS, Android)

// An account that can be linked. Its alias is the name of this model.
class AuthenticatorModel final : public TallowModelBase {
  public:
    explicit AuthenticatorModel(const AuthenticatorInfo& info)
        : TallowModelBase(info.Alias), Type(info.AuthenticatorType) {
        AddModel(BoolModel::Create("IsEnabled", info.IsEnabled));
        AddModel(SimpleImageModel::Create("Icon", info.Icon));
        AddModel(SimpleImageModel::Create("Button", info.Button));
        Show(info);
    }

    void Show(const AuthenticatorInfo& info) {
        _canAccess->SetValue(info.CanAccess);
        _state->SetValue(info.State);
        _displayString->SetValue(info.DisplayString);
    }

    const SecondaryAuthenticatorType Type;

  private:
    ModelRef<BoolModel> _canAccess = AddModel(BoolModel::Create("CanAccess"));
    ModelRef<EnumModel<AuthenticatorState>> _state = AddModel(EnumModel<AuthenticatorState>::Create("State"));
    ModelRef<StringModel> _displayString = AddModel(StringModel::Create("DisplayString", "", true));
};

// Shows the list of accounts, and handles taps on them.
class AuthenticatorDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataManager, _controller, _navigationService);

    void Initialize() override {
        AddModel(EnumModel<UIPlatform>::Create("Platform", UIPlatform::Android));
        AddModel(BoolModel::Create("IsAppleSignInAvailableForOSVersion"));
        // Refresh the list, because a player who has just signed out returns to this screen before
        // AuthenticatorLoggedOut arrives.
        _dataManager->RefreshList();
        for (const AuthenticatorInfo& info : _dataManager->Authenticators())
            _models[info.AuthenticatorType] = AddModel(NewModel<AuthenticatorModel>(info));
        ShowLinked();
        Subscribe<&AuthenticatorDataProvider::OnDataUpdated>(_dataManager->DataUpdated(), this);
        AddDataActionListener<&AuthenticatorDataProvider::OnAuthenticatorClick>("AuthenticatorClick", this);
    }

    void OnDataUpdated(const std::vector<AuthenticatorInfo>& infos) {
        for (const AuthenticatorInfo& info : infos)
            if (const auto model = _models.find(info.AuthenticatorType); model != _models.end())
                model->second->Show(info);
        ShowLinked();
    }

    void ShowLinked() {
        _hasLinked->SetValue(std::ranges::any_of(_dataManager->Authenticators(), [](const auto& info) {
            return info.State == AuthenticatorState::LoggedIn;
        }));
    }

    void OnAuthenticatorClick(AuthenticatorModel& model) {
        const bool isLoggedIn = _controller->IsLoggedIn(model.Type);
        if (model.Type == SecondaryAuthenticatorType::AuthenticatorLantern)
            _navigationService->HandleNavigationRequest(isLoggedIn ? "open_vantor_logout"
                                                                   : "open_vantor_login");
        else if (isLoggedIn)
            _controller->Logout(model.Type);
        else
            _controller->Login(model.Type);
    }

    AuthenticatorDataManager* _dataManager = nullptr;
    AuthenticatorController* _controller = nullptr;
    INavigationService* _navigationService = nullptr;
    ModelRef<BoolModel> _hasLinked = AddModel(BoolModel::Create("HasLinkedAccount"));
    std::map<SecondaryAuthenticatorType, ModelRef<AuthenticatorModel>> _models;
};
AUTHORED(AuthenticatorDataProvider, UIDataProviderBase);

// Keeps the settings screen open while the player logs in or out, or resolves an account conflict.
class SettingsAccountDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataManager, _conflictManager, _conflictData, _navigationService);
    using Self = SettingsAccountDataProvider;

    void Initialize() override {
        AddModel(BoolModel::Create("CanLinkAccounts", !_dataManager->Authenticators().empty()));
        _disableClose = AddModel(BoolModel::Create("DisableCloseSettingsScreen", ShouldDisableCloseButton()));
        AddActionListener<&Self::OnAuthenticatorClicked>("AuthenticatorClick", this);
        AddActionListener<&Self::OnBack>("LeaveSettings", this);
        Subscribe<&Self::UpdateCloseButtonState<IdentityConflictResolutionState>>(
            _conflictData->OnIdentityConflictStateChanged, this);
        Subscribe<&Self::UpdateCloseButtonState<const std::vector<AuthenticatorInfo>&>>(
            _dataManager->DataUpdated(), this);

        // The settings can't be closed while there is an account conflict. So show the conflict now if there
        // is one. With LoginFromSettings, a later conflict is shown as soon as it comes.
        _conflictManager->SetIdentityConflictContext(IdentityConflictContext::LoginFromSettings);
        if (_conflictManager->HasConflictProfileInfo())
            _navigationService->HandleNavigationRequest("show_conflict_screen");
    }

    void OnDispose() override {
        _conflictManager->SetIdentityConflictContext(IdentityConflictContext::AutoLogin);
        UIDataProvider::OnDispose();
    }

    bool ShouldDisableCloseButton() const {
        return _dataManager->IsAuthenticationInProgress() || !_conflictData->IsConflictResolved();
    }

    template <class Ignored>
    void UpdateCloseButtonState(Ignored) {
        _disableClose->SetValue(ShouldDisableCloseButton());
    }

    void OnAuthenticatorClicked() {
        _conflictManager->SetIdentityConflictContext(IdentityConflictContext::LoginFromSettings);
    }

    // The back key works only while the close button is enabled.
    void OnBack() {
        if (!ShouldDisableCloseButton()) _actionRegistry->TriggerAction("LeavePage");
    }

    AuthenticatorDataManager* _dataManager = nullptr;
    IdentityConflictManager* _conflictManager = nullptr;
    IdentityConflictDataModel* _conflictData = nullptr;
    INavigationService* _navigationService = nullptr;
    ModelRef<BoolModel> _disableClose;
};
AUTHORED(SettingsAccountDataProvider, UIDataProviderBase);

}  // namespace Tallow
