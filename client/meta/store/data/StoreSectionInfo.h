#pragma once

#include <algorithm>
#include <optional>

#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/meta/store/data/StoreOfferSortOrder.h"

namespace Tallow {

class FeatureUnlockDataManager;
class INamedValueService;
class StoreDataSource;

enum class SlotStatus : int32_t { Unavailable, Available, Locked, Hidden, Downloading };
ENUM_NAMES(SlotStatus, Unavailable, Available, Locked, Hidden, Downloading)

enum class StoreSectionVisibility : int32_t { Hidden, Visible, Invalid };
ENUM_NAMES(StoreSectionVisibility, Hidden, Visible, Invalid)

// A slot for one offer. The slot and the offer each have a status: a slot with a sold-out offer is still
// available.
class SectionSlotInfo final : public Larkhill::Object {
  public:
    // The slot is locked until the feature `unlockFeatureId` is unlocked. If there is no feature with this
    // id, the slot is never locked.
    SectionSlotInfo(std::string offerType, int32_t unlockFeatureId,
                    FeatureUnlockDataManager& featureUnlockDataManager);

    const std::string& OfferType() const { return _offerType; }
    SlotStatus Status() const { return _status; }
    int32_t SlotUnlockPlayerLevel() const;
    const StoreOfferInfoPtr& StoreOffer() const { return _storeOffer; }
    bool IsEmpty() const { return !_storeOffer; }

    void SetOffer(StoreOfferInfoPtr offerInfo);
    void ClearOffer();
    void SetHidden(bool isHidden);
    bool UpdateStatus();  // returns whether the status of the slot or of its offer has changed

  private:
    void OnFeaturesUpdated(const std::vector<FeatureUnlockInfo>& features);
    SlotStatus DecideStatus() const;

    const std::string _offerType;
    const FeatureUnlockDataManager& _featureUnlockDataManager;
    UnlockableFeature _unlockFeature = UnlockableFeature::Invalid;
    StoreOfferInfoPtr _storeOffer;
    SlotStatus _status = SlotStatus::Unavailable;
};

using SectionSlotInfoPtr = std::shared_ptr<SectionSlotInfo>;

// A section of the store: the offers of one type. The store's configuration may give it a fixed number of
// slots. Otherwise each offer adds a slot.
class StoreSectionInfo final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Creates a section, which is hidden at first.
    static std::shared_ptr<StoreSectionInfo> Create(const std::string& offerType);

    const std::string& OfferType() const { return _offerType; }
    StoreSectionVisibility Visibility() const { return _visibility; }
    bool IsVisible() const { return _visibility == StoreSectionVisibility::Visible; }
    DateTime ExpiryTime() const;  // when the first offer expires; DateTime() if none does
    const std::vector<SectionSlotInfoPtr>& SlotInfos() const { return _slots; }
    const OffersGlobalConfig* SectionOffersGlobalConfig() const { return _offersGlobalConfig; }
    const StoreOfferSortOrder& SortOrder() const { return _sortOrder; }

    StoreOfferInfoPtr GetOffer(const std::string& offerAlias) const;
    bool ContainsOffer(const std::string& offerAlias) const { return FindSlot(offerAlias); }
    std::vector<StoreOfferInfoPtr> GetAllOffers() const;
    int32_t GetNumberOfAvailableFreeOffers() const;
    int32_t GetNumberOfAvailableOffers() const;

    // Puts the offer into a slot. Does nothing if the number of slots is fixed and all slots are full.
    void AddOffer(const StoreOfferInfoPtr& offerInfo);
    void UpdateOffer(const StoreOfferInfoPtr& offerInfo);
    void UpdateOfferUsingProto(const StoreGameState_StoreOffer& offer);
    void ClearSlotInfos();

    // ---- These return whether the section has to be announced

    bool SetSectionEnabled(bool isEnabled);
    bool HideSlotWithOfferAlias(const std::string& offerAlias);
    bool RemoveRedundantOffers();
    bool UpdateSectionStatus();
    bool UpdateSectionWithTrackedInventory(const TrackedInventoryItem& item);
    bool UpdateCostInfo(const MtxCostInfo& costInfo);
    // Updates the OfferStatus of each offer that is paid with an ad. Returns false if there are no such
    // offers.
    bool UpdateCacheStatus();

  private:
    SectionSlotInfo* FindSlot(const std::string& offerAlias) const;
    SectionSlotInfo* FindSlotToUpdate(const std::string& offerType, const std::string& offerAlias) const;
    SectionSlotInfo& CreateSlot(int32_t featureId);
    void UpdateSlot(SectionSlotInfo& slot, const StoreOfferInfoPtr& offerInfo);

    const INamedValueService* _namedValueService = nullptr;
    const StoreDataSource* _storeDataSource = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    FeatureUnlockDataManager* _featureUnlockDataManager = nullptr;
    const StoreOffersSortOrderProvider* _sortOrderProvider = nullptr;

    std::string _offerType;
    StoreSectionVisibility _visibility = StoreSectionVisibility::Hidden;
    const OffersGlobalConfig* _offersGlobalConfig = nullptr;
    StoreOfferSortOrder _sortOrder;
    std::vector<SectionSlotInfoPtr> _slots;
    bool _isStatic = false;
};

using StoreSectionInfoPtr = std::shared_ptr<StoreSectionInfo>;
using StoreSections = std::vector<StoreSectionInfoPtr>;

}  // namespace Tallow
