#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/economy/energy/EnergyModel.h"
#include "client/meta/store/api/TransactionDto.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/meta/store/quick/QuickStoreModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Opens and closes the two quick stores, and starts their purchases. It lives as long as the hub.
class QuickStoreDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _quickStoreController, _navigationService, _gameEventManager,
               _gameStateController, _globalDataTransfer, _storeDataManager);

    // The differences between the two quick stores.
    struct Kind {
        const char *show, *close;
        TransactionSource source;
        ModelRef<QuickStoreModel> model = nullptr;  // null if this store was disabled in Initialize
    };

    void Initialize() override;

    void OnCurrencyWidget(CurrencyModel& currency) { OpenPersistent(currency.CurrencyInfo().Alias); }
    void OnEnergyWidget(EnergyModel& energy) { OpenPersistent(energy.EnergyType()); }
    void OpenPersistent(const std::string_view& alias);
    void OpenOutOfCurrency(const OutOfCurrencyQuickStoreData& data);
    void Open(const Kind& kind, const OutOfCurrencyQuickStoreData& data);
    void ClosePersistent() { Cancel(_persistent); }
    void CloseOutOfCurrency() { Cancel(_outOfCurrency); }
    void Cancel(const Kind& kind);
    void GotoStore(ModelBase& model);

    void AttemptBuy(QuickStoreOfferModel& offer);
    void Buy(QuickStoreOfferModel& offer);
    void OnTransactionSucceeded(const TransactionDto& transaction);
    void OnTransactionEnded(const TransactionDto&);

    QuickStoreController* _quickStoreController = nullptr;
    INavigationService* _navigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    GameStateController* _gameStateController = nullptr;
    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    const StoreDataManager* _storeDataManager = nullptr;

    Kind _persistent{"show_persistent_quickstore", "close_persistent_quickstore",
                     TransactionSource::PersistentQuickStore};
    Kind _outOfCurrency{"show_ooc_quickstore", "close_ooc_quickstore",
                        TransactionSource::OutOfCurrencyQuickStore};
    ModelRef<QuickStoreOfferModel> _transactingModel;
};

AUTHORED(QuickStoreDataProvider, UIDataProviderBase);

void QuickStoreDataProvider::Initialize() {
    AddModel(BoolModel::Create("QuickStoreEnabled", _quickStoreController->PersistentQuickStoreIsEnabled()));
    if (!_quickStoreController->QuickStoreIsEnabled()) return;
    if (_quickStoreController->PersistentQuickStoreIsEnabled())
        _persistent.model =
            AddModel(NewModel<QuickStoreModel>("PersistentQuickStore", QuickStoreType::Persistent));
    if (_quickStoreController->OutOfCurrencyQuickStoreIsEnabled())
        _outOfCurrency.model =
            AddModel(NewModel<QuickStoreModel>("OutOfCurrencyQuickStore", QuickStoreType::OutOfCurrency));

    AddDataActionListener<&QuickStoreDataProvider::OnCurrencyWidget>("CurrencyWidgetQuickStore", this);
    AddDataActionListener<&QuickStoreDataProvider::OnEnergyWidget>("EnergyWidgetQuickStore", this);
    AddDataActionListener<&QuickStoreDataProvider::GotoStore>("QuickStoreGotoStore", this);
    AddDataActionListener<&QuickStoreDataProvider::Buy>("BuyQuickStoreOffer", this);
    AddDataActionListener<&QuickStoreDataProvider::Buy>("BuyQuickStoreOfferWithAd", this);
    AddDataActionListener<&QuickStoreDataProvider::AttemptBuy>("AttemptBuyQuickStoreOffer", this);
    AddActionListener<&QuickStoreDataProvider::CloseOutOfCurrency>("CloseOutOfCurrencyQuickStore", this);
    AddActionListener<&QuickStoreDataProvider::ClosePersistent>("ClosePersistentQuickStore", this);
    Subscribe<&QuickStoreDataProvider::OpenPersistent>(_gameEventManager,
                                                       GameEvents::OpenPersistentQuickStore, this);
    Subscribe<&QuickStoreDataProvider::OpenOutOfCurrency>(_gameEventManager,
                                                          GameEvents::OpenOutOfCurrencyQuickStore, this);
    Subscribe<&QuickStoreDataProvider::OnTransactionSucceeded>(_gameEventManager,
                                                               GameEvents::Store::TransactionSucceeded, this);
    Subscribe<&QuickStoreDataProvider::OnTransactionEnded>(_gameEventManager,
                                                           GameEvents::Store::TransactionComplete, this);
    Subscribe<&QuickStoreDataProvider::OnTransactionEnded>(_gameEventManager,
                                                           GameEvents::Store::TransactionCancelled, this);
}

