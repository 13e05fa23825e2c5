/*
 * Sets up the player's resources and the sun generator's settings from the init message. The banks
 * are first created with their types and maximums and then filled through GameResourcesModel, so
 * starting values are clamped and announced like later changes. The generator's component just
 * receives its amount and rate.
 */
#include "sim/core/economy/ResourceStartSystems.h"

#include <limits>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "simcore/components/ResourceBanksComponent.proto.h"
#include "simcore/components/SunGeneratorComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

void Open(ResourceBank& bank, ResourceType type, int32_t max) {
    bank.SetType(type);
    bank.SetMax(max);
}

}  // namespace

void CreateResourceBanksSystem::Start(const GameInitMessage& init) {
    constexpr int32_t kNoLimit = std::numeric_limits<int32_t>::max();
    const ResourceDefinition& definition = init.GameDefinition().Resources();
    const auto& brought = init.GameState().Resources();

    ResourceBanksComponent& banks = context.SetUnique<ResourceBanksComponent>();
    Open(*banks.MutableSun(), SUN, kNoLimit);
    // The definition counts whole uses while the bank counts hundredths, so 3 uses become a
    // maximum of 300.
    Open(*banks.MutablePlantFood(), PLANT_FOOD,
         definition.PlantFoodUsesMax() * GameResourcesModel::OnePlantFood);
    Open(*banks.MutablePromotions(), PROMOTIONS, kNoLimit);

    // The banks must have their maximums by now, because AddResource clamps to them.
    GameResourcesModel::AddResource(context, SUN, brought.StartingSun());
    GameResourcesModel::AddResource(context, PLANT_FOOD, brought.CurrentPlantFood());
    // The bonus from town levels is added to the defined number of uses, and the bank itself sets
    // no lower limit on the sum.
    GameResourcesModel::AddResource(
        context, PROMOTIONS,
        definition.PromotionUsesMax() + brought.ResourceDeltasFromTownLevels().PromotionUsesMax());
}

void CreateSunGeneratorSystem::Start(const GameInitMessage& init) {
    const ResourceDefinition& definition = init.GameDefinition().Resources();
    SunGeneratorComponent& generator = context.SetUnique<SunGeneratorComponent>();
    // The refund for a plant that is dug up also reads this value, to express its remainder.
    generator.SetIncrementValue(definition.SunGenerationAmount());
    generator.SetRate(definition.SunGenerationRateInMs());
}

}  // namespace TallowSimCoreLib::Systems
