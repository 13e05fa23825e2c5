#include "client/debug/cheats/meta/owned/MockPurchases.h"

#include <algorithm>

#include "client/diagnostics/errors/KestrelError.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/meta/store/mtx/KestrelPurchaseService.h"
#include "client/meta/store/mtx/MtxErrorMappings.h"

namespace Tallow {

namespace {

KestrelErrorRef MockError(int32_t code) {
    return std::make_shared<KestrelError>(static_cast<KestrelErrorCode>(code), "", false,
                                          KestrelBridge_MTXError::ERROR_DOMAIN);
}

KestrelErrorRef MockSuccess() {
    return std::make_shared<KestrelError>(KestrelErrorCode::NOT_A_ERROR, "None", true,
                                          KestrelBridge_MTXError::ERROR_DOMAIN);
}

bool IsAmong(const auto& codes, int32_t code) {
    return std::ranges::count(codes, static_cast<KestrelBridge_MTXError::Code>(code)) > 0;
}

}  // namespace

INJECT_FIELDS(CheatMtxServiceWrapper, Larkhill::Object, _routineCreator)

KestrelErrorRef CheatMtxServiceWrapper::PurchaseItem(const std::string& itemSku,
                                                     MtxTransactionCallback unverifiedReceipt,
                                                     MtxTransactionCallback purchaseComplete) {
    using namespace PurchaseItemErrorUtility;
    if (_itemSku) return MockError(static_cast<int32_t>(TRANSACTION_PENDING));
    if (!_mtxErrorCode)
        return KestrelMtxServiceWrapper::PurchaseItem(itemSku, unverifiedReceipt, purchaseComplete);

    const int32_t code = *_mtxErrorCode;
    const bool failsAtGrant = IsAmong(ItemGrantedErrorCodes, code);
    if (failsAtGrant || IsAmong(PurchaseCompleteErrorCodes, code)) {
        _itemSku = itemSku;
        AnswerLater(purchaseComplete, failsAtGrant ? MockSuccess() : MockError(code));
        return MockSuccess();
    }
    _mtxErrorCode.reset();
    return IsAmong(ReturnErrorCodes, code) ? MockError(code) : MockSuccess();
}

KestrelErrorRef CheatMtxServiceWrapper::GrantItem(const std::string& transactionId,
                                                  KestrelBridge_MTXCatalogItem::Type itemType,
                                                  MtxTransactionCallback onItemGranted) {
    // Only a real transaction has an id.
    if (!transactionId.empty())
        return KestrelMtxServiceWrapper::GrantItem(transactionId, itemType, onItemGranted);
    AnswerLater(onItemGranted, MockError(*_mtxErrorCode));
    return MockSuccess();
}

// Calls `callback` with `error` after a second. If `error` is a failure, ends the mock purchase before the
// call.
void CheatMtxServiceWrapper::AnswerLater(MtxTransactionCallback callback, KestrelErrorRef error) {
    constexpr float kAnswerSeconds = 1;
    const MtxTransactionRef transaction =
        std::make_shared<KestrelMtxFailedTransactionWrapper>(_itemSku.value_or(""), error);
    const auto answer = [this, callback, transaction] {
        if (!transaction->GetError()->IsNull()) {
            _mtxErrorCode.reset();
            _itemSku.reset();
        }
        callback(transaction);
    };
    _routineCreator->DelayAction({this, answer}, kAnswerSeconds);
}

INJECT_FIELDS(TransactionCheatController, TransactionController, _cheatKestrelMtxWrapper, _routineCreator)

void TransactionCheatController::KestrelMtxItemPurchased(MtxPurchaseStatus status,
                                                         const MtxTransactionRef& transaction) {
    // Only a real purchase can be left pending. A mock purchase (IsErrorSet) has no transaction in the SDK.
    if (_cheatKestrelMtxWrapper->IsErrorSet() || !std::exchange(_shouldFailPurchase, false))
        return TransactionController::KestrelMtxItemPurchased(status, transaction);
    if (transaction && !transaction->GetTransactionId().empty())
        _kestrelPurchaseService->FinalizeTransaction(transaction->GetTransactionId());
    if (status == MtxPurchaseStatus::Success)
        InvokePurchaseFailure(PurchaseFailed::None);
    else
        HandleMtxPurchaseFailure(status, transaction);
}

void TransactionCheatController::ValidateAndRecordTransaction(const MtxTransactionRef& transaction) {
    constexpr float kValidationSeconds = 0.5f;
    // Only a real transaction has an id, so check the id. Don't check IsErrorSet instead: the developer may
    // already have chosen an error for the next purchase.
    if (!transaction->GetTransactionId().empty())
        return TransactionController::ValidateAndRecordTransaction(transaction);
    // GrantItem always fails for a mock purchase, so it gets a callback only for the failure.
    const auto fail = [this](MtxPurchaseStatus status, const MtxTransactionRef& failed) {
        HandleMtxPurchaseFailure(status, failed);
    };
    const auto grant = [this, transaction, fail] {
        _kestrelPurchaseService->GrantItem(transaction->GetTransactionId(), {}, fail);
    };
    _routineCreator->DelayAction({this, grant}, kValidationSeconds);
}

}  // namespace Tallow
