#include "client/meta/store/upkeep/StoreLocalNotificationScheduler.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(StoreLocalNotificationScheduler, NonPropagatingGameController, _storeDataManager,
              _localizationManager, _namedValueService, _localNotificationManager, _featureUnlockDataManager,
              _storeOfferTypeUtils, _timeProvider)

void StoreLocalNotificationScheduler::OnInitialize() {
    _localNotificationManager->RegisterLocalNotificationCallback(
        this, [this](ILocalNotificationScheduler& scheduler) { Schedule(scheduler); });
}

void StoreLocalNotificationScheduler::OnAppReset() {
    _localNotificationManager->UnregisterAllLocalNotificationCallbacksByContext(this);
}

bool StoreLocalNotificationScheduler::AreRemindersWanted() const {
    using namespace NamedThrottles;
    const auto hasDeals = [this](const StoreSectionInfoPtr& section) {
        return _storeOfferTypeUtils->IsLocalNotificationEnabled(section->OfferType()) &&
               _storeOfferTypeUtils->IsOfferTypeDailyDeal(section->OfferType());
    };
    return std::ranges::any_of(_storeDataManager->GetStoreSectionInfos(), hasDeals) &&
           _namedValueService->IsEnabled(StoreEnabled) &&
           _namedValueService->IsEnabled(StoreDailyDealSectionEnabled) &&
           _namedValueService->IsEnabled(DailyDealsLocalNotificationEnabled) &&
           _featureUnlockDataManager->IsFeatureUnlocked(UnlockableFeature::Store);
}

void StoreLocalNotificationScheduler::Schedule(ILocalNotificationScheduler& scheduler) const {
    if (!AreRemindersWanted()) return;

    // Daily deals change at midnight in their own time zone. `next` is that moment on the device's clock,
    // because this clock triggers the notifications.
    constexpr int64_t kDay = TimeSpan::FromDays(1).Ticks;
    const DateTime onThatClock =
        _timeProvider->Now() +
        TimeSpan::FromMinutes(_namedValueService->IntValue(NamedInts::DailyDealsTimerUtcOffsetInMinutes));
    DateTime next = DateTime::UtcNow() + TimeSpan{(kDay - onThatClock.Ticks % kDay) % kDay};

    const std::string title = _localizationManager->Translate("NOTIFICATION_DAILY_DEALS_REFRESH_TITLE");
    const std::string message = _localizationManager->Translate("NOTIFICATION_DAILY_DEAL_REFRESH_MESSAGE");
    for (int i = 0; i < _namedValueService->IntValue(NamedInts::DailyDealLocalNotificationRepeatFrequency);
         ++i) {
        scheduler.ScheduleLocalNotification(title, message, next);
        next = next + TimeSpan::FromMinutes(
                          _namedValueService->IntValue(NamedInts::DailyDealLocalNotificationRepeatInMinutes));
    }
}

}  // namespace Tallow
