#pragma once

#include "sim/core/economy/PercentRemainder.h"
#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;
class PayloadAction;

namespace TallowSimCoreLib {

// Sun falls from the sky at a fixed interval, until some time after the last wave.
namespace Game::SunGenerator {

// Into the bank, or onto the board as that many pieces where the player has to tap them.
void GenerateSun(GameContext& context, int32_t amount, bool fromSky, InstanceId sourceId);

// The whole ones go into the bank, and the remainder brings the next sun nearer.
void AddSunPercent(GameContext& context, PercentRemainder percent);

}  // namespace Game::SunGenerator

namespace Game::ModifySunResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

// The next sun stays as far along the new interval as it was along the old one.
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
