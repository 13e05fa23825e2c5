#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

class ILocalNotificationManager;
class ILocalNotificationScheduler;
class KestrelPushNotificationManager;

// Schedules test notifications when the game goes to the background, and enables or disables notifications.
class NotificationsDebugManager final : public DebugManager, public Larkhill::ILifecycleAware {
    INJECTABLE();

    void SetUp() override;
    void OnAppReset() override;
    void ScheduleDebugNotifications(ILocalNotificationScheduler& scheduler);
    void LogScheduledNotificationCallbacks() const;
    void TriggerEditorNotifications() const;

    ILocalNotificationManager* _localNotifications = nullptr;
    KestrelPushNotificationManager* _pushNotifications = nullptr;
    std::vector<DateTime> _notificationsToSchedule;
};

}  // namespace Tallow
