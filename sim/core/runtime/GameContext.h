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

// One battle: its entities, and the services that have state. Services without state are namespaces of
// functions that take the context. To add a service, name it here and in battle/GameContext.cpp.
class GameContext final : public EntityContext {
    struct Services;
    std::unique_ptr<Services> _services;

  public:
    GameContext();
    ~GameContext();

    int32_t CurrentTick();        // 0 until the battle starts
    int32_t TotalRunningTicks();  // the ticks of all stages together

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
    MtRandom& Rng;  // the only source of chance; all draws must stay in a fixed order, or else replays differ
    Game::EndOfGameDataTracker& EndOfGameDataTracker;
    Game::DropTableDatabase& DropTableDatabase;
    Game::LaneSelectionTagDatabase& LaneSelectionTagDatabase;
    DamageTypeDatabase& DamageTypes;
    Game::CascadeUnitParameters& CascadeUnitParameters;
    BoardElevationModel& BoardElevation;
    Game::PlayerLoadoutDatabase& PlayerLoadoutDatabase;
    Game::InstantUsePlantLoadoutDatabase& InstantUsePlantLoadoutDatabase;
    Game::InstantDefensePlantLoadoutDatabase& InstantDefensePlantLoadoutDatabase;
    // UnitPromoter updates these systems when an input promotes a unit, so that the effects of the promotion
    // are resolved at once.
    Systems::SimSystemGroup& PromotionSystems;
};

}  // namespace TallowSimCoreLib::Game
