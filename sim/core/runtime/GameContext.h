#pragma once

#include <memory>

#include "sim/core/runtime/EntityContext.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Messaging {
class MessagingSystem;
}  // namespace TallowSimCoreLib::Messaging

namespace TallowSimCoreLib::Systems {
struct SimSystemGroup;
}  // namespace TallowSimCoreLib::Systems

namespace TallowSimCoreLib::Game {

class AbilityDatabase;
class BoardElevationModel;
class CascadeUnitParameters;
class DropTableDatabase;
class DamageTypeDatabase;
class EndOfGameDataTracker;
class GridCellModel;
class InstantDefensePlantLoadoutDatabase;
class InstantUsePlantLoadoutDatabase;
class LaneSelectionTagDatabase;
class MtRandom;
class PlayerLoadoutDatabase;
class ScoringParameters;
class SimObjects;
class SpatialPartitions;
class StatTaggingDatabase;
class TargetPatternDatabase;
class UnitDatabase;
class WaveDatabase;
struct GlobalGameParameters;

// One battle: its entities, and the services that keep state beside them. Whatever keeps none is a namespace
// of functions that take the context. To add a service, name it here and in battle/GameContext.cpp.
class GameContext final : public EntityContext {
    struct Services;
    std::unique_ptr<Services> _services;

  public:
    GameContext();
    ~GameContext();

    int32_t CurrentTick();        // 0 until the battle starts
    int32_t TotalRunningTicks();  // over all stages

    GlobalGameParameters& Parameters;
    Game::UnitDatabase& UnitDatabase;
    Game::AbilityDatabase& AbilityDatabase;
    Game::SimObjects& SimObjects;
    Messaging::MessagingSystem& Output;
    WaveDatabase& Waves;
    GridCellModel& GridCells;
    Game::TargetPatternDatabase& TargetPatternDatabase;
    Game::ScoringParameters& ScoringParameters;
    SpatialPartitions& Partitions;
    StatTaggingDatabase& StatTagging;
    MtRandom& Rng;  // all that is left to chance draws from it, in a fixed order
    Game::EndOfGameDataTracker& EndOfGameDataTracker;
    Game::DropTableDatabase& DropTableDatabase;
    Game::LaneSelectionTagDatabase& LaneSelectionTagDatabase;
    DamageTypeDatabase& DamageTypes;
    Game::CascadeUnitParameters& CascadeUnitParameters;
    BoardElevationModel& BoardElevation;
    Game::PlayerLoadoutDatabase& PlayerLoadoutDatabase;
    Game::InstantUsePlantLoadoutDatabase& InstantUsePlantLoadoutDatabase;
    Game::InstantDefensePlantLoadoutDatabase& InstantDefensePlantLoadoutDatabase;
    Systems::SimSystemGroup& PromotionSystems;  // resolve at once what a promotion between two ticks sets off
};

}  // namespace TallowSimCoreLib::Game
