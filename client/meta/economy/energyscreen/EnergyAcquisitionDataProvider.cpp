#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/economy/costs/CostModel.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/economy/energy/EnergyModel.h"
#include "client/meta/economy/energyscreen/EnergyAcquisitionConfig.h"
#include "client/meta/liveops/watchad/WatchAdPlacementModel.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/network/calls/GameServerCallContext.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the screen on which the player refills one energy pool, for gems or by watching an ad.
class EnergyAcquisitionDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _globalDataTransfer, _energyController, _currencyDataManager,
               _gameEventManager, _navigationService, _uiDatabaseProvider, _localizationManager,
               _quickStoreController, _criticalGameStateEvaluator);
    using Self = EnergyAcquisitionDataProvider;

    void Initialize() override;
    void OnEnergyUpdated(EnergyInfo& info);
    void OnCurrenciesUpdated(const std::vector<CurrencyInfo>&) { RefreshOffers(); }
    void RefreshOffers();

    void BuyEnergyWithGems();
    void BuyEnergyWithAd();
    void OnWatchAdStatusUpdated(bool isCompleted);
    void CancelEnergyAcquisition();
    void Purchase(EnergyPurchaseMethod method, GameServerCallApiAlias alias,
                  const GameEvent<std::string_view>& outcome);
    void FireNetworkStatusEvent(GameServerCallApiAlias alias, NetworkCallStatus status);
    void TellChoice(const GameEvent<std::string_view>& outcome);

    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    EnergyController* _energyController = nullptr;
    CurrencyDataManager* _currencyDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    INavigationService* _navigationService = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    const QuickStoreController* _quickStoreController = nullptr;
    CriticalGameStateEvaluator* _criticalGameStateEvaluator = nullptr;

    EnergyAcquisitionConfig _config;
    ModelRef<BoolModel> _canAffordEnergyWithGems;
    ModelRef<EnergyModel> _energyModel;
    ModelRef<CostModel> _costModel;
    ModelRef<WatchAdPlacementModel> _watchAdPlacement;
    CostInfoPtr _cost;
    bool _isBusy = false;  // true during a purchase or a video; taps on the offers are ignored then
    // Held until the server answers. A link would close this screen, and the player could buy a second time.
    UIHold _withoutLinks;
};
AUTHORED(EnergyAcquisitionDataProvider, UIDataProviderBase);

void EnergyAcquisitionDataProvider::Initialize() {
    _config = _globalDataTransfer->ReceiveData<EnergyAcquisitionConfig>().value_or(EnergyAcquisitionConfig());
    EnergyInfo* info = _energyController->TryGetEnergyByEnergyTypeString(_config.EnergyType);
    if (info)
        _cost = info->GetEnergyPurchaseCostInfo(_uiDatabaseProvider, *_currencyDataManager,
                                                *_localizationManager);

    _canAffordEnergyWithGems = AddModel(BoolModel::Create("CanAffordEnergyWithGems"));
    _energyModel = AddModel(NewModel<EnergyModel>("Energy", info));
    _costModel = AddModel(NewModel<CostModel>("EnergyPurchaseCost", _cost));
    AddModel(DateTimeModel::Create("NextRolloverTime"));
    _watchAdPlacement = AddModel(NewModel<WatchAdPlacementModel>(
        "EnergyWatchAdPlacement", info ? info->PlacementLocation() : PlacementLocation::Invalid));
    if (!info) {
        _navigationService->HandleNavigationRequest("back");  // closes the screen once it has opened
        return;
    }
    RefreshOffers();

    AddActionListener<&Self::BuyEnergyWithGems>("BuyEnergyWithGems", this);
    AddActionListener<&Self::BuyEnergyWithAd>("BuyEnergyWithAd", this);
    Subscribe<&Self::OnWatchAdStatusUpdated>(_watchAdPlacement->OnWatchAdStatusUpdated, this);
    AddActionListener<&Self::CancelEnergyAcquisition>("CancelBuyEnergy", this);
    Subscribe<&Self::OnEnergyUpdated>(_energyController->EnergyUpdated, this);
    Subscribe<&Self::OnCurrenciesUpdated>(_currencyDataManager->DataUpdated(), this);
}

void EnergyAcquisitionDataProvider::OnEnergyUpdated(EnergyInfo& info) {
    if (info.EnergyType() != _config.EnergyType) return;
    _energyModel->SetValue(&info);
    RefreshOffers();
}

