#pragma once

#include <string_view>

#include "client/diagnostics/errors/ErrorCodes.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXError.h"

namespace Tallow {

class IKestrelError;

enum class MtxPurchaseStatus : int32_t {
    Unknown,
    Success,
    Error,
    ErrorNotCharged,
    UserCancelled,
    UnverifiedReceipt,
    VerificationFailed,
    TransactionIncomplete,
    AlreadyGranted,
    Invalid,
    Completed
};

// Defines how the client reports a failed purchase: the error's code, whether a dialog tells the player, and
// whether a crash report is sent. The player can dismiss each of these dialogs.
struct ClientErrorMapping {
    ClientErrorCode ErrorCode = ClientErrorCode::KestrelMtxGenericSilentError;
    bool ShouldDisplayError = false;
    bool ShouldTrackTelemetry = false;  // true: the error is sent to the crash reports
};

// Defines what each error of the SDK's purchase component means for the store.
namespace MtxErrorMappings {

inline constexpr std::string_view kConnectionFailure = "connection_failure";

struct Row {
    KestrelBridge_MTXError::Code Code;
    MtxPurchaseStatus Status;
    std::string_view LogRemark;  // an additional log line, which ends with the code; may be empty
    ClientErrorMapping Mapping;
    std::string_view TelemetryType;
};

Row RowOf(const IKestrelError& error);  // checks only the error's code; has a default row for unknown codes
// Returns how the client reports the error. An error that doesn't come from the SDK's purchase component is
// not shown to the player.
ClientErrorMapping GetClientErrorMappingForErrorCode(const IKestrelError& error);

}  // namespace MtxErrorMappings

// For code that simulates failed purchases: the errors that the purchase component can report at each step.
namespace PurchaseItemErrorUtility {
using enum KestrelBridge_MTXError::Code;
inline constexpr KestrelBridge_MTXError::Code
    ReturnErrorCodes[] = {BILLING_NOT_AVAILABLE, TRANSACTION_PENDING, GETTING_PREPURCHASE_INFO, INVALID_SKU,
                          PLATFORM_ERROR},
    PurchaseCompleteErrorCodes[] = {ITEM_ALREADY_OWNED, USER_CANCELED, VERIFICATION_ERROR, GET_NONCE_ERROR,
                                    ITEM_UNAVAILABLE},
    ItemGrantedErrorCodes[] = {UNABLE_TO_CONSTRUCT_REQUEST, ITEM_NOT_OWNED};
}  // namespace PurchaseItemErrorUtility

namespace ResumeTransactionErrorUtility {
using enum KestrelBridge_MTXError::Code;
inline constexpr KestrelBridge_MTXError::Code
    ReturnErrorCodes[] = {BILLING_NOT_AVAILABLE, TRANSACTION_PENDING, UNRECOGNIZED_TRANSACTION_ID,
                          TRANSACTION_NOT_RESUMABLE, PLATFORM_ERROR},
    PurchaseCompleteErrorCodes[] = {BILLING_NOT_AVAILABLE, VERIFICATION_ERROR, GET_NONCE_ERROR,
                                    TRANSACTION_PENDING},
    ItemGrantedErrorCodes[] = {UNABLE_TO_CONSTRUCT_REQUEST, ITEM_NOT_OWNED},
    FinalizeTransactionErrorCodes[] = {NON_CRITICAL_INTERRUPTION, TRANSACTION_SUPERSEDED};
}  // namespace ResumeTransactionErrorUtility

}  // namespace Tallow
