#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/deeplinks/actions/EventBroadcast.h"
#include "client/meta/liveops/ads/AdCacheController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "client/meta/store/models/OfferPurchaseDataProvider.h"
#include "client/meta/store/screen/StoreNavigationUris.h"
#include "client/meta/store/screen/StoreSectionModel.h"
#include "client/meta/store/upkeep/StoreBadgeHandler.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/carousel/CarouselModel.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/models/ProxyModel.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the store's screen: a model for each section, and the carousel of featured offers. It also starts
// the purchases.
class StoreDataProvider final : public OfferPurchaseDataProvider, public IDeeplinkEventHandler {
    INJECTABLE(OfferPurchaseDataProvider, _errorRouter, _storeBadgeHandler, _eventBroadcastHandlerRegistry,
               _storeOfferTypeUtils, _namedValueService, _adCacheController);

    void Initialize() override;
    void OnDispose() override;
    void CreateModels();
    void OnDataUpdated(const StoreSections& updated);
    void SetSection(const std::string& offerType, const StoreSectionInfoPtr& section);
    void CheckForEmptyStore();

    CarouselModel::Pages CarouselContent() const;
    void MarkAsNotViewed(const CarouselModel::Pages& pages);
    void OnCarouselFocusChanged(SectionSlotModel& slot);
    void OnSelectionChanged(std::string_view);

    void HandleDeeplinkEvent(const std::string& eventName, const std::string& eventParam,
                             Larkhill::Callback<bool> onComplete) override;
    void OnSlotClicked(SectionSlotModel& slot) { TryPurchase(slot); }
    bool TryPurchase(SectionSlotModel& slot);
    void OnWatchAdButtonClicked(SectionSlotModel& slot);
    void WatchAdStatusUpdated(bool isCompleted);
    void Select(SectionSlotModel* slot);
    void StartTransactionFlow(const StoreOfferInfo& offer) {
        StartTransaction({TransactionSource::Store, offer.OfferAlias()});
    }
    void OnTransactionFinished() override { Select(nullptr); }

    void OnDailyDealTimerExpired() { _gameEventManager->Broadcast(GameEvents::Store::RefreshStore); }
    void UpdateStoreStatus() { _storeDataManager->UpdateStoreStatus(); }
    void UpdateStoreBadge() { _storeBadgeHandler->ClearStoreBadge(); }

    IErrorRouter* _errorRouter = nullptr;
    StoreBadgeHandler* _storeBadgeHandler = nullptr;
    EventBroadcastHandlerRegistry* _eventBroadcastHandlerRegistry = nullptr;
    const StoreOfferTypeUtils* _storeOfferTypeUtils = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    AdCacheController* _adCacheController = nullptr;

    std::vector<ModelRef<StoreSectionModel>> _storeSectionModels;
    ModelRef<CarouselModel> _carousel;  // null until the screen asks for it
    ModelRef<ProxyModel> _selectedSlot;
    std::set<StoreOfferInfoPtr> _offersNotViewed;  // featured offers that the player has not scrolled to
};

AUTHORED(StoreDataProvider, UIDataProviderBase);

void StoreDataProvider::Initialize() {
    CreateModels();
    Subscribe<&StoreDataProvider::OnDataUpdated>(_storeDataManager->DataUpdated(), this);
    Subscribe<&StoreDataProvider::UpdateStoreBadge>(_storeBadgeHandler->OnStoreBadgeUpdate, this);
    Subscribe<&StoreDataProvider::OnSelectionChanged>(_selectedSlot->PropertyChanged, this);
    AddActionListener<&StoreDataProvider::OnDailyDealTimerExpired>("DailyDealTimerExpired", this);
    AddActionListener<&StoreDataProvider::UpdateStoreStatus>("UpdateStoreStatus", this);
    AddDataActionListener<&StoreDataProvider::OnSlotClicked>("StoreSlotClicked", this);
    AddDataActionListener<&StoreDataProvider::OnWatchAdButtonClicked>("WatchAdButtonClicked", this);
    AddDataActionListener<&StoreDataProvider::OnCarouselFocusChanged>("CarouselFocusChanged", this);
    _eventBroadcastHandlerRegistry->SubscribeToEvent(*this, StoreNavigationUris::SelectOfferEventName);
    UpdateStoreBadge();
    _adCacheController->PrefetchAd(ServiceType::DailyDealsRefresh);
    CheckForEmptyStore();
}

