#include "client/meta/store/flow/PendingTransactions.h"

#include "client/foundation/timers/ActionDelayer.h"
#include "client/meta/liveops/placements/UIInterstitialService.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/models/OfferPurchaseDataProvider.h"
#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

INJECT_FIELDS(PendingTransactionController, Larkhill::Object, _storeDataManager)

void PendingTransactionController::ProcessTransaction(const MtxTransactionRef& transaction) {
    _transactionId = transaction->GetTransactionId();
    if (!_isScreenOpen) return PendingTransactionCompleted();

    const StoreOfferInfoPtr offer = _storeDataManager->GetOfferInfoBySku(transaction->GetItemSku());
    OnProcessNextTransaction(
        {TransactionSource::PendingTransaction, offer ? offer->OfferAlias() : "", transaction, true});
}

void PendingTransactionController::PendingTransactionCompleted() {
    OnProcessTransactionComplete(std::exchange(_transactionId, {}));
}

void PendingTransactionController::SetScreenOpen(bool isOpen) {
    _isScreenOpen = isOpen;
    if (!isOpen && !_transactionId.empty()) PendingTransactionCompleted();
}

INJECT_FIELDS(PendingTransactionsProcessor, Larkhill::Object, _pendingTransactionController,
              _kestrelMtxWrapper, _actionDelayer, _navigationService)

void PendingTransactionsProcessor::ProcessTransactions(Larkhill::Callback<> completeCallback) {
    _completeCallbacks.push_back(std::move(completeCallback));
    if (!_recoveredTransactions.empty()) return;
    _recoveredTransactions = _kestrelMtxWrapper->GetRecoveredTransactions();
    if (_recoveredTransactions.empty()) return Complete();

    _navigation.Navigate(*_navigationService, "open_pending_transaction_flow",
                         {this, &PendingTransactionsProcessor::ProcessNextTransaction});
}

void PendingTransactionsProcessor::ProcessNextTransaction() {
    Subscribe<&PendingTransactionsProcessor::ProcessTransactionComplete>(
        _pendingTransactionController->OnProcessTransactionComplete, this);
    _pendingTransactionController->ProcessTransaction(_recoveredTransactions.front());
}

void PendingTransactionsProcessor::ProcessTransactionComplete(const std::string& transactionId) {
    Unsubscribe<&PendingTransactionsProcessor::ProcessTransactionComplete>(
        _pendingTransactionController->OnProcessTransactionComplete, this);
    const auto goOn = [this, transactionId] {
        // If the id is unknown, remove the first transaction, which would otherwise be processed for ever.
        const auto done = std::ranges::find(_recoveredTransactions, transactionId,
                                            &IKestrelMtxTransaction::GetTransactionId);
        _recoveredTransactions.erase(done == _recoveredTransactions.end() ? _recoveredTransactions.begin()
                                                                          : done);
        if (!_recoveredTransactions.empty()) return ProcessNextTransaction();
        if (_pendingTransactionController->IsScreenOpen())
            _navigationService->HandleNavigationRequest("close_transaction_flow");
        Complete();
    };
    // Wait a frame, so that a reset of the game drops this action before another purchase begins.
    _actionDelayer->DelayAction(goOn, 0);
}

void PendingTransactionsProcessor::Complete() {
    for (Larkhill::Callback<>& callback : std::exchange(_completeCallbacks, {}))
        callback();
}

// Starts the purchase flow for each interrupted payment while the recovery screen is open.
class PendingTransactionDataProvider final : public OfferPurchaseDataProvider {
    INJECTABLE(OfferPurchaseDataProvider, _pendingTransactionController);

    void Initialize() override {
        Subscribe<&PendingTransactionDataProvider::ReceivedNextTransaction>(
            _pendingTransactionController->OnProcessNextTransaction, this);
        _pendingTransactionController->SetScreenOpen(true);
    }

    void OnDispose() override {
        _pendingTransactionController->SetScreenOpen(false);
        UIDataProvider::OnDispose();
    }

    // Starts the next purchase flow after a navigation within this screen. If the screen closes meanwhile, no
    // flow starts.
    void ReceivedNextTransaction(const TransactionDto& transaction) {
        _navigation.Navigate(*_navigationService, "load_pending_transactions",
                             {ActiveHandle(), [this, transaction] { StartTransaction(transaction); }});
    }

    void OnTransactionFinished() override { _pendingTransactionController->PendingTransactionCompleted(); }

    PendingTransactionController* _pendingTransactionController = nullptr;
    NavigationWait _navigation;
};
AUTHORED(PendingTransactionDataProvider, UIDataProviderBase);

class ResumePendingTransactionsMoment final : public InterstitialMoment {
    INJECTABLE(InterstitialMoment, _kestrelMtxWrapper, _featureUnlockDataManager,
               _pendingTransactionsProcessor);

  public:
    ResumePendingTransactionsMoment() : InterstitialMoment(InterstitialMomentId::ResumePendingTransactions) {}

    bool ShouldTrigger(InterstitialPlacementId) override {
        const bool isFirstVisit = !std::exchange(_wasAsked, true);
        return _featureUnlockDataManager->IsFeatureUnlocked(UnlockableFeature::Store) &&
               _namedValueService->IsEnabled(NamedThrottles::ProcessPendingTransactions) &&
               (isFirstVisit ||
                _namedValueService->IsEnabled(NamedThrottles::ProcessPendingTransactionsOnEveryTownVisit)) &&
               !_kestrelMtxWrapper->GetRecoveredTransactions().empty();
    }

  private:
    void Execute(InterstitialPlacementId) override {
        _pendingTransactionsProcessor->ProcessTransactions({this, [this] { OnComplete(false); }});
    }

    const KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    const FeatureUnlockDataManager* _featureUnlockDataManager = nullptr;
    PendingTransactionsProcessor* _pendingTransactionsProcessor = nullptr;
    bool _wasAsked = false;
};

INJECT_FIELDS(PendingTransactionsInitialization, Larkhill::Object, _interstitialService)

void PendingTransactionsInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    _interstitialService->RegisterMomentForPlacement(InterstitialPlacementId::GameLandingEntry,
                                                     Larkhill::New<ResumePendingTransactionsMoment>());
    onInitialized();
}

}  // namespace Tallow
