#include "client/meta/store/mtx/MtxErrorHandler.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/store/api/StoreRefusal.h"

namespace Tallow {

INJECT_FIELDS(MtxErrorHandler, Larkhill::Object, _errorRouter)

void MtxErrorHandler::HandlePurchaseError(MtxPurchaseStatus purchaseStatus,
                                          const IKestrelMtxTransaction& transaction, bool isPaid,
                                          Larkhill::Callback<PurchaseFailed> onErrorHandled) {
    _errorHandledCallback = std::move(onErrorHandled);
    if (purchaseStatus == MtxPurchaseStatus::Success || purchaseStatus == MtxPurchaseStatus::Completed)
        return;

    const KestrelErrorRef nativeError = transaction.GetError();
    const ClientErrorMapping mapping = MtxErrorMappings::GetClientErrorMappingForErrorCode(*nativeError);
    TallowLog::Error(LogCategory::Mtx,
                     "MtxErrorHandler ShowError " + nativeError->ToString() +
                         " ShouldDisplayError: " + (mapping.ShouldDisplayError ? "True" : "False"));
    if (!mapping.ShouldDisplayError) return Ignore(TallowError::Ok);

    TallowError::ErrorBuilder error = TallowError::Builder(mapping.ErrorCode, nativeError->ToString());
    // Don't advise the player to buy again if the item will still arrive. ITEM_ALREADY_OWNED means that an
    // earlier purchase of the item is unfinished.
    using enum ClientErrorCode;
    using enum KestrelBridge_MTXError::Code;
    const auto code = static_cast<KestrelBridge_MTXError::Code>(nativeError->GetCode());
    const bool isUnfinished = isPaid || code == TRANSACTION_PENDING || code == ITEM_ALREADY_OWNED;
    const bool saysToBuyAgain = mapping.ErrorCode == KestrelMtxGenericIgnoreError ||
                                mapping.ErrorCode == KestrelMtxSuggestRebootError;
    if (isUnfinished && saysToBuyAgain) error.SetUserErrorMessageOverride("PURCHASE_UNFINISHED");
    if (!mapping.ShouldTrackTelemetry) error.SetFlag(TallowErrorFlags::DontSendToCrashReport);
    _errorRouter->OnError(error.SetIgnorableObject(*this));
}

void MtxErrorHandler::Ignore(const TallowError&) { _errorHandledCallback(PurchaseFailed::None); }

bool MtxErrorHandler::ShouldConsumeTransactionAfterError(const TallowError& error) {
    using enum StoreRefusal;
    constexpr int kUnauthorized = 401;  // the player has signed in elsewhere
    if (IsRefusal(error, {MtxReceiptValidationFailure}))
        return !error.IsInnerErrorOfType(ErrorDomain::Http, kUnauthorized);
    // Error 7 is not in this list, because it may mean "update the client".
    return IsRefusal(error,
                     {InvalidOffer, OfferExpired, OfferPurchaseLimitReached, InvalidInventoryServiceRequest});
}

}  // namespace Tallow
