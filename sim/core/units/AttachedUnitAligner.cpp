#include "sim/core/units/AttachedUnitAligner.h"

#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/movement/OrientationUtils.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game::AttachedUnitAligner {

GameEntity* FindPusher(GameContext& context, const GameEntity& unit) {
    const auto* tie = unit.Find<PusheeComponent>();
    return tie != nullptr ? context.SimObjects.FindSimObject(tie->PusherId()) : nullptr;
}

GameEntity* FindPushee(GameContext& context, const GameEntity& unit) {
    const auto* tie = unit.Find<PusherComponent>();
    return tie != nullptr ? context.SimObjects.FindSimObject(tie->PusheeId()) : nullptr;
}

int32_t GetPushedXOffset(const GameEntity& pusher) {
    return OrientationUtils::GetValueRelativeToOrientation(pusher.Get<OrientationComponent>().Value(),
                                                           pusher.Get<PusherComponent>().XDistance());
}

void AlignPushee(GameContext& context, const GameEntity& pusher, GameEntity& pushee) {
    UnitPositionUtils::MoveTo(
        context, pushee,
        Position::FromComponent(pusher.Get<PositionComponent>()) + Position{.X = GetPushedXOffset(pusher)});
}

void AlignPusher(GameContext& context, GameEntity& pusher, const GameEntity& pushee) {
    UnitPositionUtils::MoveTo(
        context, pusher,
        Position::FromComponent(pushee.Get<PositionComponent>()) + Position{.X = -GetPushedXOffset(pusher)});
}

void AlignFormationChild(GameContext& context, GameEntity& child, Position parentPosition) {
    const auto& place = child.Get<FormationChildComponent>();
    UnitPositionUtils::MoveTo(context, child,
                              parentPosition + Position{place.XOffset(), place.YOffset(), place.ZOffset()});
}

}  // namespace TallowSimCoreLib::Game::AttachedUnitAligner
