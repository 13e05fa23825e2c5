#include "client/combat/animation/PuppetDirectionalAnimationState.h"

#include <fmt/format.h>

#include "client/combat/animation/PuppetActionAnimationState.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {
namespace {

using PuppetAnimationTransitionIds::FromDirection;
using PuppetAnimationTransitionIds::FromStateId;

class OverridablePuppetActionAnimationState final : public PuppetAnimationState {
  public:
    OverridablePuppetActionAnimationState(const AnimMapping& mapping, AnimationStateContext& context)
        : PuppetAnimationState(mapping.CreateNameForAnimationState("Overrider"), context) {
        for (const AnimClipMapping& clips : mapping.States()) {
            if (ContainsTransitionFromSelfToChild(FromStateId(clips.StateId))) {
                TallowLog::Error(
                    LogCategory::Gameplay,
                    fmt::format("Multiple animations mapped to {} on {}/{} on {}", clips.StateId,
                                NameOf(mapping.Type), NameOf(mapping.Direction), context.Config->name));
                continue;
            }
            auto& action = MakeChild<PuppetActionAnimationState>(mapping, clips);
            CompleteWith(action);
            RegisterTransitionFromSelfToChild(FromStateId(clips.StateId), action);
        }
    }

  private:
    void OnEnter() override {
        if (!TriggerTransition(FromStateId(_context.CurrentStateId))) TriggerTransition(FromStateId(0));
    }
};

}  // namespace

PuppetDirectionalAnimationState::PuppetDirectionalAnimationState(PuppetAnimationType type,
                                                                 AnimationStateContext& context)
    : PuppetAnimationState("Anim" + NameOf(type), context) {
    for (const AnimMapping* mapping : context.Config->Animations(type)) {
        if (Faces(mapping->Direction)) {
            TallowLog::Error(LogCategory::Gameplay,
                             fmt::format("{} is configured multiple times on {}", NameOf(mapping->Direction),
                                         context.Config->name));
            continue;
        }
        auto& facing = MakeChild<OverridablePuppetActionAnimationState>(*mapping);
        Larkhill::Subscribe<&PuppetDirectionalAnimationState::OnChildCompleted>(facing.OnCompletedEvent,
                                                                                this);
        RegisterTransitionFromSelfToChild(FromDirection(mapping->Direction), facing);
    }
}

bool PuppetDirectionalAnimationState::Faces(AnimationDirection direction) const {
    return ContainsTransitionFromSelfToChild(FromDirection(direction));
}

void PuppetDirectionalAnimationState::OnEnter() {
    if (!TriggerTransition(FromDirection(_context.OverrideDirection)) &&
        !TriggerTransition(FromDirection(_context.CurrentDirection)))
        Complete();
}

void PuppetDirectionalAnimationState::OnChildCompleted() {
    _context.OverrideDirection = _context.CurrentDirection;
    Complete();
}

}  // namespace Tallow
