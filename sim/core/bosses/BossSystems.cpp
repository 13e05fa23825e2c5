/*
 * Prepares the board for a boss and ends the battle once the boss is dead. At the start, the first
 * boss in the generated waves is matched with its parameters, which give the cells to restrict and
 * an optional obstacle. During the battle, a second system waits until a boss has spawned and none
 * is left, removes the other zombies, and declares the win when all remaining actions are
 * complete. Its progress is kept in the boss tracker, because this can take many ticks.
 */
#include "sim/core/bosses/BossSystems.h"

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/ending/EndOfGameActionChecker.h"
#include "sim/core/ending/GameEnder.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/projectiles/ProjectileHitSystems.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/units/DeathSystems.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "sim/core/values/UnitProgression.h"
#include "sim/database/BossUtils.h"
#include "simcore/components/BossTrackerComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// The combat data gives a boss's restricted areas relative to the centre of this cell.
constexpr GridCell kRelativeCell = {BoardUtil::MiddleRowIndex, 0};

// Returns the first boss in the order of the waves, or null. The pointer refers to data inside the
// stage, so it is valid only as long as the stage is.
const BattleGeneratedSpawnData* GetBossInGeneratedWaves(const UnitDatabase& units,
                                                        const BattleGeneratedStage& stage) {
    for (const BattleGeneratedWave& wave : stage.Waves())
        for (const BattleGeneratedSpawnGroup& group : wave.StandardWave().SpawnGroups())
            for (const BattleGeneratedSpawnData& spawn : group.SpawnData()) {
                const UnitDefinition& unit = units.GetUnitDefinition(spawn.UnitId());
                if (unit.Faction() == ZOMBIES && BossUtils::IsBoss(unit)) return &spawn;
            }
    return nullptr;
}

const BossParametersDefinition* GetParametersForBoss(const BossConfigDefinition& config, UnitId unitId) {
    for (const BossParametersDefinition& parameters : config.BossParameters())
        if (parameters.BossUnitId() == unitId) return &parameters;
    return nullptr;
}

}  // namespace

// Both a battle without a boss and a boss without parameters give null parameters, so the caller
// has only one case to check. The level comes from the spawn data, not from the parameters.
BossInitializationSystem::Boss BossInitializationSystem::FindBoss(const GameSimDefinition& definition,
                                                                  const UnitDatabase& units) {
    const BattleGeneratedSpawnData* spawn = GetBossInGeneratedWaves(units, definition.GeneratedStageData());
    if (spawn == nullptr) return {};
    return {GetParametersForBoss(definition.BossConfig(), spawn->UnitId()), spawn->UnitLevel()};
}

void BossInitializationSystem::Start(const GameInitMessage& init) {
    const auto [parameters, level] = FindBoss(init.GameDefinition(), context.UnitDatabase);
    if (parameters == nullptr) return;

    for (const TargetArea& area : parameters->RestrictedAreas()) {
        const UnitGridCellArea cells = UnitGridCellArea::CreateFromTargetArea(area, kRelativeCell);
        context.GridCells.SetCellsRestricted(cells);
        context.Output.Dispatch(CellRestrictionChangedEventArgs{cells});
    }
    // An id below 1 means that there is no obstacle. The cells are restricted all the same.
    if (parameters->RestrictedAreaObstacleId() < 1) return;
    // The obstacle gets the same level as the boss.
    UnitSpawner::SpawnUnit(
        context,
        {.Id = parameters->RestrictedAreaObstacleId(),
         .Progression = UnitProgression::FromLevel(level),
         .Position = BoardUtil::ConvertToBoardPosition(parameters->RestrictedAreaObstaclePositionInCg()),
         .IsBossObstacle = true});
}

// Previews are not counted as bosses, so a preview cannot hold up the win.
CheckIfBossWasKilledSystem::CheckIfBossWasKilledSystem(GameContext& context)
    : SimSystem(context),
      _bosses(context.GetGroup(AllOf<BossComponent>().NoneOf<PreviewZombie>())),
      _zombies(context.GetGroup(AllOf<ZombieComponent, UnitComponent>().NoneOf<ObstacleComponent>())),
      _zombieProjectiles(context.GetGroup(AllOf<ZombieComponent, ProjectileComponent>())) {
    // These systems belong to the cleanup alone and run in the order in which they are added:
    // deaths, then removals, then projectiles.
    _cleanup.Members.push_back(std::make_unique<ResolveDeathSystem>(context));
    _cleanup.Members.push_back(std::make_unique<ResolveRemovalSystem>(context));
    _cleanup.Members.push_back(std::make_unique<ResolveProjectileDeathSystem>(context));
    context.SetUnique<BossTrackerComponent>().SetBossInstanceId(InstanceId::InvalidId);
}

void CheckIfBossWasKilledSystem::Update() {
    auto& tracker = context.Unique<BossTrackerComponent>();
    // Before the boss arrives the group is empty too, so the tracker has to confirm that one has
    // spawned. If there are several bosses, all of them must be gone.
    if (!tracker.HasBossSpawned() || !_bosses.IsEmpty() || context.EndOfGameDataTracker.HasEnded) return;

    if (!tracker.HasBossDeathTriggered()) {
        // This method runs again in each tick of the wait below, and the flag makes sure that the
        // zombies are killed only once.
        tracker.SetHasBossDeathTriggered(true);
        KillAllZombies();
    }
    context.EndOfGameDataTracker.HasDisabledUnitBehaviors = true;
    // The win waits here, possibly for many ticks, while units already have their behaviors
    // disabled.
    if (!EndOfGameActionChecker::AllActionsAreComplete(context)) return;

    // Sent before the game ends, so that listeners hear of the boss's death before the win.
    context.Output.Dispatch(BossKilledEventArgs{tracker.BossInstanceId()});
    GameEnder::EndGame(context, GameEndType::Win);
}

// Destroys the zombies and their projectiles at once, before other systems can handle their deaths. So they
// give no score, and no ability reacts.
void CheckIfBossWasKilledSystem::KillAllZombies() {
    // Neither group's matcher mentions DeadComponent, so adding it does not change the groups
    // while the loops run over them. Obstacles are not in the first group and stay.
    for (GameEntity& zombie : _zombies)
        zombie.Set<DeadComponent>();
    for (GameEntity& projectile : _zombieProjectiles)
        projectile.Set<DeadComponent>();
    // Resolves the marked deaths within this call instead of leaving them to the regular systems.
    _cleanup.Update();
}

}  // namespace TallowSimCoreLib::Systems
