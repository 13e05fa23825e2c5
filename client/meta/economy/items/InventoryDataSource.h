#pragma once

#include <map>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/foundation/text/FastStringComparer.h"
#include "client/meta/economy/items/InventoryItems.h"

namespace Tallow {

using InventoryItemList = google::protobuf::RepeatedPtrField<InventoryItem>;

// Keeps the player's items as the server last reported them. Items with a count below 1 are announced, but
// not stored.
class InventoryDataSource final : public BaseGameDataSource<InventoryItemPtr>,
                                  public IDataSource<InventoryItemList, InventoryItemPtr> {
  public:
    using Items = std::vector<InventoryItemPtr>;

    // Finds an item by its instance id. This function and the next one return null if there is no such item.
    InventoryItemPtr GetItem(std::string_view itemId) const;
    // If several items have this definition id, returns the one that was stored last, or null if any of them
    // was removed since.
    InventoryItemPtr TryGetItemByMarketplaceDefinitionId(std::string_view definitionId) const;

    // Returns the items in the order in which they were first received. Don't keep the returned list: it is
    // valid only until the items change.
    const Items& GetAllItems() const { return _allItems; }
    const Items& GetAllItemsOfType(InventoryItemType type) const;
    template <class Item>
    std::vector<std::shared_ptr<const Item>> GetAllItemsOfType(InventoryItemType type) const {
        std::vector<std::shared_ptr<const Item>> found;
        for (const InventoryItemPtr& item : GetAllItemsOfType(type))
            if (auto typed = std::dynamic_pointer_cast<const Item>(item)) found.push_back(std::move(typed));
        return found;
    }
    int32_t GetBlueprintCountForAlias(std::string_view blueprintAlias) const;

    void Override(const InventoryItemList& items) override;  // doesn't announce items that are removed
    void Update(const InventoryItemList& items) override;
    void ApplyDelta(const InventoryItemList& deltas) override;

  private:
    InventoryItemPtr FindStored(std::string_view itemId, std::string_view alias) const;
    void UpdateItem(const InventoryItem& message);

    Items _allItems;
    StringMap<InventoryItemPtr> _itemsById, _itemsByMarketplaceDefinitionId;
    // Maps each type to its items. An item stays under its first type, even if the type changes.
    std::map<InventoryItemType, Items> _itemsByType;
};

}  // namespace Tallow
