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

// What the player sees of a failed purchase. Each of these dialogs can be dismissed.
struct ClientErrorMapping {
    ClientErrorCode ErrorCode = ClientErrorCode::KestrelMtxGenericSilentError;
    bool ShouldDisplayError = false;
    bool ShouldTrackTelemetry = false;  // it goes to the crash reports
};

// What each error of the SDK's purchase component means to the store.
namespace MtxErrorMappings {

inline constexpr std::string_view kConnectionFailure = "connection_failure";

struct Row {
    KestrelBridge_MTXError::Code Code;
    MtxPurchaseStatus Status;
    std::string_view LogRemark;  // the code follows it; empty for no line
    ClientErrorMapping Mapping;
    std::string_view TelemetryType;
};

Row RowOf(const IKestrelError& error);  // by its code alone; every number has one
ClientErrorMapping GetClientErrorMappingForErrorCode(const IKestrelError& error);  // other domains are silent

}  // namespace MtxErrorMappings

// At which step the component reports which errors: for whoever simulates them.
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
