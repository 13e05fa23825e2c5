#include <algorithm>
#include <charconv>

#include "client/boot/accounts/AccountTelemetry.h"
#include "client/boot/accounts/linked/KestrelVantorAccountIdentityProvider.h"
#include "client/boot/accounts/login/EmailPattern.h"
#include "client/boot/accounts/login/VantorLoginUris.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/meta/deeplinks/actions/EventBroadcast.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/telemetry/beacon/SmallDispatchers.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/widgets/InputFields.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The pages of the login screen. In spite of its name, Invalid is the page for a player who is logged in.
// There they can log out.
enum class VantorLoginUiState : int32_t {
    Invalid = -1,
    Initialize,
    LinkAccount,
    VerifyEmail,
    Acknowledgement
};
ENUM_NAMES(VantorLoginUiState, Invalid, Initialize, LinkAccount, VerifyEmail, Acknowledgement)

// The login by e-mail. The player enters their address, and then the code that is sent to it. The link in the
// mail enters the code for them.
class VantorLoginDataProvider final : public UIDataProvider, public IDeeplinkEventHandler {
    INJECTABLE(UIDataProvider, _account, _ageCompliance, _eventManager, _navigationService,
               _namedValueService, _timerManager, _serverClock, _telemetry, _hyperlinkTelemetry,
               _localizationManager, _eventHandlerRegistry);
    using Self = VantorLoginDataProvider;

    void Initialize() override;
    void OnDispose() override;
    void HandleDeeplinkEvent(const std::string& eventName, const std::string& code,
                             Larkhill::Callback<bool> onComplete) override;

    void OnEmailInputChanged(ActionParams params);
    void OnConfirmEmail();
    void OnEditEmail() { SetupUIForState(VantorLoginUiState::LinkAccount); }
    void OnCodeInputChanged(ActionParams params);
    void OnConfirmCode();
    void OnResendCode();
    void OnLinkClicked(ActionParams params);
    void OnClose();
    void OnLogout();
    void OnLoginStateChange(VantorAccountLoginState reply);

    void SetupUIForState(VantorLoginUiState state, bool hasError = false);
    void StartWaiting();
    void ShowFailure(const char* logPrefix, VantorAccountLoginState reply, VantorLoginUiState state);
    void SetCode(const std::string& code);
    bool CanSubmitCode(const std::string& code) const {
        return TextLengths(code).Chars == _codeLength->AsInt();
    }
    bool IsValidCode(const std::string& code) const;
    OptionalText DateOfBirth() const;
    bool IsLoggedIn() const { return _account->GetState() == AuthenticatorState::LoggedIn; }
    bool TryCloseScreenIfLoggedIn();
    void CloseScreen() { _navigationService->HandleNavigationRequest("close_vantor_login"); }
    void TrackEvent(const char* status, const char* statusCode = "") {
        _telemetry->LogEvent(_domainName, status, statusCode);
    }
    static const std::string* TextOf(ActionParams params);

    KestrelVantorAccountIdentityProvider* _account = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
    GameEventManager* _eventManager = nullptr;
    INavigationService* _navigationService = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    ITimerManager* _timerManager = nullptr;
    const IServerClock* _serverClock = nullptr;
    VantorLoginTelemetryDispatcher* _telemetry = nullptr;
    HyperlinkTelemetryDispatcher* _hyperlinkTelemetry = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    EventBroadcastHandlerRegistry* _eventHandlerRegistry = nullptr;

    std::string _email, _code, _domainName;
    ModelRef<EnumModel<VantorLoginUiState>> _loginState =
        AddModel(EnumModel<VantorLoginUiState>::Create("LoginState"));
    ModelRef<IntModel> _currentStep = AddModel(IntModel::Create("CurrentStep"));
    ModelRef<BoolModel> _hasError = AddModel(BoolModel::Create("HasError"));
    ModelRef<BoolModel> _canSubmitEmail = AddModel(BoolModel::Create("CanSubmitEmail"));
    ModelRef<BoolModel> _canSubmitCode = AddModel(BoolModel::Create("CanSubmitCode"));
    ModelRef<BoolModel> _canResendCode = AddModel(BoolModel::Create("CanResendCode", true));
    ModelRef<BoolModel> _codeResendSuccess = AddModel(BoolModel::Create("CodeResendSuccess"));
    ModelRef<StringModel> _emailInput = AddModel(StringModel::Create("EmailInput"));
    ModelRef<StringModel> _codeInput = AddModel(StringModel::Create("VerificationCodeInput"));
    ModelRef<BoolModel> _isWaiting = AddModel(BoolModel::Create("IsWaitingForNetworkResponse"));
    ModelRef<IntModel> _codeLength = AddModel(IntModel::Create("CodeLength"));
};
AUTHORED(VantorLoginDataProvider, UIDataProviderBase);

