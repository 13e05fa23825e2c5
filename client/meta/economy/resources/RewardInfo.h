#pragma once

#include "client/foundation/util/EnumNames.h"
#include "client/meta/economy/items/InventoryResourceId.h"
#include "client/ui/core/ModelBase.h"

namespace Tallow {

enum class RewardType : int32_t { Unknown, Currency, Seed, Pinata, Pool };

// A resource that was granted, as it is shown to the player.
struct RewardInfo {
    RewardInfo(InventoryResourceId id, int64_t quantity);  // InitialBalance and FinalBalance are 0
    RewardInfo(InventoryResourceId id, int64_t quantity, int64_t finalBalance);
    RewardInfo(InventoryResourceId id, int64_t quantity, RewardType type)
        : Id(std::move(id)), Quantity(quantity), Type(type) {}

    void UpdateFinalBalance(int64_t finalBalance);
    std::string ToString() const { return Id.Value + " [" + std::to_string(Quantity) + ']'; }

    InventoryResourceId Id;
    int64_t Quantity;
    RewardType Type;
    int64_t InitialBalance = 0, FinalBalance = 0;
};

namespace RewardInfoComparer {
// Returns less than 0 if `left` comes first. Currencies come before seeds, and seeds before pinatas. Within a
// type, the smaller quantity comes first. Null comes last.
int Compare(const RewardInfo* left, const RewardInfo* right);
}  // namespace RewardInfoComparer

enum class RewardViewType : int32_t { Currency, Seed, Pinata, Pool };
ENUM_NAMES(RewardViewType, Currency, Seed, Pinata, Pool)

// The model of a reward's tile: "Icon", "Amount" and "ViewType".
class RewardModel final : public ModelBase {
  public:
    RewardModel(std::string_view modelName, std::string_view atlas, int64_t amount, RewardViewType type);
};

}  // namespace Tallow
