#pragma once

#include <optional>

#include "client/meta/economy/costs/CostInfo.h"
#include "client/meta/economy/items/InventoryResourceId.h"

namespace Tallow {

class PlantDataManager;
struct RewardInfo;

// Functions that tell what kind of resource an id names, and that convert balances, items and costs to
// resources.
namespace InventoryResourceUtils {

using Resources = google::protobuf::RepeatedPtrField<InventoryResource>;

inline constexpr std::string_view SeedSuffix = "_seed";
inline constexpr std::string_view LevelPostFix = "level";

inline InventoryResourceId GetId(const InventoryResource& resource) {
    return {resource.Type(), resource.Value()};
}
inline bool IsCurrency(const InventoryResourceId& id) { return id.Type == ::CurrencyAlias; }
inline const std::string& GetCurrencyAlias(const InventoryResourceId& id) { return id.Value; }
bool IsPlantSeed(const InventoryResourceId& id);
bool IsPinata(const InventoryResourceId& id);
inline bool IsPinata(const InventoryResource& resource) { return IsPinata(GetId(resource)); }
bool HasViewableRewards(const RewardInfo& reward);

// Returns the player's balance of a currency or of a plant's seeds. Returns -1 for a resource that has no
// balance, but 0 for a pinata.
int64_t GetBalance(const InventoryResourceId& id, const CurrencyDataManager& currencies,
                   PlantDataManager& plants);

std::optional<std::string> GetPlantAliasFromSeedItemAlias(std::string_view seedItemAlias);

Resources ConvertToInventoryResources(const google::protobuf::RepeatedPtrField<CurrencyBalance>& balances);
Resources ConvertToInventoryResources(const google::protobuf::RepeatedPtrField<InventoryItem>& items);
Resources ConvertToInventoryResources(const std::vector<CostInfoPtr>& costs);  // leaves out free costs

// For "pinata_rare_level12" these return "pinata_rare_" and 12. Without a level they return "" and -1.
std::string GetPinataAliasFromPackDefinition(std::string_view packDefinition);
int32_t GetPinataLevelFromPackDefinition(std::string_view packDefinition);

}  // namespace InventoryResourceUtils
}  // namespace Tallow
