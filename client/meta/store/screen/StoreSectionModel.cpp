#include "client/meta/store/screen/StoreSectionModel.h"

#include <algorithm>

#include "client/meta/store/models/StoreOfferModel.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

namespace {

bool IsSlotShown(const SectionSlotInfo& slot) {
    if (!slot.IsEmpty() && !slot.StoreOffer()->AttributeInfo().ShowInStore) return false;
    return slot.Status() != SlotStatus::Hidden && slot.Status() != SlotStatus::Unavailable;
}

}  // namespace

SectionSlotModel::SectionSlotModel(std::string_view modelName, SectionSlotInfoPtr slotInfo)
    : RecordModel(modelName), _slot(std::move(slotInfo)) {
    Mirror<EnumModel<SlotStatus>>("Status", [this] { return _slot->Status(); });
    Mirror<IntModel>("UnlockLevel", [this] { return _slot->SlotUnlockPlayerLevel(); });
    Mirror<StoreOfferModel>("StoreOffer", [this] { return _slot->StoreOffer(); });
    Mirror<BoolModel>("PurchaseInProgress", [this] { return _isPurchaseInProgress; });
    Mirror<BoolModel>("IsAdCostType",
                      [this] { return !_slot->IsEmpty() && _slot->StoreOffer()->IsAdCostType(); });
    AddLazyInstantiator("WatchAdPlacement", [this](std::string_view) { WatchAdPlacement(); });
}

// Creates the WatchAdPlacementModel at the first call. Its offer is set only then, because the model of a
// slot always shows the same offer.
WatchAdPlacementModel& SectionSlotModel::WatchAdPlacement() {
    if (!_watchAdPlacement) {
        _watchAdPlacement = AddModel(NewModel<WatchAdPlacementModel>("WatchAdPlacement"));
        if (!_slot->IsEmpty()) _watchAdPlacement->SetValue(_slot->StoreOffer()->OfferAlias());
    }
    return *_watchAdPlacement;
}

void SectionSlotModel::SetValue(SectionSlotInfoPtr slotInfo) {
    if (slotInfo) _slot = std::move(slotInfo);
    RefreshChildren();
}

void SectionSlotModel::SetPurchaseInProgress(bool isInProgress) {
    _isPurchaseInProgress = isInProgress;
    if (_watchAdPlacement) _watchAdPlacement->UpdateTransactionProgressModel(isInProgress);
    RefreshChildren();
}

StoreSectionModel::StoreSectionModel(std::string_view modelName, StoreSectionInfoPtr sectionInfo)
    : RecordModel(modelName) {
    _slots = AddModel(ListModelCollection::Create("Slots"));
    Mirror<EnumModel<StoreSectionVisibility>>("Visibility", [this] { return Visibility(); });
    Mirror<DateTimeModel>("ExpiryTime",
                          [this] { return _section ? _section->ExpiryTime() : DateTime::UtcNow(); });
    SetValue(std::move(sectionInfo));
}

void StoreSectionModel::SetValue(StoreSectionInfoPtr sectionInfo) {
    _section = std::move(sectionInfo);
    if (_section) UpdateSlots();
    RefreshChildren();
}

StoreSectionVisibility StoreSectionModel::Visibility() const {
    if (!_section) return StoreSectionVisibility::Hidden;
    return _section->IsVisible() && _slots->Count() == 0 ? StoreSectionVisibility::Invalid
                                                         : _section->Visibility();
}

SectionSlotModel* StoreSectionModel::GetSlotByOfferAlias(std::string_view offerAlias) const {
    for (ModelBase* slot : _slots->GetIndexedModels())
        if (slot->Name() == offerAlias) return slot->Cast<SectionSlotModel>();
    return nullptr;
}

void StoreSectionModel::UpdateSlots() {
    std::vector<std::pair<std::string, SectionSlotInfoPtr>> shown;  // slots to show, with their models' names
    for (size_t i = 0; const SectionSlotInfoPtr& slot : _section->SlotInfos()) {
        if (IsSlotShown(*slot))
            shown.emplace_back(
                slot->IsEmpty() ? slot->OfferType() + std::to_string(i) : slot->StoreOffer()->OfferAlias(),
                slot);
        ++i;
    }

    for (int i = _slots->Count() - 1; i >= 0; --i)
        if (std::ranges::none_of(shown,
                                 [&](const auto& entry) { return entry.first == _slots->Item(i)->Name(); }))
            _slots->RemoveAt(i);
    for (const auto& [name, slot] : shown) {
        if (SectionSlotModel* model = GetSlotByOfferAlias(name))
            model->SetValue(slot);
        else
            _slots->Add(NewModel<SectionSlotModel>(name, slot));
    }
    const auto isBefore = [this](const SectionSlotModel& left, const SectionSlotModel& right) {
        return _section->SortOrder().IsBefore(left.SlotInfo().StoreOffer().get(),
                                              right.SlotInfo().StoreOffer().get());
    };
    // Sorting creates all cards anew, and their images flicker. So sort only if it is necessary.
    const auto areInOrder = [&](ModelBase* left, ModelBase* right) {
        return isBefore(*left->Cast<SectionSlotModel>(), *right->Cast<SectionSlotModel>());
    };
    if (!std::ranges::is_sorted(_slots->GetIndexedModels(), areInOrder))
        _slots->Sort<SectionSlotModel>(isBefore);
}

}  // namespace Tallow
