#pragma once

#include <map>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/foundation/text/FastStringComparer.h"
#include "client/meta/economy/items/InventoryItems.h"

namespace Tallow {

using InventoryItemList = google::protobuf::RepeatedPtrField<InventoryItem>;

// The items that the server keeps for the player, as it reported them last. It holds none with a count below
// 1, but announces those too.
class InventoryDataSource final : public BaseGameDataSource<InventoryItemPtr>,
                                  public IDataSource<InventoryItemList, InventoryItemPtr> {
  public:
    using Items = std::vector<InventoryItemPtr>;

    // By the instance id. None if there is none.
    InventoryItemPtr GetItem(std::string_view itemId) const;
    InventoryItemPtr TryGetItemByMarketplaceDefinitionId(std::string_view definitionId) const;  // stored last

    // In the order in which they first came. Not to be held across a change.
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

    void Override(const InventoryItemList& items) override;  // those that go are not announced
    void Update(const InventoryItemList& items) override;
    void ApplyDelta(const InventoryItemList& deltas) override;

  private:
    InventoryItemPtr FindStored(std::string_view itemId, std::string_view alias) const;
    void UpdateItem(const InventoryItem& message);

    Items _allItems;
    StringMap<InventoryItemPtr> _itemsById, _itemsByMarketplaceDefinitionId;
    std::map<InventoryItemType, Items> _itemsByType;  // an instance stays under the type with which it came
};

}  // namespace Tallow
