#include "sim/core/targeting/TargetSetter.h"

#include "sim/core/abilities/TimelineExtensions.h"
#include "simcore/components/TargetsComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

const TargetSetter::TargetIds& TargetSetter::ChooseTargets(GameContext& context, GameEntity& ability,
                                                           const AbilityTimelineDefinition& timeline) {
    SetTargets(context, ability,
               TimelineExtensions::GetTargetingDefinition(timeline, *ability.AbilityDefinition));
    return ability.Get<TargetsComponent>().Targets();
}

void TargetSetter::SetTargets(GameContext& context, GameEntity& ability,
                              const TargetingDefinition& targeting) {
    SetTargets(context, *ability.Get<TargetsComponent>().MutableTargets(), *ability.UnitEntity, targeting);
}

void TargetSetter::SetTargets(GameContext&, TargetIds& targets, GameEntity& unit,
                              const TargetingDefinition& targeting) {
    targets.Clear();
    if (targeting.Targeting() == TARGET_TYPE_SELF) targets.Add(unit.Get<SimObjectComponent>().InstanceId());
}

}  // namespace TallowSimCoreLib::Game
