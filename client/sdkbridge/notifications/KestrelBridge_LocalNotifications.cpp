/*
 * Forwards the scheduling, cancelling and badge calls to the SDK, after converting texts, dates
 * and extras to the forms that it takes. Nothing is remembered here, so the enabled flag and the
 * badge count are read from the SDK at each call.
 */
#include "client/sdkbridge/notifications/KestrelBridge_LocalNotifications.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_LocalNotifications {

void registerForLocalNotifications() { sdk.KestrelLocalNotifications_registerForLocalNotifications(); }

// The fire date goes to the SDK as a Unix timestamp. The caller chooses notificationId and needs
// the same ID to cancel this notification later. On success the returned handle isn't a null
// pointer but an error whose IsNull() is true.
KestrelErrorHandle scheduleNotification(const KestrelLocalNotification& notification) {
    return KestrelBridge_Error::Wrap(sdk.KestrelLocalNotifications_scheduleNotification(
        notification.title.c_str(), notification.message.c_str(),
        MarshalUtility::DateTimeToUnixTimeStamp(notification.fireDate), notification.notificationId.c_str(),
        MarshalUtility::ConvertDictionaryToMap(notification.extras)));
}

void cancelAllNotifications() { sdk.KestrelLocalNotifications_cancelAllNotifications(); }

void cancelNotification(const std::string& notificationId) {
    sdk.KestrelLocalNotifications_cancelNotification(notificationId.c_str());
}

bool isEnabled() { return sdk.KestrelLocalNotifications_isEnabled(); }

void setEnabled(bool enable) { sdk.KestrelLocalNotifications_setEnabled(enable); }

KestrelErrorHandle setBadgeCount(uint32_t count, const std::string& title, const std::string& message) {
    return KestrelBridge_Error::Wrap(
        sdk.KestrelLocalNotifications_setBadgeCount(count, title.c_str(), message.c_str()));
}

uint32_t getBadgeCount() { return sdk.KestrelLocalNotifications_getBadgeCount(); }

}  // namespace Tallow::KestrelBridge_LocalNotifications
