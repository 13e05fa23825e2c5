#pragma once

#include <set>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/store/data/StoreSectionInfo.h"

namespace Tallow {

class StoreViewLoadManager;
class StoreViewStateManager;
struct BaseInventoryItem;
struct CurrencyInfo;

// Keeps the store's sections up to date with the server's offers, the player's balances and the catalogue.
// Announces the sections that have changed, but not those that were removed.
class StoreDataManager final : public DataPropagator, public virtual IDataPropagator<StoreSectionInfoPtr> {
    INJECTABLE();

  public:
    StoreDataManager() : DataPropagator(kDataManagerPhase) {}

    Larkhill::Event<const StoreSections&>& DataUpdated() override { return _dataUpdated; }
    void OnAppReset() override;

    // Returns the sections in the order in which they were created.
    const StoreSections& GetStoreSectionInfos() const { return _sections; }
    bool HasStoreSection(const std::string& offerType) const { return FindSection(offerType) != nullptr; }
    std::vector<StoreOfferInfoPtr> GetAllOffers() const;
    std::vector<StoreOfferInfoPtr> GetOfferInfosBySectionName(const std::string& offerType) const;
    // These functions return null if the store has no such offer.
    StoreOfferInfoPtr GetOfferInfoByAlias(const std::string& offerAlias) const;
    StoreOfferInfoPtr GetOfferInfoBySku(const std::string& itemSku) const;

    // These return how long the deals stay the same, in hours.
    int32_t GetDailyDealRefreshInterval() const;
    int32_t GetClubsDealRefreshInterval() const;

    // These ignore sections and offers that the store doesn't have.
    void SetStoreSectionStatus(const std::string& offerType, bool isEnabled);
    void HideOffer(const std::string& offerType, const std::string& offerAlias);
    void PurgeSectionSlotData(const std::string& offerType);  // announces nothing

    void UpdateStoreStatus();  // call this when offers may have expired
    void UpdateViewStateOnStoreExit(std::set<StoreOfferInfoPtr> offersNotViewed);

  private:
    void OnInitialize() override;
    void PropagateUpdateData() override;

    void OnOffersUpdated(const std::vector<std::string>&) { UpdateStoreSectionInfos(); }
    void OnCurrenciesUpdated(const std::vector<CurrencyInfo>&) { UpdateStoreStatus(); }
    void OnInventoryUpdated(const std::vector<std::shared_ptr<const BaseInventoryItem>>& items);
    void OnCostsUpdated(const std::vector<std::shared_ptr<MtxCostInfo>>& costs);

    void UpdateStoreSectionInfos();
    StoreSectionInfoPtr FindSection(const std::string& offerType) const;
    StoreSectionInfo& FindOrAddSection(const std::string& offerType);
    void UpdateViewStatuses();
    void Queue(const std::string& offerType);

    StoreDataSource* _storeDataSource = nullptr;
    CurrencyDataManager* _currencyDataManager = nullptr;
    InventoryDataSource* _inventoryDataSource = nullptr;
    MtxDataManager* _mtxDataManager = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    const IServerClock* _serverClock = nullptr;
    StoreViewLoadManager* _storeViewLoadManager = nullptr;
    StoreViewStateManager* _storeViewStateManager = nullptr;

    StoreSections _sections;
    std::vector<std::string> _updatedSectionNames;
    Larkhill::Event<const StoreSections&> _dataUpdated;
};

}  // namespace Tallow
