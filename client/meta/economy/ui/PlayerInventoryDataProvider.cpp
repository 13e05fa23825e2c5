#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The model of the player's balance of one boost.
class BoostInventoryModel final : public TallowModelBase {
  public:
    BoostInventoryModel(std::string_view name, int32_t unitId, int64_t balance)
        : TallowModelBase(name),
          UnitId(unitId),
          _balanceModel(AddModel(LongModel::Create("Balance", balance))) {}

    void SetBalance(int64_t balance) { _balanceModel->SetValue(balance); }

    const int32_t UnitId;

  private:
    ModelRef<LongModel> _balanceModel;
};

// Provides "CoinBalance", a "Boost_ALIAS" for each boost, and the action "BuyCoins", which adds as many coins
// as "FreeCoins" says, without a payment.
class PlayerInventoryDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _inventory, _coinConfig, _gameData);

    void Initialize() override;
    void AddBoostModel(int32_t unitId);
    void OnInventoryUpdated();
    void OnBuyCoins();
    int32_t FreeCoins() const { return 2 * _coinConfig->PointOfLossContinueCost(); }

    IPlayerInventoryDataManager* _inventory = nullptr;
    const ICoinConfigDefinitionProvider* _coinConfig = nullptr;
    const GameDataModelProvider* _gameData = nullptr;

    ModelRef<LongModel> _coinBalanceModel;
    std::vector<ModelRef<BoostInventoryModel>> _boostInventoryModels;
};
AUTHORED(PlayerInventoryDataProvider, UIDataProviderBase);

void PlayerInventoryDataProvider::Initialize() {
    Subscribe<&PlayerInventoryDataProvider::OnInventoryUpdated>(_inventory->InventoryUpdated, this);
    _coinBalanceModel = AddModel(LongModel::Create("CoinBalance", _inventory->Coins()));

    const GlobalCombatParametersDefinition& parameters = _gameData->GameplayDatabase().GlobalParameters();
    for (int32_t unitId : parameters.DefaultInCombatBoosts())
        AddBoostModel(unitId);
    for (const PreBattleBoostParameters& boost : parameters.PreBattleBoosts())
        AddBoostModel(boost.UnitId());

    AddModel(IntModel::Create("FreeCoins", FreeCoins()));
    AddActionListener<&PlayerInventoryDataProvider::OnBuyCoins>("BuyCoins", this);
}

void PlayerInventoryDataProvider::AddBoostModel(int32_t unitId) {
    const UnitDefinition* unit = _gameData->FindUnit(unitId);
    if (!unit) return;
    _boostInventoryModels.push_back(AddModel(
        NewModel<BoostInventoryModel>("Boost_" + unit->Alias(), unitId, _inventory->BoostsOnHand(unitId))));
}

void PlayerInventoryDataProvider::OnInventoryUpdated() {
    _coinBalanceModel->SetValue(_inventory->Coins());
    for (const auto& boost : _boostInventoryModels)
        boost->SetBalance(_inventory->BoostsOnHand(boost->UnitId));
}

void PlayerInventoryDataProvider::OnBuyCoins() {
    _inventory->AddCoins(FreeCoins(),
                         {BackendResourceChangeType::Buy, BackendResourceChangeSource::CoinPurchase,
                          "freeCoinsForSimulatedMtxPurchase"});
}

}  // namespace Tallow
