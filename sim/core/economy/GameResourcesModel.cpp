/*
 * Moves the player's resources in and out of banks that sit together in one unique component.
 * Additions and withdrawals both end in AddResource, which finds the bank by type, clamps and
 * stores the new value, and then raises the event of that type. The spending functions share one
 * path that checks for unlimited resources, then the balance, and withdraws last.
 */
#include "sim/core/economy/GameResourcesModel.h"

#include <algorithm>
#include <stdexcept>

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/logging/EnumText.h"
#include "simcore/components/ResourceBanksComponent.proto.h"
#include "simcore/messages/AddPlantFoodMessage.proto.h"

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

// The default case means promotions, because AddResource looks up the bank first, and that lookup
// throws for a type without a bank.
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

TallowSimErrorCode SpendResources(GameContext& context, ResourceType type, uint32_t amount,
                                  TallowSimErrorCode refusal) {
    // With unlimited resources nothing is withdrawn, so the bank keeps its value and no event is
    // raised.
    if (GameResourcesModel::HasUnlimitedResources(context)) return TallowSimErrorCode::None;
    if (!GameResourcesModel::HasEnoughResources(context, type, amount)) return refusal;
    // The cast cannot overflow, because the check above has shown that the amount is at most the
    // bank's int32_t value.
    GameResourcesModel::AddResource(context, type, -static_cast<int32_t>(amount));
    return TallowSimErrorCode::None;
}

}  // namespace

int32_t GameResourcesModel::AddResource(GameContext& context, ResourceType type, int32_t amount) {
    ResourceBank& bank = GetResourceBankForType(context, type);
    const int32_t old = bank.Value();
    // The sum is made in 64 bits, so 2,000,000,000 + 2,000,000,000 becomes the maximum instead of
    // wrapping around. A negative maximum counts as 0, because std::clamp needs a lower bound that
    // is not above the upper one.
    bank.SetValue(
        static_cast<int32_t>(std::clamp<int64_t>(int64_t{old} + amount, 0, std::max(bank.Max(), 0))));
    Announce(context.Output, type, bank.Value(), bank.Value() - old);
    return bank.Value() - old;
}

int32_t GameResourcesModel::GetResourceValue(GameContext& context, ResourceType type) {
    return GetResourceBankForType(context, type).Value();
}

void GameResourcesModel::AddPlantFood(GameContext& context, const AddPlantFoodMessage& message) {
    context.Output.Dispatch(message);
    AddResource(context, PLANT_FOOD, message.Amount());
}

bool GameResourcesModel::HasUnlimitedResources(GameContext& context) {
    // The mark is on the entity that holds the banks. Before the banks exist, the answer is false.
    const GameEntity* banks = context.FindUniqueEntity<ResourceBanksComponent>();
    return banks != nullptr && banks->Has<UnlimitedResourcesComponent>();
}

bool GameResourcesModel::HasEnoughResources(GameContext& context, ResourceType type, uint32_t amount) {
    // The comparison is made in signed 64 bits, so an amount such as 4,000,000,000 does not turn
    // negative.
    return HasUnlimitedResources(context) || GetResourceValue(context, type) >= int64_t{amount};
}

TallowSimErrorCode GameResourcesModel::SpendSun(GameContext& context, uint32_t amount) {
    return SpendResources(context, SUN, amount, TallowSimErrorCode::NotEnoughSun);
}
TallowSimErrorCode GameResourcesModel::SpendPlantFood(GameContext& context, uint32_t amount) {
    return SpendResources(context, PLANT_FOOD, amount, TallowSimErrorCode::NotEnoughPlantFood);
}
TallowSimErrorCode GameResourcesModel::SpendPromotionUse(GameContext& context) {
    return SpendResources(context, PROMOTIONS, 1, TallowSimErrorCode::NotEnoughPromotionsLeft);
}

}  // namespace TallowSimCoreLib::Game
