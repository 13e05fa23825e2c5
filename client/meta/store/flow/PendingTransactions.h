#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/store/api/TransactionDto.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"

// Payments that were interrupted go through the purchase flow again, one after the other.
namespace Tallow {

class ActionDelayer;
class INavigationService;
class IUIInterstitialService;
class KestrelMtxServiceWrapper;
class StoreDataManager;

// Stands between the processor and the recovery's screen.
class PendingTransactionController final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<const TransactionDto&> OnProcessNextTransaction;
    Larkhill::Event<const std::string& /* transactionId */> OnProcessTransactionComplete;

    void ProcessTransaction(const MtxTransactionRef& transaction);
    void PendingTransactionCompleted();  // whatever came of it

    // Without the screen each transaction completes at once, and stays with the SDK for the next recovery.
    void SetScreenOpen(bool isOpen);
    bool IsScreenOpen() const { return _isScreenOpen; }

  private:
    const StoreDataManager* _storeDataManager = nullptr;
    std::string _transactionId;  // empty between two
    bool _isScreenOpen = false;
};

class PendingTransactionsProcessor final : public Larkhill::Object {
    INJECTABLE();

  public:
    void ProcessTransactions(Larkhill::Callback<> completeCallback);  // during a run it waits for that
    int PendingTransactionCount() const { return static_cast<int>(_recoveredTransactions.size()); }

  private:
    void OnScreenOpened(std::string_view);
    void ProcessNextTransaction();
    void ProcessTransactionComplete(const std::string& transactionId);
    void Complete();

    PendingTransactionController* _pendingTransactionController = nullptr;
    const KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    ActionDelayer* _actionDelayer = nullptr;
    INavigationService* _navigationService = nullptr;
    std::vector<Larkhill::Callback<>> _completeCallbacks;
    std::vector<MtxTransactionRef> _recoveredTransactions;
};

// The step of the boot after which each entry of the hub looks for such payments.
class PendingTransactionsInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IUIInterstitialService* _interstitialService = nullptr;
};

}  // namespace Tallow
