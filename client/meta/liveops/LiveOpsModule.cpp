#include "client/meta/liveops/LiveOpsModule.h"

#include "client/meta/liveops/badges/BadgeDataManager.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/events/EventProgressPersister.h"
#include "client/meta/liveops/eventscreens/EventPopupManager.h"
#include "client/meta/liveops/experiments/ILagoonCheatConfigUtils.h"
#include "client/meta/liveops/LagoonModule.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/liveops/notifications/PushNotifications.h"
#include "client/meta/liveops/placements/UIInterstitialService.h"
#include "client/meta/liveops/rating/RateMyAppService.h"
#include "client/meta/liveops/rating/RateMyAppTelemetryDispatcher.h"
#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/meta/liveops/rewards/RewardSequenceController.h"
#include "client/meta/liveops/schedule/BreakoutScheduleDataSource.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/meta/liveops/toasts/ToastPresenter.h"
#include "client/meta/store/pinatas/PinataOpeningStateTracker.h"

namespace Tallow {

void LiveOpsModule::Configure() {
    BindConcreteType<BadgeDataManager>();
    BindConcreteType<BadgeInfoUtil>();
    BindConcreteType<PinataOpeningStateTracker>();
    BindConcreteType<KestrelLocalNotificationManager>().AndShareBindingWith<ILocalNotificationManager>();
    BindConcreteType<KestrelPushNotificationManager>();
    BindConcreteType<ToastPresenter>();
    BindConcreteType<ToastController>();
    BindConcreteType<UIInterstitialService>().AndShareBindingWith<IUIInterstitialService>();
    BindConcreteType<InterstitialPlacementEventListener>();

    BindConcreteType<EventInitialization>();
    BindConcreteType<EventPopupManager>();
    BindConcreteType<EventController>();
    BindConcreteType<EventApi>();
    BindConcreteType<EventDataSource>();
    BindConcreteType<EventProgressPersister>();

    BindConcreteType<UnclaimedRewardsDataSource>();
    BindConcreteType<RewardSequenceController>();
    BindConcreteType<RewardsApi>();

    Install<LagoonModule>();
    BindConcreteType<RateMyAppService>();
    BindConcreteType<RateMyAppTelemetryDispatcher>();
    BindConcreteType<BreakoutScheduleDataSource>();
    BindInterfaceFromTo<ILagoonCheatConfigUtils, NullLagoonCheatConfigUtils>();
}

}  // namespace Tallow
