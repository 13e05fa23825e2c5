/*
 * Turns the areas of a target pattern into world rectangles around an entity, and collects the ids
 * of the candidates whose hitboxes overlap them. A targeting first has its pattern looked up by
 * id, then its target type decides where the candidates come from: the source itself, its pushee,
 * its attacker or a whole group of units. Rectangles are mirrored for a source that faces left and
 * can be cut off on the right. Ids are appended to the caller's list, which is neither cleared nor
 * sorted here.
 */
#include "sim/core/targeting/TargetDetector.h"

#include <algorithm>
#include <limits>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/AttackedComponent.proto.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using TargetAreas = google::protobuf::RepeatedPtrField<TargetArea>;

// As an xLimit this leaves XMax unchanged, because no int32_t is larger.
constexpr int32_t kNoLimit = std::numeric_limits<int32_t>::max();

// Calls visit(rect) for each area. The rectangle is the area in world units, placed around the source and cut
// off at xLimit.
template <class Visit>
void ForEachRect(const GameEntity& source, const TargetAreas& areas, int32_t xLimit, Visit visit) {
    const Position position = Position::FromComponent(source.Get<PositionComponent>());
    // An entity without an orientation, such as a cell, gets DIRECTION_TYPE_NONE, which
    // GetAttackRect places in the same way as facing right.
    const auto* facing = source.Find<OrientationComponent>();
    const DirectionType orientation = facing != nullptr ? facing->Value() : DIRECTION_TYPE_NONE;
    for (const TargetArea& area : areas) {
        Rect rect = TargetDetector::GetAttackRect(area, position, orientation);
        rect.XMax = std::min(rect.XMax, xLimit);
        visit(rect);
    }
}

void AddIfOverlapping(TargetIds& targets, const Rect& rect, const GameEntity& candidate) {
    if (rect.Overlaps(candidate.Get<HitboxComponent>(), candidate.Get<PositionComponent>()))
        targets.Add(candidate.Id());
}

void AddAll(TargetIds& targets, const GameEntity& source, const TargetAreas& areas, int32_t xLimit,
            Group& candidates) {
    // The areas form the outer loop, so ids come out grouped by area, and within an area in the
    // order of the candidates.
    ForEachRect(source, areas, xLimit, [&](const Rect& rect) {
        for (const GameEntity& candidate : candidates)
            AddIfOverlapping(targets, rect, candidate);
    });
}

// Adds the unit that attacked the source, if this attacker is in the areas. Unlike most targets, the
// attacker may be beyond UnitDetectionXMax.
void AddAttacker(GameContext& context, TargetIds& targets, const GameEntity& source,
                 const TargetAreas& areas) {
    const auto* attacked = source.Find<AttackedComponent>();
    const GameEntity* attacker =
        attacked != nullptr ? context.SimObjects.FindSimObject(attacked->AttackerId()) : nullptr;
    // Covers a source that was never attacked, an attacker that can no longer be found and one
    // that is not a unit. In each case nothing is added.
    if (attacker == nullptr || !attacker->Has<UnitComponent>()) return;
    ForEachRect(source, areas, kNoLimit,
                [&](const Rect& rect) { AddIfOverlapping(targets, rect, *attacker); });
}

}  // namespace

// The corner is the area's lowest X and Z relative to the entity. Facing left flips the X range
// around the entity: a corner at 50 with size 100 covers 50 to 150 facing right, and -(100 + 50) =
// -150 to -50 facing left. Z is never mirrored.
Rect TargetDetector::GetAttackRect(const TargetArea& area, Position position, DirectionType orientation) {
    const Point &size = area.SizeInCentigrids(), &corner = area.PositionInCentigrids();
    const int32_t x = orientation == DIRECTION_TYPE_LEFT ? -(size.X() + corner.X()) : corner.X();
    Rect rect = {.XMin = x, .ZMin = corner.Z(), .XMax = x + size.X(), .ZMax = corner.Z() + size.Z()};
    // Scaling has to come before the move, because the area is in centigrids but the position is
    // already in world units.
    rect.Scale(BoardUtil::WorldUnitsPerCentiTile);
    rect.Move(position.X, position.Z);
    return rect;
}

void TargetDetector::AddOverlappingTargets(TargetIds& targets, const GameEntity& origin,
                                           const TargetAreas& areas, Group& candidates) {
    AddAll(targets, origin, areas, kNoLimit, candidates);
}

void TargetDetector::AddOverlappingTargets(GameContext& context, TargetIds& targets, const GameEntity& source,
                                           const TargetingDefinition& targeting) {
    const auto& pattern = targeting.TargetingStrategy().TargetPattern();
    const TargetAreas& areas =
        context.TargetPatternDatabase.GetPattern(pattern.TargetPatternId()).TargetAreas();
    switch (targeting.Targeting()) {
        case TARGET_TYPE_SELF:
            targets.Add(source.Id());
            return;
        case TARGET_TYPE_PUSHEE:
            if (const auto* pusher = source.Find<PusherComponent>()) targets.Add(pusher->PusheeId());
            return;
        case TARGET_TYPE_ATTACKER:
            return AddAttacker(context, targets, source, areas);
        default:
            // IncludeOutOfBoundsTargets lifts only the limit on the right, since the rectangles
            // are not cut off on the other sides.
            AddAll(targets, source, areas,
                   pattern.IncludeOutOfBoundsTargets() ? kNoLimit : context.Parameters.UnitDetectionXMax,
                   UnitFinder::GetAllUnitsInTargetingGroup(context, targeting.Targeting(), source));
    }
}

}  // namespace TallowSimCoreLib::Game
