#include "client/combat/animation/PuppetAnimationController.h"

#include <fmt/format.h>

#include "client/combat/animation/BossDeathAnimationState.h"
#include "client/combat/animation/PuppetDirectionalAnimationState.h"
#include "client/foundation/log/TallowLog.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "sim/core/messaging/AbilityEvents.h"

namespace Tallow {
namespace {

using AnimEvent = PuppetAnimationTransitionEvents;
using AnimType = PuppetAnimationType;

constexpr std::pair<AnimEvent, AnimType> kActionStates[] = {
    {AnimEvent::Arm, AnimType::Arm},
    {AnimEvent::Attack, AnimType::Attack},
    {AnimEvent::PlantFood, AnimType::PlantFoodAbility},
    {AnimEvent::PromotedAttack, AnimType::PromotedAbility},
    {AnimEvent::PromotedPlantFood, AnimType::PromotedPlantFoodAbility},
    {AnimEvent::SpecialAbility, AnimType::SpecialAbility},
    {AnimEvent::SpecialAbility2, AnimType::SpecialAbility2},
    {AnimEvent::SpecialAbility3, AnimType::SpecialAbility3},
    {AnimEvent::SpecialAbility4, AnimType::SpecialAbility4},
    {AnimEvent::SpecialAbility5, AnimType::SpecialAbility5},
    {AnimEvent::Transform, AnimType::Transform},
    {AnimEvent::Happy, AnimType::Happy},
    {AnimEvent::Confused, AnimType::Confused},
    {AnimEvent::Scared, AnimType::Scared},
    {AnimEvent::Excited, AnimType::Excited},
    {AnimEvent::Tired, AnimType::Tired},
    {AnimEvent::SpawnFromAbility, AnimType::SpawnFromAbility},
};

constexpr std::pair<AbilityAnimationType, AnimEvent> kAbilityEvents[] = {
    {DEFAULT_ABILITY, AnimEvent::Attack},
    {PLANT_FOOD_ABILITY, AnimEvent::PlantFood},
    {PROMOTED_ABILITY, AnimEvent::PromotedAttack},
    {PROMOTED_PLANT_FOOD_ABILITY, AnimEvent::PromotedPlantFood},
    {SPECIAL_ABILITY, AnimEvent::SpecialAbility},
    {SPECIAL_ABILITY_2, AnimEvent::SpecialAbility2},
    {SPECIAL_ABILITY_3, AnimEvent::SpecialAbility3},
    {SPECIAL_ABILITY_4, AnimEvent::SpecialAbility4},
    {SPECIAL_ABILITY_5, AnimEvent::SpecialAbility5},
};

constexpr std::pair<HostMood, AnimEvent> kMoodEvents[] = {
    {HostMood::Happy, AnimEvent::Happy},     {HostMood::Scared, AnimEvent::Scared},
    {HostMood::Excited, AnimEvent::Excited}, {HostMood::Confused, AnimEvent::Confused},
    {HostMood::Tired, AnimEvent::Tired},
};

// Plays one animation while the unit is arming, and another when it is not.
class PuppetStatefulAnimationState final : public PuppetAnimationState {
  public:
    const Larkhill::Event<>* OnExitState = nullptr;

    PuppetStatefulAnimationState(std::string name, AnimType usual, AnimType arming,
                                 AnimationStateContext& context)
        : PuppetAnimationState(std::move(name), context) {
        for (auto [event, type] :
             {std::pair{AnimEvent::DefaultState, usual}, {AnimEvent::ArmingState, arming}}) {
            auto& child = MakeChild<PuppetDirectionalAnimationState>(type);
            CompleteWith(child);
            RegisterTransitionFromSelfToChild(event, child);
        }
    }

  private:
    void OnEnter() override {
        bool isArming = _context.CurrentPuppetGlobalState == PuppetGlobalState::Arming;
        TriggerTransition(isArming ? AnimEvent::ArmingState : AnimEvent::DefaultState);
    }
    void OnExit() override {
        if (OnExitState) (*OnExitState)();
    }
};

}  // namespace

PuppetAnimationController::PuppetAnimationController(Engine::ClipPlayer& player,
                                                     std::shared_ptr<const PuppetAnimationConfig> config)
    : PuppetAnimationController(std::make_unique<AnimationStateContext>(player, std::move(config))) {}

PuppetAnimationController::PuppetAnimationController(std::unique_ptr<AnimationStateContext> context)
    : PuppetAnimationState("AnimationRoot", *context), _ownContext(std::move(context)) {
    Larkhill::Subscribe<&PuppetAnimationController::UpdateSpeed>(_context.SpeedModifiers.SpeedChanged, this);
    SetupStates();
}

// ---- The tree

void PuppetAnimationController::SetupStates() {
    auto& spawn =
        MakeChild<PuppetStatefulAnimationState>("SpawnBase", AnimType::Spawn, AnimType::ArmingSpawn);
    spawn.OnExitState = &OnSpawnComplete;
    AbstractState* walk = SetupIdleAndWalk();
    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, spawn);
    RegisterTransitionFromChildOnCompleteToChild(spawn, *_idleState);
    for (AbstractState* state : {static_cast<AbstractState*>(&spawn), _idleState})
        RegisterTransitionFromChildToChild(AnimEvent::StartArming, *state, *state);

