#include "client/combat/presentation/puppets/UnitPuppet.h"

#include "client/combat/presentation/terrain/SubmersibleUnitView.h"
#include "client/combat/presentation/terrain/TerrainTileView.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "engine/math/Scalar.h"
#include "sim/core/values/UnitState.h"

namespace Tallow {

UnitPuppet::UnitPuppet()
    : SpeedModifierController(*this, {VisualModifierType::SpeedUp, VisualStatusType::SpeedUp},
                              {VisualModifierType::SpeedDown, VisualStatusType::SpeedDown}),
      DamageModifierController(*this, {VisualModifierType::DamageUp, VisualStatusType::None},
                               {VisualModifierType::DamageDown, VisualStatusType::None}),
      DamageResistanceController(
          *this, {VisualModifierType::DamageResistanceUp, VisualStatusType::DamageResistanceUp},
          {VisualModifierType::DamageResistanceDown, VisualStatusType::DamageResistanceDown}) {}

void UnitPuppet::Initialize(IUnitPuppetAvatarView& avatar, IPuppetUiView* uiView, const UnitState& state,
                            const UnitDefinition& definition, const DamageTypeDefinition& damageType) {
    UnitId = state.UnitId;
    InstanceId = state.InstanceId;
    Alias = definition.Alias();
    DamageTypeId = damageType.Id();
    DamageTypeAlias = damageType.Alias();
    Faction = definition.Faction();
    UnitType = definition.Type();
    CurrentHealth = state.Health.Current;
    MaxHealth = state.Health.Max;
    CurrentCombinedArmor = state.CombinedArmor.Current;
    VisualMaxCombinedArmor = state.CombinedArmor.Max;
    Progression = state.Progression;
    IsStored = state.IsStored;
    IsSummoningIn = state.IsSummoningIn;
    _uiView = uiView;

    if (state.IsPushing) avatar.StartPushing();
    Attach(avatar,
           avatar.IsAlternativePrefab() ? definition.AlternativePrefabName() : definition.PrefabName());
}

void UnitPuppet::CleanUp() {
    ClearSubmersion();
    UnitAvatar().CleanUp();
    IPuppet::CleanUp();
    SpeedModifierController.Reset();
    DamageModifierController.Reset();
    DamageResistanceController.Reset();
    _uiView = nullptr;
    _isInTerrain = false;
}

void UnitPuppet::MoveTo(Vector3 position) {
    IPuppet::MoveTo(position);
    if (_uiView) _uiView->MoveTo(UnitAvatar().GetUiPosition());
}

float UnitPuppet::SetHealth(int32_t current) {
    CurrentHealth = current;
    const float fraction = MaxHealth > 0 ? StatValue{current, MaxHealth}.AsPercent() : 0;
    if (_uiView) _uiView->SetHealthPercentage(fraction);
    return fraction;
}

float UnitPuppet::SetArmor(int32_t current) {
    CurrentCombinedArmor = current;
    const float fraction =
        VisualMaxCombinedArmor > 0 ? StatValue{current, VisualMaxCombinedArmor}.AsPercent() : 0;
    if (_uiView) _uiView->SetArmorPercentage(fraction);
    return fraction;
}

void UnitPuppet::TakeHealthDamage(int32_t currentHealth, bool isSelfDamage, DamageTypeMatchup matchup) {
    UnitAvatar().TakeDamage({SetHealth(currentHealth), isSelfDamage, matchup});
    ShowDamageTypeAttack(matchup);
}

void UnitPuppet::HealHealthDamage(int32_t currentHealth, bool hasAbilityId, int32_t abilityId) {
    UnitAvatar().Heal({SetHealth(currentHealth), hasAbilityId, abilityId});
}

void UnitPuppet::UpdateMaxHealth(int32_t maxHealth) {
    MaxHealth = maxHealth;
    SetHealth(CurrentHealth);
    if (_uiView) _uiView->SetMaxHealthAndArmor(MaxHealth, VisualMaxCombinedArmor);
}

void UnitPuppet::UpdateUnitLevel(int32_t level, StatValue health) {
    Progression.Level = level;
    CurrentHealth = health.Current;
    UpdateMaxHealth(health.Max);
    UnitAvatar().UpdateUnitLevel(level);
}

void UnitPuppet::AddArmor(StatValue combinedArmor) {
    VisualMaxCombinedArmor = combinedArmor.Max;
    if (_uiView) _uiView->SetMaxHealthAndArmor(MaxHealth, VisualMaxCombinedArmor);
    SetArmor(combinedArmor.Current);
    if (Faction == PLANTS) UnitAvatar().AddArmor();
}

void UnitPuppet::TakeArmorDamage(int32_t currentCombinedArmor, bool isSelfDamage, DamageTypeMatchup matchup) {
    UnitAvatar().TakeArmorDamage({SetArmor(currentCombinedArmor), isSelfDamage, matchup});
    ShowDamageTypeAttack(matchup);
}

void UnitPuppet::HealArmorDamage(int32_t currentCombinedArmor, bool hasAbilityId, int32_t abilityId) {
    UnitAvatar().HealArmor({SetArmor(currentCombinedArmor), hasAbilityId, abilityId});
}

void UnitPuppet::RemoveArmorStack(int32_t currentCombinedArmor) {
    UnitAvatar().RemoveArmorStack(SetArmor(currentCombinedArmor));
}

void UnitPuppet::ShowDamageTypeAttack(DamageTypeMatchup matchup) {
    if (_uiView) _uiView->ShowDamageTypeAttack(matchup);
}

void UnitPuppet::SetDamageTypePreviewMode(DamageTypePreviewMode mode) {
    UnitAvatar().SetDamageTypePreviewMode(mode);
    if (_uiView) _uiView->SetDamageTypePreviewMode(mode);
}

void UnitPuppet::SetSpawnDamageTypePreviewVisible(bool isVisible) {
    if (_uiView) _uiView->SetSpawnDamageTypePreviewVisible(isVisible);
}

void UnitPuppet::SetGrowthTimerPercent(float percent) {
    if (!_uiView) return;
    if (Engine::Approximately(percent, 1))
        _uiView->HideGrowthTimer();
    else
        _uiView->SetGrowthTimer(UnitAvatar().CurrentGrowthTimerId, percent);
}

void UnitPuppet::Store() {
    IsStored = true;
    UnitAvatar().AddSpeedModifier(0, VisualModifierType::Covered);
}

void UnitPuppet::Unstore() {
    IsStored = false;
    UnitAvatar().RemoveSpeedModifier(VisualModifierType::Covered);
    UnitAvatar().Idle();
}

// Applies the effects of the terrain in which the unit stands. The first tile's effects last until the unit
// is on dry land again, whatever tiles follow.
void UnitPuppet::SetTerrainTile(TerrainTileView* tile) {
    if (tile && !_isInTerrain) EnterTerrain(*tile);
    if (!tile && _isInTerrain) LeaveTerrain();
}

void UnitPuppet::EnterTerrain(const TerrainTileView& tile) {
    IUnitPuppetAvatarView& avatar = UnitAvatar();
    if (!tile.TerrainVfxContinuousAssetId().empty() && Faction == ZOMBIES)
        avatar.AttachPermanentVfx(tile.TerrainVfxContinuousAssetId(), VisualModifierType::TerrainEffect);
    if (!tile.TerrainVfxEnterAssetId().empty()) avatar.SpawnNonPermanentVfx(tile.TerrainVfxEnterAssetId());
    _isInTerrain = true;
    _terrainExitVfxId = tile.TerrainVfxExitAssetId();
    if (auto* submersible = avatar.Object().Get<SubmersibleUnitView>())
        submersible->ApplySubmersion(tile.UnitOffset());
}

void UnitPuppet::LeaveTerrain() {
    UnitAvatar().RemovePermanentVfx(VisualModifierType::TerrainEffect);
    if (!_terrainExitVfxId.empty()) UnitAvatar().SpawnNonPermanentVfx(_terrainExitVfxId);
    _isInTerrain = false;
    ClearSubmersion();
}

void UnitPuppet::ClearSubmersion() {
    if (auto* submersible = Avatar().Object().Get<SubmersibleUnitView>()) submersible->ClearSubmersion();
}

}  // namespace Tallow
