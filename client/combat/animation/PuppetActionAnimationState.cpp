#include "client/combat/animation/PuppetActionAnimationState.h"

#include <fmt/format.h>

#include "client/combat/animation/AnimationCurveUtils.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"

namespace Tallow {
namespace {

// Moves the whole model along curves, regardless of the speed modifiers, and puts it back on exit.
class RuntimeProgrammaticPuppetAnimationState final : public PuppetAnimationState {
  public:
    RuntimeProgrammaticPuppetAnimationState(std::string name,
                                            const ProgrammaticPuppetAnimationDefinition& definition,
                                            AnimationStateContext& context)
        : PuppetAnimationState(std::move(name), context), _definition(definition) {}

  private:
    void OnEnter() override {
        _runningTime = 0;
        _start = _context.Player.Object().LocalPosition().XY();
        _target = _start + Engine::Vector2{_definition.HorizontalMovement.Distance,
                                           _definition.VerticalMovement.Distance};
        if (_definition.ScaleHorizontalDistanceToTarget) _target.x = _context.CurrentAttackTarget.x;
    }

    void OnUpdate(float deltaTime) override {
        if (_runningTime >= _definition.AnimationLength) return Complete();
        auto along = [this](const ProgrammaticMovementPuppetAnimationDefinition& movement, float from,
                            float to) {
            return AnimationCurveUtils::GetValueAtTime(movement.NormalizedDistanceOverTime, _runningTime,
                                                       _definition.AnimationLength, from, to);
        };
        MoveTo({along(_definition.HorizontalMovement, _start.x, _target.x),
                along(_definition.VerticalMovement, _start.y, _target.y)});
        _runningTime += deltaTime;
    }

    void OnExit() override { MoveTo(_start); }

    void MoveTo(Engine::Vector2 place) {
        Engine::SceneObject& model = _context.Player.Object();
        Engine::Vector3 position = model.LocalPosition();
        if (_definition.UseHorizontalMovement) position.x = place.x;
        if (_definition.UseVerticalMovement) position.y = place.y;
        model.SetLocalPosition(position);
    }

    const ProgrammaticPuppetAnimationDefinition& _definition;
    Engine::Vector2 _start, _target;
    float _runningTime = 0;
};

std::optional<float> MoveMarkerTime(const PuppetPlayAnimationState& state) {
    for (const Engine::ClipEvent& event : state.Clip().events)
        if (auto* number = std::get_if<int>(&event.value);
            number && *number == PuppetActionAnimationState::kMoveMarker)
            return state.ActualTime(event.time);
    return std::nullopt;
}

}  // namespace

template <class Source>
PuppetPlayAnimationState* PuppetActionAnimationState::AddPlayAnimationChildState(std::string name,
                                                                                 const Source& source) {
    auto& state = MakeChild<PuppetPlayAnimationState>(std::move(name), source);
    Larkhill::Subscribe<&PuppetActionAnimationState::OnMovementEvent>(state.MovementEvent, this);
    return &state;
}

PuppetActionAnimationState::PuppetActionAnimationState(const AnimMapping& mapping,
                                                       const AnimClipMapping& clips,
                                                       AnimationStateContext& context)
    : PuppetAnimationState(mapping.CreateNameForAnimationState("Wrapper") + std::to_string(clips.StateId),
                           context) {
    auto nameOf = [&](const char* prefix) {
        return mapping.CreateNameForAnimationState(prefix) + std::to_string(clips.StateId);
    };
    auto add = [&](const char* prefix, const RunTimeAnimDefinition& definition) {
        return definition.Clip ? AddPlayAnimationChildState(nameOf(prefix), definition) : nullptr;
    };

    size_t firstOfReturn = 0;
    if (mapping.UseProgrammaticAnimation) {
        MakeChild<RuntimeProgrammaticPuppetAnimationState>(nameOf(""), mapping.ProgrammaticAnimation);
    } else {
        auto* intro = add("Intro", mapping.CreateIntroClipDefinition(clips));
        auto* base = add("", mapping.CreateClipDefinition(clips));
        auto* outro = add("Outro", mapping.CreateOutroClipDefinition(clips));
        if (Children().empty()) MakeChild<NullAnimationState>("");
        if (intro && outro && TrySetEvents(*intro, base, *outro)) {
            _move.MovementHeight = mapping.ProgrammaticMovementHeight;
            _movementZOffset = mapping.ProgrammaticMovementZOffset;
            firstOfReturn = Children().size();
            for (auto* state : {intro, base, outro})
                if (state) AddPlayAnimationChildState(std::string(state->Name()) + "Return", *state);
        }
    }

    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, *Children().front());
    for (size_t i = 1; i < Children().size(); ++i) {
        AbstractState &before = *Children()[i - 1], &next = *Children()[i];
        if (i == firstOfReturn)
            RegisterTransitionFromChildToChild(PuppetAnimationTransitionEvents::ReturnToSource, before, next);
        else
            RegisterTransitionFromChildOnCompleteToChild(before, next);
    }
    if (!mapping.WaitForNextAnimationOnComplete) CompleteWith(*Children().back());
}

bool PuppetActionAnimationState::TrySetEvents(PuppetPlayAnimationState& intro,
                                              const PuppetPlayAnimationState* base,
                                              PuppetPlayAnimationState& outro) {
    std::optional<float> start = MoveMarkerTime(intro);
    if (!start) return false;
    float end = intro.ActualDuration() + (base ? base->ActualDuration() : 0);
    float returnTime = MoveMarkerTime(outro).value_or(outro.ActualDuration());
    if (*start > end || returnTime < 0) {
        TallowLog::Error(
            LogCategory::Gameplay,
            fmt::format("Start movement event comes after end movement event for states {} and {}",
                        intro.Name(), outro.Name()));
        return false;
    }
    _move.TotalMovementDuration = end - *start;
    intro.SetMovementEvent(*start, MovementEventType::StartMovement);
    outro.SetMovementEvent(0, MovementEventType::EndMovement);
    outro.SetMovementEvent(returnTime, MovementEventType::ReturnMovement);
    return true;
}

void PuppetActionAnimationState::OnEnter() {
    _move.Target = _context.CurrentAttackTarget + Engine::Vector3{0, 0, _movementZOffset};
}

void PuppetActionAnimationState::OnMovementEvent(MovementEventType type) {
    switch (type) {
        case MovementEventType::StartMovement:
            return _context.StartMoveToTarget(_move);
        case MovementEventType::EndMovement:
            _context.EndMoveToTarget();
            _move.Target = _context.SourcePosition;
            return;
        case MovementEventType::ReturnMovement:
            TriggerTransition(PuppetAnimationTransitionEvents::ReturnToSource);
    }
}

}  // namespace Tallow
