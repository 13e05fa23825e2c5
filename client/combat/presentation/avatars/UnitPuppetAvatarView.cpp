#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"

#include <algorithm>

#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/effects/VFXController.h"
#include "client/combat/presentation/handlers/AbilityChargeMappingComponent.h"
#include "client/combat/presentation/handlers/PuppetThresholdComponent.h"
#include "client/combat/presentation/terrain/TerrainTileView.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Renderer.h"

namespace Tallow {

AUTHORED(UnitPuppetAvatarView);

namespace {

// True if the line of sight hits the part. The part counts as the ellipse that fills its sprite, because
// heads and bodies are round.
bool IsPartSeenAlong(const Engine::Ray& sight, const Engine::SpriteRenderer& part) {
    if (!part.Sprite || part.Object().GetAbove<VFXController>()) return false;
    const Engine::Matrix4& place = part.Object().WorldMatrix();
    const Engine::Vector2 size = part.Sprite->Size();
    const Vector3 center = place.TransformPoint((Engine::Vector2{0.5f, 0.5f} - part.Sprite->pivot) * size);
    const Vector3 right = place.TransformDirection({size.x / 2, 0, 0});
    const Vector3 up = place.TransformDirection({0, size.y / 2, 0});
    const Vector3 met = sight.At(Engine::Plane{Cross(right, up), center}.Distance(sight)) - center;
    const float x = Dot(met, right) / Dot(right, right), y = Dot(met, up) / Dot(up, up);
    return x * x + y * y < 1;  // false for a part that is shrunk to nothing: x and y are NaN then
}

}  // namespace

void UnitPuppetAvatarView::OnCreated() {
    UnitBodyView::OnCreated();
    if (_attackLocator) _shootOrigin = _attackLocator->Position() - Object().Position();
    _originalPosition = Object().LocalPosition();
    _positionTweener.SetObject(Object());
    _puppetAudioManager = &IPuppetAudioManager::Null();
    _healthThresholdController = Object().Get<HealthThresholdComponent>();
    _armorThresholdController = Object().Get<ArmorThesholdComponent>();
    _chargeMappings = Object().GetAllBelow<AbilityChargeMappingComponent>(Engine::Include::Inactive);

    using Self = UnitPuppetAvatarView;
    _avatarAnimator = std::make_unique<TransformablePuppetAvatarAnimator>(_baseLook, _transformations);
    Subscribe<&Self::OnAnimationWillPlay>(_avatarAnimator->OnAnimationWillPlay, this);
    Subscribe<&Self::TriggerVisualEvent>(_avatarAnimator->OnVisualEventTriggered, this);
    Subscribe<&Self::OnAudioEvent>(_avatarAnimator->OnAudioEventTriggered, this);
    Subscribe<&Self::OnDeathPlayed>(_avatarAnimator->OnDied, this);
    Subscribe<&Self::FlipDirectionImmediately>(_avatarAnimator->OnFlipDirection, this);
    Subscribe<&Self::OnStartMoveToTarget>(_avatarAnimator->OnStartMoveToTarget, this);
    Subscribe<&Self::OnEndMoveToTarget>(_avatarAnimator->OnEndMoveToTarget, this);
}

void UnitPuppetAvatarView::Initialize(const PuppetAvatarContext& context, bool isAlternativePrefab) {
    UnitBodyView::Initialize(context, isAlternativePrefab);
    _puppetAudioManager = &context.Audio;
    StartAnimator();
}

void UnitPuppetAvatarView::ResetVisuals() {
    TriggerVisualEvent(IdOf(PuppetEvent::ResetVisuals));
    _isDying = false;
    _savedSpawnVfx.clear();
    _avatarAnimator->ResetVisuals();
    UnitBodyView::ResetVisuals();
    ShowSpawnParts(true);
}

void UnitPuppetAvatarView::CleanupVisualNoiseForCelebration() {
    _avatarAnimator->ClearSpeedModifiers();
    ResetModifiers();
}

void UnitPuppetAvatarView::OnReturnToPool() {
    _onBossIntroCompleteCallback = nullptr;
    _avatarAnimator->Stop();
    StopLunge();
    SetHeightAboveFloor(0);
    _scaleController.Reset();
    _visualOffset = {};
    _playPromotionAnimation = true;
    ResetVisuals();
}

void UnitPuppetAvatarView::AddResourceIds(std::set<std::string>& resourceIds) const {
    UnitBodyView::AddResourceIds(resourceIds);
    _spawnAbilityVfxConfig.AddResourceIdsTo(resourceIds);
    for (const Engine::AssetAddress& vfx : {_chainAttackVfx, _chainAttackImpactVfx})
        if (!vfx.value.empty()) resourceIds.insert(vfx.value);
}

void UnitPuppetAvatarView::UpdateFromGameTimer(float deltaTime) {
    UnitBodyView::UpdateFromGameTimer(deltaTime);
    _positionTweener.UpdateFromGameTimer(deltaTime);
    // While one guest of a party eats, the others have to wait. They must not walk on the spot.
    constexpr float kSecondsToStop = 0.3f;
    if (_secondsAtRest <= kSecondsToStop && (_secondsAtRest += deltaTime) > kSecondsToStop)
        AnimationController().StopWalking();
    if (!AnimationControllerIsDisabled) AnimationController().UpdateFromGameTimer(deltaTime);
}

void UnitPuppetAvatarView::UpdateAudio() { _puppetAudioManager->Update(*this); }
void UnitPuppetAvatarView::UpdateUnitLevel(int32_t level) { _puppetAudioManager->SetUnitLevel(level, *this); }

void UnitPuppetAvatarView::Walk() {
    _secondsAtRest = 0;
    AnimationController().Walk();
}

void UnitPuppetAvatarView::Attack(AbilityAnimationType type, AttackCycleDuration duration) {
    _puppetAudioManager->SetAttackTypeSwitch(*this, type);
    AnimationController().Attack(type, Object(), duration);
    RaiseUiEvents(type);
}

void UnitPuppetAvatarView::Attack(AbilityAnimationType type, Vector3 target, AttackCycleDuration duration) {
    _puppetAudioManager->SetAttackTypeSwitch(*this, type);
    AnimationController().Attack(type, Object(), target, duration);
    RaiseUiEvents(type);
}

void UnitPuppetAvatarView::ActivatePlantFood() {
    SpawnOnce(_config->PlantFoodMomentVFXId);
    TriggerVisualEvent(IdOf(PuppetEvent::PlantFood));
}

void UnitPuppetAvatarView::SpawnFromAbility(int32_t abilityId) {
    if (std::ranges::count(_spawnedFromAbilityExcludedIds, abilityId) == 0)
        AnimationController().SpawnFromAbility();
}

void UnitPuppetAvatarView::TriggerBossIntro(Larkhill::Callback<> onComplete) {
    Larkhill::Event<>& onSpawnComplete = AnimationController().OnSpawnComplete;
    Unsubscribe<&UnitPuppetAvatarView::OnBossIntroComplete>(onSpawnComplete, this);
    Subscribe<&UnitPuppetAvatarView::OnBossIntroComplete>(onSpawnComplete, this);
    _onBossIntroCompleteCallback = std::move(onComplete);
    AnimationController().TriggerBossIntro();
}

void UnitPuppetAvatarView::Celebrate() {
    AnimationController().Celebrate();
    TriggerPromotionVFX();
}

void UnitPuppetAvatarView::TriggerPromotionMoment() {
    if (std::exchange(_playPromotionAnimation, true)) {
        if (AnimationController().IsInState(PuppetAnimationType::PlantFoodAbility))
            TriggerVisualEvent(IdOf(PuppetEvent::SpawnAsPromoted));
        else
            AnimationController().Promote();
    }
    TriggerPromotionVFX();
    _puppetAudioManager->SetPromotedSwitch(*this);
    SetAsPromoted();
}

void UnitPuppetAvatarView::Die() {
    _isDying = true;
    RemoveModifierVfx();
    _avatarAnimator->PrepareToDie();
    StopLunge();
    _stateChangeController.TriggerVisualEvent(PuppetEvent::Die);
    _stateChangeController.TriggerAudioEvent(PuppetEvent::Die);
    AnimationController().Die(Object());
}

void UnitPuppetAvatarView::OnDeathPlayed() {
    _isDying = false;
    OnDied(*this);
}

void UnitPuppetAvatarView::SetInitialHealthPercentage(float percent) {
    if (_healthThresholdController)
        _healthThresholdController->SetInitialState(percent, _stateChangeController);
}

void UnitPuppetAvatarView::SetInitialArmorPercentage(float percent) {
    if (_armorThresholdController)
        _armorThresholdController->SetInitialState(percent, _stateChangeController);
}

void UnitPuppetAvatarView::ShowDamage(PuppetThresholdComponent* thresholds, UnitDamageArgs args) {
    if (!args.IsSelfDamage) _colorManager.TriggerDamageBlink(args.Matchup);
    if (thresholds) thresholds->CheckState(args.CurrentPercent, _stateChangeController, args.IsSelfDamage);
}

void UnitPuppetAvatarView::ShowHeal(PuppetThresholdComponent* thresholds, UnitHealArgs args,
                                    const std::string& vfxId) {
    if (args.IsFromAbility) SpawnOnce(_config->GetHealVfxForAbilityId(args.AbilityId));
    SpawnOnce(vfxId);
    if (thresholds) thresholds->CheckState(args.CurrentPercent, _stateChangeController);
}

void UnitPuppetAvatarView::ShowCharges(int32_t abilityId, int32_t charges) {
    for (const AbilityChargeMappingComponent* mapping : _chargeMappings)
        mapping->HandleChargesChanged(abilityId, charges, _stateChangeController);
}

void UnitPuppetAvatarView::ShowSpawnParts(bool areShown) {
    for (const Ref<SceneObject>& part : _spawnPartsToHideWhenInitialized)
        part->SetActive(areShown);
}

void UnitPuppetAvatarView::FlipMovementDirection(bool queueUntilNextAnimation) {
    if (_neverFlipScale) return;
    if (queueUntilNextAnimation)
        _scaleController.QueueFlip();
    else
        _scaleController.Flip();
}

void UnitPuppetAvatarView::MoveTo(Vector3 position) {
    _positionTweener.Stop();
    UnitBodyView::MoveTo(position + _visualOffset);
    if (_lungesFrom) _lungesFrom = Object().LocalPosition();
    _secondsAtRest = 0;
    AnimationController().GoOn();
}

// ---- Lunges

void UnitPuppetAvatarView::OnStartMoveToTarget(const MoveToTargetArgs& args) {
    Vector3 target = args.Target;
    if (_lungesFrom)
        target = *std::exchange(_lungesFrom, std::nullopt);
    else
        _lungesFrom = Object().LocalPosition();
    _positionTweener.SetTargetPosition(target, args.TotalMovementDuration, args.MovementHeight);
}

void UnitPuppetAvatarView::OnAnimationWillPlay() {
    // If another animation interrupts a lunge, the unit returns to its cell in this time. It must be shorter
    // than the crouch before the next lunge, so that the next lunge starts from the cell.
    constexpr float kSecondsHome = 0.15f;
    _scaleController.FlipQueuedRequest();
    if (_lungesFrom)
        _positionTweener.SetTargetPosition(*std::exchange(_lungesFrom, std::nullopt), kSecondsHome, 0);
}

void UnitPuppetAvatarView::StopLunge() {
    _positionTweener.Stop();
    _lungesFrom.reset();
}

void UnitPuppetAvatarView::SetHeightAboveFloor(float height) {
    const float rise = height - std::exchange(_heightAboveFloor, height);
    if (_shadow && rise != 0) _shadow->SetPosition(_shadow->Position() - Vector3{0, rise, 0});
}

bool UnitPuppetAvatarView::IsSeenAlong(const Engine::Ray& sight) const {
    return std::ranges::any_of(Object().GetAllBelow<Engine::SpriteRenderer>(),
                               [&](const auto* part) { return IsPartSeenAlong(sight, *part); });
}

TerrainTileView* UnitPuppetAvatarView::TryGetTerrainTileView() {
    auto* tile = Object().Get<TerrainTileView>();
    if (tile) tile->UpdatePosition(GetPosition());
    return tile;
}

}  // namespace Tallow
