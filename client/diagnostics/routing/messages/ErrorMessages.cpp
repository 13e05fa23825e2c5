#include "client/diagnostics/routing/messages/ErrorMessages.h"

#include <algorithm>

#include "ApiError.proto.h"
#include "client/diagnostics/errors/TallowError.h"

namespace Tallow::ErrorMessages {

namespace {

struct ErrorKey {
    ErrorKey(ErrorDomain domain, int64_t code) : domain(domain), code(code) {}
    ErrorKey(ClientErrorCode code) : ErrorKey(ErrorDomain::TallowClient, static_cast<int64_t>(code)) {}
    ErrorKey(AssetDownloadResult code) : ErrorKey(ErrorDomain::AssetDownload, static_cast<int64_t>(code)) {}
    ErrorKey(grovenova::ApiErrorCode code) : ErrorKey(ErrorDomain::ServerApi, code) {}

    ErrorDomain domain;
    int64_t code;
};

struct ErrorSet {
    std::vector<ErrorKey> keys;
    std::optional<ErrorDomain> domain;

    bool Contains(const TallowError& error) const {
        const auto isIt = [&](const ErrorKey& key) { return error.IsCode(key.domain, key.code); };
        return (keys.empty() || std::ranges::any_of(keys, isIt)) && (!domain || error.IsDomain(*domain));
    }
};

ErrorSet ForErrors(std::initializer_list<ErrorKey> keys) { return {keys, {}}; }
ErrorSet ForDomain(ErrorDomain domain) { return {{}, domain}; }

struct MappingEntry {
    ErrorSet errors;
    // The row fits only dialogs with this button. None: only dialogs without buttons. nullopt: all dialogs.
    std::optional<DisplayedErrorAction> action;
    const ErrorMessageInfo* messageInfo;

    bool Matches(const TallowError& error, DisplayedErrorAction actions) const {
        if (!errors.Contains(error)) return false;
        if (!action) return true;
        return action == DisplayedErrorAction::None ? actions == action : (actions | *action) == actions;
    }

