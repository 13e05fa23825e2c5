#pragma once

#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/meta/store/api/TransactionSource.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"
#include "client/meta/store/mtx/MtxErrorMappings.h"

namespace Tallow {

class IErrorRouter;

// Decides what the player sees of a failed purchase for real money, and what becomes of its payment.
class MtxErrorHandler final : public Larkhill::Object, public IIgnorableObject {
    INJECTABLE();

  public:
    // Shows the player the error of a failed purchase, and calls back when the player has dismissed the
    // dialog. If the error is of a kind that is not shown, calls back at once. Never calls back after a
    // success.
    void HandlePurchaseError(MtxPurchaseStatus purchaseStatus, const IKestrelMtxTransaction& transaction,
                             bool isPaid, Larkhill::Callback<PurchaseFailed> onErrorHandled);
    void Ignore(const TallowError& error) override;

    // True if the server will never grant the purchase, so that the payment has to be given up.
    static bool ShouldConsumeTransactionAfterError(const TallowError& error);

  private:
    IErrorRouter* _errorRouter = nullptr;
    Larkhill::Callback<PurchaseFailed> _errorHandledCallback;
};

}  // namespace Tallow
