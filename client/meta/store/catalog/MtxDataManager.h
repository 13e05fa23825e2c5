#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/economy/costs/CostInfo.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"

namespace Tallow {

// A price in real money. It has no icon, and no label before the catalogue has been fetched.
class MtxCostInfo final : public CostInfo {
  public:
    MtxCostInfo(const CatalogItemHandle& catalogItem, std::string sku, float quantity,
                const UIDatabaseProvider* uiDatabaseProvider);

    const std::string& Sku() const { return _sku; }
    const CatalogItemHandle& CatalogItem() const { return _catalogItem; }  // may be null
    void SetCatalogItem(const CatalogItemHandle& catalogItem);

  private:
    const std::string _sku;
    CatalogItemHandle _catalogItem;
};

using MtxCostInfoPtr = std::shared_ptr<MtxCostInfo>;

// Keeps the list of the items that the platform's store sells for real money, as it was fetched last.
class MtxDataSource final : public BaseGameDataSource<CatalogItemHandle> {
  public:
    const std::vector<CatalogItemHandle>& CatalogItems() const { return _catalogItems; }
    void Override(const std::vector<CatalogItemHandle>& items);

  private:
    std::vector<CatalogItemHandle> _catalogItems;
};

// Creates a price for each item of the catalogue, and announces the prices.
class MtxDataManager final : public BaseGameDataManager<MtxCostInfoPtr> {
    INJECTABLE();

  public:
    const std::vector<MtxCostInfoPtr>& MtxCostInfos() const { return _mtxCostInfos; }
    // Returns the price for the SKU, with its value set to `quantity`. If the catalogue contains the SKU, all
    // callers get the same object, so each call changes the value for all of them.
    MtxCostInfoPtr GetCostInfo(const std::string& sku, float quantity);
    MtxCostInfoPtr GetCostInfo(const CatalogItemHandle& catalogItem) const;
    KestrelBridge_MTXCatalogItem::Type GetItemTypeForSku(const std::string& itemSku) const;

  private:
    void OnInitialize() override;
    void OnCatalogUpdated(const std::vector<CatalogItemHandle>& catalogItems);

    MtxDataSource* _mtxDataSource = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    std::vector<MtxCostInfoPtr> _mtxCostInfos;
};

}  // namespace Tallow
