#include "client/combat/hud/start/PreBattleBoosts.h"

#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

INJECT_FIELDS(PreBattleBoostController, Larkhill::Object, _playerInventory)

void PreBattleBoostController::SelectBoost(int32_t boostId) {
    if (!IsSelected(boostId)) _selectedBoostIds.push_back(boostId);
}

bool PreBattleBoostController::IsSelected(int32_t boostId) const {
    return std::ranges::count(_selectedBoostIds, boostId) > 0;
}

std::vector<int32_t> PreBattleBoostController::ConsumeSelectedPreBattleBoosts() {
    std::vector<int32_t> consumed;
    // Deselect the boosts after the loop: TryConsumeBoost refreshes the level's preview, which still fades out.
    for (int32_t boostId : _selectedBoostIds)
        if (_playerInventory->TryConsumeBoost(boostId, 1)) consumed.push_back(boostId);
    _selectedBoostIds.clear();
    return consumed;
}

PreBattleBoostModel::PreBattleBoostModel(std::string_view name, const UnitDefinition& boost, int64_t count,
                                         PreBattleBoostState state)
    : TallowModelBase(name), UnitId(boost.Id()) {
    AddModel(StringModel::Create("DisplayName", boost.Name()));
    AddModel(SimpleImageModel::Create("Icon", "atlas.ui_boosts.BoostPortrait_" + boost.Alias()));
    AddModel(StringModel::Create("Description"));
    AddModel(LongModel::Create("Count", count));
    AddModel(EnumModel<PreBattleBoostState>::Create("BoostState", state));
}

INJECT_FIELDS(PreBattleBoostModelFactory, Larkhill::Object, _plantStaticDataProvider, _playerInventory,
              _preBattleBoostController)

ModelRef<PreBattleBoostModel> PreBattleBoostModelFactory::Create(int32_t unitId,
                                                                 std::string_view modelName) const {
    const UnitDefinition* boost = _plantStaticDataProvider->GetDefinition(unitId);
    if (!boost) return {};
    const auto state = _preBattleBoostController->IsSelected(unitId) ? PreBattleBoostState::Selected
                                                                     : PreBattleBoostState::Deselected;
    return NewModel<PreBattleBoostModel>(modelName, *boost, _playerInventory->BoostsOnHand(unitId), state);
}

}  // namespace Tallow
