#include "engine/anim/Animator.h"

#include <algorithm>

#include "engine/anim/ClipPlayer.h"
#include "engine/anim/ClipStep.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Fnv1a.h"

namespace Engine {

AUTHORED(Animator);

namespace {

template <class Argument>
void Tell(const std::vector<std::unique_ptr<StateScript>>& scripts,
          void (StateScript::*hook)(Animator&, Argument), Animator& animator,
          std::type_identity_t<Argument> argument) {
    for (const auto& script : scripts) {
        try {
            (*script.*hook)(animator, argument);
        } catch (...) {
            Log::CurrentException("A script of the animator " + animator.Object().Path());
        }
    }
}

}  // namespace

int32_t Animator::Hash(std::string_view name) { return static_cast<int32_t>(Fnv1a(name)); }

void Animator::SetTrigger(Parameter trigger) {
    if (_taken.frame == Time::Frame() && _taken.changes == _changes && _taken.trigger == trigger.hash) return;
    _values[trigger.hash] = 1;
    TakeFirstOpenTransition();
}

double Animator::Value(Parameter parameter) const {
    auto found = _values.find(parameter.hash);
    return found == _values.end() ? 0 : found->second;
}

AnimatorStateInfo Animator::CurrentState() const {
    if (_entered.empty()) return {};
    const AnimatorGraph::Node& node = _graph->nodes[_entered.back()];
    ClipState* state = node.clip && _player ? _player->State(node.name) : nullptr;
    return {node.hash, state ? state->NormalizedTime() : 1};
}

bool Animator::IsInTransition() const { return _player && _player->IsFading(); }

void Animator::StopPlayback() {
    if (_entered.empty() || !_player) return;
    _isStopped = true;
    _player->StopAll();
    if (ClipState* state = _player->State(_graph->nodes[_entered.back()].name)) {
        state->SetNormalizedTime(1);
        _player->Sample(*state);
    }
}

void Animator::MakeScripts() {
    if (!_graph || !_scripts.empty()) return;
    for (const AnimatorGraph::Node& node : _graph->nodes) {
        auto& copies = _scripts.emplace_back();
        for (const auto& script : node.scripts)
            copies.push_back(script->Clone());
    }
}

void Animator::OnEnabled() {
    if (!_graph) return;
    if (!_player) _player = Object().Get<ClipPlayer>();
    if (!_player) _player = Object().Add<ClipPlayer>();
    MakeScripts();
    ClipStep::Join(*this);
    Enter(0, 0);
    TakeFirstOpenTransition();
}

void Animator::OnDisabled() {
    if (!_graph) return;
    LeaveDownTo(0);
    for (const AnimatorGraph::Node& node : _graph->nodes)
        for (const AnimatorGraph::Transition& transition : node.transitions)
            ResetTrigger(transition.trigger);
}

void Animator::Step(float) {
    if (_entered.empty()) return;
    if (!_isStopped) Tell(_scripts[_entered.back()], &StateScript::OnStateUpdate, *this, CurrentState());
    TakeFirstOpenTransition();
}

bool Animator::CanTake(const AnimatorGraph::Transition& transition) const {
    if (!transition.trigger.empty()) {
        if (Value(transition.trigger) == 0) return false;
    } else if (!transition.atEnd && std::ranges::count(_entered, transition.target)) {
        // The target is active already. If this transition were allowed, a condition that stays true would
        // restart the target in every frame.
        return false;
    }
    if (transition.atEnd && CurrentState().normalizedTime < 1) return false;
    return std::ranges::all_of(transition.conditions, [this](auto& condition) {
        return condition.Holds(Value(condition.parameter));
    });
}

void Animator::TakeFirstOpenTransition() {
    if (_isChanging) return;
    for (size_t node : _entered) {
        for (const AnimatorGraph::Transition& transition : _graph->nodes[node].transitions) {
            if (!CanTake(transition)) continue;
            ResetTrigger(transition.trigger);
            Enter(transition.target, transition.fade);
            if (!transition.trigger.empty())
                _taken = {Parameter(transition.trigger).hash, _changes, Time::Frame()};
            return;
        }
    }
}

void Animator::LeaveDownTo(size_t depth) {
    ++_changes;
    while (_entered.size() > depth) {
        AnimatorStateInfo info = CurrentState();
        size_t left = _entered.back();
        _entered.pop_back();
        if (_graph->nodes[left].isMachine)
            Tell(_scripts[left], &StateScript::OnMachineExit, *this, info.nameHash);
        else
            Tell(_scripts[left], &StateScript::OnStateExit, *this, info);
    }
}

void Animator::Enter(size_t node, float fade) {
    Lifecycle::Scope scope;
    while (_graph->nodes[node].isMachine)
        ++node;
    const AnimatorGraph::Node& state = _graph->nodes[node];

    bool wasChanging = std::exchange(_isChanging, true);
    int changes = _changes + 1;
    size_t shared = std::ranges::mismatch(_entered, state.path).in1 - _entered.begin();
    LeaveDownTo(std::min(shared, state.path.size() - 1));
    while (_changes == changes && _entered.size() + 1 < state.path.size()) {
        size_t machine = _entered.emplace_back(state.path[_entered.size()]);
        Tell(_scripts[machine], &StateScript::OnMachineEnter, *this, _graph->nodes[machine].hash);
    }
    if (_changes == changes) {
        _entered.push_back(node);
        _isStopped = false;
        if (state.clip) {
            ClipState& clip = _player->AddClip(state.clip, state.name);
            clip.Speed = state.speed;
            clip.SetTime(0);
            _player->CrossFade(state.name, fade);
        } else {
            _player->StopAll();
        }
    }
    if (_changes == changes) Tell(_scripts[node], &StateScript::OnStateEnter, *this, CurrentState());
    _isChanging = wasChanging;
}

}  // namespace Engine
