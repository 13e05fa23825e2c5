#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/store/api/TransactionDto.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "client/meta/store/flow/TransactionController.h"
#include "client/meta/store/models/StoreOfferModel.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The flow through which the store's offers are bought: confirmation, waiting, and the thank-you screen. When
// that screen opens, the flow broadcasts TransactionSucceeded. At the end it broadcasts TransactionComplete,
// even if the player has cancelled or the purchase has failed. If the flow's screens are closed before the
// end, it broadcasts TransactionCancelled instead.
class TransactionDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _transactionController, _globalDataTransfer, _storeDataManager,
               _navigationService, _quickStoreController, _inputBlockerController,
               _waitForNetworkScreenController, _gameEventManager, _storeOfferTypeUtils,
               _criticalGameStateEvaluator);

    enum class Stage { Unstarted, Asking, Purchasing, Succeeded, Ended };

    void Initialize() override;
    void OnDispose() override;
    void CreateModels();
    void SelectOffer(StoreOfferInfoPtr offer);
    void ProcessOffer();
    void ProcessPendingTransaction();

    void OnConfirmPurchase(ModelBase&);
    void OnCancel();
    void EndPurchaseFlow();
    void OnStoreUpdated(const StoreSections&);
    void TellIfItIsGone();

    void Purchase();
    void AwaitOutcome();
    void PurchaseCompleted(bool success, PurchaseFailed, const StoreOfferInfoPtr&);
    void StopWaiting();
    void CloseConfirmation();
    void ClearSelection();
    void End(const GameEvent<TransactionDto>& announcement);

    TransactionController* _transactionController = nullptr;
    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    StoreDataManager* _storeDataManager = nullptr;
    INavigationService* _navigationService = nullptr;
    QuickStoreController* _quickStoreController = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;
    WaitForNetworkScreenController* _waitForNetworkScreenController = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    const StoreOfferTypeUtils* _storeOfferTypeUtils = nullptr;
    CriticalGameStateEvaluator* _criticalGameStateEvaluator = nullptr;

    ModelRef<BoolModel> _isSuccessfulPurchase, _isPurchaseInProgress, _isSelectedOfferAvailable;
    ModelRef<StringModel> _transactionTitle, _transactionDescription;
    ModelRef<StoreOfferModel> _storeOfferModel;  // null until a screen asks for it

    Stage _stage = Stage::Unstarted;
    TransactionDto _transaction;
    TransactionMode _transactionMode = TransactionMode::OfferTransaction;
    StoreOfferInfoPtr _selectedOffer;
    UIHold _inputBlock, _waitingScreen;
};

AUTHORED(TransactionDataProvider, UIDataProviderBase);

void TransactionDataProvider::Initialize() {
    const std::optional<TransactionDto> transaction = _globalDataTransfer->ReceiveData<TransactionDto>();
    if (!transaction)
        return TallowLog::Error(LogCategory::Ui,
                                "TransactionDataProvider did not receive valid TransactionDto data.");

    _stage = Stage::Asking;
    _transaction = *transaction;
    if (_transaction.IsPendingTransaction)
        _transactionMode = _transaction.OfferAlias.empty() ? TransactionMode::PendingTransaction
                                                           : TransactionMode::PendingTransactionWithOffer;

    _criticalGameStateEvaluator->AddToCriticalState(CriticalGameStates::CriticalStateTransaction);
    CreateModels();
    Subscribe<&TransactionDataProvider::OnStoreUpdated>(_storeDataManager->DataUpdated(), this);
    Subscribe<&TransactionDataProvider::PurchaseCompleted>(_transactionController->OnPurchaseComplete, this);
    AddDataActionListener<&TransactionDataProvider::OnConfirmPurchase>("ConfirmPurchase", this);
    AddActionListener<&TransactionDataProvider::OnCancel>("CancelPurchaseConfirmation", this);
    AddActionListener<&TransactionDataProvider::EndPurchaseFlow>("EndPurchaseFlow", this);

    SelectOffer(_storeDataManager->GetOfferInfoByAlias(_transaction.OfferAlias));
    if (_transaction.IsPendingTransaction)
        ProcessPendingTransaction();
    else
        ProcessOffer();
}

void TransactionDataProvider::OnDispose() {
    if (_stage != Stage::Unstarted) {
        if (_stage != Stage::Ended) End(GameEvents::Store::TransactionCancelled);
        _criticalGameStateEvaluator->RemoveFromCriticalState(CriticalGameStates::CriticalStateTransaction);
    }
    UIDataProvider::OnDispose();
}

void TransactionDataProvider::CreateModels() {
    _isSuccessfulPurchase = AddModel(BoolModel::Create("IsSuccessfulPurchase"));
    _isPurchaseInProgress = AddModel(BoolModel::Create("IsPurchaseInProgress"));
    _isSelectedOfferAvailable = AddModel(BoolModel::Create("IsSelectedOfferAvailable"));
    _transactionTitle = AddModel(StringModel::Create("TransactionTitle", "", true));
    _transactionDescription = AddModel(StringModel::Create("TransactionDescription", "", true));
    AddModel(EnumModel<TransactionMode>::Create("TransactionMode", _transactionMode));
    AddLazyInstantiator("SelectedStoreOffer", [this](std::string_view name) {
        _storeOfferModel = AddModel(NewModel<StoreOfferModel>(name, _selectedOffer));
    });
}

