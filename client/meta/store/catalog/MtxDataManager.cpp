#include "client/meta/store/catalog/MtxDataManager.h"

#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

MtxCostInfo::MtxCostInfo(const CatalogItemHandle& catalogItem, std::string sku, float quantity,
                         const UIDatabaseProvider* uiDatabaseProvider)
    : CostInfo(CostType::Mtx, quantity, CurrencyKeys::MtxAlias, "", uiDatabaseProvider),
      _sku(std::move(sku)) {
    SetCatalogItem(catalogItem);
}

void MtxCostInfo::SetCatalogItem(const CatalogItemHandle& catalogItem) {
    _catalogItem = catalogItem;
    if (catalogItem) SetDisplayString(catalogItem->GetPriceWithCurrencyAndFormat());
}

void MtxDataSource::Override(const std::vector<CatalogItemHandle>& items) {
    _catalogItems = items;
    AddUpdatedItemRange(items);
}

INJECT_FIELDS(MtxDataManager, DataPropagator, _mtxDataSource, _uiDatabaseProvider)

void MtxDataManager::OnInitialize() {
    Subscribe<&MtxDataManager::OnCatalogUpdated>(_mtxDataSource->DataUpdated(), this);
}

void MtxDataManager::OnCatalogUpdated(const std::vector<CatalogItemHandle>& catalogItems) {
    _mtxCostInfos.clear();
    for (const CatalogItemHandle& item : catalogItems)
        AddUpdatedItem(_mtxCostInfos.emplace_back(GetCostInfo(item)));
}

MtxCostInfoPtr MtxDataManager::GetCostInfo(const std::string& sku, float quantity) {
    const auto known = std::ranges::find(_mtxCostInfos, sku, &MtxCostInfo::Sku);
    if (known == _mtxCostInfos.end())
        return std::make_shared<MtxCostInfo>(nullptr, sku, quantity, _uiDatabaseProvider);
    (*known)->SetValue(quantity);
    return *known;
}

MtxCostInfoPtr MtxDataManager::GetCostInfo(const CatalogItemHandle& catalogItem) const {
    return std::make_shared<MtxCostInfo>(catalogItem, catalogItem->GetSku(), 1, _uiDatabaseProvider);
}

KestrelBridge_MTXCatalogItem::Type MtxDataManager::GetItemTypeForSku(const std::string& itemSku) const {
    for (const CatalogItemHandle& item : _mtxDataSource->CatalogItems())
        if (item->GetSku() == itemSku) return item->GetItemType();
    return KestrelBridge_MTXCatalogItem::Type::UNKNOWN;
}

}  // namespace Tallow
