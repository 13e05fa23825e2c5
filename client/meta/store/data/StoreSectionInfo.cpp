/*
 * Keeps the offers of one type in slots and works out which slots can be used. The slots come from
 * the configuration in Create, or are added one by one in AddOffer. An added or replaced offer
 * passes through UpdateSlot, which stores it and then hides or shows the slot according to a named
 * value. The slot derives its status from its feature, its offer and the offer's first price, and
 * does so again when UpdateStatus runs. Hidden is sticky: it stays until SetHidden(false) or
 * ClearOffer replaces it.
 */
#include "client/meta/store/data/StoreSectionInfo.h"

#include "client/foundation/injection/New.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/economy/items/InventoryItems.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace Tallow {

// The feature has to be settled before UpdateStatus runs at the end, because DecideStatus reads it
// to tell whether the slot is locked.
SectionSlotInfo::SectionSlotInfo(std::string offerType, int32_t unlockFeatureId,
                                 FeatureUnlockDataManager& featureUnlockDataManager)
    : _offerType(std::move(offerType)), _featureUnlockDataManager(featureUnlockDataManager) {
    // The id is a plain number, so the cast can give a value that the enum doesn't have. Such a
    // value is dropped, and the feature stays Invalid, which means that there is no lock.
    const auto feature = static_cast<UnlockableFeature>(unlockFeatureId);
    if (std::ranges::count(Larkhill::EnumUtil::GetValuesArray<UnlockableFeature>(), feature))
        _unlockFeature = feature;
    // Without a feature the slot has no unlocking to wait for, so it doesn't subscribe.
    if (_unlockFeature != UnlockableFeature::Invalid)
        Subscribe<&SectionSlotInfo::OnFeaturesUpdated>(featureUnlockDataManager.DataUpdated(), this);
    UpdateStatus();
}

// 0 means that the slot isn't tied to a feature and so asks for no level.
int32_t SectionSlotInfo::SlotUnlockPlayerLevel() const {
    if (_unlockFeature == UnlockableFeature::Invalid) return 0;
    return _featureUnlockDataManager.GetFeatureUnlockInfo(_unlockFeature).RequiredPlayerLevel;
}

// An offer of another type is ignored, and the slot keeps the offer it has. A null pointer passes
// the check and empties the slot.
void SectionSlotInfo::SetOffer(StoreOfferInfoPtr offerInfo) {
    if (offerInfo && offerInfo->OfferType() != _offerType) return;
    _storeOffer = std::move(offerInfo);
    UpdateStatus();
}

// Sets the status directly, because UpdateStatus would keep a hidden slot Hidden. A slot whose
// feature is still locked becomes Locked again at the next UpdateStatus.
void SectionSlotInfo::ClearOffer() {
    _storeOffer = nullptr;
    _status = SlotStatus::Unavailable;
}

void SectionSlotInfo::SetHidden(bool isHidden) {
    // When the slot is to be shown, this step has to come before UpdateStatus: DecideStatus
    // returns Hidden for as long as the status is Hidden, so the slot would never reappear.
    _status = isHidden ? SlotStatus::Hidden : SlotStatus::Unavailable;
    if (!isHidden) UpdateStatus();
}

bool SectionSlotInfo::UpdateStatus() {
    const bool hasOfferChanged = _storeOffer && _storeOffer->EvaluateOfferStatus();
    // DecideStatus() is evaluated before std::exchange writes, so it still sees the old status,
    // which it needs to keep a hidden slot hidden.
    const SlotStatus before = std::exchange(_status, DecideStatus());
    return hasOfferChanged || _status != before;
}

// The slot reacts just when its own feature is in the list. A change of status is not passed on
// from here, as the result of UpdateStatus is dropped.
void SectionSlotInfo::OnFeaturesUpdated(const std::vector<FeatureUnlockInfo>& features) {
    if (std::ranges::count(features, _unlockFeature, &FeatureUnlockInfo::Type)) UpdateStatus();
}

// The first check that applies wins. For example, a slot that is both locked and empty is Locked,
// not Unavailable.
SlotStatus SectionSlotInfo::DecideStatus() const {
    if (_status == SlotStatus::Hidden) return SlotStatus::Hidden;
    if (_unlockFeature != UnlockableFeature::Invalid &&
        !_featureUnlockDataManager.IsFeatureUnlocked(_unlockFeature))
        return SlotStatus::Locked;
    if (!_storeOffer || !_storeOffer->HasPrice()) return SlotStatus::Unavailable;
    // An MtxCostInfo price needs its catalog item and has to pass CanAfford(). For another kind of
    // price the cast gives null, and the slot is Available without a look at what the player can
    // pay. Prices after the first play no part.
    const auto* money = dynamic_cast<const MtxCostInfo*>(_storeOffer->FirstPrice().get());
    return !money || (money->CatalogItem() && money->CanAfford()) ? SlotStatus::Available
                                                                  : SlotStatus::Unavailable;
}

