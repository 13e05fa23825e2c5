#include "sim/core/battle/SimSystemFactory.h"

#include <span>
#include <string_view>

#include "combat/schemas/shared/GameModeConfig.pb.h"
#include "combat/schemas/shared/ResourceDefinition.pb.h"
#include "sim/core/abilities/AbilityDurationSystem.h"
#include "sim/core/abilities/ActionCycleSystems.h"
#include "sim/core/abilities/BehaviorSystems.h"
#include "sim/core/abilities/CooldownSystems.h"
#include "sim/core/abilities/DeathTriggers.h"
#include "sim/core/battle/ActionResolutionSystem.h"
#include "sim/core/battle/ContextInitializationSystem.h"
#include "sim/core/battle/DatabaseInitializationSystem.h"
#include "sim/core/battle/FrameSystems.h"
#include "sim/core/board/BoardStartSystems.h"
#include "sim/core/bonuses/BonusSystems.h"
#include "sim/core/bosses/BossSystems.h"
#include "sim/core/combat/IndirectDamage.h"
#include "sim/core/combat/StatDurationSystem.h"
#include "sim/core/companions/FormationSystems.h"
#include "sim/core/economy/PickupSystems.h"
#include "sim/core/economy/ResourceStartSystems.h"
#include "sim/core/economy/Shovel.h"
#include "sim/core/economy/SunGenerator.h"
#include "sim/core/ending/EndOfGameSystems.h"
#include "sim/core/ending/EndOfGameTimeoutSystem.h"
#include "sim/core/ending/HouseDefenseSystems.h"
#include "sim/core/loadout/LoadoutSystems.h"
#include "sim/core/movement/Bounces.h"
#include "sim/core/movement/Knockback.h"
#include "sim/core/movement/LaneChanges.h"
#include "sim/core/movement/MovementSystems.h"
#include "sim/core/movement/Walking.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/powerups/PlantFoodSystems.h"
#include "sim/core/projectiles/LobbedShots.h"
#include "sim/core/projectiles/Orbits.h"
#include "sim/core/projectiles/ProjectileCollisionSystem.h"
#include "sim/core/projectiles/ProjectileHitSystems.h"
#include "sim/core/projectiles/Ricochets.h"
#include "sim/core/projectiles/StraightShots.h"
#include "sim/core/saves/BoardEntityInitializationSystem.h"
#include "sim/core/scoring/CascadeSystems.h"
#include "sim/core/scoring/ScoreSystems.h"
#include "sim/core/units/DeathSystems.h"
#include "sim/core/units/LifespanSystem.h"
#include "sim/core/units/PreSpawnSystem.h"
#include "sim/core/units/Summoning.h"
#include "sim/core/units/ZombiePreviews.h"
#include "sim/core/waves/AntiStallingZombieSystem.h"
#include "sim/core/waves/WaveSystems.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Systems {

