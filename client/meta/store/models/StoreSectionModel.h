#pragma once

#include "client/meta/liveops/watchad/WatchAdPlacementModel.h"
#include "client/meta/store/data/StoreSectionInfo.h"
#include "client/meta/store/models/RecordModel.h"

namespace Tallow {

class ListModelCollection;

// A slot for screens: "Status", "UnlockLevel", "StoreOffer", "PurchaseInProgress", "IsAdCostType" and
// "WatchAdPlacement".
class SectionSlotModel final : public RecordModel {
  public:
    SectionSlotModel(std::string_view modelName, SectionSlotInfoPtr slotInfo);

    const SectionSlotInfo& SlotInfo() const { return *_slot; }
    void SetValue(SectionSlotInfoPtr slotInfo);
    void SetPurchaseInProgress(bool isInProgress);
    WatchAdPlacementModel& WatchAdPlacement();  // where its offer is the reward for a video

  private:
    SectionSlotInfoPtr _slot;
    ModelRef<WatchAdPlacementModel> _watchAdPlacement;
    bool _isPurchaseInProgress = false;
};

// A section for screens, under its offer type: "Visibility", "ExpiryTime" and the "Slots" that are shown, in
// their order. Without a record it is hidden, and with nothing to show it is invalid.
class StoreSectionModel final : public RecordModel {
  public:
    StoreSectionModel(std::string_view modelName, StoreSectionInfoPtr sectionInfo);

    ListModelCollection& Slots() const { return *_slots; }
    SectionSlotModel* GetSlotByOfferAlias(std::string_view offerAlias) const;  // or none
    void SetValue(StoreSectionInfoPtr sectionInfo);

  private:
    void UpdateSlots();
    StoreSectionVisibility Visibility() const;

    StoreSectionInfoPtr _section;
    ModelRef<ListModelCollection> _slots;
};

}  // namespace Tallow
