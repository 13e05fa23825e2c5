#include "client/meta/store/data/OfferAttributeInfo.h"

#include <algorithm>

#include "client/meta/economy/items/InventoryItems.h"
#include "client/meta/economy/items/ItemAttributeParsers.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/Rewards.proto.h"

namespace Tallow {

void OfferAttributeInfo::UpdateAttributeInfo(const StoreOffer& offer, const InventoryDataSource& inventory,
                                             PlantDataManager& plants) {
    using namespace StoreOfferAttributeParser;
    const AttributeList& attributes = offer.Attributes();
    if (attributes.empty()) return;

    OfferPoolId = ParseOfferPoolId(attributes);
    ItemType = ParseItemType(attributes);
    PurchaseLimit = ParsePurchaseLimit(attributes);
    Sku = ParseSku(attributes);
    OfferTitle = ParseTitle(attributes);
    OfferDescription = ParseDescription(attributes);
    OfferPopupTitle = ParsePopupTitle(attributes);
    CallOutLocalizationId = ParseCallOutLocalizationId(attributes);
    CallOutValue = ParseCallOutValue(attributes);
    ShowInStore = ParseShowInStore(attributes);
    ShowInQuickStore = ParseShowInQuickStore(attributes);
    OfferMetaId = ParseOfferMetaId(attributes);
    const auto& rewards = offer.RewardContents().Rewards();
    RewardCurrency = rewards.size() == 1 ? rewards[0].Currency().Alias() : "";
    IsOnlyForPlants = !rewards.empty() && std::ranges::all_of(rewards, [](const auto& reward) {
        return reward.HasCurrency() || reward.HasSeed();
    });

    if (ItemType == InventoryItemType::SEED) {
        PlantId = ParsePlantId(attributes);
        if (const PlantInfo* plant = plants.TryGetPlantInfoById(PlantId)) PlantRarity = plant->Rarity();
        HideItemName = ParseHideItemName(attributes);
    }

    if (const auto item = StoreDataManagerUtils::FindTrackedItem(offer.OfferAlias(), inventory)) {
        ExpiresAt = item->ExpiresAt;
        PurchaseCount = item->PurchaseCount;
    }
    SectionPurchaseCount = StoreDataManagerUtils::GetSectionPurchaseCount(offer.OfferType(), inventory);
}

bool OfferAttributeInfo::UpdateOfferAttributeUsingTrackedInventory(const TrackedInventoryItem& item,
                                                                   const InventoryDataSource& inventory) {
    const std::tuple updated(item.ExpiresAt, item.PurchaseCount,
                             StoreDataManagerUtils::GetSectionPurchaseCount(item.ItemAlias, inventory));
    auto own = std::tie(ExpiresAt, PurchaseCount, SectionPurchaseCount);
    if (own == updated) return false;
    own = updated;
    return true;
}

}  // namespace Tallow
