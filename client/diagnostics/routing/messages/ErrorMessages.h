#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace Tallow {

class TallowError;

// The buttons that a dialog offers.
enum class DisplayedErrorAction : int32_t { None = 0, Restart = 1, Retry = 2, Ignore = 4, Quit = 8 };

constexpr DisplayedErrorAction operator|(DisplayedErrorAction a, DisplayedErrorAction b) {
    return static_cast<DisplayedErrorAction>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

// The localization keys of a dialog's title and message.
struct ErrorMessageInfo {
    // A placeholder in the text. It is replaced by the downloaded value, or else by the default.
    struct VolatileValue {
        std::string_view Token, Default;
    };

    std::string_view TitleId, MessageId;
    std::span<const VolatileValue> VolatileValues = {};
};

namespace ErrorMessages {

// Returns the message that suits the error best in a dialog with these buttons. The table is in
// ErrorMessages.cpp.
const ErrorMessageInfo& GetMessageInfo(const TallowError& error, DisplayedErrorAction actions);

inline constexpr ErrorMessageInfo::VolatileValue kServerDownValues[] = {
    {"ERROR_SERVER_DOWN_MESSAGE_URL", "https://forum.grovesiege.example"},
    {"ERROR_SERVER_DOWN_MESSAGE_ANCHOR", "Grove Siege Forum"},
};

inline constexpr ErrorMessageInfo ClientOutOfDateMessage{"CLIENT_OUT_OF_DATE_TITLE",
                                                         "CLIENT_OUT_OF_DATE_MESSAGE"};
inline constexpr ErrorMessageInfo InsufficientStorageSpaceMessage{"INSUFFICIENT_STORAGE_ERROR_HEADER",
                                                                  "INSUFFICIENT_STORAGE_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo ConfigOutOfDateMessage{"CONFIG_OUT_OF_DATE_ERROR_HEADER",
                                                         "CONFIG_OUT_OF_DATE_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo ServerErrorMessage{"ERROR_SERVER_HEADER", "ERROR_SERVER_MESSAGE"};
inline constexpr ErrorMessageInfo SessionInvalidErrorMessage{"ERROR_SERVER_INVALID_SESSION_HEADER",
                                                             "ERROR_SERVER_INVALID_SESSION"};
inline constexpr ErrorMessageInfo CrossDeviceLoginErrorMessage{"ERROR_SERVER_CROSS_DEVICE_LOGIN_HEADER",
                                                               "ERROR_SERVER_CROSS_DEVICE_LOGIN_MSG"};
inline constexpr ErrorMessageInfo UnrecoverableServerErrorMessage{"ERROR_SERVER_HEADER",
                                                                  "ERROR_SERVER_UNRECOVERABLE_MESSAGE"};
inline constexpr ErrorMessageInfo UnableToConnectMessage{"ERROR_UNABLE_TO_CONNECT_HEADER",
                                                         "ERROR_UNABLE_TO_CONNECT_MESSAGE"};
inline constexpr ErrorMessageInfo GoogleLoginFailedMessage{"ERROR_GOOGLE_LOGIN_FAILED_HEADER",
                                                           "ERROR_GOOGLE_LOGIN_FAILED_MESSAGE"};
inline constexpr ErrorMessageInfo NetworkErrorMessage{"ERROR_NETWORK_HEADER", "ERROR_NETWORK_MESSAGE"};
inline constexpr ErrorMessageInfo RetryableGameErrorMessage{"ERROR_GAME_RETRYABLE_HEADER",
                                                            "ERROR_GAME_RETRYABLE_MESSAGE"};
inline constexpr ErrorMessageInfo GameErrorMessage{"ERROR_GAME_HEADER", "ERROR_GAME_MESSAGE"};
inline constexpr ErrorMessageInfo ServerDownMessage{"ERROR_SERVER_DOWN_HEADER", "ERROR_SERVER_DOWN_MESSAGE",
                                                    kServerDownValues};
inline constexpr ErrorMessageInfo MarketplaceOutageMessage{"ERROR_MARKETPLACE_OUTAGE_HEADER",
                                                           "ERROR_MARKETPLACE_OUTAGE_MESSAGE"};
inline constexpr ErrorMessageInfo VantorAccountRegisterEmailErrorMessage{
    "ERROR_VANTORPR_REGISTRATION_HEADER", "ERROR_VANTORPR_EMAIL_REGISTRATION_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo VantorAccountVerifyEmailErrorMessage{
    "ERROR_VANTORPR_REGISTRATION_HEADER", "ERROR_VANTORPR_EMAIL_VERIFICATION_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo AppleSignInErrorMessage{"ERROR_APPLE_SIGNIN_HEADER",
                                                          "ERROR_APPLE_SIGNIN_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo MtxPurchaseErrorMessage{"GENERIC_PURCHASE_FAILURE",
                                                          "GENERIC_PURCHASE_FAILURE_MSG"};
inline constexpr ErrorMessageInfo IgnorablePurchaseFailureErrorMessage{
    "GENERIC_PURCHASE_FAILURE_IGNORE_HEADER", "GENERIC_PURCHASE_FAILURE_IGNORE_MESSAGE"};
inline constexpr ErrorMessageInfo IgnorablePurchaseFailureContactSupportMessage{
    "GENERIC_PURCHASE_FAILURE_IGNORE_HEADER", "GENERIC_PURCHASE_FAILURE_IGNORE_CONTACT_SUPPORT"};
inline constexpr ErrorMessageInfo IgnorablePurchaseFailureSuggestRebootMessage{
    "GENERIC_PURCHASE_FAILURE_IGNORE_HEADER", "GENERIC_PURCHASE_FAILURE_SUGGEST_REBOOT"};
inline constexpr ErrorMessageInfo IgnorablePurchaseFailureRebootContactSupportMessage{
    "GENERIC_PURCHASE_FAILURE_IGNORE_HEADER", "GENERIC_PURCHASE_FAILURE_REBOOT_CONTACT_SUPPORT"};
inline constexpr ErrorMessageInfo IgnorablePurchaseFailureCheckPlayGamesApp{
    "GENERIC_PURCHASE_FAILURE_IGNORE_HEADER", "GENERIC_PURCHASE_FAILURE_ANDROID_CHECK_PLAYGAMES"};
inline constexpr ErrorMessageInfo IgnorablePurchaseFailureCheckPurchaseSettings{
    "GENERIC_PURCHASE_FAILURE_IGNORE_HEADER", "GENERIC_PURCHASE_FAILURE_IOS_CHECK_SETTINGS"};
inline constexpr ErrorMessageInfo IgnorablePurchasePendingParentalApproval{
    "GENERIC_PURCHASE_SUCCESS", "GENERIC_PURCHASE_FAILURE_PENDING_PARENTAL_APPROVAL"};
inline constexpr ErrorMessageInfo PurchaseLimitReachedErrorMessage{
    "GENERIC_PURCHASE_LIMIT_REACHED_ERROR_HEADER", "GENERIC_PURCHASE_LIMIT_REACHED_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo StoreNotAvailableErrorMessage{"GENERIC_STORE_NOT_AVAILABLE_HEADER",
                                                                "GENERIC_STORE_NOT_AVAILABLE_MESSAGE"};
inline constexpr ErrorMessageInfo GenericTryAgainLaterMessage{"ERROR_GAME_HEADER",
                                                              "GENERIC_ERROR_TRY_AGAIN_LATER"};
inline constexpr ErrorMessageInfo GenericIgnorableMessage{"ERROR_GAME_HEADER",
                                                          "ERROR_GENERIC_NONFATAL_MESSAGE"};
inline constexpr ErrorMessageInfo ClubsJoinFailedMessage{"ERROR_GAME_HEADER", "CLUBS_ERROR_JOIN_FAILED"};
inline constexpr ErrorMessageInfo ClubsClubEditFailedMessage{"ERROR_GAME_HEADER", "CLUBS_EDIT_ERROR_MESSAGE"};
inline constexpr ErrorMessageInfo ClubsInappropriateNameMessage{"ERROR_GAME_HEADER",
                                                                "CLUBS_CREATE_ERROR_INAPPROPRIATE_NAME"};
inline constexpr ErrorMessageInfo ClubsInappropriateDescriptionMessage{
    "ERROR_GAME_HEADER", "CLUBS_CREATE_ERROR_INAPPROPRIATE_DESCRIPTION"};
inline constexpr ErrorMessageInfo CheckGameCenterSettingsErrorMessage{"CHECK_GAME_CENTER_SETTINGS_HEADER",
                                                                      "CHECK_GAME_CENTER_SETTINGS_MSG"};
inline constexpr ErrorMessageInfo IdentityServiceOutageErrorMessage{"ERROR_GENERIC_NETWORK",
                                                                    "ERROR_SERVICE_UNAVAILABLE_MESSAGE"};
inline constexpr ErrorMessageInfo DudiVevedorMtxPurchaseExpiredMessage{
    "ERROR_DUDIVEVEDOR_MTX_EXPIRED_HEADER", "ERROR_DUDIVEVEDOR_MTX_EXPIRED_MESSAGE"};
inline constexpr ErrorMessageInfo WatchAdErrorMessage{"GENERIC_NO_ADS_AVAILABLE", "GENERIC_RETURN_LATER"};
inline constexpr ErrorMessageInfo ToSReportingFailedMessage{"GENERIC_ERROR", "ERROR_TOS_REPORTING_FAILED"};

}  // namespace ErrorMessages

}  // namespace Tallow