INJECT_FIELDS(StoreSectionInfo, Larkhill::Object, _namedValueService, _storeDataSource, _uiDatabaseProvider,
              _featureUnlockDataManager, _sortOrderProvider)

StoreSectionInfoPtr StoreSectionInfo::Create(const std::string& offerType) {
    const StoreConfiguration& configuration = MetaContent::Get().StoreConfiguration();
    auto section = std::make_shared<StoreSectionInfo>();
    Larkhill::Inject(*section);
    section->_offerType = offerType;
    section->_offersGlobalConfig = StoreDataManagerUtils::GetOffersGlobalConfig(offerType, configuration);
    // Uses an injected field, as CreateSlot does below, so Inject() has to run before this.
    section->_sortOrder = section->_sortOrderProvider->GetSectionOfferSortOrderForOfferType(offerType);
    // A row makes the section static: it gets one slot for each entry now, and AddOffer adds no
    // more. Three entries give three empty slots; a row without entries gives a section that takes
    // no offers. Without a row, the section starts with no slots and grows.
    if (const auto* row = StoreDataManagerUtils::GetSectionSlotUnlockDefinition(offerType, configuration)) {
        section->_isStatic = true;
        for (const SlotUnlockConfiguration& slot : row->UnlockConfig())
            section->CreateSlot(slot.FeatureId());
    }
    return section;
}

// The slot is held by a shared_ptr, so the returned reference stays valid when _slots grows and
// moves its elements.
SectionSlotInfo& StoreSectionInfo::CreateSlot(int32_t featureId) {
    return *_slots.emplace_back(
        std::make_shared<SectionSlotInfo>(_offerType, featureId, *_featureUnlockDataManager));
}

// If two slots hold the same alias, the first one is found. The pointer is not owned by the
// caller; it is null if the alias isn't here.
SectionSlotInfo* StoreSectionInfo::FindSlot(const std::string& offerAlias) const {
    for (const SectionSlotInfoPtr& slot : _slots)
        if (!slot->IsEmpty() && slot->StoreOffer()->OfferAlias() == offerAlias) return slot.get();
    return nullptr;
}

StoreOfferInfoPtr StoreSectionInfo::GetOffer(const std::string& offerAlias) const {
    const SectionSlotInfo* slot = FindSlot(offerAlias);
    return slot ? slot->StoreOffer() : nullptr;
}

std::vector<StoreOfferInfoPtr> StoreSectionInfo::GetAllOffers() const {
    std::vector<StoreOfferInfoPtr> offers;
    for (const SectionSlotInfoPtr& slot : _slots)
        if (!slot->IsEmpty()) offers.push_back(slot->StoreOffer());
    return offers;
}

// Offers that can't expire are skipped, so `first` stays empty until an expirable one turns up.
// With offers that expire at 10:00 and 08:00, the result is 08:00.
DateTime StoreSectionInfo::ExpiryTime() const {
    std::optional<DateTime> first;
    for (const StoreOfferInfoPtr& offer : GetAllOffers())
        if (offer->AttributeInfo().IsExpirable() && (!first || offer->ExpiryTime() < *first))
            first = offer->ExpiryTime();
    return first.value_or(DateTime());
}

// Goes by the cost type and status of the offers, whereas GetNumberOfAvailableOffers also checks
// the slots. A section that isn't visible counts as 0 in both.
int32_t StoreSectionInfo::GetNumberOfAvailableFreeOffers() const {
    if (!IsVisible()) return 0;
    return std::ranges::count_if(GetAllOffers(), [](const StoreOfferInfoPtr& offer) {
        return offer->OfferCostType() == CostType::Free && offer->Status() == OfferStatus::Available;
    });
}

int32_t StoreSectionInfo::GetNumberOfAvailableOffers() const {
    if (!IsVisible()) return 0;
    return std::ranges::count_if(_slots, [](const SectionSlotInfoPtr& slot) {
        return StoreDataManagerUtils::IsValidSlot(slot.get()) &&
               StoreDataManagerUtils::IsOfferAvailable(slot->StoreOffer().get());
    });
}

// `offerInfo` must not be null, as its type is read at once.
void StoreSectionInfo::AddOffer(const StoreOfferInfoPtr& offerInfo) {
    if (offerInfo->OfferType() != _offerType)
        return TallowLog::Error(LogCategory::Store,
                                "[StoreSectionInfo] Add offer failed. Offer type not matching.");
    // The Invalid feature gives the new slot no lock.
    if (!_isStatic)
        return UpdateSlot(CreateSlot(static_cast<int32_t>(UnlockableFeature::Invalid)), offerInfo);
    // IsEmpty doesn't look at the status, so a locked slot can take the offer as well. It then
    // stays Locked until its feature is unlocked.
    if (const auto empty = std::ranges::find_if(_slots, &SectionSlotInfo::IsEmpty); empty != _slots.end())
        UpdateSlot(**empty, offerInfo);
}

