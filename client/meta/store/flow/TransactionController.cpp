#include "client/meta/store/flow/TransactionController.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/resources/InventoryResourceUtils.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/flow/StoreTelemetryDispatcher.h"
#include "client/meta/store/mtx/MtxErrorHandler.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

namespace {
std::string ReportedKey(const std::string& transactionId) { return "Store.ReportedPayment." + transactionId; }
}  // namespace

INJECT_FIELDS(TransactionController, PostDataPropagationEventDispatcher, _storeApi, _mtxOfferApi,
              _kestrelPurchaseService, _mtxErrorHandler, _mtxDataManager, _storeTelemetryDispatcher,
              _inventoryDataSource, _localPrefs)

void TransactionController::PostConstruct() {
    Subscribe<&TransactionController::MtxPurchaseValidationSucceeded>(_mtxOfferApi->OnMtxOfferPurchase, this);
    Subscribe<&TransactionController::MtxPurchaseValidationFailed>(_mtxOfferApi->OnMtxOfferPurchaseFailed,
                                                                   this);
}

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
        _kestrelPurchaseService->PurchaseItem(offerInfo->AttributeInfo().Sku, CreatePaidCallback());
    } else {
        StartStorePurchase(source);
    }
    OnPurchaseInProgress();
}

void TransactionController::ProcessPendingTransaction(const StoreOfferInfoPtr& offerInfo,
                                                      const IKestrelMtxTransaction& transaction) {
    BeginPurchase(offerInfo);
    _activeMtxTransactionSource = TransactionSource::PendingTransaction;
    _recoveredTransactionId = transaction.GetTransactionId();
    _kestrelPurchaseService->ProcessPendingTransaction(_recoveredTransactionId, CreatePaidCallback());
}

void TransactionController::BeginPurchase(const StoreOfferInfoPtr& offerInfo) {
    _purchase.End();
    _offerToBeRewarded = offerInfo;
    _activeMtxTransaction = nullptr;
    _recoveredTransactionId.clear();
}

MtxPurchaseResponseCallback TransactionController::CreatePaidCallback() {
    return [this, purchase = _purchase.Of(this)](MtxPurchaseStatus status,
                                                 const MtxTransactionRef& transaction) {
        if (purchase.Get())
            KestrelMtxItemPurchased(status, transaction);
        else if (status == MtxPurchaseStatus::Success)
            ValidateAndRecordTransaction(transaction);
        else
            _storeTelemetryDispatcher->DispatchMtxError(*transaction);
    };
}

std::vector<InventoryResource> TransactionController::PaymentFor(const StoreOfferInfoPtr& offer) {
    if (!offer || !offer->HasPrice()) return {};
    const auto resources = InventoryResourceUtils::ConvertToInventoryResources(*offer->Prices());
    return {resources.begin(), resources.end()};
}

void TransactionController::StartStorePurchase(TransactionSource source) {
    const std::string& alias = _offerToBeRewarded->OfferAlias();
    const PurchaseOptionalParams params{
        .TelemetryMsgId = StoreDataManagerUtils::GenerateTelemetryMessageId(alias, *_inventoryDataSource),
        .Source = source,
    };
    const auto onAnswer = [this, offer = _offerToBeRewarded, purchase = _purchase.Of(this)](
                              const ::PurchaseRequest&, const TallowError& error) {
        if (!error.IsOk()) _storeTelemetryDispatcher->DispatchNonMtxErrors(*offer, error);
        if (purchase.Get() && !error.IsRetryable()) Report(error.IsOk());
    };
    _storeApi->PurchaseOffer(alias, PaymentFor(_offerToBeRewarded), params, onAnswer);
}

void TransactionController::KestrelMtxItemPurchased(MtxPurchaseStatus status,
                                                    const MtxTransactionRef& transaction) {
    if (status != MtxPurchaseStatus::Success) return HandleMtxPurchaseFailure(status, transaction);
    if (WasReported(_recoveredTransactionId)) {
        Consume(transaction->GetTransactionId(), transaction->GetItemSku());
        return InvokePurchaseFailure(PurchaseFailed::None);
    }
    _activeMtxTransaction = transaction;
    ValidateAndRecordTransaction(transaction);
}

