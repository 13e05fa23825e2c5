#include "client/combat/simbridge/MessageProcessorBinder.h"

#include "client/combat/simbridge/processors/ActionProcessors.h"
#include "client/combat/simbridge/processors/HealthProcessors.h"
#include "client/combat/simbridge/processors/LifeCycleProcessors.h"
#include "client/combat/simbridge/processors/PresenceProcessors.h"
#include "client/combat/simbridge/processors/ProjectileProcessors.h"
#include "client/combat/simbridge/processors/ResourceProcessors.h"
#include "client/combat/simbridge/processors/ScoreProcessor.h"
#include "client/combat/simbridge/processors/SummaryProcessor.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

namespace {

template <class Argument, class Processor>
void SubscribeIfItListens(Sim::IMessageListener& messages, Processor& processor) {
    using Handler = void (Processor::*)(const Argument&);
    if constexpr (requires { static_cast<Handler>(&Processor::On); })
        messages.Subscribe<static_cast<Handler>(&Processor::On)>(processor);
}

template <class Processor>
std::shared_ptr<void> MakeProcessor(CombatSceneState& scene) {
    auto processor = std::make_shared<Processor>();
    processor->Initialize(scene);
    Sim::IMessageListener& messages = scene.CoreSim().GetCoreSimMessageListener();
#define INPUT(name, ...) SubscribeIfItListens<name##Message>(messages, *processor);
#define EVENT(name, ...) SubscribeIfItListens<Sim::name##EventArgs>(messages, *processor);
#include "sim/core/messaging/Events.inc"
#include "sim/core/messaging/Inputs.inc"
#undef EVENT
#undef INPUT
    return processor;
}

}  // namespace

template <class... Processor>
void MessageProcessorBinder::Register(CombatSceneState& combatScene) {
    (_coreSimMessageProcessors.push_back(MakeProcessor<Processor>(combatScene)), ...);
}

void MessageProcessorBinder::RegisterCommonProcessors(CombatSceneState& combatScene) {
    using namespace Processors;
    _coreSimMessageProcessors.clear();
    if (Larkhill::Service<INamedValueService>().IsEnabled(NamedThrottles::GenerateGameSimulationSummary))
        Register<GameSimulationSummaryProcessor>(combatScene);
    Register<UnitSpawnedProcessor, UnitInitializedProcessor, SimObjectMovedProcessor, SimObjectDiedProcessor,
             PlantMovedProcessor, ProjectileSpawnedProcessor, SimStartedProcessor, SimEndedProcessor,
             SunDataChangedProcessor, TickChangedProcessor, UnitAttackProcessor, ChainAttackProcessor,
             UnitPromotedProcessor, UnitDamagedProcessor, PlantFoodMeterProcessor,
             PlantFoodActivatedProcessor, UnitCooldownProcessor, ReclaimPlantProcessor, ChangeStateProcessor,
             StatModifierProcessor, KnockbackProcessor, UnitHealedProcessor, UnitArmorAddedProcessor,
             UnitArmorDamagedProcessor, UnitArmorHealedProcessor, ExplosionProcessor, UnitSummonedProcessor,
             UnitRemovedProcessor, LoadoutItemInitializedProcessor, ScoreValueChangedProcessor,
             KillStreakProcessor, UnitBehaviorProcessor, UnitUnarmedProcessor, ActionlessAbilityProcessor,
             UnitPulledProcessor, TransformProcessor, MovementDirectionChangedProcessor,
             UnitSuperchargeProcessor, UnitTacoChargeProcessor, BounceProcessor,
             CellOccupancyChangedProcessor, CellRestrictionChangedProcessor, AbilityChargeConsumedProcessor,
             InstantUsePlantStateChangedProcessor, UnitsDetachedProcessor, MoveToAdjacentLaneProcessor,
             SunValueModifiedProcessor, SunGenerationEventsProcessor, AbilityChargesRestoredProcessor,
             UnitStorageProcessor, UnitImpactedProcessor, MaterialChangedProcessor, WaveStartedProcessor,
             ArmorStackRemovedProcessor, UnitLevelChangedProcessor, ZombiePreviewProcessor,
             ProjectileCollidedProcessor, ActionCooldownUpdatedProcessor, ShovelCooldownUpdatedProcessor,
             MovementSpeedChangedMessageProcessor, ProjectileConsumedProcessor, ImmuneAttackMessageProcessor,
             AntiStallingMessageProcessor, DeflectConsumedProjectileProcessor,
             InstantDefensePlantStateChangedProcessor, OnBoardBoostSpawnedProcessor, TerrainEdgeProcessor,
             PointOfLossProcessor, CascadeMeterProcessor, PartiallySubmergedUnitProcessor>(combatScene);
}

}  // namespace Tallow
