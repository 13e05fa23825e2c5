/*
 * Moves projectiles in circles around a parent and tests which targets the orbit radius sweeps
 * over. The builder fixes the radius, the starting angle and the ticks per revolution in the
 * OrbiterComponent. Each update then derives the new angle from the ticks remaining, keeps the
 * previous one, and moves the projectile around the present position of the parent. The collision
 * strategy relies on these two angles and on the stored centre, so it judges the sweep of the
 * latest update.
 */
#include "sim/core/projectiles/Orbits.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/AngleUtil.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/ProjectileBehaviorUtils.h"
#include "sim/core/runtime/FixedPoint.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/LifespanComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

using AngleUtil::TotalDegreesInRadians;
using MathUtil::Square;

// Returns the square root of `square`. Sqrt takes a FixedPoint, so its argument must fit into 32 bits. A
// larger square is divided by 4 until it fits, which loses its lowest bits.
FixedPoint GetLengthFromSquare(int64_t square) {
    // For example, 4294967296 is divided once to 1073741824, whose root 32768 is doubled to 65536.
    // The square must not be negative.
    int32_t scale = 1;
    for (; square > std::numeric_limits<int32_t>::max(); square /= 4)
        scale *= 2;
    return Sqrt(static_cast<int32_t>(square)) * scale;
}

// Angle 0 points away from the house (+X), and a quarter turn points towards lane 0 (-Z).
FixedPoint GetOrbitAngle(FixedPoint x, FixedPoint z) {
    // The result lies between -270 and 90 degrees, so angles must go through ReduceToOneTurn
    // before they are compared.
    return Atan2(x, z) - AngleUtil::NinetyDegreesInRadians;
}

FixedPoint ReduceToOneTurn(FixedPoint angle) {
    // The remainder of a negative angle is negative or 0, so a turn is added where needed: -90
    // degrees becomes 270.
    const int64_t rest = angle.Raw % TotalDegreesInRadians.Raw;
    return FixedPoint::FromRaw(rest < 0 ? rest + TotalDegreesInRadians.Raw : rest);
}

// Tells whether the span between two angles overlaps the arc swept in the latest update. The
// angles must belong to the ends of a line along the lane. Such a line stays on one side of the
// centre unless it runs through it, so its span does not cross angle 0.
bool HasSweptAngles(const OrbiterComponent& orbiter, FixedPoint first, FixedPoint second) {
    // If a revolution takes one tick, the orbiter sweeps over all angles in each tick.
    if (orbiter.OrbitTicksTotal() == 1) return true;
    const FixedPoint low = std::min(ReduceToOneTurn(first), ReduceToOneTurn(second));
    const FixedPoint high = std::max(ReduceToOneTurn(first), ReduceToOneTurn(second));
    const FixedPoint last = ReduceToOneTurn(FixedPoint::FromRaw(orbiter.RawLastAngle()));
    const FixedPoint current = ReduceToOneTurn(FixedPoint::FromRaw(orbiter.RawCurrentAngle()));
    const bool passedZero = current < last;
    // A sweep from 350 to 10 degrees consists of two pieces, and touching one is enough: a span
    // from 5 to 15 is hit because 5 <= 10. Without the passage through 0, both bounds must hold.
    return passedZero ? high >= last || low <= current : high >= last && low <= current;
}

}  // namespace

void OrbitingProjectileBehaviorBuilder::AddBehavior(GameContext& context, GameEntity& projectile,
                                                    const ProjectileBehaviorContext& behaviorContext) {
    const auto& action = behaviorContext.ActionType.OrbitingProjectile();
    const EffectContext& effectContext = behaviorContext.EffectContext;
    projectile.Add<PassThroughComponent>().SetMaxPassThroughs(ProjectileBehaviorUtils::RollPassThroughs(
        context, effectContext.Calculate(action.PassThroughTargets()),
        effectContext.Calculate(action.AdditionalPassThroughTargets()),
        effectContext.Calculate(action.PercentChanceForAdditionalPassThroughTargets())));
    const int32_t lifespan = TallowSimTime::ConvertMsToTicks(effectContext.Calculate(action.LifespanInMs()));
    // With a lifespan of 0 or less, no component is added, so no time limit is set here.
    if (lifespan > 0) projectile.Add<LifespanComponent>().SetTicksRemaining(lifespan);
    projectile.Set<MovingComponent>();
    CollisionUtility::AddCollisionFlags(projectile,
                                        CollisionUtility::GetCollisionFlags(behaviorContext.TargetType));

    const Position offset = BoardUtil::ConvertToBoardPosition(action.SpawnOffsetInCentigrids());
    const Position start = Position::FromComponent(projectile.Get<PositionComponent>()) + offset;
    start.CopyTo(projectile.Get<PositionComponent>());

    GameEntity& parent = behaviorContext.Source;
    parent.GetOrAdd<OrbitingParentBodyComponent>().MutableOrbiterIds()->Add(projectile.Id());
    const Position centre = Position::FromComponent(parent.Get<PositionComponent>());
    const FixedPoint angle = GetOrbitAngle(start.X - centre.X, start.Z - centre.Z);
    // At least one tick, because the total serves as a divisor in each update.
    const int32_t ticks =
        std::max(TallowSimTime::ConvertMsToTicks(effectContext.Calculate(action.RevolutionTimeInMs())), 1);

    auto& orbiter = projectile.Add<OrbiterComponent>();
    orbiter.SetOrbitTicksTotal(ticks);
    orbiter.SetOrbitTicksRemaining(ticks);
    // Only the horizontal offset counts: X 300 and Z 400 give a radius of 500. The vertical offset
    // stays in the position, as updates change only X and Z.
    orbiter.SetOrbitRadius(GetLengthFromSquare(Square(offset.X) + Square(offset.Z)).Floor());
    orbiter.SetRawStartingAngle(angle.Raw);
    orbiter.SetRawCurrentAngle(angle.Raw);
    orbiter.SetRawLastAngle(angle.Raw);
    orbiter.SetParentBodyId(parent.Id());
    orbiter.SetHitTargetsInRadius(action.HitTargetsInRadius());
    orbiter.SetOrbitCenterX(centre.X);
    orbiter.SetOrbitCenterZ(centre.Z);
}

