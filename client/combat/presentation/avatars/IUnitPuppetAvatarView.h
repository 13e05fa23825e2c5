#pragma once

#include "client/combat/animation/HostMood.h"
#include "client/combat/animation/VisualModifierType.h"
#include "client/combat/presentation/avatars/IPuppetAvatarView.h"
#include "client/combat/presentation/config/PuppetEvent.h"
#include "client/combat/presentation/config/TargetPatternViewConfig.h"
#include "client/foundation/events/Callback.h"
#include "engine/math/Ray.h"
#include "sim/core/messaging/AbilityEvents.h"

namespace Tallow {

struct PuppetAvatarContext;
class TerrainTileView;
using TallowSimCoreLib::Messaging::AttackCycleDuration;

struct UnitDamageArgs {
    float CurrentPercent = 1;  // the share of the health or armor that is left, from 0 to 1
    bool IsSelfDamage = false;
    DamageTypeMatchup Matchup = DamageTypeMatchup::Neutral;
};

struct UnitHealArgs {
    float CurrentPercent = 1;
    bool IsFromAbility = false;
    int32_t AbilityId = 0;
};

// The body of a unit, or of a host (a character such as Mabel, who talks to the player), in a battle or on a
// screen. This base class shows nothing; each view overrides what it can show.
class IUnitPuppetAvatarView : public IPuppetAvatarView {
  public:
    static constexpr int32_t DefaultGrowthTimerId = -1;

    int32_t CurrentGrowthTimerId = DefaultGrowthTimerId;  // which growth timer is shown over the unit

    virtual void Initialize(const PuppetAvatarContext&, [[maybe_unused]] bool isAlternativePrefab) {}
    virtual bool IsAlternativePrefab() const { return false; }
    virtual void StartAnimator() {}
    virtual void ResetVisuals() {}
    virtual void CleanupVfx() {}
    virtual void CleanupVisualNoiseForCelebration() { CleanupVfx(); }
    virtual void CleanUp() {}  // called when the puppet releases the avatar

    // ---- What it does

    virtual void Idle() {}
    virtual void IdleWithRandomDelay() {}
    virtual void Walk() {}
    virtual void WalkInDirection([[maybe_unused]] Vector3 velocity) {}
    virtual void StopWalkingInDirection() {}
    virtual void SetMoveSpeed([[maybe_unused]] int32_t centigridsPerSecond) {}
    virtual void Attack(AbilityAnimationType, AttackCycleDuration) {}
    virtual void Attack(AbilityAnimationType type, [[maybe_unused]] Vector3 target,
                        AttackCycleDuration duration) {
        Attack(type, duration);
    }
    virtual void ActivatePlantFood() {}
    virtual void StartArming() {}
    virtual void Arm() {}
    virtual void StartPushing() {}
    virtual void StopPushing() {}
    virtual void SpawnFromAbility([[maybe_unused]] int32_t abilityId) {}
    virtual void TriggerBossIntro([[maybe_unused]] Larkhill::Callback<> onComplete) {}
    virtual void Celebrate() {}
    virtual void CelebrateForever() {}
    virtual void PlayMood(HostMood) {}
    // True if the avatar updates itself. Then its owner must not update it.
    virtual bool FollowsBattleTime() const { return false; }
    virtual void Transform([[maybe_unused]] int32_t transformationId) {}
    virtual void SetAnimationState([[maybe_unused]] int32_t stateId) {}
    virtual void TriggerVisualEvent([[maybe_unused]] int32_t eventId) {}
    virtual void HandleAbilityChargeConsumed([[maybe_unused]] int32_t abilityId,
                                             [[maybe_unused]] int32_t chargesRemaining) {}
    virtual void HandleAbilityChargesRestored([[maybe_unused]] int32_t abilityId,
                                              [[maybe_unused]] int32_t totalCharges) {}
    virtual bool IsDying() const { return false; }

    virtual void AddSpeedModifier(float, VisualModifierType) {}
    virtual void RemoveSpeedModifier(VisualModifierType) {}
    virtual void EnableSpeedModifier(VisualModifierType) {}
    virtual void DisableSpeedModifier(VisualModifierType) {}
    virtual float GetLocalSpeed() const { return 1; }

