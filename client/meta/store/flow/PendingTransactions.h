#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "client/meta/store/api/TransactionDto.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"

// The services that finish interrupted payments. Each payment goes through the purchase flow again, one after
// the other.
namespace Tallow {

class ActionDelayer;
class INavigationService;
class IUIInterstitialService;
class KestrelMtxServiceWrapper;
class StoreDataManager;

// Passes transactions from the PendingTransactionsProcessor to the recovery screen, and reports their end.
class PendingTransactionController final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<const TransactionDto&> OnProcessNextTransaction;
    Larkhill::Event<const std::string& /* transactionId */> OnProcessTransactionComplete;

    void ProcessTransaction(const MtxTransactionRef& transaction);
    void PendingTransactionCompleted();  // call this even if the transaction has failed

    // Call this when the recovery screen opens or closes. While it is closed, ProcessTransaction skips all
    // transactions. The SDK keeps them for the next recovery.
    void SetScreenOpen(bool isOpen);
    bool IsScreenOpen() const { return _isScreenOpen; }

  private:
    const StoreDataManager* _storeDataManager = nullptr;
    std::string _transactionId;  // empty between two transactions
    bool _isScreenOpen = false;
};

class PendingTransactionsProcessor final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Processes all transactions that the SDK has recovered, one after the other, and then calls back. A call
    // during such a run starts nothing new: its callback is called at the end of that run.
    void ProcessTransactions(Larkhill::Callback<> completeCallback);
    int PendingTransactionCount() const { return static_cast<int>(_recoveredTransactions.size()); }

  private:
    void ProcessNextTransaction();
    void ProcessTransactionComplete(const std::string& transactionId);
    void Complete();

    PendingTransactionController* _pendingTransactionController = nullptr;
    const KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    ActionDelayer* _actionDelayer = nullptr;
    INavigationService* _navigationService = nullptr;
    NavigationWait _navigation;
    std::vector<Larkhill::Callback<>> _completeCallbacks;
    std::vector<MtxTransactionRef> _recoveredTransactions;
};

// The boot step that makes the game look for interrupted payments whenever the player enters the hub.
class PendingTransactionsInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IUIInterstitialService* _interstitialService = nullptr;
};

}  // namespace Tallow
