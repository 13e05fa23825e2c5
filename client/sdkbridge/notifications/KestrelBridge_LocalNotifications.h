#pragma once

#include "client/foundation/time/DateTime.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"

namespace Tallow {

struct KestrelLocalNotification {
    std::string title, message;
    DateTime fireDate;
    std::string notificationId;
    KestrelTextMap extras;
};

// Schedules and cancels notifications that the device shows at a later time.
namespace KestrelBridge_LocalNotifications {

inline constexpr char NOTIFICATION_LOCAL_NOTIFICATION_RECEIVED[] =
    "kestrel.notification.localNotificationReceived";
// The key under which the extras of a notification contain its deep link.
inline constexpr char KESTREL_LOCAL_NOTIFICATION_DEEP_LINK_URL[] = "deepLinkUrl";

void registerForLocalNotifications();
KestrelErrorHandle scheduleNotification(const KestrelLocalNotification& notification);
void cancelAllNotifications();
void cancelNotification(const std::string& notificationId);
bool isEnabled();
void setEnabled(bool enable);
KestrelErrorHandle setBadgeCount(uint32_t count, const std::string& title, const std::string& message);
uint32_t getBadgeCount();

}  // namespace KestrelBridge_LocalNotifications

}  // namespace Tallow
