#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/economy/costs/CostInfo.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"

namespace Tallow {

// A price in real money. It has no icon, and no label until the catalogue has told it.
class MtxCostInfo final : public CostInfo {
  public:
    MtxCostInfo(const CatalogItemHandle& catalogItem, std::string sku, float quantity,
                const UIDatabaseProvider* uiDatabaseProvider);

    const std::string& Sku() const { return _sku; }
    const CatalogItemHandle& CatalogItem() const { return _catalogItem; }  // may be none
    void SetCatalogItem(const CatalogItemHandle& catalogItem);

  private:
    const std::string _sku;
    CatalogItemHandle _catalogItem;
};

using MtxCostInfoPtr = std::shared_ptr<MtxCostInfo>;

// The platform's catalogue, as it was fetched last.
class MtxDataSource final : public BaseGameDataSource<CatalogItemHandle> {
  public:
    const std::vector<CatalogItemHandle>& CatalogItems() const { return _catalogItems; }
    void Override(const std::vector<CatalogItemHandle>& items);

  private:
    std::vector<CatalogItemHandle> _catalogItems;
};

// Makes prices of the catalogue, and announces them.
class MtxDataManager final : public BaseGameDataManager<MtxCostInfoPtr> {
    INJECTABLE();

  public:
    const std::vector<MtxCostInfoPtr>& MtxCostInfos() const { return _mtxCostInfos; }
    // Once the catalogue has the SKU, all who ask share one record.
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
