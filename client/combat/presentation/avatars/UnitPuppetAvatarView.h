#pragma once

#include <optional>

#include "client/combat/animation/PuppetAvatarAnimator.h"
#include "client/combat/presentation/avatars/UnitBodyView.h"

namespace Tallow {

class AbilityChargeMappingComponent;
class PuppetThresholdComponent;

// Shows a unit as a model of several parts, which clips animate.
class UnitPuppetAvatarView : public UnitBodyView {
  public:
    bool AnimationControllerIsDisabled = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UnitBodyView::Fields(f);
        f.Within (&T::_baseLook)("_puppetAnimationConfig", &PuppetAvatarAnimator::AnimationConfig)(
            "_animator", &PuppetAvatarAnimator::Model);
        f("_transformations", &T::_transformations)("_pushingAnimationConfig", &T::_pushingAnimationConfig);
        f("_spawnedFromAbilityExcludedIds", &T::_spawnedFromAbilityExcludedIds)("_neverFlipScale",
                                                                                &T::_neverFlipScale);
        f("_positionForMoveUI", &T::_positionForMoveUI)("_attackLocator", &T::_attackLocator);
        f("_shadow", &T::_shadow);
        f("_uiOffset", &T::_uiOffset)("_coveredOffset", &T::_coveredOffset);
        f("_spawnAbilityVfxConfig", &T::_spawnAbilityVfxConfig)("_chainAttackVfx", &T::_chainAttackVfx);
        f("_chainAttackImpactVfx", &T::_chainAttackImpactVfx);
        f("_spawnPartsToHideWhenInitialized", &T::_spawnPartsToHideWhenInitialized);
        f("_shouldShowStealthVfx", &T::_shouldShowStealthVfx)("_puppetSizeForAssigningSlot",
                                                              &T::_puppetSizeForAssigningSlot);
    }

    PuppetAnimationController& AnimationController() const { return _avatarAnimator->Controller(); }

    void OnCreated() override;
    void Initialize(const PuppetAvatarContext& context, bool isAlternativePrefab) override;
    void StartAnimator() override { _avatarAnimator->Start(); }
    void ResetVisuals() override;
    void CleanupVisualNoiseForCelebration() override;
    void CleanUp() override { Object().SetLocalPosition(_originalPosition); }
    void OnReturnToPool() override;
    void AddResourceIds(std::set<std::string>& resourceIds) const override;

    void UpdateFromGameTimer(float deltaTime) override;
    void Pause() override { AnimationController().Pause(); }
    void Resume() override { AnimationController().Resume(); }
    void SetGlobalAnimationSpeed(float speed) override { _avatarAnimator->SetGlobalAnimationSpeed(speed); }
    void AddSpeedModifier(float factor, VisualModifierType type) override {
        _avatarAnimator->AddSpeedModifier(factor, type);
    }
    void RemoveSpeedModifier(VisualModifierType type) override { _avatarAnimator->RemoveSpeedModifier(type); }
    void EnableSpeedModifier(VisualModifierType type) override { _avatarAnimator->EnableSpeedModifier(type); }
    void DisableSpeedModifier(VisualModifierType type) override {
        _avatarAnimator->DisableSpeedModifier(type);
    }
    float GetLocalSpeed() const override { return _avatarAnimator->GetLocalSpeed(); }

    void StartAudio() override { _stateChangeController.StartAudio(); }
    void UpdateAudio() override;
    void StopAudio() override { _stateChangeController.StopAudio(); }
    void UpdateUnitLevel(int32_t level) override;

    void Idle() override { AnimationController().Idle(); }
    void IdleWithRandomDelay() override { AnimationController().IdleWithRandomDelay(); }
    void Walk() override;
    void WalkInDirection(Vector3 velocity) override { AnimationController().WalkInDirection(velocity); }
    void StopWalkingInDirection() override { AnimationController().StopWalkingInDirection(); }
    void SetMoveSpeed(int32_t speed) override { _avatarAnimator->SetMoveSpeed(speed); }
    void Attack(AbilityAnimationType type, AttackCycleDuration duration) override;
    void Attack(AbilityAnimationType type, Vector3 target, AttackCycleDuration duration) override;
    void ActivatePlantFood() override;
    void StartArming() override { AnimationController().StartArming(); }
    void Arm() override { AnimationController().Arm(); }
    void StartPushing() override { SetAnimationState(_pushingAnimationConfig.AttachedAnimationStateId); }
    void StopPushing() override { SetAnimationState(_pushingAnimationConfig.DetachedAnimationStateId); }
    void SpawnFromAbility(int32_t abilityId) override;
    void TriggerBossIntro(Larkhill::Callback<> onComplete) override;
    void Celebrate() override;
    void CelebrateForever() override { AnimationController().CelebrateForever(); }
    void PlayMood(HostMood mood) override { AnimationController().PlayMood(mood); }
    void Transform(int32_t transformationId) override { _avatarAnimator->Transform(transformationId); }
    void SetAnimationState(int32_t stateId) override { _avatarAnimator->SetAnimationState(stateId); }
    void TriggerVisualEvent(int32_t eventId) override {
        _stateChangeController.TriggerVisualEvent(PuppetEvent(eventId));
    }
    void HandleAbilityChargeConsumed(int32_t abilityId, int32_t charges) override {
        ShowCharges(abilityId, charges);
    }
    void HandleAbilityChargesRestored(int32_t abilityId, int32_t charges) override {
        ShowCharges(abilityId, charges);
    }
    void Die() override;
    bool IsDying() const override { return _isDying; }