    // A row for certain codes has a higher priority than a row for a domain. Of two rows for codes, or two
    // for domains, the one with an `action` has the higher priority.
    int Priority() const {
        if (!errors.keys.empty()) return action ? 4 : 3;
        if (errors.domain) return action ? 2 : 1;
        return 0;
    }
};

// Of the rows that match an error, the first one with the highest priority is used.
const std::vector<MappingEntry>& MessageInfoMapping() {
    using enum ClientErrorCode;
    using Action = DisplayedErrorAction;
    constexpr std::nullopt_t kAnyButtons = std::nullopt;
    static const ErrorSet kAnyError;
    static const std::vector<MappingEntry> mapping = {
        {ForErrors({ClientOutOfDate, grovenova::ClientUpdateRequired}), kAnyButtons, &ClientOutOfDateMessage},
        {ForDomain(ErrorDomain::ServerApi), Action::None, &UnrecoverableServerErrorMessage},
        {ForDomain(ErrorDomain::ServerApi), kAnyButtons, &ServerErrorMessage},
        {ForErrors({grovenova::SessionExpired}), Action::Restart, &SessionInvalidErrorMessage},
        {ForErrors({grovenova::MultipleLoginsDetected}), Action::Restart, &CrossDeviceLoginErrorMessage},
        {ForDomain(ErrorDomain::Http), Action::Retry, &NetworkErrorMessage},
        {ForErrors({AssetDownloadResult::CANCELED, AssetDownloadResult::FAILURE_HANG, LagoonServiceError,
                    NetworkBusy, NetworkUnknown}),
         Action::Retry, &NetworkErrorMessage},
        {ForErrors({HttpKitException, NoNetworkConnection, PersonaServiceUnreachable, PersonaServiceTimedOut,
                    FacebookLoginFailed, FacebookLoginCancelled, GameCenterLoginFailed,
                    GameCenterLoginCancelled, RequestTimedOut, RequestAborted, AgeVerificationFailed,
                    AppleSignInCancelled, AssetDownloadResult::FailureNetwork}),
         kAnyButtons, &UnableToConnectMessage},
        {ForErrors({KestrelAuthTokenNotFound}), kAnyButtons, &SessionInvalidErrorMessage},
        {ForErrors({CorvaneEnvironmentNotReady}), Action::Retry, &RetryableGameErrorMessage},
        {ForErrors({GoogleLoginFailed, GoogleLoginCancelled}), Action::Retry, &GoogleLoginFailedMessage},
        // The server runs on the player's device, and answers with 507 if the device's disk is full.
        {ForErrors({InsufficientStorageSpace, {ErrorDomain::Http, 507}}), kAnyButtons,
         &InsufficientStorageSpaceMessage},
        {ForErrors({ConfigOutOfDate, GameDataVersionOutOfDate}), kAnyButtons, &ConfigOutOfDateMessage},
        {ForErrors({StoreNotAvailable}), kAnyButtons, &StoreNotAvailableErrorMessage},
        {ForErrors({{ErrorDomain::Http, 503}}), kAnyButtons, &ServerDownMessage},
        {ForErrors({AdRequestFailed}), Action::Ignore, &WatchAdErrorMessage},
        {ForErrors({AdRequestRejected}), Action::Ignore, &WatchAdErrorMessage},
        {ForErrors({AdRequestFailedNoActionsToExecute}), Action::Ignore, &WatchAdErrorMessage},
        {ForErrors({ToSReportingFailed}), Action::Ignore, &ToSReportingFailedMessage},
        {ForErrors({VantorAccountRegisterEmailError}), kAnyButtons, &VantorAccountRegisterEmailErrorMessage},
        {ForErrors({VantorAccountVerifyEmailError}), kAnyButtons, &VantorAccountVerifyEmailErrorMessage},
        {ForErrors({AppleSignInFailed}), kAnyButtons, &AppleSignInErrorMessage},
        {ForErrors({KestrelMtxGenericIgnoreError}), Action::Ignore, &IgnorablePurchaseFailureErrorMessage},
        {ForErrors({KestrelMtxSuggestRebootError}), Action::Ignore,
         &IgnorablePurchaseFailureSuggestRebootMessage},
        {ForErrors({KestrelMtxSuggestRebootAndContactSupportError}), Action::Ignore,
         &IgnorablePurchaseFailureRebootContactSupportMessage},
        {ForErrors({KestrelMtxWaitForParentalApprovalError}), Action::Ignore,
         &IgnorablePurchasePendingParentalApproval},
        {ForErrors({KestrelMtxUpdatePlayGamesError}), Action::Ignore,
         &IgnorablePurchaseFailureCheckPlayGamesApp},
        {ForErrors({KestrelMtxApplePaymentAuthorizationError}), Action::Ignore,
         &IgnorablePurchaseFailureCheckPurchaseSettings},
        {ForErrors({GameCenterStateDisabled}), Action::Ignore, &CheckGameCenterSettingsErrorMessage},
        {ForErrors({DeeplinkFailure}), Action::Ignore, &GenericIgnorableMessage},
        {kAnyError, Action::Retry, &RetryableGameErrorMessage},
        {kAnyError, Action::Ignore, &GameErrorMessage},
        {ForErrors({LagoonServiceError}), Action::Ignore, &NetworkErrorMessage},
    };
    return mapping;
}

}  // namespace

const ErrorMessageInfo& GetMessageInfo(const TallowError& error, DisplayedErrorAction actions) {
    const MappingEntry* best = nullptr;
    for (const MappingEntry& entry : MessageInfoMapping())
        if (entry.Matches(error, actions) && (!best || entry.Priority() > best->Priority())) best = &entry;
    return best ? *best->messageInfo : GameErrorMessage;
}

}  // namespace Tallow::ErrorMessages
