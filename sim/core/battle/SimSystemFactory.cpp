#include "sim/core/battle/SimSystemFactory.h"

#include <span>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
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
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

struct SystemRule {
    std::unique_ptr<SimSystem> (&Make)(GameContext&, const GameInitMessage&);
    bool (*IsWanted)(const GameInitMessage&) = nullptr;  // null: the system is always created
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
    return init.GameState().BattleData().CurrentStageIndex() == 0 && Mode(init).EnableAntiStallingZombie() &&
           init.GameDefinition().GlobalParameters().AntiStallingZombieId() > 0;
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

// The systems of a battle, in the order in which they run. Replays depend on this order, because it decides
// which system draws which random numbers.
constexpr SystemRule kSystems[] = {
    {Make<TickSystem>},
    {Make<RngSeedSystem>},
    {Make<ContextInitializationSystem>},
    {Make<DatabaseInitializationSystem>},
    {Make<ElevationInitializationSystem>},
    {Make<CreateResourceBanksSystem>},
    {Make<CreateSunGeneratorSystem>},
    {Make<WaveInitializationSystem>},
    {Make<InitializeScoreSystem>},
    {Make<BoardInitializationSystem>},
    {Make<BossInitializationSystem>},
    {Make<LoadoutInitializationSystem>},
    {Make<InstantUsePlantLoadoutInitializationSystem>},
    {Make<InstantDefensePlantLoadoutInitializationSystem>},
    {Make<BoardEntityInitializationSystem>},
    {Make<PreSpawnSystem>},
    {Make<CascadeMeterInitializationSystem>},
    {Make<ZombiePreviewSystem>},
    {Make<PlantFoodSystem>},
    {Make<AbilityDurationSystem>},
    {Make<StatDurationSystem>},
    {Make<DamageOverTimeSystem>},
    {Make<InactiveUnitBehaviorSystem>},
    {Make<ChangeUnitBehaviorSystem>},
    {Make<ActiveUnitBehaviorSystem>},
    {Make<RandomAbilityUnitBehaviorSystem>},
    {Make<ForceAbilityUnitBehaviorSystem>},
    {Make<CleanupSystem<SharedTriggerProcChanceComponent>>},
    {Make<StopUnitFormationSystem>},
    {Make<PreviousPositionSystem>},
    {Make<MaxTravelDistanceSystem>},
    {Make<MovementSystem>},
    {Make<KnockbackSystem>},
    {Make<MoveToAdjacentLaneSystem>},
    {Make<PullTowardLocationSystem>},
    {Make<BounceSystem>},
    {Make<AccelerationSystem>},
    {Make<PushUnitSystem>},
    {Make<UnitFormationMovementSystem>},
    {Make<OrbitingSystem>},
    {Make<SunGeneratorSystem>},
    {Make<PlantFoodGeneratorSystem>, GeneratesPlantFood},
    {Make<ShovelSystem>, HasShovel},
    {Make<LoadoutCooldownSystem>},
    {Make<ArmingCooldownSystem>},
    {Make<MoveToAdjacentLaneCooldownSystem>},
    {Make<SummoningSystem>},
    {Make<AfterSpawnTargetableDelaySystem>},
    {Make<AfterSpawnActionDelaySystem>},
    {Make<CantReachGoalExpireSystem>},
    {Make<BlockZombiesThatCantReachGoalSystem>},
    {Make<AllAbilityCooldownSystem>},
    {Make<ActionCooldownSystem>},
    {Make<StartActionSystem>},
    {Make<ActionCycleSystem>},
    {Make<ActionWaitingToStartSystem>},
    {Make<TargetedProjectileSystem>},
    {Make<ProjectileCollisionSystem>},
    {Make<RicochetSystem>},
    {Make<CleanupSystem<SpawnPositionComponent>>},
    {Make<ActionSystem>},
    {Make<ResetAllAbilityCooldownSystem>},
    {Make<ProjectileActionSystem>},
    {Make<WaveActionSystem>},
    {Make<AntiStallingZombieSystem>, SendsAntiStallingZombie},
    {Make<ActionResolutionSystem>},
    {Make<TimedCascadeMeterFillSystem>},
    {Make<CascadeTriggerSystem>},
    {Make<LifespanSystem>},
    {Make<RemoveOutOfBoundsUnitSystem>},
    {Make<ScoreBonusSystem>},
    {Make<SunExpiryWarningSystem>},
    {Make<OnBoardBoostExpiryWarningSystem>},
    {Make<RemoveZombieUponReachingHouseSystem>, IsNotLostAtTheHouse},
    {Make<CheckIfReachedGoalSystem>, IsLostAtTheHouse},
    {Make<CheckIfAllZombiesKilledSystem>, IsWonByKillingAllZombies},
    {Make<CheckIfBossWasKilledSystem>, IsWonByBossDeath},
    {Make<EndOfGameTimeoutSystem>},
    {Make<CleanupSystem<DoActionComponent>>},
    {Make<PayloadCleanupSystem>},
    {Make<CleanupSystem<CollidingComponent>>},
    {Make<ExpiredPickupCleanupSystem<SunComponent>>},
    {Make<ExpiredPickupCleanupSystem<OnBoardBoostComponent>>},
};

// The systems that ActionResolutionSystem runs to react to resolved actions, in the order in which they run.
constexpr SystemRule kReactiveSystems[] = {
    {Make<PlantFoodGenerationSystem>},
    {Make<PlantKilledBonusSystem>},
    {Make<ZombieKilledScoreGenerationSystem>},
    {Make<ZombieKilledCascadeMeterFillSystem>},
    {Make<ItemDropSystem>},
    {Make<ResolveDeathTriggerSystem>},
    {Make<ResolveDeathSystem>},
    {Make<ResolveRemovalSystem>},
    {Make<ResolveProjectileDeathSystem>},
    {Make<SpawnInstantDefensePlantSystem>, HasInstantDefensePlant},
    {Make<LossAversionSystem>, HasLossAversionUnit},
};

// clang-format on

SimSystems Create(std::span<const SystemRule> rules, GameContext& context, const GameInitMessage& init) {
    SimSystems systems;
    for (const SystemRule& rule : rules)
        if (rule.IsWanted == nullptr || rule.IsWanted(init)) systems.push_back(rule.Make(context, init));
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
