#pragma once

#include <array>

#include "sim/core/runtime/Matcher.h"

namespace TallowSimCoreLib::Game {

// Matchers that find units by their state. Every unit is in exactly one of the four groups InactiveUnit,
// ActiveUnit, ActiveRandomAbilityUnit and ActiveForceAbilityUnit.
namespace GameMatcher {

inline constexpr std::array StunnedStats{FREEZE_STAT, STUN_STAT, BUTTER_STAT, SNOTTED_STAT};

inline constexpr Matcher StunnedUnit =
    AllOf<UnitComponent>()
        .AnyOf<FreezeStatComponent, StunStatComponent, ButterStatComponent, SnottedStatComponent>();

inline constexpr Matcher InactiveUnit = StunnedUnit.AnyOf<KinematicMovementComponent, ArmingComponent,
                                                          AfterSpawnActionDelayComponent, StoredComponent>();

inline constexpr Matcher ActiveForceAbilityUnit{
    .All = MaskOf<UnitComponent, ForcePrioritizeAbilityBehaviorComponent>(),
    .Any = {},
    .None = InactiveUnit.Any};

inline constexpr Matcher ActiveRandomAbilityUnit =
    Matcher{
        .All = MaskOf<UnitComponent, RandomAbilityBehaviorComponent>(), .Any = {}, .None = InactiveUnit.Any}
        .NoneOf<ForcePrioritizeAbilityBehaviorComponent>();

inline constexpr Matcher ActiveUnit =
    Matcher{.All = MaskOf<UnitComponent>(), .Any = {}, .None = InactiveUnit.Any}
        .NoneOf<RandomAbilityBehaviorComponent, ForcePrioritizeAbilityBehaviorComponent>();

}  // namespace GameMatcher

}  // namespace TallowSimCoreLib::Game