void TransactionController::ValidateAndRecordTransaction(const MtxTransactionRef& transaction) {
    const StoreOfferInfoPtr offer = transaction == _activeMtxTransaction ? _offerToBeRewarded : nullptr;
    const std::string alias = offer ? offer->OfferAlias() : "";
    _mtxOfferApi->PurchaseMtxOffer(
        alias, transaction, PaymentFor(offer),
        StoreDataManagerUtils::GenerateTelemetryMessageId(alias, *_inventoryDataSource),
        _activeMtxTransactionSource);
}

void TransactionController::MtxPurchaseValidationSucceeded(const MTXPurchaseRequest& request,
                                                           bool isGranted) {
    Consume(request.TransactionId(), request.PlatformSku());
    // This may be a late response, for a flow that was closed. Don't report it to the current flow.
    if (!_activeMtxTransaction || _activeMtxTransaction->GetTransactionId() != request.TransactionId())
        return;
    _activeMtxTransaction = nullptr;
    _localPrefs->SetBool(ReportedKey(request.TransactionId()), true);
    Report(isGranted);
}

// True if the player knows already that this payment was accepted, so that only Consume is left to do.
bool TransactionController::WasReported(const std::string& transactionId) const {
    return _localPrefs->HasKey(ReportedKey(transactionId));
}

void TransactionController::MtxPurchaseValidationFailed(const MtxOfferPurchaseFailEventArgs& failure) {
    if (!failure.IsGivenUp)
        _storeTelemetryDispatcher->DispatchValidationError(*failure.Transaction, failure.Error);
    // Keep the current payment if the error is retryable, or if the server has refused an earlier payment.
    if (failure.Error.IsRetryable() || failure.Transaction != _activeMtxTransaction) return;

    const MtxTransactionRef transaction = std::exchange(_activeMtxTransaction, nullptr);
    if (failure.IsRefused)
        Consume(transaction->GetTransactionId(), transaction->GetItemSku());
    else  // the SDK keeps the transaction, to be recovered later
        _kestrelPurchaseService->FinalizeTransaction(transaction->GetTransactionId());
    InvokePurchaseFailure(PurchaseFailed::None);
}

// Closes the transaction in the SDK, after the server has granted or refused the payment for good. The player
// never waits for this. If Consume fails, the SDK recovers the payment later, and Consume is called again.
void TransactionController::Consume(const std::string& transactionId, const std::string& sku) {
    const auto itemType = _mtxDataManager->GetItemTypeForSku(sku);
    if (itemType == KestrelBridge_MTXCatalogItem::Type::UNKNOWN)
        TallowLog::Error(LogCategory::Mtx, "Unknown item type for sku passed to grant item");
    const auto onConsumed = [this, transactionId](MtxPurchaseStatus status,
                                                  const MtxTransactionRef& transaction) {
        if (status == MtxPurchaseStatus::Completed)
            _localPrefs->DeleteKey(ReportedKey(transactionId));
        else
            _storeTelemetryDispatcher->DispatchMtxError(*transaction);
    };
    _kestrelPurchaseService->GrantItem(transactionId, itemType, {this, onConsumed});
}

void TransactionController::HandleMtxPurchaseFailure(MtxPurchaseStatus status,
                                                     const MtxTransactionRef& transaction) {
    _storeTelemetryDispatcher->DispatchMtxError(*transaction);
    if (WasReported(_recoveredTransactionId)) return InvokePurchaseFailure(PurchaseFailed::None);
    // Paid transactions have a receipt. A recovered one is always paid, even if its receipt is missing here.
    const bool isPaid = !_recoveredTransactionId.empty() || !transaction->GetReceipt().empty();
    _mtxErrorHandler->HandlePurchaseError(
        status, *transaction, isPaid,
        {_purchase.Of(this), [this](PurchaseFailed reason) { InvokePurchaseFailure(reason); }});
}

void TransactionController::Report(bool success, PurchaseFailed reason) {
    EnqueuePostPropagationEvent(
        [this, success, reason, offer = _offerToBeRewarded] { OnPurchaseComplete(success, reason, offer); });
}

}  // namespace Tallow