void StoreDataProvider::OnDispose() {
    _eventBroadcastHandlerRegistry->Unsubscribe(StoreNavigationUris::SelectOfferEventName);
    _storeDataManager->UpdateViewStateOnStoreExit(std::exchange(_offersNotViewed, {}));
    UIDataProvider::OnDispose();
    _storeBadgeHandler->UpdateStoreBadges();  // brings back the badge, which this provider has hidden
}

void StoreDataProvider::CreateModels() {
    for (const StoreSectionInfoPtr& section : _storeDataManager->GetStoreSectionInfos())
        SetSection(section->OfferType(), section);
    for (const std::string& offerType : _storeOfferTypeUtils->GetDefaultStoreSections())
        if (!offerType.empty() && !ContainsModel(offerType)) SetSection(offerType, nullptr);

    _selectedSlot = AddModel(ProxyModel::Create("SelectedSlot"));
    AddModel(BoolModel::Create("IsCarouselEnabled",
                               _namedValueService->IsEnabled(NamedThrottles::StoreCarouselEnabled)));
    AddLazyInstantiator("DailyDealRefreshInterval", [this](std::string_view name) {
        AddModel(IntModel::Create(name, _storeDataManager->GetDailyDealRefreshInterval()));
    });
    AddLazyInstantiator("ClubsDealRefreshInterval", [this](std::string_view name) {
        AddModel(IntModel::Create(name, _storeDataManager->GetClubsDealRefreshInterval()));
    });
    AddLazyInstantiator(CarouselModel::CarouselKey, [this](std::string_view name) {
        const CarouselModel::Pages pages = CarouselContent();
        MarkAsNotViewed(pages);
        _carousel = AddModel(NewModel<CarouselModel>(name, pages, true, true));
    });
}

void StoreDataProvider::SetSection(const std::string& offerType, const StoreSectionInfoPtr& section) {
    for (const ModelRef<StoreSectionModel>& model : _storeSectionModels)
        if (model->Name() == offerType) return model->SetValue(section);
    _storeSectionModels.push_back(AddModel(NewModel<StoreSectionModel>(offerType, section)));
}

void StoreDataProvider::OnDataUpdated(const StoreSections& updated) {
    for (const StoreSectionInfoPtr& section : updated)
        SetSection(section->OfferType(), section);
    // The StoreDataManager doesn't announce the sections that were removed. Clear their models here, or else
    // their offers would stay on sale.
    for (const ModelRef<StoreSectionModel>& model : _storeSectionModels)
        if (!_storeDataManager->HasStoreSection(model->Name())) model->SetValue(nullptr);
    CheckForEmptyStore();

    if (!_carousel) return;
    const CarouselModel::Pages pages = CarouselContent();
    if (_carousel->SetContent(pages)) MarkAsNotViewed(pages);
}

void StoreDataProvider::CheckForEmptyStore() {
    if (_storeSectionModels.empty())
        _errorRouter->OnError(TallowError::Builder(ClientErrorCode::StoreNotAvailable)
                                  .SetIgnorableObject(DoNothingIgnorableObject::Instance));
}

CarouselModel::Pages StoreDataProvider::CarouselContent() const {
    CarouselModel::Pages pages;
    for (const ModelRef<StoreSectionModel>& section : _storeSectionModels) {
        if (!_storeOfferTypeUtils->IsEligibleForCarousel(section->Name())) continue;
        for (ModelBase* model : section->Slots().GetIndexedModels()) {
            const SectionSlotInfo& slot = model->Cast<SectionSlotModel>()->SlotInfo();
            if (StoreDataManagerUtils::IsValidSlot(&slot) &&
                StoreDataManagerUtils::IsOfferStatusValid(slot.StoreOffer().get()))
                pages.push_back(model);
        }
    }
    return pages;
}

