#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"

namespace Tallow {

class FeatureUnlockDataManager;
class ILocalNotificationManager;
class ILocalNotificationScheduler;
class ILocalizationManager;
class INamedValueService;
class MutableTimeProvider;
class StoreDataManager;
class StoreOfferTypeUtils;

// Schedules notifications about the deals of the next days, for players who are away.
class StoreLocalNotificationScheduler final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    void OnAppReset() override;

  private:
    void OnInitialize() override;
    void Schedule(ILocalNotificationScheduler& scheduler) const;
    bool AreRemindersWanted() const;

    const StoreDataManager* _storeDataManager = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    ILocalNotificationManager* _localNotificationManager = nullptr;
    const FeatureUnlockDataManager* _featureUnlockDataManager = nullptr;
    const StoreOfferTypeUtils* _storeOfferTypeUtils = nullptr;
    const MutableTimeProvider* _timeProvider = nullptr;
};

}  // namespace Tallow
