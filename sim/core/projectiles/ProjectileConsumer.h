#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Some abilities consume a projectile that touches their unit: they catch and hold it. Payloads of such an
// ability can hold the projectile too. A projectile that is held stands still. It is destroyed when its last
// holder lets go of it (PayloadDestroyer::CleanupProjectileConsumer).

namespace ProjectileConsumer {
// Returns true if an ability of the target has caught the projectile. The projectile may then be destroyed
// already.
bool TryConsumeProjectile(GameContext& context, GameEntity& target, GameEntity& projectile);
}  // namespace ProjectileConsumer

namespace ConsumeProjectileUtil {
// If the ability holds a projectile that it has caught, makes the payload hold it too.
void ConsumeProjectile(GameContext& context, const GameEntity& ability, GameEntity& payload);
}  // namespace ConsumeProjectileUtil

// Tells the client that the payload deflects the projectile that it holds. Changes nothing in the battle.
namespace DeflectConsumedProjectileResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

}  // namespace TallowSimCoreLib::Game
