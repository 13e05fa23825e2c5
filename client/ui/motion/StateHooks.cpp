/*
 * Passes an animator's state changes on to handlers stored by hash. RegisterAgainstAnimator adds
 * the listener to each signal script of the animator; a signal then builds the arguments and Fire
 * calls the handlers that each listener keeps for that hash. Signals hold listeners weakly, so a
 * destroyed listener is skipped and its entry is dropped at the next removal.
 */
#include "client/ui/motion/StateHooks.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

void StateHookListener::RegisterAgainstAnimator(Engine::Animator* animator) {
    if (!animator) return;
    // Removing first keeps a repeated registration from calling the handlers twice.
    RemoveBehaviorListeners(animator);
    for (StateHookSignal* signal : animator->Scripts<StateHookSignal>())
        signal->Listeners.emplace_back(this);
}

void StateHookListener::RemoveBehaviorListeners(Engine::Animator* animator) {
    if (!animator) return;
    for (StateHookSignal* signal : animator->Scripts<StateHookSignal>())
        std::erase_if(signal->Listeners,
                      [this](StateHookListener* listener) { return !listener || listener == this; });
}

AUTHORED(StateHookSignal, Engine::StateScript);

void StateHookSignal::OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo& info) {
    Fire(&StateHookListener::Entered, ArgsOf(animator, info));
}

void StateHookSignal::OnStateExit(Engine::Animator& animator, const Engine::AnimatorStateInfo& info) {
    Fire(&StateHookListener::Exited, ArgsOf(animator, info));
}

void StateHookSignal::OnMachineEnter(Engine::Animator& animator, int32_t pathHash) {
    Fire(&StateHookListener::Entered, {animator, std::nullopt, pathHash});
}

void StateHookSignal::OnMachineExit(Engine::Animator& animator, int32_t pathHash) {
    Fire(&StateHookListener::Exited, {animator, std::nullopt, pathHash});
}

AnimatorEventArgs StateHookSignal::ArgsOf(Engine::Animator& animator,
                                          const Engine::AnimatorStateInfo& info) const {
    // Listeners must use the hash of StateMachineName here, since the state's own name isn't
    // reported.
    if (ActAsStateMachine) return {animator, std::nullopt, Engine::Animator::Hash(StateMachineName)};
    return {animator, info, info.nameHash};
}

void StateHookSignal::Fire(StateHookListener::Handlers& (StateHookListener::*handlers)(int32_t),
                           const AnimatorEventArgs& args) const {
    // The null check inside the loop also covers a listener that an earlier handler destroyed.
    for (StateHookListener* listener : std::vector(Listeners))  // a copy: a handler may remove its listener
        if (listener) (listener->*handlers)(args.Hash)(args);
}

}  // namespace Tallow