void EnergyAcquisitionDataProvider::RefreshOffers() {
    const bool hasTheGems =
        _energyController->CanPurchaseEnergy(_config.EnergyType, EnergyPurchaseMethod::Gems);
    // The button also works without enough gems, because the quick store sells gems.
    _canAffordEnergyWithGems->SetValue(hasTheGems || _quickStoreController->QuickStoreIsEnabled());
    // Update the balance first, because UpdateStatus chooses the colour by it.
    _cost->UpdateCanAffordPurchase(_currencyDataManager->GetCurrencyBalance(CurrencyKeys::GemsAlias));
    _cost->UpdateStatus(hasTheGems ? OfferStatus::Available : OfferStatus::NotEnoughBalance);
    _costModel->SetValue(_cost);

    const bool hasWatchesLeft =
        _energyController->CanPurchaseEnergy(_config.EnergyType, EnergyPurchaseMethod::AdWatch);
    _watchAdPlacement->OverrideStatus(hasWatchesLeft ? PlacementStatus::Available
                                                     : PlacementStatus::AdsWatchLimitReached);
}

void EnergyAcquisitionDataProvider::BuyEnergyWithGems() {
    if (_isBusy) return;
    int32_t gemsNeeded = 0;
    if (!_energyController->CanPurchaseEnergy(_config.EnergyType, EnergyPurchaseMethod::Gems, &gemsNeeded))
        return _gameEventManager->Broadcast(GameEvents::OpenOutOfCurrencyQuickStore,
                                            {CurrencyKeys::GemsAlias, gemsNeeded, false});
    FireNetworkStatusEvent(GameServerCallApiAlias::BuyEnergyWithGems, NetworkCallStatus::InProgress);
    Purchase(EnergyPurchaseMethod::Gems, GameServerCallApiAlias::BuyEnergyWithGems,
             GameEvents::Energy::EnergyPurchased);
}

void EnergyAcquisitionDataProvider::BuyEnergyWithAd() {
    if (_isBusy) return;
    FireNetworkStatusEvent(GameServerCallApiAlias::BuyEnergyWithAd, NetworkCallStatus::InProgress);
    _watchAdPlacement->HandleWatchAdButtonClick();
}

void EnergyAcquisitionDataProvider::OnWatchAdStatusUpdated(bool isCompleted) {
    if (isCompleted)
        Purchase(EnergyPurchaseMethod::AdWatch, GameServerCallApiAlias::BuyEnergyWithAd,
                 GameEvents::Energy::EnergyAdWatch);
    else
        FireNetworkStatusEvent(GameServerCallApiAlias::BuyEnergyWithAd, NetworkCallStatus::Failed);
}

void EnergyAcquisitionDataProvider::CancelEnergyAcquisition() {
    // The wait screen blocks the close button, but not the back key. So ignore that key during a purchase.
    // While a video is loading, the key may close this screen, and the video is then not played.
    if (_isBusy && !_watchAdPlacement->TransactionInProgress()) return;
    TellChoice(GameEvents::Energy::EnergyAcquisitionCancelled);
    _navigationService->HandleNavigationRequest("back");
}

void EnergyAcquisitionDataProvider::Purchase(EnergyPurchaseMethod method, GameServerCallApiAlias alias,
                                             const GameEvent<std::string_view>& outcome) {
    _withoutLinks = _criticalGameStateEvaluator->Hold("CriticalStateEnergyAcquisition");
    const auto onComplete = [this, alias, &outcome](bool isBought) {
        _withoutLinks.Release();
        FireNetworkStatusEvent(alias, isBought ? NetworkCallStatus::Succeeded : NetworkCallStatus::Failed);
        TellChoice(outcome);
    };
    _energyController->PurchaseEnergy(_config.EnergyType, method, {this, onComplete});
}

void EnergyAcquisitionDataProvider::FireNetworkStatusEvent(GameServerCallApiAlias alias,
                                                           NetworkCallStatus status) {
    _isBusy = status == NetworkCallStatus::InProgress;
    _gameEventManager->Broadcast(GameEvents::Network::GameServerCallStatusChanged, {alias, status, false});
}

// If the screen was opened because the player had run out of energy, broadcasts what the player chose, even
// if the purchase has failed.
void EnergyAcquisitionDataProvider::TellChoice(const GameEvent<std::string_view>& outcome) {
    if (_config.FromOutOfEnergy) _gameEventManager->Broadcast(outcome, _config.EnergyType);
}

}  // namespace Tallow
