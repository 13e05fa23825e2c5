#include "client/meta/store/flow/TransactionController.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/resources/InventoryResourceUtils.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/flow/StoreTelemetryDispatcher.h"
#include "client/meta/store/mtx/MtxErrorHandler.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

INJECT_FIELDS(TransactionController, PostDataPropagationEventDispatcher, _storeApi, _mtxOfferApi,
              _kestrelPurchaseService, _mtxErrorHandler, _mtxDataManager, _storeTelemetryDispatcher,
              _inventoryDataSource)

bool TransactionController::CanPurchase(const StoreOfferInfo& offerInfo) {
    return offerInfo.Status() == OfferStatus::Available && offerInfo.HasPrice();
}

void TransactionController::ProcessTransaction(const StoreOfferInfoPtr& offerInfo, TransactionSource source) {
    if (!offerInfo || !CanPurchase(*offerInfo)) return InvokePurchaseFailure(PurchaseFailed::None);

    BeginPurchase(offerInfo);
    if (offerInfo->OfferCostType() == CostType::Energy) {
        TallowLog::Error(LogCategory::Store, "Invalid Price Type.");
        return InvokePurchaseFailure(PurchaseFailed::None);
    }
    if (offerInfo->OfferCostType() == CostType::Mtx) {
        _activeMtxTransactionSource = source;
        _kestrelPurchaseService->PurchaseItem(offerInfo->AttributeInfo().Sku,
                                              {this, &TransactionController::KestrelMtxItemPurchased});
    } else {
        StartStorePurchase(source);
    }
    OnPurchaseInProgress();
}

void TransactionController::ProcessPendingTransaction(const StoreOfferInfoPtr& offerInfo,
                                                      const IKestrelMtxTransaction& transaction) {
    BeginPurchase(offerInfo);
    _activeMtxTransactionSource = TransactionSource::PendingTransaction;
    _kestrelPurchaseService->ProcessPendingTransaction(
        transaction.GetTransactionId(), {this, &TransactionController::KestrelMtxItemPurchased},
        {this, &TransactionController::KestrelMtxItemPurchaseComplete});
}

void TransactionController::BeginPurchase(const StoreOfferInfoPtr& offerInfo) {
    _offerToBeRewarded = offerInfo;
    ++_purchaseNumber;
}

std::vector<InventoryResource> TransactionController::Payment() const {
    if (!_offerToBeRewarded || !_offerToBeRewarded->HasPrice()) return {};
    const auto resources = InventoryResourceUtils::ConvertToInventoryResources(*_offerToBeRewarded->Prices());
    return {resources.begin(), resources.end()};
}

void TransactionController::StartStorePurchase(TransactionSource source) {
    const std::string& alias = _offerToBeRewarded->OfferAlias();
    const PurchaseOptionalParams params{
        .TelemetryMsgId = StoreDataManagerUtils::GenerateTelemetryMessageId(alias, *_inventoryDataSource),
        .IgnorableObject = this,
        .Source = source,
    };
    const auto onAnswer = [this, offer = _offerToBeRewarded, number = _purchaseNumber](
                              const ::PurchaseRequest&, const TallowError& error) {
        if (!error.IsOk()) _storeTelemetryDispatcher->DispatchNonMtxErrors(*offer, error);
        if (number != _purchaseNumber) return;  // its flow was taken away, and another one waits now
        if (!error.IsRetryable()) Report(error.IsOk());
    };
    _storeApi->PurchaseOffer(alias, Payment(), params, onAnswer);
}

void TransactionController::KestrelMtxItemPurchased(MtxPurchaseStatus status,
                                                    const MtxTransactionRef& transaction) {
    if (status == MtxPurchaseStatus::Success)
        ValidateAndRecordTransaction(transaction);
    else
        HandleMtxPurchaseFailure(status, transaction);
}

