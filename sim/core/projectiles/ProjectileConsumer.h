#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Some abilities catch a projectile that touches their unit. It stands still then, until the last of them and
// of the payloads that they make has let go of it (PayloadDestroyer::CleanupProjectileConsumer).

namespace ProjectileConsumer {
// After true, the projectile may be gone already.
bool TryConsumeProjectile(GameContext& context, GameEntity& target, GameEntity& projectile);
}  // namespace ProjectileConsumer

namespace ConsumeProjectileUtil {
// The payload gets hold of the projectile that the ability holds, if there is one.
void ConsumeProjectile(GameContext& context, const GameEntity& ability, GameEntity& payload);
}  // namespace ConsumeProjectileUtil

// Only tells that the projectile is flung aside.
namespace DeflectConsumedProjectileResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

}  // namespace TallowSimCoreLib::Game