// Checks only the middle line of the box, which runs along the lane. Only the part of this line inside the
// orbit counts.
bool ProjectileRadiusCollisionStrategy::IsProjectileCollidingWith(const OrbiterComponent& orbiter,
                                                                  const Box& box) {
    const int32_t z = box.ZMin + (box.ZMax - box.ZMin) / 2 - orbiter.OrbitCenterZ();
    const int64_t halfChordSquared = Square(orbiter.OrbitRadius()) - Square(z);
    if (halfChordSquared < 0) return false;

    const int32_t left = box.XMin - orbiter.OrbitCenterX();
    const int32_t right = box.XMax - orbiter.OrbitCenterX();
    // The clamp yields the point of the line nearest to the middle of the chord. With a half chord
    // of 400, a box from 450 to 600 yields 450 and is missed.
    if (Square(std::clamp(0, left, right)) > halfChordSquared) return false;

    const FixedPoint halfChord = GetLengthFromSquare(halfChordSquared);
    const auto angleOfEnd = [&](FixedPoint x) {
        return GetOrbitAngle(std::clamp(x, -halfChord, halfChord), z);
    };
    return HasSweptAngles(orbiter, angleOfEnd(left), angleOfEnd(right));
}

}  // namespace Game

void Systems::OrbitingSystem::Update(GameEntity& projectile) {
    auto& orbiter = projectile.Get<OrbiterComponent>();
    const GameEntity* parent = context.SimObjects.FindSimObject(orbiter.ParentBodyId());
    // The parent can be missing after a battle was restored, because saves leave some units out.
    if (parent == nullptr || !parent->Has<PositionComponent>()) return projectile.Set<DeadComponent>();

    orbiter.SetOrbitTicksRemaining(orbiter.OrbitTicksRemaining() - 1);
    // Each full revolution forgets the targets already hit, so that the next one can hit them
    // again.
    if (orbiter.OrbitTicksRemaining() <= 0) {
        orbiter.SetOrbitTicksRemaining(orbiter.OrbitTicksTotal());
        projectile.Get<PassThroughComponent>().ClearCollidedTargets();
    }
    // With 40 ticks in total and 30 remaining, 0.25 of a turn is done. Starting from the first
    // angle each time keeps rounding errors from adding up.
    const FixedPoint turned =
        1 - FixedPoint(orbiter.OrbitTicksRemaining()) / std::max(orbiter.OrbitTicksTotal(), 1);
    const FixedPoint angle =
        FixedPoint::FromRaw(orbiter.RawStartingAngle()) + AngleUtil::TotalDegreesInRadians * turned;
    // Must happen before the new angle is stored, because the two angles bound the arc of this
    // tick.
    orbiter.SetRawLastAngle(orbiter.RawCurrentAngle());
    orbiter.SetRawCurrentAngle(angle.Raw);

    // Read anew in each tick, so that the orbit follows a moving parent. The copy in the orbiter
    // serves the collision test.
    const auto& centre = parent->Get<PositionComponent>();
    orbiter.SetOrbitCenterX(centre.X());
    orbiter.SetOrbitCenterZ(centre.Z());

    const auto [sine, cosine] = SinCos(angle);
    auto& position = projectile.Get<PositionComponent>();
    position.SetX(centre.X() + (orbiter.OrbitRadius() * cosine).Floor());
    // The sine is subtracted because a quarter turn points towards -Z, as in GetOrbitAngle.
    position.SetZ(centre.Z() - (orbiter.OrbitRadius() * sine).Floor());
    context.Output.Dispatch(SimObjectMovedEventArgs{.InstanceId = projectile.Id(),
                                                    .Position = Position::FromComponent(position)});
}

}  // namespace TallowSimCoreLib