    void SetInitialHealthPercentage(float percent) override;
    void SetInitialArmorPercentage(float percent) override;
    void TakeDamage(UnitDamageArgs args) override { ShowDamage(_healthThresholdController, args); }
    void TakeArmorDamage(UnitDamageArgs args) override { ShowDamage(_armorThresholdController, args); }
    void RemoveArmorStack(float currentArmorPercent) override {
        TakeArmorDamage({currentArmorPercent, true});
    }
    void Heal(UnitHealArgs args) override { ShowHeal(_healthThresholdController, args, _config->HealVfxId); }
    void HealArmor(UnitHealArgs args) override {
        ShowHeal(_armorThresholdController, args, _config->ArmorAddedVfxId);
    }
    void AddArmor() override { HealArmor({}); }
    void TriggerPromotionMoment() override;
    void SetPlayPromotionAnimation(bool plays) override { _playPromotionAnimation = plays; }

    void SetDamageTypePreviewMode(DamageTypePreviewMode mode) override {
        _colorManager.SetDamageTypePreviewMode(mode);
    }
    Engine::Color GetEmissionColor() const override { return _colorManager.DetermineCurrentPermanentColor(); }
    void SaveSpawnVfx(const std::string& vfxId) override { _savedSpawnVfx = vfxId; }
    std::string GetSavedSpawnVfx() const override { return _savedSpawnVfx; }
    std::string GetSpawnVfxForAbility(int32_t abilityId) const override {
        return _spawnAbilityVfxConfig.VfxIdFor(abilityId);
    }
    std::string GetChainAttackVfxId() const override { return _chainAttackVfx.value; }
    std::string GetChainAttackImpactVfxId() const override { return _chainAttackImpactVfx.value; }
    void HideSpawnParts() override { ShowSpawnParts(false); }
    bool ShouldShowStealthVfx() const override { return _shouldShowStealthVfx; }

    void FlipMovementDirection(bool queueUntilNextAnimation) override;
    void MoveTo(Vector3 position) override;
    // Returns where the unit stands in the battle, which may differ from where it is drawn. During a lunge,
    // that is the start of the lunge. During any other move, it is the end of the move.
    Vector3 GetPosition() const override {
        return _lungesFrom.value_or(_positionTweener.Destination()) - _visualOffset;
    }
    void SetVisualOffset(Vector3 offset) override { _visualOffset = offset; }
    Vector3 GetVisualOffset() const override { return _visualOffset; }
    void SetHeightAboveFloor(float height) override;
    Vector3 GetAttackVisualOffset() const override { return _shootOrigin + _visualOffset; }
    Vector3 GetCoveredOffset() const override { return _coveredOffset; }
    // Returns the position of the unit's bars.
    Vector3 GetUiPosition() const override { return Object().Position() + _uiOffset; }
    Vector3 GetPositionForMoveUI() const override { return GetPosition() + _positionForMoveUI; }
    bool IsSeenAlong(const Engine::Ray& sight) const override;
    PuppetSize GetSize() const override { return _puppetSizeForAssigningSlot; }
    TerrainTileView* TryGetTerrainTileView() override;

  private:
    void ShowDamage(PuppetThresholdComponent* thresholds, UnitDamageArgs args);
    void ShowHeal(PuppetThresholdComponent* thresholds, UnitHealArgs args, const std::string& vfxId);
    void ShowCharges(int32_t abilityId, int32_t charges);
    void ShowSpawnParts(bool areShown);

    void OnAnimationWillPlay();
    void OnAudioEvent(int32_t eventId) { _stateChangeController.TriggerAudioEvent(PuppetEvent(eventId)); }
    void OnStartMoveToTarget(const MoveToTargetArgs& args);
    void OnEndMoveToTarget() { _positionTweener.Arrive(); }
    void StopLunge();
    void OnBossIntroComplete() { _onBossIntroCompleteCallback(); }
    void OnDeathPlayed();

    PuppetAvatarAnimator _baseLook;
    std::vector<PuppetAvatarAnimator> _transformations;
    PushingAnimationConfig _pushingAnimationConfig;
    std::vector<int32_t> _spawnedFromAbilityExcludedIds;
    bool _neverFlipScale = false, _shouldShowStealthVfx = false;
    Ref<SceneObject> _attackLocator, _shadow;
    Vector3 _positionForMoveUI, _uiOffset, _coveredOffset;
    SpawnAbilityVfxConfig _spawnAbilityVfxConfig;
    Engine::AssetAddress _chainAttackVfx, _chainAttackImpactVfx;
    std::vector<Ref<SceneObject>> _spawnPartsToHideWhenInitialized;
    PuppetSize _puppetSizeForAssigningSlot = PuppetSize::None;

    std::unique_ptr<TransformablePuppetAvatarAnimator> _avatarAnimator;
    PuppetPositionTweener _positionTweener;
    std::optional<Vector3> _lungesFrom;  // where the current lunge started; nullopt on the way back
    IPuppetAudioManager* _puppetAudioManager = nullptr;
    PuppetThresholdComponent *_healthThresholdController = nullptr, *_armorThresholdController = nullptr;
    std::vector<AbilityChargeMappingComponent*> _chargeMappings;
    Larkhill::Callback<> _onBossIntroCompleteCallback;
    std::string _savedSpawnVfx;
    Vector3 _shootOrigin, _originalPosition, _visualOffset;
    float _heightAboveFloor = 0;
    float _secondsAtRest = 0;  // since the unit last moved or began to walk
    bool _playPromotionAnimation = true, _isDying = false;
};

}  // namespace Tallow
