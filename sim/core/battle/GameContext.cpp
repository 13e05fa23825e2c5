#include "sim/core/runtime/GameContext.h"

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/combat/DamageTypeDatabase.h"
#include "sim/core/combat/StatTaggingDatabase.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/SimSystemGroup.h"
#include "sim/core/scoring/CascadeUnitParameters.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveDatabase.h"
#include "sim/core/waves/WaveTables.h"
#include "simcore/components/TickComponent.proto.h"

namespace TallowSimCoreLib::Game {

struct GameContext::Services {
    explicit Services(GameContext& context) : SimObjects(context), GridCells(context) {}

    GlobalGameParameters Parameters;
    Game::UnitDatabase UnitDatabase;
    Game::AbilityDatabase AbilityDatabase;
    Game::SimObjects SimObjects;
    Messaging::MessagingSystem Output;
    WaveDatabase Waves;
    GridCellModel GridCells;
    Game::TargetPatternDatabase TargetPatternDatabase;
    Game::ScoringParameters ScoringParameters;
    SpatialPartitions Partitions;
    StatTaggingDatabase StatTagging;
    MtRandom Rng;
    Game::EndOfGameDataTracker EndOfGameDataTracker;
    Game::DropTableDatabase DropTableDatabase;
    Game::LaneSelectionTagDatabase LaneSelectionTagDatabase;
    DamageTypeDatabase DamageTypes;
    Game::CascadeUnitParameters CascadeUnitParameters;
    BoardElevationModel BoardElevation;
    Game::PlayerLoadoutDatabase PlayerLoadoutDatabase;
    Game::InstantUsePlantLoadoutDatabase InstantUsePlantLoadoutDatabase;
    Game::InstantDefensePlantLoadoutDatabase InstantDefensePlantLoadoutDatabase;
    SimSystemGroup PromotionSystems;
};

GameContext::GameContext()
    : _services(std::make_unique<Services>(*this)),
      Parameters(_services->Parameters),
      UnitDatabase(_services->UnitDatabase),
      AbilityDatabase(_services->AbilityDatabase),
      SimObjects(_services->SimObjects),
      Output(_services->Output),
      Waves(_services->Waves),
      GridCells(_services->GridCells),
      TargetPatternDatabase(_services->TargetPatternDatabase),
      ScoringParameters(_services->ScoringParameters),
      Partitions(_services->Partitions),
      StatTagging(_services->StatTagging),
      Rng(_services->Rng),
      EndOfGameDataTracker(_services->EndOfGameDataTracker),
      DropTableDatabase(_services->DropTableDatabase),
      LaneSelectionTagDatabase(_services->LaneSelectionTagDatabase),
      DamageTypes(_services->DamageTypes),
      CascadeUnitParameters(_services->CascadeUnitParameters),
      BoardElevation(_services->BoardElevation),
      PlayerLoadoutDatabase(_services->PlayerLoadoutDatabase),
      InstantUsePlantLoadoutDatabase(_services->InstantUsePlantLoadoutDatabase),
      InstantDefensePlantLoadoutDatabase(_services->InstantDefensePlantLoadoutDatabase),
      PromotionSystems(_services->PromotionSystems) {}

GameContext::~GameContext() = default;

int32_t GameContext::CurrentTick() {
    const TickComponent* tick = FindUnique<TickComponent>();
    return tick != nullptr ? tick->CurrentTick() : 0;
}

int32_t GameContext::TotalRunningTicks() {
    const TickComponent* tick = FindUnique<TickComponent>();
    return tick != nullptr ? tick->TotalRunningTicks() : 0;
}

}  // namespace TallowSimCoreLib::Game
