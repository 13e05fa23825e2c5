#include "client/meta/store/upkeep/StoreHandlers.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/flow/TransactionController.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

namespace {

bool HasChangedTo(ThrottleStatus status, const NamedValueMap<ThrottleStatus>& throttles,
                  std::string_view name) {
    const auto found = throttles.find(name);
    return found != throttles.end() && found->second == status;
}

}  // namespace

INJECT_FIELDS(StoreRefreshHandler, NonPropagatingGameController, _frames, _storeController,
              _featureUnlockDataManager, _gameEventManager, _lagoonServiceController)

void StoreRefreshHandler::OnInitialize() {
    using enum UnlockableFeature;
    for (const UnlockableFeature feature : {Store, DailyDealSlot4, DailyDealSlot5, DailyDealSlot6})
        _watchedFeatures[feature] = _featureUnlockDataManager->GetFeatureStatus(feature);
    Subscribe<&StoreRefreshHandler::RefreshStore>(_gameEventManager,
                                                  GameEvents::PlayerProgression::PlayerLevelUpdated, this);
    Subscribe<&StoreRefreshHandler::RefreshStore>(_gameEventManager, GameEvents::Store::RefreshStore, this);
    Subscribe<&StoreRefreshHandler::OnFeaturesUpdated>(_featureUnlockDataManager->DataUpdated(), this);
    Subscribe<&StoreRefreshHandler::OnLateUpdate>(_frames->OnLateUpdate, this);
}

void StoreRefreshHandler::OnFeaturesUpdated(const std::vector<FeatureUnlockInfo>& features) {
    for (const FeatureUnlockInfo& feature : features) {
        const auto watched = _watchedFeatures.find(feature.Type);
        if (watched != _watchedFeatures.end() &&
            std::exchange(watched->second, feature.Status()) != feature.Status())
            RefreshStore();
    }
}

void StoreRefreshHandler::OnLateUpdate() {
    if (!_isWanted || _isInProgress) return;
    _isWanted = false;
    _isInProgress = true;
    _storeController->FetchStoreOffers([this](const TallowError& error) {
        if (error.IsOk())
            _lagoonServiceController->PrefetchLagoonOffers(
                [this](LagoonServiceState) { _isInProgress = false; });
        else
            _isInProgress = false;
    });
}

INJECT_FIELDS(StoreNvsHandler, NonPropagatingGameController, _storeDataManager, _namedValueService,
              _uiDatabaseProvider, _gameEventManager)

void StoreNvsHandler::OnInitialize() {
    Subscribe<&StoreNvsHandler::OnThrottlesUpdated>(_namedValueService->ThrottleStatusesUpdated, this);
}

void StoreNvsHandler::OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& throttles) {
    using namespace NamedThrottles;
    if (HasChangedTo(ThrottleStatus::Enabled, throttles, StoreEnabled))
        _gameEventManager->Broadcast(GameEvents::Store::RefreshStore);

    const std::pair<std::string_view, std::string_view> refreshAds[] = {
        {DailyDealsRefreshAdsEnabled, StoreDailyDealRefreshSectionEnabled},
        {StoreArenaRefreshAds, StoreArenaRefreshSection},
    };
    for (const auto& [ofOffer, ofSection] : refreshAds)
        if (HasChangedTo(ThrottleStatus::Disabled, throttles, ofOffer))
            _storeDataManager->HideOffer(_uiDatabaseProvider->GetOfferTypeForNvsKey(ofSection),
                                         _uiDatabaseProvider->GetOfferAliasForNvsKey(ofOffer));

    for (const std::string& name : _uiDatabaseProvider->GetStoreSectionNvsKeys())
        if (const auto changed = throttles.find(name); changed != throttles.end())
            _storeDataManager->SetStoreSectionStatus(_uiDatabaseProvider->GetOfferTypeForNvsKey(name),
                                                     changed->second == ThrottleStatus::Enabled);
}

INJECT_FIELDS(StoreEvictionHandler, NonPropagatingGameController, _gameEventManager, _namedValueService,
              _navigationService, _transactionController)

void StoreEvictionHandler::OnInitialize() {
    Subscribe<&StoreEvictionHandler::OnPurchaseInProgress>(_transactionController->OnPurchaseInProgress,
                                                           this);
    Subscribe<&StoreEvictionHandler::OnPurchaseComplete>(_transactionController->OnPurchaseComplete, this);
    Subscribe<&StoreEvictionHandler::OnThrottlesUpdated>(_namedValueService->ThrottleStatusesUpdated, this);
    Subscribe<&StoreEvictionHandler::OnStoreEntry>(_gameEventManager, GameEvents::Store::StoreEntry, this);
    Subscribe<&StoreEvictionHandler::OnStoreExit>(_gameEventManager, GameEvents::Store::StoreExit, this);
}

// Goes back to Listening, even from Evicting. If the store was disabled while the player was elsewhere, this
// handler is still Evicting, because no StoreExit has ended that state.
void StoreEvictionHandler::OnStoreEntry() {
    if (_state != State::StoreBusy) _state = State::Listening;
}

void StoreEvictionHandler::OnStoreExit() {
    if (_state == State::Evicting) _state = State::Ready;
}

void StoreEvictionHandler::OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& throttles) {
    if (_state != State::Listening ||
        !HasChangedTo(ThrottleStatus::Disabled, throttles, NamedThrottles::StoreEnabled))
        return;
    _state = State::StoreBusy;
    if (!_isPurchaseInProgress) BeginEviction();
}

void StoreEvictionHandler::OnPurchaseComplete(bool, PurchaseFailed, const StoreOfferInfoPtr&) {
    _isPurchaseInProgress = false;
    if (_state == State::StoreBusy) BeginEviction();
}

void StoreEvictionHandler::BeginEviction() {
    _state = State::Evicting;
    _navigationService->HandleNavigationRequest("enter_map");
}

}  // namespace Tallow
