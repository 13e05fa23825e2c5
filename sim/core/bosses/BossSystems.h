#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "sim/core/runtime/SimSystemGroup.h"

class BossParametersDefinition;
class GameInitMessage;
class GameSimDefinition;

namespace TallowSimCoreLib::Systems {

// Prepares the board for the first boss in the waves. Restricts the cells that the boss needs, so that plants
// from seed packets cannot be put there, and spawns the boss's obstacle. The boss itself is spawned with its
// wave.
class BossInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    struct Boss {
        // Null if the waves have no boss, or if the BossConfig has no parameters for it.
        const BossParametersDefinition* Parameters = nullptr;
        int32_t Level = 0;
    };
    static Boss FindBoss(const GameSimDefinition& definition, const UnitDatabase& units);

    void Start(const GameInitMessage& init) override;
};

// Kills all zombies when the boss dies. After that, the battle is won as soon as all actions are complete.
class CheckIfBossWasKilledSystem final : public SimSystem {
  public:
    // Creates the BossTrackerComponent, which must exist before a boss is restored from a save.
    explicit CheckIfBossWasKilledSystem(GameContext& context);

    void Update() override;

  private:
    void KillAllZombies();

    Group& _bosses;
    Group& _zombies;
    Group& _zombieProjectiles;
    SimSystemGroup _cleanup;
};

}  // namespace TallowSimCoreLib::Systems