void StoreSectionInfo::UpdateSlot(SectionSlotInfo& slot, const StoreOfferInfoPtr& offerInfo) {
    slot.SetOffer(offerInfo);
    const std::string throttle = _uiDatabaseProvider->GetNvsKeyForOfferAlias(offerInfo->OfferAlias());
    // Called for both answers: false also lifts a Hidden status that was set earlier, for example
    // by HideSlotWithOfferAlias. An offer without a key is shown.
    slot.SetHidden(!throttle.empty() && _namedValueService->IsDisabled(throttle));
}

// Both update methods look up their slot here, so a wrong type and an unknown alias are logged in
// one place, and the callers just skip null.
SectionSlotInfo* StoreSectionInfo::FindSlotToUpdate(const std::string& offerType,
                                                    const std::string& offerAlias) const {
    if (offerType != _offerType) {
        TallowLog::Error(LogCategory::Store,
                         "[StoreSectionInfo] Update offer failed. Offer type not matching.");
        return nullptr;
    }
    SectionSlotInfo* slot = FindSlot(offerAlias);
    if (!slot)
        TallowLog::Error(LogCategory::Store,
                         "[StoreSectionInfo] Updated failed, offer not found " + offerAlias);
    return slot;
}

void StoreSectionInfo::UpdateOffer(const StoreOfferInfoPtr& offerInfo) {
    if (SectionSlotInfo* slot = FindSlotToUpdate(offerInfo->OfferType(), offerInfo->OfferAlias()))
        UpdateSlot(*slot, offerInfo);
}

// Changes the existing offer object in place, so other holders of the pointer see the new data.
// The slot's own status is worked out again at the next UpdateStatus.
void StoreSectionInfo::UpdateOfferUsingProto(const StoreOffer& offer) {
    if (const SectionSlotInfo* slot = FindSlotToUpdate(offer.OfferType(), offer.OfferAlias()))
        slot->StoreOffer()->UpdateStoreOffer(offer);
}

void StoreSectionInfo::ClearSlotInfos() {
    for (const SectionSlotInfoPtr& slot : _slots)
        slot->ClearOffer();
}

// Enabling a visible section returns false, but disabling returns true even if the section was
// hidden already.
bool StoreSectionInfo::SetSectionEnabled(bool isEnabled) {
    if (isEnabled && IsVisible()) return false;
    _visibility = isEnabled ? StoreSectionVisibility::Visible : StoreSectionVisibility::Hidden;
    return true;
}

// The pointer turns into the result: true means that the offer was found, even if its slot was
// hidden before.
bool StoreSectionInfo::HideSlotWithOfferAlias(const std::string& offerAlias) {
    SectionSlotInfo* slot = FindSlot(offerAlias);
    if (slot) slot->SetHidden(true);
    return slot;
}

// Empties the slots whose offers the data source no longer has. The slots themselves stay in the
// list.
bool StoreSectionInfo::RemoveRedundantOffers() {
    bool hasChanged = false;
    for (const SectionSlotInfoPtr& slot : _slots) {
        if (slot->IsEmpty() || _storeDataSource->DoesOfferExistWithAlias(slot->StoreOffer()->OfferAlias()))
            continue;
        slot->ClearOffer();
        hasChanged = true;
    }
    return hasChanged;
}

bool StoreSectionInfo::UpdateSectionStatus() {
    bool hasChanged = false;
    // The |= operator doesn't short-circuit, so UpdateStatus runs for the remaining slots even
    // after one has reported a change.
    for (const SectionSlotInfoPtr& slot : _slots)
        hasChanged |= slot->UpdateStatus();
    return hasChanged;
}

// An offer that isn't in this section gives false without a log entry.
bool StoreSectionInfo::UpdateSectionWithTrackedInventory(const TrackedInventoryItem& item) {
    const StoreOfferInfoPtr offer = GetOffer(item.OfferAlias);
    return offer && offer->UpdateMetaUsingTrackedInventoryItem(item);
}

bool StoreSectionInfo::UpdateCostInfo(const MtxCostInfo& costInfo) {
    bool isUpdated = false;
    for (const SectionSlotInfoPtr& slot : _slots) {
        if (slot->IsEmpty()) continue;
        isUpdated |= slot->StoreOffer()->UpdateCostInfo(costInfo);
        // The slot's status depends on the catalog item and CanAfford() of the price, so it is
        // decided again after the cost has been updated. The method's result covers the offers'
        // costs, not this status.
        slot->UpdateStatus();
    }
    return isUpdated;
}

bool StoreSectionInfo::UpdateCacheStatus() {
    bool hasAds = false;
    for (const StoreOfferInfoPtr& offer : GetAllOffers()) {
        // An ad at any position among the prices is enough, not just as the first price.
        if (!offer->HasPrice() || !std::ranges::count(*offer->Prices(), CostType::AdWatch, &CostInfo::Type))
            continue;
        offer->EvaluateOfferStatus();
        hasAds = true;
    }
    return hasAds;
}

}  // namespace Tallow
