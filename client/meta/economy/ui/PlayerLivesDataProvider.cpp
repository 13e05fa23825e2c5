#include "client/foundation/injection/Injector.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/IOfferTelemetry.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the lives and the time of the next one, and refills them for coins.
class PlayerLivesDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _lives, _inventory, _navigationService, _coinConfig);

    void Initialize() override;
    void OnLivesUpdated();
    void OnInventoryUpdated() { _canPurchaseLivesRefill->SetValue(CanAffordRefill()); }
    void OnShowRefillLives();
    void OnRefillLives();
    void OnRefreshLives() { _lives->Refresh(); }
    bool CanAffordRefill() const { return _inventory->Coins() >= _coinConfig->RefillLivesCost(); }

    IPlayerLivesDataManager* _lives = nullptr;
    IPlayerInventoryDataManager* _inventory = nullptr;
    INavigationService* _navigationService = nullptr;
    const ICoinConfigDefinitionProvider* _coinConfig = nullptr;

    ModelRef<IntModel> _playerLivesModel, _missingLives;
    ModelRef<EnumModel<LivesStatus>> _livesStatusModel;
    ModelRef<DateTimeModel> _nextRestoredLifeModel;
    ModelRef<BoolModel> _canPurchaseLivesRefill;
};
AUTHORED(PlayerLivesDataProvider, UIDataProviderBase);

void PlayerLivesDataProvider::Initialize() {
    Subscribe<&PlayerLivesDataProvider::OnLivesUpdated>(_lives->LivesUpdated, this);
    Subscribe<&PlayerLivesDataProvider::OnInventoryUpdated>(_inventory->InventoryUpdated, this);

    _playerLivesModel = AddModel(IntModel::Create("PlayerLives", _lives->AvailableLives()));
    _missingLives = AddModel(IntModel::Create("MissingLives", _lives->MissingLives()));
    _livesStatusModel = AddModel(EnumModel<LivesStatus>::Create("LivesStatus", _lives->Status()));
    _nextRestoredLifeModel = AddModel(DateTimeModel::Create("NextRestoredLife", _lives->NextRestore()));
    _canPurchaseLivesRefill = AddModel(BoolModel::Create("CanPurchaseLivesRefill", CanAffordRefill()));
    AddModel(IntModel::Create("LivesRefillCost", _coinConfig->RefillLivesCost()));

    AddActionListener<&PlayerLivesDataProvider::OnShowRefillLives>("ShowRefillLives", this);
    AddActionListener<&PlayerLivesDataProvider::OnRefillLives>("RefillLives", this);
    AddActionListener<&PlayerLivesDataProvider::OnRefreshLives>("RefreshLives", this);
}

void PlayerLivesDataProvider::OnLivesUpdated() {
    _playerLivesModel->SetValue(_lives->AvailableLives());
    _missingLives->SetValue(_lives->MissingLives());
    _livesStatusModel->SetValue(_lives->Status());
    _nextRestoredLifeModel->SetValue(_lives->NextRestore());
}

void PlayerLivesDataProvider::OnShowRefillLives() {
    _navigationService->HandleNavigationRequest("show_refill_lives");
    if (auto* offers = Larkhill::FindService<IOfferTelemetry>())
        offers->TrySendOfferShownEvent(IOfferTelemetry::LivesRefillValue);
}

void PlayerLivesDataProvider::OnRefillLives() {
    // After a double tap, the second call returns here and charges nothing.
    if (_lives->MissingLives() == 0 || !CanAffordRefill()) return;
    _lives->RefillLives([this] {
        _inventory->DeductCoins(
            _coinConfig->RefillLivesCost(),
            {BackendResourceChangeType::Spend, BackendResourceChangeSource::LivesRefilled, "lives refill"});
    });
    if (auto* offers = Larkhill::FindService<IOfferTelemetry>())
        offers->SendOfferTakenEvent(IOfferTelemetry::LivesRefillValue);
}

}  // namespace Tallow
