#pragma once

#include <map>
#include <optional>

#include "client/ui/core/Listeners.h"
#include "client/ui/core/WeakRef.h"
#include "engine/anim/Animator.h"

namespace Tallow {

struct AnimatorEventArgs {
    Engine::Animator& Anim;
    std::optional<Engine::AnimatorStateInfo> StateInfo;  // nullopt for a state machine
    int32_t Hash;  // the hash of the state's name, or of the machine's path

    bool IsSubState() const { return !StateInfo; }
};

// Lets code listen when an animator enters or leaves a state or a state machine. This works only for states
// and state machines that have the script StateHookSignal:
//
//     Subscribe<&Chest::OnOpened>(_hooks.Entered(Engine::Animator::Hash("Open")), this);
class StateHookListener final : public Larkhill::Object {
  public:
    using Handlers = OrderedListeners<const AnimatorEventArgs&>;

    void RegisterAgainstAnimator(Engine::Animator* animator);  // a second call changes nothing
    void RemoveBehaviorListeners(Engine::Animator* animator);

    Handlers& Entered(int32_t hash) { return _onEnterActions[hash]; }
    Handlers& Exited(int32_t hash) { return _onExitActions[hash]; }

  private:
    std::map<int32_t, Handlers> _onEnterActions, _onExitActions;
};

class StateHookSignal final : public Engine::StateScriptOf<StateHookSignal> {
  public:
    bool ActAsStateMachine = false;  // true: reports its state as a state machine with the name below
    std::string StateMachineName;
    std::vector<WeakRef<StateHookListener>> Listeners;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ActAsStateMachine", &T::ActAsStateMachine)("StateMachineName", &T::StateMachineName);
    }

    void OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo& info) override;
    void OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo& info) override;
    void OnMachineEnter(Engine::Animator& animator, int32_t pathHash) override;
    void OnMachineExit(Engine::Animator& animator, int32_t pathHash) override;

  private:
    AnimatorEventArgs ArgsOf(Engine::Animator& animator, const Engine::AnimatorStateInfo& info) const;
    void Fire(StateHookListener::Handlers& (StateHookListener::*handlers)(int32_t),
              const AnimatorEventArgs& args) const;
};

}  // namespace Tallow