namespace {

struct SystemRule {
    std::string_view Name;
    std::unique_ptr<SimSystem> (*Make)(GameContext&,
                                       const GameInitMessage&) = nullptr;  // null: not written yet
    bool (*IsWanted)(const GameInitMessage&) = nullptr;                    // null: always
};

template <class System>
std::unique_ptr<SimSystem> Make(GameContext& context, const GameInitMessage& init) {
    if constexpr (std::is_constructible_v<System, GameContext&, const GameInitMessage&>)
        return std::make_unique<System>(context, init);
    else
        return std::make_unique<System>(context);
}

const GameModeConfig& Mode(const GameInitMessage& init) { return init.GameDefinition().GameModeConfig(); }

bool GeneratesPlantFood(const GameInitMessage& init) {
    const ResourceDefinition& resources = init.GameDefinition().Resources();
    return resources.PlantFoodGenerationAmount() != 0 && resources.PlantFoodGenerationRateInMs() != 0;
}
bool HasShovel(const GameInitMessage& init) { return init.GameState().Shovel().Config().Enabled(); }
bool SendsAntiStallingZombie(const GameInitMessage& init) {
    return init.GameState().BattleData().CurrentStageIndex() == 0 && Mode(init).EnableAntiStallingZombie();
}
bool IsLostAtTheHouse(const GameInitMessage& init) { return !Mode(init).DisableLoseByZombieReachingHouse(); }
bool IsNotLostAtTheHouse(const GameInitMessage& init) { return !IsLostAtTheHouse(init); }
bool IsWonByKillingAllZombies(const GameInitMessage& init) {
    return !Mode(init).DisableWinByAllZombiesKilled();
}
bool IsWonByBossDeath(const GameInitMessage& init) { return Mode(init).EnableWinByBossDeath(); }
bool HasInstantDefensePlant(const GameInitMessage& init) {
    return init.GameState().InstantDefensePlant().CurrentInstantUsePlant().Enabled();
}
bool HasLossAversionUnit(const GameInitMessage& init) {
    return init.GameDefinition().GlobalParameters().HasDefaultLossAversionUnit();
}

// clang-format off

// The order of a battle's work. Replays depend on it: whoever draws from the random generator does so in this order.
constexpr SystemRule kSystems[] = {
    {"TickSystem", Make<TickSystem>},
    {"RngSeedSystem", Make<RngSeedSystem>},
    {"ContextInitializationSystem", Make<ContextInitializationSystem>},
    {"DatabaseInitializationSystem", Make<DatabaseInitializationSystem>},
    {"ElevationInitializationSystem", Make<ElevationInitializationSystem>},
    {"CreateResourceBanksSystem", Make<CreateResourceBanksSystem>},
    {"CreateSunGeneratorSystem", Make<CreateSunGeneratorSystem>},
    {"WaveInitializationSystem", Make<WaveInitializationSystem>},
    {"InitializeScoreSystem", Make<InitializeScoreSystem>},
    {"BoardInitializationSystem", Make<BoardInitializationSystem>},
    {"BossInitializationSystem", Make<BossInitializationSystem>},
    {"LoadoutInitializationSystem", Make<LoadoutInitializationSystem>},
    {"InstantUsePlantLoadoutInitializationSystem", Make<InstantUsePlantLoadoutInitializationSystem>},
    {"InstantDefensePlantLoadoutInitializationSystem", Make<InstantDefensePlantLoadoutInitializationSystem>},
    {"BoardEntityInitializationSystem", Make<BoardEntityInitializationSystem>},
    {"PreSpawnSystem", Make<PreSpawnSystem>},
    {"CascadeMeterInitializationSystem", Make<CascadeMeterInitializationSystem>},
    {"ZombiePreviewSystem", Make<ZombiePreviewSystem>},
    {"PlantFoodSystem", Make<PlantFoodSystem>},
    {"AbilityDurationSystem", Make<AbilityDurationSystem>},
    {"StatDurationSystem", Make<StatDurationSystem>},
    {"DamageOverTimeSystem", Make<DamageOverTimeSystem>},
    {"InactiveUnitBehaviorSystem", Make<InactiveUnitBehaviorSystem>},
    {"ChangeUnitBehaviorSystem", Make<ChangeUnitBehaviorSystem>},
    {"ActiveUnitBehaviorSystem", Make<ActiveUnitBehaviorSystem>},
    {"RandomAbilityUnitBehaviorSystem", Make<RandomAbilityUnitBehaviorSystem>},
    {"ForceAbilityUnitBehaviorSystem", Make<ForceAbilityUnitBehaviorSystem>},
    {"SharedTriggerProcChanceRemovalSystem", Make<CleanupSystem<SharedTriggerProcChanceComponent>>},
    {"StopUnitFormationSystem", Make<StopUnitFormationSystem>},
    {"PreviousPositionSystem", Make<PreviousPositionSystem>},
    {"MaxTravelDistanceSystem", Make<MaxTravelDistanceSystem>},
    {"MovementSystem", Make<MovementSystem>},
    {"KnockbackSystem", Make<KnockbackSystem>},
    {"MoveToAdjacentLaneSystem", Make<MoveToAdjacentLaneSystem>},
    {"PullTowardLocationSystem", Make<PullTowardLocationSystem>},
    {"BounceSystem", Make<BounceSystem>},
    {"AccelerationSystem", Make<AccelerationSystem>},
    {"PushUnitSystem", Make<PushUnitSystem>},
    {"UnitFormationMovementSystem", Make<UnitFormationMovementSystem>},
    {"OrbitingSystem", Make<OrbitingSystem>},
    {"SunGeneratorSystem", Make<SunGeneratorSystem>},
    {"PlantFoodGeneratorSystem", Make<PlantFoodGeneratorSystem>, GeneratesPlantFood},
    {"ShovelSystem", Make<ShovelSystem>, HasShovel},
    {"LoadoutCooldownSystem", Make<LoadoutCooldownSystem>},
    {"ArmingCooldownSystem", Make<ArmingCooldownSystem>},
    {"MoveToAdjacentLaneCooldownSystem", Make<MoveToAdjacentLaneCooldownSystem>},
    {"SummoningSystem", Make<SummoningSystem>},
    {"AfterSpawnTargetableDelaySystem", Make<AfterSpawnTargetableDelaySystem>},
    {"AfterSpawnActionDelaySystem", Make<AfterSpawnActionDelaySystem>},
    {"CantReachGoalExpireSystem", Make<CantReachGoalExpireSystem>},
    {"BlockZombiesThatCantReachGoalSystem", Make<BlockZombiesThatCantReachGoalSystem>},
    {"AllAbilityCooldownSystem", Make<AllAbilityCooldownSystem>},
    {"ActionCooldownSystem", Make<ActionCooldownSystem>},
    {"StartActionSystem", Make<StartActionSystem>},
    {"ActionCycleSystem", Make<ActionCycleSystem>},
    {"ActionWaitingToStartSystem", Make<ActionWaitingToStartSystem>},
    {"TargetedProjectileSystem", Make<TargetedProjectileSystem>},
    {"ProjectileCollisionSystem", Make<ProjectileCollisionSystem>},
    {"RicochetSystem", Make<RicochetSystem>},
    {"SpawnPositionCleanupSystem", Make<CleanupSystem<SpawnPositionComponent>>},
    {"ActionSystem", Make<ActionSystem>},
    {"ResetAllAbilityCooldownSystem", Make<ResetAllAbilityCooldownSystem>},
    {"ProjectileActionSystem", Make<ProjectileActionSystem>},
    {"WaveActionSystem", Make<WaveActionSystem>},
    {"AntiStallingZombieSystem", Make<AntiStallingZombieSystem>, SendsAntiStallingZombie},
    {"ActionResolutionSystem", Make<ActionResolutionSystem>},
    {"TimedCascadeMeterFillSystem", Make<TimedCascadeMeterFillSystem>},
    {"CascadeTriggerSystem", Make<CascadeTriggerSystem>},
    {"LifespanSystem", Make<LifespanSystem>},
    {"RemoveOutOfBoundsUnitSystem", Make<RemoveOutOfBoundsUnitSystem>},
    {"ScoreBonusSystem", Make<ScoreBonusSystem>},
    {"SunExpiryWarningSystem", Make<SunExpiryWarningSystem>},
    {"OnBoardBoostExpiryWarningSystem", Make<OnBoardBoostExpiryWarningSystem>},
    {"RemoveZombieUponReachingHouseSystem", Make<RemoveZombieUponReachingHouseSystem>, IsNotLostAtTheHouse},
    {"CheckIfReachedGoalSystem", Make<CheckIfReachedGoalSystem>, IsLostAtTheHouse},
    {"CheckIfAllZombiesKilledSystem", Make<CheckIfAllZombiesKilledSystem>, IsWonByKillingAllZombies},
    {"CheckIfBossWasKilledSystem", Make<CheckIfBossWasKilledSystem>, IsWonByBossDeath},
    {"EndOfGameTimeoutSystem", Make<EndOfGameTimeoutSystem>},
    {"ActionCleanupSystem", Make<CleanupSystem<DoActionComponent>>},
    {"PayloadCleanupSystem", Make<PayloadCleanupSystem>},
    {"CollisionCleanupSystem", Make<CleanupSystem<CollidingComponent>>},
    {"ExpiredSunCleanupSystem", Make<ExpiredPickupCleanupSystem<SunComponent>>},
    {"ExpiredOnBoardBoostCleanupSystem", Make<ExpiredPickupCleanupSystem<OnBoardBoostComponent>>},
};

// The order of the systems that react to resolved actions, within ActionResolutionSystem.
constexpr SystemRule kReactiveSystems[] = {
    {"PlantFoodGenerationSystem", Make<PlantFoodGenerationSystem>},
    {"PlantKilledBonusSystem", Make<PlantKilledBonusSystem>},
    {"ZombieKilledScoreGenerationSystem", Make<ZombieKilledScoreGenerationSystem>},
    {"ZombieKilledCascadeMeterFillSystem", Make<ZombieKilledCascadeMeterFillSystem>},
    {"ItemDropSystem", Make<ItemDropSystem>},
    {"ResolveDeathTriggerSystem", Make<ResolveDeathTriggerSystem>},
    {"ResolveDeathSystem", Make<ResolveDeathSystem>},
    {"ResolveRemovalSystem", Make<ResolveRemovalSystem>},
    {"ResolveProjectileDeathSystem", Make<ResolveProjectileDeathSystem>},
    {"SpawnInstantDefensePlantSystem", Make<SpawnInstantDefensePlantSystem>, HasInstantDefensePlant},
    {"LossAversionSystem", Make<LossAversionSystem>, HasLossAversionUnit},
};

// clang-format on

SimSystems Create(std::span<const SystemRule> rules, GameContext& context, const GameInitMessage& init) {
    SimSystems systems;
    for (const SystemRule& rule : rules)
        if (rule.Make != nullptr && (rule.IsWanted == nullptr || rule.IsWanted(init)))
            systems.push_back(rule.Make(context, init));
    return systems;
}

}  // namespace

SimSystems SimSystemFactory::CreateSystems(GameContext& context, const GameInitMessage& init) {
    return Create(kSystems, context, init);
}

SimSystems SimSystemFactory::CreateReactiveSystems(GameContext& context, const GameInitMessage& init) {
    return Create(kReactiveSystems, context, init);
}

}  // namespace TallowSimCoreLib::Systems