void VantorLoginDataProvider::Initialize() {
    _codeLength->SetValue(_namedValueService->IntValue(NamedInts::VantorPRVerificationCodeLength));
    AddModel(IntModel::Create("TotalSteps", static_cast<int32_t>(VantorLoginUiState::Acknowledgement)));
    AddModel(StringModel::Create("PrivacyPolicyURL", "URL_PRIVACY_POLICY", true));
    TrackEvent("pop_up seen");

    _eventHandlerRegistry->SubscribeToEvent(*this, VantorLoginUris::AutoVerify);
    Subscribe<&Self::OnLoginStateChange>(_eventManager,
                                         GameEvents::VantorAccount::VantorAccountLoginStateChange, this);
    AddActionListener<&Self::OnClose>("CloseVantorLogIn", this);
    AddActionListener<&Self::OnLinkClicked>("LinkPlayerAccountLinkClicked", this);
    AddActionListener<&Self::OnConfirmEmail>("ConfirmEmail", this);
    AddActionListener<&Self::OnEmailInputChanged>("EmailInputChanged", this);
    AddActionListener<&Self::OnConfirmCode>("ConfirmVerificationCode", this);
    AddActionListener<&Self::OnCodeInputChanged>("VerificationCodeInputChanged", this);
    AddActionListener<&Self::OnEditEmail>("EditEmail", this);
    AddActionListener<&Self::OnResendCode>("ResendCode", this);
    AddActionListener<&Self::OnLogout>("LogoutClicked", this);
    _email = _account->GetLinkedEmail();
    SetupUIForState(IsLoggedIn() ? VantorLoginUiState::Invalid : VantorLoginUiState::LinkAccount);
}

void VantorLoginDataProvider::OnDispose() {
    _eventHandlerRegistry->Unsubscribe(VantorLoginUris::AutoVerify);
    _account->AbandonStep();
    UIDataProvider::OnDispose();
}

void VantorLoginDataProvider::SetupUIForState(VantorLoginUiState state, bool hasError) {
    _hasError->SetValue(hasError);
    // _email may be empty, because the link in the mail opens these pages, too. Or it may be another address,
    // which the player was typing when an earlier login succeeded.
    if (state == VantorLoginUiState::VerifyEmail) _email = _account->GetCachedEmailId();
    if (state == VantorLoginUiState::Acknowledgement) _email = _account->GetLinkedEmail();
    _emailInput->SetValue(_email);
    if (state == VantorLoginUiState::VerifyEmail) {
        SetCode("");
        _codeResendSuccess->SetValue(false);
    } else if (state == VantorLoginUiState::LinkAccount) {
        _canSubmitEmail->SetValue(!StringExtensions::IsNullOrWhiteSpace(_email));
    }
    _currentStep->SetValue(static_cast<int32_t>(state));
    _loginState->SetValue(state);
}

// Shows the waiting sign, and hides the texts that would overlap it.
void VantorLoginDataProvider::StartWaiting() {
    _hasError->SetValue(false);
    _codeResendSuccess->SetValue(false);
    _isWaiting->SetValue(true);
}

const std::string* VantorLoginDataProvider::TextOf(ActionParams params) {
    const std::string* text = params.Get<std::string>(0);
    if (!text) TallowLog::Error(LogCategory::Ui, "VantorLoginDataProvider : Expected string argument.");
    return text;
}

// ---- The address

void VantorLoginDataProvider::OnEmailInputChanged(ActionParams params) {
    // Ignore what the player types while a reply opens the next page, because that page shows _email, too.
    if (_loginState->Get() != VantorLoginUiState::LinkAccount) return _emailInput->SetValue(_email);
    if (const std::string* text = TextOf(params)) {
        _email = Larkhill::StringUtils::Trim(*text);
        // Phone keyboards begin with a capital letter, which IsValidEmail would refuse.
        std::ranges::transform(_email, _email.begin(),
                               [](char c) { return c >= 'A' && c <= 'Z' ? c + ' ' : c; });
    }
    _canSubmitEmail->SetValue(IsValidEmail(_email));
}

void VantorLoginDataProvider::OnConfirmEmail() {
    if (_isWaiting->AsBool() || TryCloseScreenIfLoggedIn()) return;
    if (!IsValidEmail(_email)) return SetupUIForState(VantorLoginUiState::LinkAccount, true);
    StartWaiting();
    const auto [language, country] =
        TallowLocalizationUtil::GetLocaleAndCountryForVantorLogin(_localizationManager->CurrentLanguage());
    _account->RegisterWithEmail(_email, DateOfBirth(), language, country);
    const size_t domainStart = _email.find('@') + 1;
    _domainName = _email.substr(domainStart, _email.find('@', domainStart) - domainStart);
    TrackEvent("email entered");
}

OptionalText VantorLoginDataProvider::DateOfBirth() const {
    const std::optional<DateTime> birthday = _ageCompliance->GetBirthday();
    return birthday ? OptionalText(Brindle::DateTimeExtension::ToIsoDate(*birthday)) : OptionalText();
}

// ---- The code

void VantorLoginDataProvider::SetCode(const std::string& code) {
    _code = code;
    _codeInput->SetValue(code);
    _canSubmitCode->SetValue(CanSubmitCode(code));
}

void VantorLoginDataProvider::OnCodeInputChanged(ActionParams params) {
    if (const std::string* text = TextOf(params)) SetCode(*text);
}

