#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;
class ForceFillCascadeMeterMessage;

// The cascade meter counts points. When the meter is full, a unit is spawned on a fixed cell, and the meter
// starts again from 0.
namespace TallowSimCoreLib {

namespace Game::CascadeMeter {

void ForceFill(GameContext& context, const ForceFillCascadeMeterMessage& message);

}  // namespace Game::CascadeMeter

namespace Systems {

class CascadeMeterInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Adds points for killed zombies. The column in which a zombie dies can change the number of points.
class ZombieKilledCascadeMeterFillSystem final : public UpdatableSimSystem {
  public:
    explicit ZombieKilledCascadeMeterFillSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, ZombieComponent, DeadComponent>()
                                          .NoneOf<NoCascadePointsComponent, BounceMovementComponent,
                                                  ForcedToLaneMovementComponent>()) {}

    void Update(GameEntity& zombie) override;
};

class TimedCascadeMeterFillSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
    void Update() override;
};

class CascadeTriggerSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Update() override;

  private:
    void Report(int32_t points);

    int32_t _lastPoints = 0;  // the points that were reported last
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
