/*
 * Answers questions about resource ids, converts balances, items and costs into one common
 * resource list, and splits pack definitions into alias and level. Seeds and pinatas are
 * recognized by words in the id's text, which GetBalance relies on to choose where to look. Text
 * is searched in a lowered copy but cut from the original, so results keep their letter case.
 */
#include "client/meta/economy/resources/InventoryResourceUtils.h"

#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/resources/RewardInfo.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/core/UINumbers.h"

namespace Tallow::InventoryResourceUtils {
namespace {

// Converts only ASCII letters, so that a position in the result is the same position in `text`.
std::string InSmallLetters(std::string_view text) {
    std::string small(text);
    for (char& letter : small)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return small;
}

// The word must be given in small letters and may stand anywhere in the value. An ItemMeta id
// never matches, whatever its value.
bool IsItemThatMentions(const InventoryResourceId& id, std::string_view word) {
    const bool isItem = id.Type == ::ItemAlias || id.Type == ::ItemId;
    return isItem && InSmallLetters(id.Value).find(word) != std::string::npos;
}

void Append(Resources& resources, InventoryResourceType type, const std::string& value, int64_t quantity) {
    InventoryResource& resource = *resources.Add();
    resource.SetType(type);
    resource.SetValue(value);
    resource.SetQuantity(quantity);
}

}  // namespace

bool IsPlantSeed(const InventoryResourceId& id) { return IsItemThatMentions(id, "seed"); }

bool IsPinata(const InventoryResourceId& id) { return IsItemThatMentions(id, "pinata"); }

// Anything that is not a currency is viewable. Currencies are too, except for three aliases, which
// must match exactly, including letter case.
bool HasViewableRewards(const RewardInfo& reward) {
    using namespace CurrencyKeys;
    const std::string& value = reward.Id.Value;
    return !IsCurrency(reward.Id) || (value != AdCostAlias && value != MtxAlias && value != AdEarnedAlias);
}

// Returns -1 when no balance can be told: for a seed whose plant is not found, and for an item
// that is neither seed nor pinata. A pinata gives 0. Seeds are tested first, so an id that
// mentions both words is treated as a seed.
int64_t GetBalance(const InventoryResourceId& id, const CurrencyDataManager& currencies,
                   PlantDataManager& plants) {
    if (IsCurrency(id)) return currencies.GetCurrencyBalance(id.Value);
    if (!IsPlantSeed(id)) return IsPinata(id) ? 0 : -1;
    const PlantInfo* plant = plants.GetPlantInfoBySeedItemAlias(id.Value);
    // If the seed alias itself is unknown, tries the plant alias that remains without the suffix.
    if (const auto alias = GetPlantAliasFromSeedItemAlias(id.Value); !plant && alias)
        plant = plants.GetPlantInfoByPlantItemAlias(*alias);
    return plant ? plant->SeedCount : -1;
}

// SeedSuffix has to be in small letters, because it is compared with the lowered text. An alias
// that is nothing but the suffix gives an empty string, not nullopt.
std::optional<std::string> GetPlantAliasFromSeedItemAlias(std::string_view seedItemAlias) {
    if (!InSmallLetters(seedItemAlias).ends_with(SeedSuffix)) return std::nullopt;
    return std::string(seedItemAlias.substr(0, seedItemAlias.size() - SeedSuffix.size()));
}

Resources ConvertToInventoryResources(const google::protobuf::RepeatedPtrField<CurrencyBalance>& balances) {
    Resources resources;
    for (const CurrencyBalance& balance : balances)
        Append(resources, ::CurrencyAlias, balance.CurrencyAlias(), balance.Balance());
    return resources;
}

// Resources are identified by alias, not by item id. Order is kept, equal aliases are not merged,
// and counts of 0 stay in.
Resources ConvertToInventoryResources(const google::protobuf::RepeatedPtrField<InventoryItem>& items) {
    Resources resources;
    for (const InventoryItem& item : items)
        Append(resources, ::ItemAlias, item.ItemAlias(), item.ItemCount());
    return resources;
}

// Free costs are left out, so the result can be shorter than the input or empty. The pointers must
// not be null.
Resources ConvertToInventoryResources(const std::vector<CostInfoPtr>& costs) {
    Resources resources;
    for (const CostInfoPtr& cost : costs)
        if (cost->Type() != CostType::Free)
            Append(resources, ::CurrencyAlias, cost->CurrencyAlias(), cost->WholeValue());
    return resources;
}

// Cuts at the last LevelPostFix, so an earlier occurrence stays part of the alias. Without one the
// result is empty.
std::string GetPinataAliasFromPackDefinition(std::string_view packDefinition) {
    const size_t word = InSmallLetters(packDefinition).rfind(LevelPostFix);
    return word == std::string::npos ? "" : std::string(packDefinition.substr(0, word));
}

// Must cut at the same place as the function above, so that alias and level belong together.
// Returns -1 both when LevelPostFix is absent and when no number can be parsed after it.
int32_t GetPinataLevelFromPackDefinition(std::string_view packDefinition) {
    const size_t word = InSmallLetters(packDefinition).rfind(LevelPostFix);
    if (word == std::string::npos) return -1;
    return UINumbers::ParseInt(packDefinition.substr(word + LevelPostFix.size())).value_or(-1);
}

}  // namespace Tallow::InventoryResourceUtils