bool VantorLoginDataProvider::IsValidCode(const std::string& code) const {
    if (!CanSubmitCode(code)) return false;
    if (!_namedValueService->BoolValue(NamedBools::VantorPRVerificationCodeNumericOnlyCheck)) return true;
    int32_t number = 0;
    const auto [end, failure] = std::from_chars(code.data(), code.data() + code.size(), number);
    return failure == std::errc() && end == code.data() + code.size();
}

// Logs in with the code that the player has entered. Does nothing while a request is in progress, because the
// player may press Enter twice.
void VantorLoginDataProvider::OnConfirmCode() {
    if (_isWaiting->AsBool() || TryCloseScreenIfLoggedIn()) return;
    if (!CanSubmitCode(_code)) return;  // Enter was pressed before the code was complete
    if (!IsValidCode(_code)) return SetupUIForState(VantorLoginUiState::VerifyEmail, true);
    StartWaiting();
    _account->LoginEmailWithCode(_code);
    TrackEvent("code verified");
}

void VantorLoginDataProvider::OnResendCode() {
    if (_isWaiting->AsBool()) return;
    StartWaiting();
    const int32_t seconds =
        _namedValueService->IntValue(NamedInts::VantorPRVerificationCodeResendTimeoutSeconds);
    if (seconds >= 1) {
        _timerManager->AddTimer(_serverClock->Now() + TimeSpan::FromSeconds(seconds),
                                {this, [this] {
                                     _canResendCode->SetValue(true);
                                     _codeResendSuccess->SetValue(false);
                                 }});
    }
    _canResendCode->SetValue(false);
    _account->ResendCode();
}

void VantorLoginDataProvider::HandleDeeplinkEvent(const std::string& eventName, const std::string& code,
                                                  Larkhill::Callback<bool> onComplete) {
    const bool isKnown = eventName == VantorLoginUris::AutoVerify;
    if (!isKnown)
        TallowLog::Error(LogCategory::Deeplink, "VantorLoginDataProvider: Unknown deeplink event " +
                                                    eventName + ", expected AutoVerify");
    if (!isKnown || IsLoggedIn() || StringExtensions::IsNullOrWhiteSpace(_account->GetCachedEmailId()) ||
        !CanSubmitCode(code)) {
        onComplete(false);
        return CloseScreen();
    }
    SetupUIForState(VantorLoginUiState::VerifyEmail);
    SetCode(code);
    // While an error dialog is open, _isWaiting is still true, and OnConfirmCode would do nothing.
    _isWaiting->SetValue(false);
    OnConfirmCode();
    onComplete(true);
}

// ---- Replies, log-out and closing the screen

void VantorLoginDataProvider::OnLoginStateChange(VantorAccountLoginState reply) {
    using State = VantorLoginUiState;
    _isWaiting->SetValue(false);
    switch (reply) {
        case VantorAccountLoginState::RegisterEmailError:
            ShowFailure("Failed to login to Vantor Progressive: ", reply, State::LinkAccount);
            return _hasError->SetValue(true);
        case VantorAccountLoginState::RegistrationSuccessful:
            return SetupUIForState(State::VerifyEmail);
        case VantorAccountLoginState::VerifyEmailError:
            return ShowFailure("Failed to verify Vantor Progressive account: ", reply, State::VerifyEmail);
        case VantorAccountLoginState::ResendCodeSuccessful:
            SetupUIForState(State::VerifyEmail);
            return _codeResendSuccess->SetValue(true);
        case VantorAccountLoginState::ResendCodeError:
            return ShowFailure("Failed to resend code for Vantor Progressive login: ", reply,
                               State::VerifyEmail);
        case VantorAccountLoginState::VerifyEmailSuccessful:
            SetupUIForState(State::Acknowledgement);
            if (!IsLoggedIn())
                TallowLog::Error(LogCategory::Kestrel,
                                 "Email verification was successful but authenticator state has not updated");
            return TrackEvent("profile completed");
    }
}

void VantorLoginDataProvider::ShowFailure(const char* logPrefix, VantorAccountLoginState reply,
                                          VantorLoginUiState state) {
    TallowLog::Error(LogCategory::Kestrel, logPrefix + Larkhill::EnumUtil::ToString(reply));
    if (!IsLoggedIn()) SetupUIForState(state);  // the link in the mail may have logged the player in
    TrackEvent("error", "invalid_credentials");
}

void VantorLoginDataProvider::OnLinkClicked(ActionParams params) {
    if (const std::string* link = params.Get<std::string>(0))
        _hyperlinkTelemetry->LogOpenHyperlink(*link, "engagement", "", "");
}

void VantorLoginDataProvider::OnClose() {
    if (!IsLoggedIn()) TrackEvent("canceled");
    CloseScreen();
}

void VantorLoginDataProvider::OnLogout() {
    if (IsLoggedIn()) _account->Logout();
    CloseScreen();
}

bool VantorLoginDataProvider::TryCloseScreenIfLoggedIn() {
    if (IsLoggedIn()) CloseScreen();
    return IsLoggedIn();
}

}  // namespace Tallow
