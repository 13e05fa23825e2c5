#include "client/debug/game/device/NotificationsDebugManager.h"

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/liveops/notifications/PushNotifications.h"

namespace Tallow {

INJECT_FIELDS(NotificationsDebugManager, Larkhill::Object, _localNotifications, _pushNotifications)

void NotificationsDebugManager::SetUp() {
    _localNotifications->RegisterLocalNotificationCallback(
        this, {this, &NotificationsDebugManager::ScheduleDebugNotifications});

    using namespace TallowDebugMenuPaths::Notifications;
    auto scheduleIn = [this](double seconds) {
        return [this, seconds] {
            _notificationsToSchedule.push_back(DateTime::UtcNow() + TimeSpan::FromSeconds(seconds));
        };
    };
    Register(this, Schedule30, scheduleIn(30));
    Register(this, Schedule60, scheduleIn(60));
    Register(this, CancelScheduled, [this] { _notificationsToSchedule.clear(); });
    Register(this, LogRegisteredNotificationCallbacks,
             &NotificationsDebugManager::LogScheduledNotificationCallbacks);
    Register(this, RequestPermissionsOnIOS,
             [this] { _localNotifications->RequestIosNotificationPermissions(); });
    Register(this, EnableNotifcations, [this] {
        _localNotifications->EnableLocalNotifications();
        _pushNotifications->EnablePushNotifications();
    });
    Register(this, DisableNotifcations, [this] {
        _localNotifications->DisableLocalNotifications();
        _pushNotifications->DisablePushNotifications();
    });
    Register(this, TallowDebugMenuPaths::Notifications::TriggerEditorNotifications,
             &NotificationsDebugManager::TriggerEditorNotifications);
}

void NotificationsDebugManager::OnAppReset() {
    _localNotifications->UnregisterAllLocalNotificationCallbacksByContext(this);
}

void NotificationsDebugManager::ScheduleDebugNotifications(ILocalNotificationScheduler& scheduler) {
    std::erase_if(_notificationsToSchedule, [](DateTime time) { return time <= DateTime::UtcNow(); });
    for (const DateTime time : _notificationsToSchedule)
        scheduler.ScheduleLocalNotification("Debug Notification", "This is a test notification.", time);
}

void NotificationsDebugManager::LogScheduledNotificationCallbacks() const {
    for (const auto& registration : _localNotifications->NotificationRegistry())
        TallowLog::Log(LogLevel::Debug, LogCategory::Notifications, "It has a notification callback",
                       registration.Context);
}

void NotificationsDebugManager::TriggerEditorNotifications() const {
    EditorLocalNotificationScheduler scheduler;
    for (const auto& registration : std::vector(_localNotifications->NotificationRegistry()))
        registration.Callback(scheduler);
}

}  // namespace Tallow
