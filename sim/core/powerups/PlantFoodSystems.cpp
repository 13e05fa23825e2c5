#include "sim/core/powerups/PlantFoodSystems.h"

#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/KilledComponent.proto.h"
#include "simcore/components/PlantFoodGeneratorComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

void PlantFoodSystem::Update(GameEntity& plant) {
    auto& plantFood = plant.Get<DoPlantFoodComponent>();
    plantFood.SetDelayTicks(plantFood.DelayTicks() - 1);
    if (plantFood.DelayTicks() >= 0) return;

    StatLifecycleUtility::RemovePermanentModifier(context, plant, ENEMY_IMMUNITY_STAT);
    AbilityApplier::ApplyPlantFoodAbilities(context, plant);
    plant.Remove<DoPlantFoodComponent>();
}

void PlantFoodGeneratorSystem::Start(const GameInitMessage& init) {
    const ResourceDefinition& definition = init.GameDefinition().Resources();
    auto& generator = context.SetUnique<PlantFoodGeneratorComponent>();
    generator.SetIncrementValue(definition.PlantFoodGenerationAmount());
    generator.SetRateInTicks(TallowSimTime::ConvertMsToTicks(definition.PlantFoodGenerationRateInMs()));
    generator.SetTicksRemaining(generator.RateInTicks());
}

void PlantFoodGeneratorSystem::Update() {
    auto& generator = context.Unique<PlantFoodGeneratorComponent>();
    generator.SetTicksRemaining(generator.TicksRemaining() - 1);
    if (generator.TicksRemaining() > 0) return;

    GameResourcesModel::AddResource(context, PLANT_FOOD, generator.IncrementValue());
    generator.SetTicksRemaining(generator.RateInTicks());
}

void PlantFoodGenerationSystem::Update(GameEntity& plant) {
    if (plant.Get<KilledComponent>().KilledByOwnFaction()) return;
    const UnitPropertiesDefinition& properties = plant.Definition->UnitProperties();
    GameResourcesModel::AddResource(context, PLANT_FOOD,
                                    properties.HasObstacle() ? properties.Obstacle().PlantFoodPercent()
                                                             : properties.Plant().PlantFoodPercent());
}

}  // namespace TallowSimCoreLib::Systems
