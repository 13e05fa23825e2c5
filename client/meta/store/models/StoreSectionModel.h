#pragma once

#include "client/meta/liveops/watchad/WatchAdPlacementModel.h"
#include "client/meta/store/data/StoreSectionInfo.h"
#include "client/meta/store/models/RecordModel.h"

namespace Tallow {

class ListModelCollection;

// The model of a slot: "Status", "UnlockLevel", "StoreOffer", "PurchaseInProgress", "IsAdCostType" and
// "WatchAdPlacement".
class SectionSlotModel final : public RecordModel {
  public:
    SectionSlotModel(std::string_view modelName, SectionSlotInfoPtr slotInfo);

    const SectionSlotInfo& SlotInfo() const { return *_slot; }
    void SetValue(SectionSlotInfoPtr slotInfo);
    void SetPurchaseInProgress(bool isInProgress);
    WatchAdPlacementModel& WatchAdPlacement();  // for the video that pays for the slot's offer

  private:
    SectionSlotInfoPtr _slot;
    ModelRef<WatchAdPlacementModel> _watchAdPlacement;
    bool _isPurchaseInProgress = false;
};

// The model of a section, whose name is the offer type. It has "Visibility", "ExpiryTime" and "Slots", the
// slots that are shown, in their order. If there is no StoreSectionInfo, the section is Hidden. If it has no
// slots to show, it is Invalid.
class StoreSectionModel final : public RecordModel {
  public:
    StoreSectionModel(std::string_view modelName, StoreSectionInfoPtr sectionInfo);

    ListModelCollection& Slots() const { return *_slots; }
    // Returns null if no slot shows this offer.
    SectionSlotModel* GetSlotByOfferAlias(std::string_view offerAlias) const;
    void SetValue(StoreSectionInfoPtr sectionInfo);

  private:
    void UpdateSlots();
    StoreSectionVisibility Visibility() const;

    StoreSectionInfoPtr _section;
    ModelRef<ListModelCollection> _slots;
};

}  // namespace Tallow
