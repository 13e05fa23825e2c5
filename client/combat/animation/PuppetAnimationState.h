#pragma once

#include "client/combat/animation/AnimationStateContext.h"
#include "client/gameflow/states/AbstractState.h"

namespace Tallow {

enum class PuppetAnimationTransitionEvents {
    Idle,
    Walk,
    Attack,
    PromotedAttack,
    PlantFood,
    PromotedPlantFood,
    SpecialAbility,
    SpecialAbility2,
    SpecialAbility3,
    SpecialAbility4,
    SpecialAbility5,
    StartArming,
    Arm,
    Promote,
    DefaultState,
    ArmingState,
    Transform,
    AnimationStateChanged,
    Die,
    ReturnToSource,
    BossIntro,
    Celebrate,
    Happy,
    Scared,
    Excited,
    Confused,
    Tired,
    SpawnFromAbility,
    MaxValue,
};

// The ids of the transitions to a facing or to an animation state id. They begin at MaxValue, because the
// lower ids belong to PuppetAnimationTransitionEvents.
namespace PuppetAnimationTransitionIds {
constexpr int32_t kFirstDirection = static_cast<int32_t>(PuppetAnimationTransitionEvents::MaxValue);
constexpr int32_t kFirstStateId = kFirstDirection + 10;  // leaves room for the eight facings

constexpr StateEventId FromDirection(AnimationDirection direction) {
    return kFirstDirection + static_cast<int32_t>(direction);
}
constexpr StateEventId FromStateId(int32_t stateId) { return kFirstStateId + stateId; }
}  // namespace PuppetAnimationTransitionIds

// A node of a puppet's animation tree, which owns the children that it creates.
class PuppetAnimationState : public EmptyGameState {
  public:
    PuppetAnimationState(std::string name, AnimationStateContext& context)
        : EmptyGameState(std::move(name)), _context(context) {}

  protected:
    template <class State, class... Arguments>
    State& MakeChild(Arguments&&... arguments) {
        return Own(std::make_unique<State>(std::forward<Arguments>(arguments)..., _context));
    }
    template <class State>
    State& Own(std::unique_ptr<State> child) {
        State& added = AddChild(*child);
        _owned.push_back(std::move(child));
        return added;
    }

    // Completes this state. Does nothing if a subscriber to an event has already moved the tree to another
    // state.
    void Complete() {
        if (IsActive()) NotifySelfComplete();
    }
    void CompleteWith(AbstractState& child) {
        Larkhill::Subscribe<&PuppetAnimationState::Complete>(child.OnCompletedEvent, this);
    }

    AnimationStateContext& _context;

  private:
    std::vector<std::unique_ptr<AbstractState>> _owned;
};

// Stands in for an animation that has no clips. Completes at once.
class NullAnimationState final : public PuppetAnimationState {
  public:
    using PuppetAnimationState::PuppetAnimationState;

  private:
    void OnEnter() override { Complete(); }
};

}  // namespace Tallow
