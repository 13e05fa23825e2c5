#include "client/meta/store/mtx/KestrelPurchaseService.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/Preferences.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"

namespace Tallow {

namespace {
void LogPurchaseFailure(const std::string& text) {
    TallowLog::Error(LogCategory::Mtx, "KestrelPurchaseService : " + text);
}

// The preference that exists if the success of this payment was broadcast. It is deleted when the payment is
// consumed.
std::string BroadcastKey(const IKestrelMtxTransaction& transaction) {
    return "Mtx.BroadcastPayment." + transaction.GetTransactionId();
}
}  // namespace

INJECT_FIELDS(KestrelPurchaseService, Larkhill::Object, _kestrelMtxWrapper, _gameEventManager)

void KestrelPurchaseService::PurchaseItem(const std::string& sku, MtxPurchaseResponseCallback callback) {
    _itemSku = sku;
    const auto step = std::make_shared<MtxPurchaseResponseCallback>(callback);
    FailIfRefused(step, _kestrelMtxWrapper->PurchaseItem(
                            sku, UnlessFailed(step, &KestrelPurchaseService::OnUnverifiedReceiptReceived),
                            UnlessFailed(step, &KestrelPurchaseService::OnPurchaseComplete)));
}

void KestrelPurchaseService::GrantItem(const std::string& transactionId,
                                       KestrelBridge_MTXCatalogItem::Type itemType,
                                       MtxPurchaseResponseCallback callback) {
    const auto step = std::make_shared<MtxPurchaseResponseCallback>(callback);
    FailIfRefused(step,
                  _kestrelMtxWrapper->GrantItem(transactionId, itemType,
                                                UnlessFailed(step, &KestrelPurchaseService::OnItemGranted)));
}

void KestrelPurchaseService::ProcessPendingTransaction(const std::string& transactionId,
                                                       MtxPurchaseResponseCallback callback) {
    const auto step = std::make_shared<MtxPurchaseResponseCallback>(callback);
    const MtxTransactionCallback onAlreadyConsumed =
        UnlessFailed(step, &KestrelPurchaseService::OnAlreadyConsumed);
    FailIfRefused(step,
                  _kestrelMtxWrapper->ResumeTransaction(
                      transactionId, UnlessFailed(step, &KestrelPurchaseService::OnUnverifiedReceiptReceived),
                      UnlessFailed(step, &KestrelPurchaseService::OnPurchaseComplete), onAlreadyConsumed,
                      onAlreadyConsumed));
}

void KestrelPurchaseService::FinalizeTransaction(const std::string& transactionId) {
    Finalize(std::make_shared<MtxPurchaseResponseCallback>(), transactionId);
}

void KestrelPurchaseService::Finalize(const Step& step, const std::string& transactionId) {
    const auto onFinalized = [step](const MtxTransactionRef& transaction) {
        const bool hasFailed = !transaction->GetError()->IsNull();
        Respond(step, hasFailed ? MtxPurchaseStatus::Error : MtxPurchaseStatus::Completed, transaction);
    };
    FailIfRefused(step, _kestrelMtxWrapper->FinalizeTransaction(transactionId, onFinalized));
}

void KestrelPurchaseService::Respond(const Step& step, MtxPurchaseStatus status,
                                     const MtxTransactionRef& transaction) {
    std::exchange(*step, {})(status, transaction);
}

MtxTransactionCallback KestrelPurchaseService::UnlessFailed(const Step& step, Handler handler) {
    return [this, step, handler](const MtxTransactionRef& transaction) {
        if (transaction->GetError()->IsNull())
            (this->*handler)(step, transaction);
        else
            CompleteTransactionWithError(step, transaction);
    };
}

void KestrelPurchaseService::OnUnverifiedReceiptReceived(const Step& step,
                                                         const MtxTransactionRef& transaction) {
    Respond(step, MtxPurchaseStatus::UnverifiedReceipt, transaction);
}

void KestrelPurchaseService::OnPurchaseComplete(const Step& step, const MtxTransactionRef& transaction) {
    Respond(step, MtxPurchaseStatus::Success, transaction);
    // Broadcast each payment only once, because each broadcast counts as revenue. A payment that the server
    // has not checked yet comes here again whenever it is recovered.
    const std::string key = BroadcastKey(*transaction);
    if (Preferences::Has(key)) return;
    Preferences::SetInt(key, 1);
    Preferences::Save();
    _gameEventManager->Broadcast(GameEvents::Mtx::OnMtxTransactionSuccess, *transaction);
}

void KestrelPurchaseService::OnAlreadyConsumed(const Step& step, const MtxTransactionRef& transaction) {
    Respond(step, MtxPurchaseStatus::Success, transaction);
}

void KestrelPurchaseService::OnItemGranted(const Step& step, const MtxTransactionRef& transaction) {
    Preferences::Delete(BroadcastKey(*transaction));
    Preferences::Save();
    Finalize(step, transaction->GetTransactionId());
}

void KestrelPurchaseService::FailIfRefused(const Step& step, const KestrelErrorRef& error) {
    if (!error->IsNull())
        CompleteTransactionWithError(step,
                                     std::make_shared<KestrelMtxFailedTransactionWrapper>(_itemSku, error));
}

void KestrelPurchaseService::CompleteTransactionWithError(const Step& step,
                                                          const MtxTransactionRef& transaction) {
    const KestrelErrorRef error = transaction->GetError();
    const MtxErrorMappings::Row row = MtxErrorMappings::RowOf(*error);
    LogPurchaseFailure("Purchase Failed : " + error->ToString());
    if (!row.LogRemark.empty())
        LogPurchaseFailure(std::string(row.LogRemark) + Larkhill::EnumUtil::ToString(row.Code));

    const std::string id = transaction->GetTransactionId();
    if (row.Status == MtxPurchaseStatus::TransactionIncomplete) {
        if (transaction->GetTransactionState() == IKestrelMtxTransaction::State::COMPLETE)
            FinalizeTransaction(id);
    } else if (!id.empty()) {
        FinalizeTransaction(id);
    } else {
        LogPurchaseFailure("Did not call finalize on transaction " + _itemSku + " [" + error->ToString() +
                           "]");
    }
    Respond(step, row.Status, transaction);
}

}  // namespace Tallow