void TransactionDataProvider::SelectOffer(StoreOfferInfoPtr offer) {
    _selectedOffer = std::move(offer);
    TellIfItIsGone();
    if (!_selectedOffer) {
        _transactionTitle->SetValue("GENERIC_PURCHASE_SUCCESS");
        return _transactionDescription->SetValue("GENERIC_PURCHASE_SUCCESS_MSG");
    }
    const OfferAttributeInfo& attributes = _selectedOffer->AttributeInfo();
    _transactionTitle->SetValue(attributes.OfferTitle);
    _transactionDescription->SetValue(attributes.OfferDescription.empty() ? "THANKS_FOR_SUPPORT"
                                                                          : attributes.OfferDescription);
}

void TransactionDataProvider::ProcessOffer() {
    if (!_selectedOffer) return ClearSelection();
    if (StoreDataManagerUtils::IsConfirmationRequired(*_storeOfferTypeUtils, *_selectedOffer,
                                                      _transactionMode)) {
        _navigationService->HandleNavigationRequest("open_purchase_confirmation");
    } else if (StoreDataManagerUtils::CanPurchase(_selectedOffer.get())) {
        Purchase();
    } else {
        _quickStoreController->TryShowQuickStore(*_selectedOffer);
        ClearSelection();
    }
}

void TransactionDataProvider::ProcessPendingTransaction() {
    _transaction.Source = TransactionSource::PendingTransaction;
    AwaitOutcome();
    _navigationService->HandleNavigationRequest("processing_transaction");
    _transactionController->ProcessPendingTransaction(_selectedOffer, *_transaction.MtxTransaction);
}

void TransactionDataProvider::OnConfirmPurchase(ModelBase&) {
    if (_stage != Stage::Asking || !_selectedOffer) return;
    if (StoreDataManagerUtils::CanPurchase(_selectedOffer.get()))
        Purchase();
    else if (_quickStoreController->TryShowQuickStore(*_selectedOffer))
        ClearSelection();
}

// Closes the confirmation. Does nothing while the player is paying, because the player would then never learn
// whether the purchase has succeeded.
void TransactionDataProvider::OnCancel() {
    if (_stage == Stage::Asking || _stage == Stage::Succeeded) CloseConfirmation();
}

void TransactionDataProvider::EndPurchaseFlow() {
    if (_stage == Stage::Succeeded) ClearSelection();
}

// Updates the offer only until the purchase begins. From then on, the screens show the offer that the player
// is buying, even if the store has raised its price or removed it.
void TransactionDataProvider::OnStoreUpdated(const StoreSections&) {
    if (_stage != Stage::Asking || !_selectedOffer) return;
    _selectedOffer = _storeDataManager->GetOfferInfoByAlias(_selectedOffer->OfferAlias());
    if (_storeOfferModel) _storeOfferModel->SetValue(_selectedOffer);
    TellIfItIsGone();
}

// While the player is asked to confirm the purchase, tells the screen whether the offer is still available:
// it may expire or sell out.
void TransactionDataProvider::TellIfItIsGone() {
    if (_stage == Stage::Asking)
        _isSelectedOfferAvailable->SetValue(StoreDataManagerUtils::IsOfferAvailable(_selectedOffer.get()));
}

void TransactionDataProvider::Purchase() {
    AwaitOutcome();
    _transactionController->ProcessTransaction(_selectedOffer, _transaction.Source);
}

void TransactionDataProvider::AwaitOutcome() {
    _stage = Stage::Purchasing;
    _isPurchaseInProgress->SetValue(true);
    // If a screen shows the offer, that screen also shows the progress. Otherwise, show the waiting screen.
    if (!_storeOfferModel)
        _waitingScreen = _waitForNetworkScreenController->Hold("Transaction.WaitForNetwork");
    _inputBlock = _inputBlockerController->Hold("Transaction.WaitForPurchase");
}

void TransactionDataProvider::StopWaiting() {
    _isPurchaseInProgress->SetValue(false);
    _waitingScreen.Release();
    _inputBlock.Release();
}

void TransactionDataProvider::PurchaseCompleted(bool success, PurchaseFailed, const StoreOfferInfoPtr&) {
    if (_stage != Stage::Purchasing) return;
    if (!success) return CloseConfirmation();
    StopWaiting();
    _stage = Stage::Succeeded;
    _isSuccessfulPurchase->SetValue(true);
    // Closing the confirmation leads to the thank-you screen.
    _navigationService->HandleNavigationRequest("close_purchase_confirmation");
    _gameEventManager->Broadcast(GameEvents::Store::TransactionSucceeded, _transaction);
}

void TransactionDataProvider::CloseConfirmation() {
    _navigationService->HandleNavigationRequest("close_purchase_confirmation");
    ClearSelection();
}

void TransactionDataProvider::ClearSelection() {
    // Set the stage before the request, which may dispose this object at once. Otherwise OnDispose would end
    // the flow as cancelled.
    _stage = Stage::Ended;
    _navigationService->HandleNavigationRequest(_transaction.IsPendingTransaction ? "processing_transaction"
                                                                                  : "close_transaction_flow");
    End(GameEvents::Store::TransactionComplete);
}

void TransactionDataProvider::End(const GameEvent<TransactionDto>& announcement) {
    _stage = Stage::Ended;
    StopWaiting();
    _transaction.OfferAlias = _selectedOffer ? _selectedOffer->OfferAlias() : "";
    _selectedOffer = nullptr;
    _gameEventManager->Broadcast(announcement, _transaction);
}

}  // namespace Tallow
