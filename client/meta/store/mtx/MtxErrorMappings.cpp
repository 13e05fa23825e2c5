#include "client/meta/store/mtx/MtxErrorMappings.h"

#include "client/diagnostics/errors/KestrelError.h"

namespace Tallow::MtxErrorMappings {

namespace {

using enum KestrelBridge_MTXError::Code;
using enum MtxPurchaseStatus;

constexpr std::string_view kNoRemark;
constexpr std::string_view kNeverHere = "This error should never be encountered : ";
constexpr std::string_view kServersJob =
    "This error should never be encountered as receipt validation is done on server : ";

constexpr ClientErrorMapping Shown(ClientErrorCode code, bool isTracked = false) {
    return {.ErrorCode = code, .ShouldDisplayError = true, .ShouldTrackTelemetry = isTracked};
}

constexpr ClientErrorMapping kSilent;
constexpr ClientErrorMapping kGeneric = Shown(ClientErrorCode::KestrelMtxGenericIgnoreError);
constexpr ClientErrorMapping kGenericTracked = Shown(ClientErrorCode::KestrelMtxGenericIgnoreError, true);
constexpr ClientErrorMapping kReboot = Shown(ClientErrorCode::KestrelMtxSuggestRebootError);
constexpr ClientErrorMapping kContactSupport =
    Shown(ClientErrorCode::KestrelMtxSuggestRebootAndContactSupportError);
constexpr ClientErrorMapping kWaitForApproval =
    Shown(ClientErrorCode::KestrelMtxWaitForParentalApprovalError);
constexpr ClientErrorMapping kUpdatePlayGames = Shown(ClientErrorCode::KestrelMtxUpdatePlayGamesError);

constexpr std::string_view kDisconnect = "disconnect", kDesync = "desync";

// clang-format off
constexpr Row kRows[] = {
    {BILLING_NOT_AVAILABLE,              ErrorNotCharged,       kNoRemark,   kUpdatePlayGames, kDisconnect},
    {ITEM_ALREADY_OWNED,                 Error,                 kNoRemark,   kGeneric,         kDesync},
    {ITEM_NOT_OWNED,                     Error,                 kNoRemark,   kSilent,          kDesync},
    {USER_CANCELED,                      UserCancelled,         kNoRemark,   kSilent,          kDisconnect},
    {VERIFICATION_ERROR,                 Error,                 kNoRemark,   kContactSupport,  kDesync},
    {GET_NONCE_ERROR,                    Error,                 kNoRemark,   kContactSupport,  kConnectionFailure},
    {NON_CRITICAL_INTERRUPTION,          Error,                 kNoRemark,   kGeneric,         kConnectionFailure},
    {INTERNAL_STATE,                     Error,                 kNeverHere,  kGenericTracked,  kConnectionFailure},
    {TRANSACTION_PENDING,                TransactionIncomplete, kNoRemark,   kGeneric,         kDesync},
    {TRANSACTION_NOT_RESUMABLE,          Invalid,               kNoRemark,   kGenericTracked,  kDisconnect},
    {UNRECOGNIZED_TRANSACTION_ID,        Invalid,               kNoRemark,   kSilent,          kDesync},
    {INVALID_TRANSACTION_STATE,          Error,                 kNeverHere,  kGenericTracked,  kDesync},
    {UNABLE_TO_CONSTRUCT_REQUEST,        Error,                 kNoRemark,   kGenericTracked,  kDisconnect},
    {PLATFORM_ERROR,                     Error,                 kNoRemark,   kGeneric,         kDisconnect},
    {INVALID_SERVER_RESPONSE,            Error,                 kNeverHere,  kGenericTracked,  kConnectionFailure},
    {GETTING_PREPURCHASE_INFO,           ErrorNotCharged,       kNoRemark,   kGeneric,         kDesync},
    {ITEM_UNAVAILABLE,                   Invalid,               kNoRemark,   kGenericTracked,  kDesync},
    {INVALID_SKU,                        Invalid,               kNoRemark,   kGenericTracked,  kDesync},
    {TRANSACTION_DEFERRED,               Error,                 kNoRemark,   kWaitForApproval, kDisconnect},
    {TRANSACTION_SUPERSEDED,             Error,                 kNoRemark,   kSilent,          kDisconnect},
    {EMPTY_CORVANE_CATALOG,              Error,                 kNoRemark,   kReboot,          kConnectionFailure},
    {EMPTY_BILLING_CATALOG,              Error,                 kNoRemark,   kReboot,          kConnectionFailure},
    {RECEIPT_NOT_PRESENT,                Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_CONTAINER_INVALID,          Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_CONTAINER_NOT_SIGNED,       Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_CONTAINER_NO_DATA,          Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_CERTIFICATE_INVALID,        Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_SIGNATURE_INVALID,          Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_PAYLOAD_INVALID,            Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_PAYLOAD_ATTR_INVALID,       Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_PAYLOAD_ATTR_TYPE_INVALID,  Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_PAYLOAD_ATTR_VER_INVALID,   Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_PAYLOAD_ATTR_VAL_INVALID,   Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_PAYLOAD_NOT_COMPLETE,       Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_BUNDLE_ID_ERROR,            Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_BUNDLE_VER_ERROR,           Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {RECEIPT_HASH_ERROR,                 Error,                 kServersJob, kGenericTracked,  kConnectionFailure},
    {ITEM_TYPE_NOT_MATCH,                Error,                 kNeverHere,  kGenericTracked,  kDesync},
};
// clang-format on

}  // namespace

Row RowOf(const IKestrelError& error) {
    const auto code = static_cast<KestrelBridge_MTXError::Code>(error.GetCode());
    for (const Row& row : kRows)
        if (row.Code == code) return row;
    return {code, Error, "CompleteTransactionWithError DefaultCase ", kSilent, "crash"};
}

ClientErrorMapping GetClientErrorMappingForErrorCode(const IKestrelError& error) {
    const bool isOurs = !error.IsNull() && error.GetDomain() == KestrelBridge_MTXError::ERROR_DOMAIN;
    return isOurs ? RowOf(error).Mapping : kSilent;
}

}  // namespace Tallow::MtxErrorMappings
