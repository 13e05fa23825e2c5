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
    WatchAdPlacementModel& WatchAdPlacement();  // for the video with which the player pays for the offer

  private:
    SectionSlotInfoPtr _slot;
    ModelRef<WatchAdPlacementModel> _watchAdPlacement;
    bool _isPurchaseInProgress = false;
};

// The model of a section of the store, named after the type of its offers. Its children are "Visibility",
// "ExpiryTime" and "Slots", which lists the slots that are shown, in their order. "Visibility" is Hidden if
// there is no StoreSectionInfo, and Invalid if a visible section has no slots to show.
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
