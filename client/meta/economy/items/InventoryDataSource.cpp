/*
 * Stores items in one list and three indexes: by instance id, by definition id and by type. Update
 * and ApplyDelta both end in UpdateItem, which changes the list and the indexes together and then
 * announces the item. ApplyDelta first turns each change into an absolute count, while Override
 * empties everything and refills it through Update. Stored objects are never modified, only
 * replaced.
 */
#include "client/meta/economy/items/InventoryDataSource.h"

#include <algorithm>

namespace Tallow {
namespace {

InventoryItemPtr ItemAt(const StringMap<InventoryItemPtr>& index, std::string_view key) {
    const auto found = index.find(key);
    return found == index.end() ? nullptr : found->second;
}

// Compares pointers, not contents, so a list that does not hold `stored` stays as it is. A
// replacement keeps its place in the order. `stored` must not refer to an element of `list`,
// because that element changes during the call.
void ReplaceOrRemove(InventoryDataSource::Items& list, const InventoryItemPtr& stored,
                     const InventoryItemPtr& item) {
    if (item->ItemCount > 0)
        std::ranges::replace(list, stored, item);
    else
        std::erase(list, stored);
}

}  // namespace

InventoryItemPtr InventoryDataSource::GetItem(std::string_view itemId) const {
    return ItemAt(_itemsById, itemId);
}

InventoryItemPtr InventoryDataSource::TryGetItemByMarketplaceDefinitionId(
    std::string_view definitionId) const {
    return ItemAt(_itemsByMarketplaceDefinitionId, definitionId);
}

const InventoryDataSource::Items& InventoryDataSource::GetAllItemsOfType(InventoryItemType type) const {
    // The result is a reference, so a type without items needs an empty list that outlives the
    // call.
    static const Items none;
    const auto found = _itemsByType.find(type);
    return found == _itemsByType.end() ? none : found->second;
}

int32_t InventoryDataSource::GetBlueprintCountForAlias(std::string_view blueprintAlias) const {
    // Returns the count of the first match and does not add up several items with the same alias.
    for (const InventoryItemPtr& item : GetAllItemsOfType(InventoryItemType::BLUEPRINT))
        if (item->ItemAlias == blueprintAlias) return item->ItemCount;
    return 0;
}

void InventoryDataSource::Override(const InventoryItemList& items) {
    _allItems.clear();
    _itemsById.clear();
    _itemsByMarketplaceDefinitionId.clear();
    _itemsByType.clear();
    Update(items);
}

void InventoryDataSource::Update(const InventoryItemList& items) {
    for (const InventoryItem& message : items)
        UpdateItem(message);
}

void InventoryDataSource::ApplyDelta(const InventoryItemList& deltas) {
    for (InventoryItem message : deltas) {
        const InventoryItemPtr stored = FindStored(message.ItemId(), message.ItemAlias());
        // There is nothing to subtract from, so the item is neither stored nor announced.
        if (!stored && message.ItemCount() < 1) continue;
        // The sum is made in 64 bits, so that it cannot overflow before it is clamped. A stored 3
        // and a delta of -5 give 0, which makes UpdateItem remove the item. Apart from the count,
        // the new item is built from the delta message alone.
        const int64_t sum = int64_t{stored ? stored->ItemCount : 0} + message.ItemCount();
        message.SetItemCount(static_cast<int32_t>(std::clamp<int64_t>(sum, 0, INT32_MAX)));
        UpdateItem(message);
    }
}

// Finds the stored item by its id. If `itemId` is empty, finds the first item with this alias.
InventoryItemPtr InventoryDataSource::FindStored(std::string_view itemId, std::string_view alias) const {
    // An unknown id gives null even if the alias matches, so items that share an alias but have
    // different ids stay separate.
    if (!itemId.empty()) return GetItem(itemId);
    for (const InventoryItemPtr& item : _allItems)
        if (item->ItemAlias == alias) return item;
    return nullptr;
}

void InventoryDataSource::UpdateItem(const InventoryItem& message) {
    const InventoryItemPtr item = InventoryItemFactory::CreateFromProto(message);
    const bool isKept = item->ItemCount > 0;
    if (const InventoryItemPtr stored = FindStored(item->MarketplaceInstanceId, item->ItemAlias)) {
        ReplaceOrRemove(_allItems, stored, item);
        // Searches the lists of all types, because the new item's type may differ from the one
        // under which the old item is listed.
        for (auto& [type, list] : _itemsByType)
            ReplaceOrRemove(list, stored, item);
        _itemsById.erase(stored->MarketplaceInstanceId);
        // The entry may point to another item with the same definition id, which must stay
        // findable when this one is replaced.
        if (TryGetItemByMarketplaceDefinitionId(stored->MarketplaceDefinitionId) == stored)
            _itemsByMarketplaceDefinitionId.erase(stored->MarketplaceDefinitionId);
    } else if (isKept) {
        _allItems.push_back(item);
        _itemsByType[item->ItemType].push_back(item);
    }

    // Items without an instance id would all share the empty key, so they are left out and found
    // by alias.
    if (isKept && !item->MarketplaceInstanceId.empty()) _itemsById[item->MarketplaceInstanceId] = item;
    if (isKept)
        _itemsByMarketplaceDefinitionId[item->MarketplaceDefinitionId] = item;
    else
        _itemsByMarketplaceDefinitionId.erase(item->MarketplaceDefinitionId);
    // Comes last, so that the list and indexes are up to date before the item is announced.
    AddUpdatedItem(item);
}

}  // namespace Tallow
