#include "sim/core/combat/StatResolvers.h"

#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "simcore/components/PayloadComponent.proto.h"

namespace TallowSimCoreLib::Game {

void RemoveStatResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                 GameEntity& target) {
    StatLifecycleUtility::RemoveStat(context, target, action.RemoveStat().Stat());
}

void ChangeStatBaseValueResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                          GameEntity& target) {
    const auto& change = action.ChangeStatBaseValue();
    StatExtensions::SetCurrentStatValue(target, change.StatType(), change.Value());
}

}  // namespace TallowSimCoreLib::Game
