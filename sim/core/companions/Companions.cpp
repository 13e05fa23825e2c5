#include "sim/core/companions/Companions.h"

#include <algorithm>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/HitboxUtils.h"
#include "sim/core/movement/OrientationUtils.h"
#include "sim/core/units/EntityFactory.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitFormationUtils.h"
#include "sim/core/units/UnitSpawnArgs.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/Multitudes.h"
#include "sim/core/values/UnitProgression.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

GameEntity& SpawnCompanion(GameContext& context, const GameEntity& leader, UnitId unitId, Position position,
                           int32_t delayInTicks) {
    const UnitSpawnArgs args = {.Id = unitId,
                                .Progression = UnitProgression::FromMessage(leader.Get<LevelsComponent>()),
                                .Position = position,
                                .TargetToCopy = &leader,
                                .CopyOrientation = true};
    if (leader.Has<PreviewZombie>()) return EntityFactory::CreatePreview(context, args);

    GameEntity& companion = UnitSpawner::SpawnUnitWithoutCellOccupancy(context, args, delayInTicks);
    // A unit that is spawned with a delay occupies its cells at once, but a companion must occupy none.
    if (delayInTicks > 0) context.GridCells.RemoveUnitFromPosition(companion);
    return companion;
}

Position GetPusheePosition(GameContext& context, const SpawnPusheeArgs& args) {
    Position position = Position::FromComponent(args.Pusher.Get<PositionComponent>());
    position.X += OrientationUtils::GetValueRelativeToOrientation(
        args.Pusher.Get<OrientationComponent>().Value(), args.DistanceX);
    const UnitDefinition& pushee = context.UnitDatabase.GetUnitDefinition(args.PusheeId);
    if (HitboxUtils::GetRowSpan(pushee) > 0)
        position.Z -= pushee.Hitbox().BreadthInCentigrids() * BoardUtil::WorldUnitsPerCentiTile / 2;
    return position;
}

InstanceId CreateChildAt(GameContext& context, const GameEntity& parent, int32_t slot) {
    const auto& formation = parent.Get<FormationParentComponent>();
    const Position offset = UnitFormationUtils::GetChildOffsetAt(
        {formation.ChildXOffset(), formation.ChildYOffset(), formation.ChildZOffset()}, slot);
    const Position position = Position::FromComponent(parent.Get<PositionComponent>()) + offset;
    if (!UnitFormationUtils::IsInBounds(position)) return InstanceId::InvalidId;

    GameEntity& child = SpawnCompanion(context, parent, formation.ChildUnitId(), position, 0);
    auto& member = child.Add<FormationChildComponent>();
    member.SetParentId(parent.Id());
    member.SetXOffset(offset.X);
    member.SetYOffset(offset.Y);
    member.SetZOffset(offset.Z);
    child.Set<GeneratesNoScoreComponent>(!formation.ChildrenGenerateScore());
    return child.Id();
}

}  // namespace

void PusheeSpawner::SpawnPushee(GameContext& context, const SpawnPusheeArgs& args) {
    if (args.Pusher.Has<PusherComponent>() || !UnitFinder::HasRoomForUnit(context)) return;

    GameEntity& pushee = SpawnCompanion(context, args.Pusher, args.PusheeId, GetPusheePosition(context, args),
                                        args.DelayInTicks);
    pushee.Add<PusheeComponent>().SetPusherId(args.Pusher.Id());
    auto& pusher = args.Pusher.Add<PusherComponent>();
    pusher.SetPusheeId(pushee.Id());
    pusher.SetXDistance(args.DistanceX);
    pusher.SetStayAttachedWhenBounced(args.StaysAttachedWhenBounced);
    args.Pusher.RemoveIfPresent<UnitAttachmentTracker>();
}

void FormationSpawner::SpawnFormation(GameContext& context, const FormationSpawnArgs& args) {
    auto& formation = args.Parent.Add<FormationParentComponent>();
    formation.SetChildUnitId(args.UnitId);
    formation.SetChildXOffset(args.Offset.X);
    formation.SetChildYOffset(args.Offset.Y);
    formation.SetChildZOffset(args.Offset.Z);
    formation.SetChildrenGenerateScore(args.ChildrenGenerateScore);
    formation.MutableChildInstanceIds()->Resize(LimitMultitude(args.NumUnits), InstanceId::InvalidId);
    if (args.SpawnChildren) FillEmptySlots(context, args.Parent);
}

void FormationSpawner::FillEmptySlots(GameContext& context, GameEntity& parent) {
    auto& formation = parent.Get<FormationParentComponent>();
    auto& slots = *formation.MutableChildInstanceIds();
    for (int32_t slot = 0; slot < slots.size() && UnitFinder::HasRoomForUnit(context); ++slot) {
        if (slots[slot] != InstanceId::InvalidId) continue;
        slots[slot] = CreateChildAt(context, parent, slot);
        if (slots[slot] != InstanceId::InvalidId)
            formation.SetCurrentChildCount(formation.CurrentChildCount() + 1);
    }
}

}  // namespace TallowSimCoreLib::Game
