#include "client/meta/economy/resources/RewardInfo.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/resources/InventoryResourceUtils.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {
namespace {

RewardType RewardTypeOf(const InventoryResourceId& id) {
    if (InventoryResourceUtils::IsCurrency(id)) return RewardType::Currency;
    if (InventoryResourceUtils::IsPinata(id)) return RewardType::Pinata;
    return InventoryResourceUtils::IsPlantSeed(id) ? RewardType::Seed : RewardType::Unknown;
}

int RewardOrder(RewardType type) {
    switch (type) {
        case RewardType::Currency:
            return 0;
        case RewardType::Seed:
            return 1;
        case RewardType::Pinata:
            return 2;
        default:
            TallowLog::Error(LogCategory::System, "Unsupported reward order.");
            return -1;
    }
}

int SignOfDifference(int64_t left, int64_t right) { return (left > right) - (left < right); }

}  // namespace

RewardInfo::RewardInfo(InventoryResourceId id, int64_t quantity)
    : RewardInfo(id, quantity, RewardTypeOf(id)) {}

RewardInfo::RewardInfo(InventoryResourceId id, int64_t quantity, int64_t finalBalance)
    : RewardInfo(std::move(id), quantity) {
    UpdateFinalBalance(finalBalance);
}

void RewardInfo::UpdateFinalBalance(int64_t finalBalance) {
    InitialBalance = finalBalance - Quantity;
    FinalBalance = finalBalance;
}

int RewardInfoComparer::Compare(const RewardInfo* left, const RewardInfo* right) {
    if (!left || !right) return SignOfDifference(!left, !right);
    if (left->Type == right->Type) return SignOfDifference(left->Quantity, right->Quantity);
    return SignOfDifference(RewardOrder(left->Type), RewardOrder(right->Type));
}

RewardModel::RewardModel(std::string_view modelName, std::string_view atlas, int64_t amount,
                         RewardViewType type)
    : ModelBase(modelName) {
    AddModel(SimpleImageModel::Create("Icon", atlas));
    AddModel(LongModel::Create("Amount", amount));
    AddModel(EnumModel<RewardViewType>::Create("ViewType", type));
}

}  // namespace Tallow
