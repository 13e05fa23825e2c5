#include "client/meta/store/data/StoreDataManager.h"

#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/meta/store/data/views/StoreViewLoadManager.h"
#include "client/meta/store/data/views/StoreViewStateManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/DailyDealsConfiguration.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"

namespace Tallow {

INJECT_FIELDS(StoreDataManager, DataPropagator, _storeDataSource, _currencyDataManager, _inventoryDataSource,
              _mtxDataManager, _uiDatabaseProvider, _namedValueService, _serverClock, _storeViewLoadManager,
              _storeViewStateManager)

void StoreDataManager::OnInitialize() {
    Subscribe<&StoreDataManager::OnOffersUpdated>(_storeDataSource->DataUpdated(), this);
    Subscribe<&StoreDataManager::OnCurrenciesUpdated>(_currencyDataManager->DataUpdated(), this);
    Subscribe<&StoreDataManager::OnInventoryUpdated>(_inventoryDataSource->DataUpdated(), this);
    Subscribe<&StoreDataManager::OnCostsUpdated>(_mtxDataManager->DataUpdated(), this);
    UpdateStoreSectionInfos();
}

void StoreDataManager::OnAppReset() {
    _updatedSectionNames.clear();
    _dataUpdated.Clear();
}

void StoreDataManager::Queue(const std::string& offerType) {
    if (std::ranges::count(_updatedSectionNames, offerType) == 0) _updatedSectionNames.push_back(offerType);
    MarkDirty();
}

void StoreDataManager::PropagateUpdateData() {
    StoreSections updated;
    for (const std::string& name : std::exchange(_updatedSectionNames, {}))
        if (const StoreSectionInfoPtr section = FindSection(name)) updated.push_back(section);
    if (!updated.empty()) _dataUpdated.RaiseForEach(updated);
}

void StoreDataManager::UpdateStoreSectionInfos() {
    std::erase_if(_sections, [this](const StoreSectionInfoPtr& section) {
        return !_storeDataSource->DoesOfferExistOfType(section->OfferType());
    });
    for (const StoreSectionInfoPtr& section : _sections)
        section->RemoveRedundantOffers();

    std::vector<std::string> newOffers;
    for (const StoreOffer& offer : _storeDataSource->StoreOffers()) {
        StoreSectionInfo& section = FindOrAddSection(offer.OfferType());
        if (section.ContainsOffer(offer.OfferAlias())) {
            section.UpdateOfferUsingProto(offer);
        } else {
            section.AddOffer(StoreOfferInfo::Create(offer, section.SectionOffersGlobalConfig()));
            newOffers.push_back(offer.OfferAlias());
        }
        Queue(offer.OfferType());
    }
    _storeViewLoadManager->LoadViewsForOffers(newOffers,
                                              [this](const std::vector<StoreOfferInfoPtr>& loaded) {
                                                  for (const StoreOfferInfoPtr& offer : loaded)
                                                      Queue(offer->OfferType());
                                              });

    UpdateStoreStatus();
    _storeViewStateManager->RefreshDiff(_sections);
    UpdateViewStatuses();
}

StoreSectionInfoPtr StoreDataManager::FindSection(const std::string& offerType) const {
    const int index = StoreDataManagerUtils::FindStoreSectionIndexOfType(offerType, _sections);
    return index < 0 ? nullptr : _sections[index];
}

// Returns the section for this type of offers, and creates it if necessary. Reads the switch (throttle) of a
// new section at once, because later only changes of switches are announced.
StoreSectionInfo& StoreDataManager::FindOrAddSection(const std::string& offerType) {
    if (const StoreSectionInfoPtr known = FindSection(offerType)) return *known;
    StoreSectionInfo& section = *_sections.emplace_back(StoreSectionInfo::Create(offerType));
    const std::string throttle = _uiDatabaseProvider->GetNvsKeyForOfferType(offerType);
    section.SetSectionEnabled(throttle.empty() || _namedValueService->IsEnabled(throttle));
    return section;
}

void StoreDataManager::OnInventoryUpdated(const std::vector<InventoryItemPtr>& items) {
    for (const InventoryItemPtr& item : items) {
        if (!StoreDataManagerUtils::IsInventoryTrackedStoreOffer(*item)) continue;
        const auto& tracked = static_cast<const TrackedInventoryItem&>(*item);
        for (const StoreSectionInfoPtr& section : _sections)
            if (section->UpdateSectionWithTrackedInventory(tracked)) Queue(section->OfferType());
    }
    UpdateStoreStatus();
}

void StoreDataManager::OnCostsUpdated(const std::vector<MtxCostInfoPtr>& costs) {
    for (const MtxCostInfoPtr& cost : costs)
        for (const StoreSectionInfoPtr& section : _sections)
            if (section->UpdateCostInfo(*cost)) Queue(section->OfferType());
    UpdateStoreStatus();
    if (_sections.empty()) return;
    // Some offers become visible only now, because their prices in real money were not known before.
    // RefreshDiff finds out which of them are new to the player.
    _storeViewStateManager->RefreshDiff(_sections);
    UpdateViewStatuses();
}

void StoreDataManager::UpdateStoreStatus() {
    for (const StoreSectionInfoPtr& section : _sections)
        if (section->UpdateSectionStatus()) Queue(section->OfferType());
}

void StoreDataManager::UpdateViewStateOnStoreExit(std::set<StoreOfferInfoPtr> offersNotViewed) {
    _storeViewStateManager->UpdateViewedOOffers(_sections, std::move(offersNotViewed));
    UpdateViewStatuses();
}

void StoreDataManager::UpdateViewStatuses() {
    for (const StoreOfferInfoPtr& offer : GetAllOffers())
        if (offer->TryUpdateViewStatus(_storeViewStateManager->GetViewStatus(offer->OfferAlias())))
            Queue(offer->OfferType());
}

std::vector<StoreOfferInfoPtr> StoreDataManager::GetAllOffers() const {
    std::vector<StoreOfferInfoPtr> offers;
    for (const StoreSectionInfoPtr& section : _sections)
        std::ranges::move(section->GetAllOffers(), std::back_inserter(offers));
    return offers;
}

std::vector<StoreOfferInfoPtr> StoreDataManager::GetOfferInfosBySectionName(
    const std::string& offerType) const {
    const StoreSectionInfoPtr section = FindSection(offerType);
    return section ? section->GetAllOffers() : std::vector<StoreOfferInfoPtr>();
}

StoreOfferInfoPtr StoreDataManager::GetOfferInfoByAlias(const std::string& offerAlias) const {
    for (const StoreSectionInfoPtr& section : _sections)
        if (StoreOfferInfoPtr offer = section->GetOffer(offerAlias)) return offer;
    return nullptr;
}

StoreOfferInfoPtr StoreDataManager::GetOfferInfoBySku(const std::string& itemSku) const {
    for (const StoreOfferInfoPtr& offer : GetAllOffers())
        if (offer->OfferCostType() == CostType::Mtx && offer->AttributeInfo().Sku == itemSku) return offer;
    return nullptr;
}

int32_t StoreDataManager::GetDailyDealRefreshInterval() const {
    const auto& hours = MetaContent::Get().StoreConfiguration().DailyDealsConfig().DailyDealRefreshHours();
    return StoreDataManagerUtils::GetRefreshIntervalBasedOnHours(
        {hours.data(), static_cast<size_t>(hours.size())}, _serverClock->Now());
}

int32_t StoreDataManager::GetClubsDealRefreshInterval() const {
    return StoreDataManagerUtils::DailyDealRefreshInterval;
}

void StoreDataManager::SetStoreSectionStatus(const std::string& offerType, bool isEnabled) {
    if (const StoreSectionInfoPtr section = FindSection(offerType);
        section && section->SetSectionEnabled(isEnabled))
        Queue(offerType);
}

void StoreDataManager::HideOffer(const std::string& offerType, const std::string& offerAlias) {
    if (const StoreSectionInfoPtr section = FindSection(offerType);
        section && section->HideSlotWithOfferAlias(offerAlias))
        Queue(offerType);
}

void StoreDataManager::PurgeSectionSlotData(const std::string& offerType) {
    if (const StoreSectionInfoPtr section = FindSection(offerType)) section->ClearSlotInfos();
}

}  // namespace Tallow
