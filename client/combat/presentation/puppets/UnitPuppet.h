#pragma once

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/bars/IPuppetUiView.h"
#include "client/combat/presentation/puppets/BuffableStatModifierController.h"
#include "client/combat/presentation/puppets/IPuppet.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/values/UnitProgression.h"

class DamageTypeDefinition;

namespace Tallow {

// The puppet of a plant, a zombie or an obstacle. Stores what the simulation reports, and updates the avatar
// and the bars.
class UnitPuppet final : public IPuppet {
  public:
    Tallow::UnitId UnitId;
    Tallow::InstanceId InstanceId;
    std::string Alias, DamageTypeAlias;
    int32_t DamageTypeId = 0;
    ::Faction Faction = NO_FACTION;
    ::UnitType UnitType = UNIT_TYPE_UNIT;
    int32_t CurrentHealth = 0, MaxHealth = 0;
    int32_t CurrentCombinedArmor = 0, VisualMaxCombinedArmor = 0;
    TallowSimCoreLib::Game::UnitProgression Progression;
    bool IsStored = false;       // true while the unit is stored in another unit
    bool IsSummoningIn = false;  // true until the unit comes to the lawn; its animation waits until then

    BuffableStatModifierController SpeedModifierController, DamageModifierController,
        DamageResistanceController;

    UnitPuppet();
    void Initialize(IUnitPuppetAvatarView& avatar, IPuppetUiView* uiView, const UnitState& state,
                    const UnitDefinition& definition, const DamageTypeDefinition& damageType);

    IUnitPuppetAvatarView& UnitAvatar() const { return static_cast<IUnitPuppetAvatarView&>(Avatar()); }
    IPuppetUiView* UiView() const override { return _uiView; }  // null once the unit is dying
    bool IsPlantUnit() const { return Faction == PLANTS && UnitType == UNIT_TYPE_UNIT; }

    // These functions take the new value, not the change.
    void TakeHealthDamage(int32_t currentHealth, bool isSelfDamage, DamageTypeMatchup matchup);
    void HealHealthDamage(int32_t currentHealth, bool hasAbilityId, int32_t abilityId);
    void UpdateMaxHealth(int32_t maxHealth);
    void UpdateUnitLevel(int32_t level, StatValue health);
    void AddArmor(StatValue combinedArmor);
    void TakeArmorDamage(int32_t currentCombinedArmor, bool isSelfDamage, DamageTypeMatchup matchup);
    void HealArmorDamage(int32_t currentCombinedArmor, bool hasAbilityId, int32_t abilityId);
    void RemoveArmorStack(int32_t currentCombinedArmor);

    void ShowDamageTypeAttack(DamageTypeMatchup matchup);
    void SetDamageTypePreviewMode(DamageTypePreviewMode mode);
    void SetSpawnDamageTypePreviewVisible(bool isVisible);
    void Store();
    void Unstore();
    void SetTerrainTile(TerrainTileView* tile);  // null if the unit stands in no terrain

    void MoveTo(Vector3 position) override;
    void SetGrowthTimerPercent(float percent) override;
    void CleanupUiView() override { _uiView = nullptr; }
    void CleanUp() override;

  private:
    // Both return the new value as a fraction of its maximum.
    float SetHealth(int32_t current);
    float SetArmor(int32_t current);
    void EnterTerrain(const TerrainTileView& tile);
    void LeaveTerrain();
    void ClearSubmersion();

    IPuppetUiView* _uiView = nullptr;
    bool _isInTerrain = false;
    std::string _terrainExitVfxId;
};

}  // namespace Tallow
