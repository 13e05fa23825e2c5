#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "sim/core/runtime/SimSystemGroup.h"

class BossParametersDefinition;
class GameInitMessage;
class GameSimDefinition;

namespace TallowSimCoreLib::Systems {

// Prepares the board for the first boss of the waves: closes his cells and puts his obstacle there. He
// himself comes with his wave.
class BossInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    struct Boss {
        const BossParametersDefinition* Parameters = nullptr;  // null if there is nothing to prepare
        int32_t Level = 0;
    };
    static Boss FindBoss(const GameSimDefinition& definition, const UnitDatabase& units);

    void Start(const GameInitMessage& init) override;
};

// All zombies die with the boss, and the battle is won when whatever is still in flight has landed.
class CheckIfBossWasKilledSystem final : public SimSystem {
  public:
    // Makes the tracker, which has to be there before a saved boss is restored.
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