void TransactionController::ValidateAndRecordTransaction(const MtxTransactionRef& transaction) {
    _activeMtxTransaction = transaction;
    _checkedPurchase = _purchaseNumber;
    StopListeningToReceiptCheck();
    Subscribe<&TransactionController::MtxPurchaseValidationSucceeded>(_mtxOfferApi->OnMtxOfferPurchase, this);
    Subscribe<&TransactionController::MtxPurchaseValidationFailed>(_mtxOfferApi->OnMtxOfferPurchaseFailed,
                                                                   this);

    const std::string alias = _offerToBeRewarded ? _offerToBeRewarded->OfferAlias() : "";
    _mtxOfferApi->PurchaseMtxOffer(
        alias, transaction, Payment(),
        StoreDataManagerUtils::GenerateTelemetryMessageId(alias, *_inventoryDataSource),
        _activeMtxTransactionSource);
}

void TransactionController::StopListeningToReceiptCheck() {
    Unsubscribe<&TransactionController::MtxPurchaseValidationSucceeded>(_mtxOfferApi->OnMtxOfferPurchase,
                                                                        this);
    Unsubscribe<&TransactionController::MtxPurchaseValidationFailed>(_mtxOfferApi->OnMtxOfferPurchaseFailed,
                                                                     this);
}

void TransactionController::MtxPurchaseValidationSucceeded(const MTXPurchaseRequest& request) {
    const auto itemType = _mtxDataManager->GetItemTypeForSku(request.PlatformSku());
    if (itemType == KestrelBridge_MTXCatalogItem::Type::UNKNOWN)
        TallowLog::Error(LogCategory::Mtx, "Unknown item type for sku passed to grant item");

    // The late answer for a flow that was taken away is no outcome of the one that waits now.
    if (_activeMtxTransaction && (_checkedPurchase != _purchaseNumber ||
                                  _activeMtxTransaction->GetTransactionId() != request.TransactionId()))
        return _kestrelPurchaseService->GrantItem(request.TransactionId(), itemType, {});

    StopListeningToReceiptCheck();
    _activeMtxTransaction = nullptr;
    _kestrelPurchaseService->GrantItem(request.TransactionId(), itemType,
                                       {this, &TransactionController::KestrelMtxItemPurchaseComplete});
}

void TransactionController::MtxPurchaseValidationFailed(const MtxOfferPurchaseFailEventArgs& failure) {
    if (failure.Transaction) {
        _storeTelemetryDispatcher->DispatchValidationError(*failure.Transaction, failure.Error);
        _lastRefusedTransaction = failure.Transaction;
    }
    // The refusal of an earlier payment must never give this one up.
    if (failure.Error.IsRetryable() || _checkedPurchase != _purchaseNumber ||
        _lastRefusedTransaction != _activeMtxTransaction)
        return;

    StopListeningToReceiptCheck();
    const MtxTransactionRef transaction = std::exchange(_activeMtxTransaction, nullptr);
    if (MtxErrorHandler::ShouldConsumeTransactionAfterError(failure.Error)) {
        _kestrelPurchaseService->GrantItem(transaction->GetTransactionId(),
                                           _mtxDataManager->GetItemTypeForSku(transaction->GetItemSku()),
                                           [this](MtxPurchaseStatus, const MtxTransactionRef&) {
                                               InvokePurchaseFailure(PurchaseFailed::None);
                                           });
    } else {
        _kestrelPurchaseService->FinalizeTransaction(
            transaction->GetTransactionId());  // it will be recovered
        InvokePurchaseFailure(PurchaseFailed::None);
    }
}

void TransactionController::KestrelMtxItemPurchaseComplete(MtxPurchaseStatus status,
                                                           const MtxTransactionRef& transaction) {
    if (status == MtxPurchaseStatus::Completed || status == MtxPurchaseStatus::VerificationFailed)
        Report(status == MtxPurchaseStatus::Completed);
    else
        HandleMtxPurchaseFailure(status, transaction);
}

void TransactionController::HandleMtxPurchaseFailure(MtxPurchaseStatus status,
                                                     const MtxTransactionRef& transaction) {
    _storeTelemetryDispatcher->DispatchMtxError(*transaction);
    _mtxErrorHandler->HandlePurchaseError(status, *transaction,
                                          {this, &TransactionController::InvokePurchaseFailure});
}

void TransactionController::Report(bool success, PurchaseFailed reason) {
    EnqueuePostPropagationEvent(
        [this, success, reason, offer = _offerToBeRewarded] { OnPurchaseComplete(success, reason, offer); });
}

}  // namespace Tallow
