#pragma once

#include <map>

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/progression/features/UnlockableFeature.h"
#include "client/meta/store/api/TransactionSource.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/namedvalues/INamedValueService.h"

// Three services that keep the store in step with the player's progress and the server's switches
// (throttles).
namespace Tallow {

class FeatureUnlockDataManager;
class GameEventManager;
class IFrameEventNotifierSystem;
class INavigationService;
class LagoonServiceController;
class StoreController;
class StoreDataManager;
class TransactionController;

// Fetches the offers again when RefreshStore is called. Only one fetch runs at a time, and all calls during a
// fetch lead to one more fetch.
class StoreRefreshHandler final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    void RefreshStore() { _isWanted = true; }
    void OnAppReset() override { _isWanted = false; }

  private:
    void OnInitialize() override;
    void OnFeaturesUpdated(const std::vector<FeatureUnlockInfo>& features);
    void OnLateUpdate();

    IFrameEventNotifierSystem* _frames = nullptr;
    StoreController* _storeController = nullptr;
    FeatureUnlockDataManager* _featureUnlockDataManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    LagoonServiceController* _lagoonServiceController = nullptr;

    std::map<UnlockableFeature, FeatureUnlockStatus> _watchedFeatures;
    bool _isWanted = false, _isInProgress = false;
};

// Shows and hides sections, and hides offers, when their switches (throttles) change.
class StoreNvsHandler final : public NonPropagatingGameController {
    INJECTABLE();

    void OnInitialize() override;
    void OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& throttles);

    StoreDataManager* _storeDataManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

// Sends the player out of the store when it is disabled, but not in the middle of a purchase.
class StoreEvictionHandler final : public NonPropagatingGameController {
    INJECTABLE();

    enum class State { Ready, Listening, StoreBusy, Evicting };

    void OnInitialize() override;
    void OnStoreEntry();
    void OnStoreExit();
    void OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& throttles);
    void OnPurchaseInProgress() { _isPurchaseInProgress = true; }
    void OnPurchaseComplete(bool, PurchaseFailed, const StoreOfferInfoPtr&);
    void BeginEviction();

    GameEventManager* _gameEventManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    INavigationService* _navigationService = nullptr;
    TransactionController* _transactionController = nullptr;

    State _state = State::Ready;
    bool _isPurchaseInProgress = false;
};

}  // namespace Tallow
