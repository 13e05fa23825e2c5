#include "sim/core/economy/GameResourcesModel.h"

#include <algorithm>
#include <stdexcept>

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/EnumText.h"
#include "simcore/components/ResourceBanksComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

ResourceBank& GetResourceBankForType(GameContext& context, ResourceType type) {
    ResourceBanksComponent& banks = context.Unique<ResourceBanksComponent>();
    switch (type) {
        case SUN:
            return *banks.MutableSun();
        case PLANT_FOOD:
            return *banks.MutablePlantFood();
        case PROMOTIONS:
            return *banks.MutablePromotions();
        default:
            throw std::invalid_argument("no bank holds the resource " + EnumText(type));
    }
}

void Announce(MessagingSystem& output, ResourceType type, int32_t value, int32_t delta) {
    switch (type) {
        case SUN:
            return output.Dispatch(SunValueChangedEventArgs{value, delta});
        case PLANT_FOOD:
            return output.Dispatch(PlantFoodValueChangedEventArgs{value, delta});
        default:
            return output.Dispatch(PromotionUsesChangedEventArgs{value, delta});
    }
}

bool SpendResources(GameContext& context, ResourceType type, uint32_t amount, TallowSimErrorCode refusal) {
    if (GameResourcesModel::HasUnlimitedResources(context)) return true;
    if (!GameResourcesModel::HasEnoughResources(context, type, amount)) {
        context.SendErrorMessage(refusal);
        return false;
    }
    GameResourcesModel::AddResource(context, type, -static_cast<int32_t>(amount));
    return true;
}

}  // namespace

int32_t GameResourcesModel::AddResource(GameContext& context, ResourceType type, int32_t amount) {
    ResourceBank& bank = GetResourceBankForType(context, type);
    const int32_t old = bank.Value();
    bank.SetValue(
        static_cast<int32_t>(std::clamp<int64_t>(int64_t{old} + amount, 0, std::max(bank.Max(), 0))));
    Announce(context.Output, type, bank.Value(), bank.Value() - old);
    return bank.Value() - old;
}

int32_t GameResourcesModel::GetResourceValue(GameContext& context, ResourceType type) {
    return GetResourceBankForType(context, type).Value();
}

bool GameResourcesModel::HasUnlimitedResources(GameContext& context) {
    const GameEntity* banks = context.FindUniqueEntity<ResourceBanksComponent>();
    return banks != nullptr && banks->Has<UnlimitedResourcesComponent>();
}

bool GameResourcesModel::HasEnoughResources(GameContext& context, ResourceType type, uint32_t amount) {
    return HasUnlimitedResources(context) || GetResourceValue(context, type) >= int64_t{amount};
}

bool GameResourcesModel::SpendSun(GameContext& context, uint32_t amount) {
    return SpendResources(context, SUN, amount, TallowSimErrorCode::NotEnoughSun);
}
bool GameResourcesModel::SpendPlantFood(GameContext& context, uint32_t amount) {
    return SpendResources(context, PLANT_FOOD, amount, TallowSimErrorCode::NotEnoughPlantFood);
}
bool GameResourcesModel::SpendPromotionUse(GameContext& context) {
    return SpendResources(context, PROMOTIONS, 1, TallowSimErrorCode::NotEnoughPromotionsLeft);
}

}  // namespace TallowSimCoreLib::Game