void QuickStoreDataProvider::OpenPersistent(const std::string_view& alias) {
    if (_quickStoreController->PersistentQuickStoreIsEnabled()) Open(_persistent, {std::string(alias)});
}

void QuickStoreDataProvider::OpenOutOfCurrency(const OutOfCurrencyQuickStoreData& data) {
    if (_quickStoreController->OutOfCurrencyQuickStoreIsEnabled()) Open(_outOfCurrency, data);
}

void QuickStoreDataProvider::Open(const Kind& kind, const OutOfCurrencyQuickStoreData& data) {
    if (!kind.model || !_quickStoreController->CanShowCurrencyStore(data.CurrencyAlias)) return;
    kind.model->SetValue(data.CurrencyAlias, data.AmountNeeded, data.HideGotoStoreButton);
    _navigationService->HandleNavigationRequest(kind.show);
}

void QuickStoreDataProvider::Cancel(const Kind& kind) {
    if (kind.model)
        _gameEventManager->Broadcast(GameEvents::OnQuickStoreCancelled,
                                     {kind.model->Type, kind.model->CurrencyAlias()});
    _navigationService->HandleNavigationRequest(kind.close);
}

void QuickStoreDataProvider::GotoStore(ModelBase& model) {
    const auto* store = model.Cast<QuickStoreModel>();
    const bool hasAlias = store && !store->CurrencyAlias().empty();
    _gameEventManager->Broadcast(
        GameEvents::OnQuickStoreNavigatedToStore,
        {store ? store->Type : QuickStoreType::OutOfCurrency, hasAlias ? store->CurrencyAlias() : "Unknown"});
    // There are two hubs: in the current one, the store is a screen, and in the older one, a game state. So
    // request both.
    for (const char* request : {_outOfCurrency.close, _persistent.close, "close_hud", "enter_store"})
        _navigationService->HandleNavigationRequest(request);
    _gameStateController->TransitionTo(TallowGameStateId::MenuStore, LoadingScreenType::TownTransient, {});
}

void QuickStoreDataProvider::AttemptBuy(QuickStoreOfferModel& offer) {
    if (offer.Type != QuickStoreType::Persistent) return;
    if (!_quickStoreController->OutOfCurrencyQuickStoreIsEnabled() ||
        !_quickStoreController->TryShowQuickStore(offer.OfferInfo()))
        Buy(offer);
}

void QuickStoreDataProvider::Buy(QuickStoreOfferModel& offer) {
    if (_transactingModel == &offer) return;  // ignore a second tap on the same offer
    if (_transactingModel) {
        TallowLog::Error(
            LogCategory::Store,
            "[QuickStore] Started a new transaction while a transaction was already in progress.");
        _transactingModel->SetPurchaseInProgress(false);
    }
    _transactingModel = &offer;
    offer.SetPurchaseInProgress(true);
    const Kind& kind = offer.Type == QuickStoreType::Persistent ? _persistent : _outOfCurrency;
    _globalDataTransfer->GiveData(TransactionDto{kind.source, offer.OfferInfo().OfferAlias()});
    _navigationService->HandleNavigationRequest("open_transaction_flow");
}

// Closes the quick store, which lies behind the thank-you screen. After a failed purchase, it stays open.
void QuickStoreDataProvider::OnTransactionSucceeded(const TransactionDto& transaction) {
    const Kind& kind = transaction.Source == _persistent.source ? _persistent : _outOfCurrency;
    if (transaction.Source != kind.source) return;

    const StoreOfferInfoPtr offer = _storeDataManager->GetOfferInfoByAlias(transaction.OfferAlias);
    const CostInfoPtr price = offer ? offer->FirstPrice() : nullptr;
    _gameEventManager->Broadcast(
        GameEvents::OnQuickStoreCompletedPurchase,
        {kind.model->Type, kind.model->CurrencyAlias(), price ? price->CurrencyAlias() : "Unknown"});
    _navigationService->HandleNavigationRequest(kind.close);
}

void QuickStoreDataProvider::OnTransactionEnded(const TransactionDto&) {
    if (_transactingModel) std::exchange(_transactingModel, nullptr)->SetPurchaseInProgress(false);
}

}  // namespace Tallow