    if (Maps(AnimType::BossIntro))
        AddActionState(AnimEvent::BossIntro, AnimType::BossIntro);
    else
        ReachFromAll(AnimEvent::BossIntro, spawn);

    AbstractState& death = _context.Config->BossAnimationConfig.IsBoss
                               ? static_cast<AbstractState&>(MakeChild<BossDeathAnimationState>(walk))
                               : MakeChild<PuppetDirectionalAnimationState>(AnimType::Die);
    RegisterTransitionFromAnyChildToChild(AnimEvent::Die, death);
    Larkhill::Subscribe<&PuppetAnimationController::OnDeathPlayed>(death.OnCompletedEvent, this);

    for (auto [event, type] : kActionStates)
        AddActionState(event, type);

    _celebrateState =
        Maps(AnimType::Promote) ? &AddActionState(AnimEvent::Promote, AnimType::Promote) : _idleState;
    if (Maps(AnimType::Celebrate))
        _celebrateState = &AddActionState(AnimEvent::Celebrate, AnimType::Celebrate);
    else
        ReachFromAll(AnimEvent::Celebrate, *_celebrateState);
}

// Creates the idle state and the walk state. If the puppet has clips for only one of them, uses that state
// both to idle and to walk. Returns the state with the walk clips, or null if there are none.
AbstractState* PuppetAnimationController::SetupIdleAndWalk() {
    AbstractState* walk =
        Maps(AnimType::Walk) ? &MakeChild<PuppetDirectionalAnimationState>(AnimType::Walk) : nullptr;
    if (Maps(AnimType::Idle))
        _idleState =
            &MakeChild<PuppetStatefulAnimationState>("IdleBase", AnimType::Idle, AnimType::ArmingIdle);
    else
        _idleState = walk ? walk : &MakeChild<NullAnimationState>("AnimIdle");

    RegisterTransitionFromChildToChild(AnimEvent::AnimationStateChanged, *_idleState, *_idleState);
    if (walk && walk != _idleState) {
        RegisterTransitionFromAnyChildToChild(AnimEvent::Idle, *_idleState);
        RegisterTransitionFromAnyChildToChild(AnimEvent::Walk, *walk);
        RegisterTransitionFromChildToChild(AnimEvent::AnimationStateChanged, *walk, *walk);
    } else {
        ReachFromAll(AnimEvent::Idle, *_idleState);
        ReachFromAll(AnimEvent::Walk, *_idleState);
    }
    return walk;
}

AbstractState& PuppetAnimationController::AddActionState(Transition transition, PuppetAnimationType type) {
    auto& state = MakeChild<PuppetDirectionalAnimationState>(type);
    ReachFromAll(transition, state);
    RegisterTransitionFromChildOnCompleteToChild(state, *_idleState);
    return state;
}

// Makes `transition` lead to `state` from every other state. If `state` is active already, it restarts.
void PuppetAnimationController::ReachFromAll(Transition transition, AbstractState& state) {
    RegisterTransitionFromAnyChildToChild(transition, state);
    RegisterTransitionFromChildToChild(transition, state, state);
}

// ---- Requests

void PuppetAnimationController::Play(Transition transition, int32_t totalTimeInMs, int32_t loopTimeInMs) {
    _context.SimTotalTimeInMs = totalTimeInMs;
    _context.SimLoopTimeInMs = loopTimeInMs;
    _waitsToWalk = false;
    if (TriggerTransition(transition)) OnAnimationWillPlay();
}

void PuppetAnimationController::IdleWithRandomDelay() {
    _context.RandomDelay = true;
    Idle();
}

void PuppetAnimationController::Walk() {
    const bool standsStill = _context.CurrentMoveSpeedCgPs == 0;
    Play(standsStill ? AnimEvent::Idle : AnimEvent::Walk);
    _waitsToWalk = standsStill;
}

