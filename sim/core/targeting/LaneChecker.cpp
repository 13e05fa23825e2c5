/*
 * Searches the board lane by lane for units whose hitboxes touch a stretch of X in front of and
 * behind a unit. Both public functions run the same search and differ only in the test they pass
 * in: one collects each unit it is shown and then rejects it, so that the search runs to the end,
 * while the other stops at the first valid target. The group matcher, the collision flag and the
 * reach are checked before that test.
 */
#include "sim/core/targeting/LaneChecker.h"

#include <algorithm>

#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/targeting/VisibleTargetEvaluator.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using LaneArea = TargetingStrategyDefinition::LaneStrategy::LaneArea;

struct MinMax {
    int32_t Min, Max;
};

// The distances depend on the way the unit faces, so they swap sides if it faces left. At x 1000,
// with 200 forward and 50 backward in world units, it reaches from 950 to 1200 facing right and
// from 800 to 1050 facing left. Only the right end is cut off, at detectionXMax.
MinMax GetLaneMinMax(const LaneArea& area, const GameEntity& unit, int32_t detectionXMax) {
    const int32_t x = unit.Get<PositionComponent>().X();
    int32_t toTheLeft = area.BackwardDistanceInCentrids() * BoardUtil::WorldUnitsPerCentiTile;
    int32_t toTheRight = area.ForwardDistanceInCentrids() * BoardUtil::WorldUnitsPerCentiTile;
    if (unit.Get<OrientationComponent>().Value() == DIRECTION_TYPE_LEFT) std::swap(toTheLeft, toTheRight);
    return {.Min = x - toTheLeft, .Max = std::min(x + toTheRight, detectionXMax)};
}

// Both ranges include their ends, so a hitbox that just touches the reach counts.
bool IsWithin(const MinMax& reach, const GameEntity& unit) {
    const int32_t x = unit.Get<PositionComponent>().X();
    const auto& hitbox = unit.Get<HitboxComponent>();
    return x + hitbox.XMax() >= reach.Min && reach.Max >= x + hitbox.XMin();
}

// Returns the first unit within reach for which `accepts` returns true, or null.
template <class Accept>
const GameEntity* SearchLanes(GameContext& context, const GameEntity& unit,
                              const TargetingDefinition& targeting, Accept accepts) {
    const Matcher* matcher = UnitFinder::GetTargetGroupMatcher(targeting.Targeting(), unit);
    if (matcher == nullptr) return nullptr;

    const auto& position = unit.Get<PositionComponent>();
    // A unit in lanes 1 and 2 with an area at offset 1 searches lanes 2 and 3. Lanes that fall off
    // the board are skipped.
    for (int32_t from = position.BottomLaneBounds(); from <= position.TopLaneBounds(); ++from) {
        for (const LaneArea& area : targeting.TargetingStrategy().Lane().Lanes()) {
            const int32_t lane = from + area.Lane();
            if (lane < 0 || lane >= BoardUtil::NumRows) continue;
            const MinMax reach = GetLaneMinMax(area, unit, context.Parameters.UnitDetectionXMax);
            const GameEntity* found =
                context.Partitions.GetUnits(lane).FindFirst([&](const GameEntity& candidate) {
                    return matcher->Matches(candidate.Components()) &&
                           !candidate.Has<IgnoresCollisionsComponent>() && IsWithin(reach, candidate) &&
                           accepts(candidate);
                });
            if (found != nullptr) return found;
        }
    }
    return nullptr;
}

}  // namespace

void LaneChecker::AddAllTargets(GameContext& context, TargetIds& targets, const GameEntity& unit,
                                const TargetingDefinition& targeting) {
    SearchLanes(context, unit, targeting, [&](const GameEntity& target) {
        targets.Add(target.Id());
        return false;
    });
}

const GameEntity* LaneChecker::GetFirstValidTarget(GameContext& context, const GameEntity& unit,
                                                   const TargetingDefinition& targeting) {
    return SearchLanes(context, unit, targeting, [&](const GameEntity& target) {
        return VisibleTargetEvaluator::IsValidTarget(context, target, targeting, unit);
    });
}

}  // namespace TallowSimCoreLib::Game
