#pragma once

#include <vector>

#include "client/foundation/util/EnumUtil.h"
#include "client/ui/core/ModelBase.h"

class UnitDefinition;

namespace Tallow {

class IPlayerInventoryDataManager;
class PlantStaticDataProvider;

// The boosts that the player has picked for the next battle, by their unit ids and in the order of picking.
class PreBattleBoostController final : public Larkhill::Object {
    INJECTABLE();

  public:
    void SelectBoost(int32_t boostId);
    void DeselectBoost(int32_t boostId) { std::erase(_selectedBoostIds, boostId); }
    bool IsSelected(int32_t boostId) const;
    void ClearSelections() { _selectedBoostIds.clear(); }
    // Uses up the selected boosts, and returns those that the player really had.
    std::vector<int32_t> ConsumeSelectedPreBattleBoosts();

  private:
    IPlayerInventoryDataManager* _playerInventory = nullptr;
    std::vector<int32_t> _selectedBoostIds;
};

enum class PreBattleBoostState : int32_t { Deselected, Selected, Locked };
ENUM_NAMES(PreBattleBoostState, Deselected, Selected, Locked)

// A boost as the level's preview shows it. A model never changes: the screen creates a new model instead.
class PreBattleBoostModel final : public TallowModelBase {
  public:
    PreBattleBoostModel(std::string_view name, const UnitDefinition& boost, int64_t count,
                        PreBattleBoostState state);

    const int32_t UnitId;
};

class PreBattleBoostModelFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Returns null if the unit is unknown.
    ModelRef<PreBattleBoostModel> Create(int32_t unitId, std::string_view modelName = {}) const;

  private:
    PlantStaticDataProvider* _plantStaticDataProvider = nullptr;
    IPlayerInventoryDataManager* _playerInventory = nullptr;
    PreBattleBoostController* _preBattleBoostController = nullptr;
};

}  // namespace Tallow