void StoreDataProvider::MarkAsNotViewed(const CarouselModel::Pages& pages) {
    for (ModelBase* page : pages)
        _offersNotViewed.insert(page->Cast<SectionSlotModel>()->SlotInfo().StoreOffer());
}

void StoreDataProvider::OnCarouselFocusChanged(SectionSlotModel& slot) {
    _offersNotViewed.erase(slot.SlotInfo().StoreOffer());
    if (_carousel) _carousel->SetCurrentPage(&slot);
}

void StoreDataProvider::HandleDeeplinkEvent(const std::string& eventName, const std::string& eventParam,
                                            Larkhill::Callback<bool> onComplete) {
    if (eventName != StoreNavigationUris::SelectOfferEventName) {
        TallowLog::Error(LogCategory::Deeplink, "StoreDataProvider: unexpected deeplink event " + eventName +
                                                    ", expected select_offer");
        return onComplete(false);
    }
    for (const ModelRef<StoreSectionModel>& section : _storeSectionModels)
        if (SectionSlotModel* slot = section->GetSlotByOfferAlias(eventParam))
            return onComplete(TryPurchase(*slot));
    onComplete(false);
}

bool StoreDataProvider::TryPurchase(SectionSlotModel& slot) {
    // Allow only one purchase at a time. The video that pays for an offer is part of its purchase.
    if (_selectedSlot->ReferencedModel() || !StoreDataManagerUtils::IsValidSlot(&slot.SlotInfo()))
        return false;
    Select(&slot);
    StartTransactionFlow(*slot.SlotInfo().StoreOffer());
    return true;
}

void StoreDataProvider::OnWatchAdButtonClicked(SectionSlotModel& slot) {
    if (_selectedSlot->ReferencedModel() || !StoreDataManagerUtils::IsValidSlot(&slot.SlotInfo())) return;
    Select(&slot);
    Subscribe<&StoreDataProvider::WatchAdStatusUpdated>(slot.WatchAdPlacement().OnWatchAdStatusUpdated, this);
    slot.WatchAdPlacement().HandleWatchAdButtonClick();
}

void StoreDataProvider::WatchAdStatusUpdated(bool isCompleted) {
    if (!_selectedSlot->ReferencedModel()) return;
    SectionSlotModel& slot = *_selectedSlot->ReferencedModel()->Cast<SectionSlotModel>();
    Unsubscribe<&StoreDataProvider::WatchAdStatusUpdated>(slot.WatchAdPlacement().OnWatchAdStatusUpdated,
                                                          this);
    // Look up the offer again, because it may have left its slot while the video was running.
    const StoreOfferInfoPtr offer = _storeDataManager->GetOfferInfoByAlias(slot.Name());
    if (isCompleted && offer)
        StartTransactionFlow(*offer);
    else
        Select(nullptr);
}

// Stops the carousel while a slot is selected. This is also called when the selected slot is removed, because
// that ends the selection.
void StoreDataProvider::OnSelectionChanged(std::string_view) {
    const bool isFree = !_selectedSlot->ReferencedModel();
    if (_carousel) _carousel->SetInteraction(isFree, isFree);
}

void StoreDataProvider::Select(SectionSlotModel* slot) {
    if (ModelBase* before = _selectedSlot->ReferencedModel())
        before->Cast<SectionSlotModel>()->SetPurchaseInProgress(false);
    _selectedSlot->SetReferencedModel(slot);
    if (!slot) return;
    _offersNotViewed.erase(slot->SlotInfo().StoreOffer());
    slot->SetPurchaseInProgress(true);
}

}  // namespace Tallow