void PuppetAnimationController::StopWalking() {
    // A unit without a speed is a preview, which walks on the spot. A frozen unit keeps its pose.
    const bool isPreview = !_context.CurrentMoveSpeedCgPs;
    if (isPreview || GetLocalSpeed() == 0 || !IsInState(AnimType::Walk) || !Maps(AnimType::Idle)) return;
    Idle();
    _waitsToWalk = true;
}

void PuppetAnimationController::GoOn() {
    if (_waitsToWalk && _context.CurrentMoveSpeedCgPs != 0) Walk();
}

void PuppetAnimationController::SetMoveSpeed(int32_t centigridsPerSecond) {
    _context.CurrentMoveSpeedCgPs = centigridsPerSecond;
    GoOn();
}

void PuppetAnimationController::WalkInDirection(Engine::Vector3 velocity) {
    if (!_context.Config->BehaviourConfig().WalkWhenMovingToAdjacentLanes) return;
    _context.OverrideDirection = AnimationDirectionUtils::CalculateAnimationDirection({}, velocity);
    Play(AnimEvent::Walk);
}

void PuppetAnimationController::StopWalkingInDirection() {
    if (_context.Config->BehaviourConfig().WalkWhenMovingToAdjacentLanes) Idle();
}

void PuppetAnimationController::Attack(AbilityAnimationType type, Engine::SceneObject& source,
                                       const Duration& duration) {
    _context.SourceTransform = source;
    for (auto [ability, event] : kAbilityEvents)
        if (ability == type) return Play(event, duration.TotalTimeInMs, duration.LoopTimeInMs);
    if (type != PASSIVE_ABILITY)
        TallowLog::Error(LogCategory::Gameplay, fmt::format("No animation handling for ability mapped to {}",
                                                            static_cast<int>(type)));
}

void PuppetAnimationController::Attack(AbilityAnimationType type, Engine::SceneObject& source,
                                       Engine::Vector3 target, const Duration& duration) {
    _context.SourcePosition = source.Position();
    _context.CurrentAttackTarget = target;
    _context.OverrideDirection =
        AnimationDirectionUtils::CalculateAnimationDirection(source.Position(), target);
    Attack(type, source, duration);
}

void PuppetAnimationController::PlayMood(HostMood mood) {
    for (auto [known, event] : kMoodEvents)
        if (known == mood) return Play(event);
    Idle();
}

void PuppetAnimationController::Die(Engine::SceneObject& puppet) {
    _context.SourceTransform = puppet;
    Play(AnimEvent::Die);
}

void PuppetAnimationController::StartArming() {
    _context.CurrentPuppetGlobalState = PuppetGlobalState::Arming;
    Play(AnimEvent::StartArming);
}

void PuppetAnimationController::Arm() {
    _context.CurrentPuppetGlobalState = PuppetGlobalState::Default;
    Play(AnimEvent::Arm);
}

void PuppetAnimationController::CelebrateForever() {
    // A celebration without clips for this facing completes at once, so it would restart forever.
    auto* celebration = dynamic_cast<PuppetDirectionalAnimationState*>(_celebrateState);
    if (_celebrateState == _idleState || !celebration->Faces(_context.CurrentDirection)) return;
    _context.RandomDelay = true;
    RegisterTransitionFromChildOnCompleteToChild(*celebration, *celebration);
    Celebrate();
}

void PuppetAnimationController::SpawnFromAbility() {
    if (Maps(AnimType::SpawnFromAbility)) Play(AnimEvent::SpawnFromAbility);
}

void PuppetAnimationController::SetAnimationState(int32_t stateId) {
    _context.CurrentStateId = stateId;
    Play(AnimEvent::AnimationStateChanged);
}

bool PuppetAnimationController::IsInState(PuppetAnimationType type) const {
    return ActiveChild() && ActiveChild()->Name().find(NameOf(type)) != std::string_view::npos;
}

void PuppetAnimationController::ResetVisuals() {
    _context.ResetVisuals();
    _waitsToWalk = false;
    // Undo CelebrateForever: the next unit that gets this avatar has not won yet.
    if (_celebrateState != _idleState)
        RegisterTransitionFromChildOnCompleteToChild(*_celebrateState, *_idleState);
}

// ---- Time

void PuppetAnimationController::Pause() {
    _context.IsPaused = true;
    UpdateSpeed();
}

void PuppetAnimationController::Resume() {
    _context.IsPaused = false;
    UpdateSpeed();
}

void PuppetAnimationController::UpdateSpeed() {
    _context.Player.Speed = _context.IsPaused ? 0 : _context.SpeedModifiers.GetCurrentSpeed();
}

void PuppetAnimationController::UpdateFromGameTimer(float deltaTime) {
    if (!_context.IsPaused) Update(deltaTime);
}

}  // namespace Tallow