    // ---- Health, armor and rank

    virtual void SetInitialHealthPercentage(float) {}
    virtual void SetInitialArmorPercentage(float) {}
    virtual void TakeDamage(UnitDamageArgs) {}
    virtual void Heal(UnitHealArgs) {}
    virtual void AddArmor() {}
    virtual void TakeArmorDamage(UnitDamageArgs) {}
    virtual void HealArmor(UnitHealArgs) {}
    virtual void RemoveArmorStack([[maybe_unused]] float currentArmorPercent) {}
    virtual void UpdateUnitLevel(int32_t) {}
    virtual void TriggerPromotionMoment() {}
    virtual void SetAsPromoted() {}
    virtual void SetPlayPromotionAnimation(bool) {}
    virtual bool IsPromoted() const { return false; }

    // ---- Colours and effects

    virtual void AddGenericVisualModifier(VisualModifierType) {}
    // Called for a modifier that the unit already had when it appeared.
    virtual void InitializeGenericVisualModifier(VisualModifierType) {}
    virtual void RemoveGenericVisualModifier(VisualModifierType) {}
    virtual void AddStatusVisualModifier(VisualStatusType) {}
    virtual void RemoveStatusVisualModifier(VisualStatusType) {}
    virtual void SetDamageTypePreviewMode(DamageTypePreviewMode) {}
    virtual Engine::Color GetEmissionColor() const { return Engine::kWhite; }
    virtual void SpawnNonPermanentVfx(VisualModifierType) {}
    virtual void SpawnNonPermanentVfx([[maybe_unused]] const std::string& vfxId) {}
    virtual void AttachPermanentVfx([[maybe_unused]] const std::string& vfxId, VisualModifierType) {}
    virtual void RemovePermanentVfx(VisualModifierType) {}
    virtual void SaveSpawnVfx(const std::string&) {}
    virtual std::string GetSavedSpawnVfx() const { return {}; }
    virtual std::string GetSpawnVfxForAbility([[maybe_unused]] int32_t sourceAbilityId) const { return {}; }
    virtual std::string GetChainAttackVfxId() const { return {}; }
    virtual std::string GetChainAttackImpactVfxId() const { return {}; }
    virtual void HideSpawnParts() {}
    virtual bool ShouldShowStealthVfx() const { return false; }
    virtual TargetPatternViewConfig GetTargetPatternViewConfig(AbilityAnimationType) const { return {}; }
    virtual TargetPatternViewConfig GetTargetPatternViewConfigForDrag() const { return {}; }

    // ---- Facing, size and positions

    virtual void SetOrientation(DirectionType) {}
    virtual DirectionType GetOrientation() const { return DIRECTION_TYPE_NONE; }
    virtual void FlipMovementDirection([[maybe_unused]] bool queueUntilNextAnimation) {}
    void FlipDirectionImmediately() { FlipMovementDirection(false); }
    virtual void SetScale(float) {}
    virtual void SetScaleImmediate(float) {}
    virtual float GetScale() const { return 1; }
    virtual PuppetSize GetSize() const { return PuppetSize::None; }
    virtual void SetVisualOffset(Vector3) {}  // takes effect at the next move
    virtual Vector3 GetVisualOffset() const { return {}; }
    virtual void SetHeightAboveFloor(float) {}  // keeps a jumping unit's shadow on the floor
    virtual Vector3 GetCoveredOffset() const { return {}; }
    virtual Vector3 GetImpactVfxOffset() const { return {}; }
    // True if the line of sight hits one of the unit's sprites.
    virtual bool IsSeenAlong(const Engine::Ray&) const { return false; }
    virtual Vector3 GetUiPosition() const { return GetPosition(); }
    virtual Vector3 GetPositionForMoveUI() const { return GetPosition(); }
    virtual bool IsHealthBarHidden() const { return true; }
    // Returns the unit's terrain tile, after storing the unit's present cell in it. Returns null if the unit
    // is not a piece of terrain.
    virtual TerrainTileView* TryGetTerrainTileView() { return nullptr; }
};

}  // namespace Tallow
