#pragma once

#include "sim/core/economy/PercentRemainder.h"
#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;
class PayloadAction;

namespace TallowSimCoreLib {

// Sun falls from the sky at a fixed interval, usually until some time after the last wave.
namespace Game::SunGenerator {

// Adds sun to the bank. If the player has to tap sun to collect it, puts `amount` suns on the board instead.
void GenerateSun(GameContext& context, int32_t amount, bool fromSky, InstanceId sourceId);

// Adds `percent.Whole` suns to the bank. `percent.Remainder` shortens the time until the next sun falls, by
// this percentage of the interval. If less time than that is left, the next sun goes into the bank at once.
void AddSunPercent(GameContext& context, PercentRemainder percent);

}  // namespace Game::SunGenerator

namespace Game::ModifySunResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

// Changes the interval at which sun falls. If half of the old interval has passed, half of the new one counts
// as passed.
namespace Game::SetSunGenerationRateResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

namespace Systems {

class SunGeneratorSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
    void Update() override;

  private:
    bool ShouldGenerateSun();

    bool _isBossBattle = false;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
