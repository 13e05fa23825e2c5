#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/NotificationControl.h"

namespace Kestrel {

namespace Control {
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LocalNotification, id, title, message, fireDate, extras)
}

namespace {

struct LocalNotifications {
    LocalNotifications() {
        StateFile::Load("notifications", [this](const nlohmann::json& kept) {
            std::tie(scheduled, isEnabled) =
                std::pair(kept.at("scheduled").get<decltype(scheduled)>(), kept.at("enabled").get<bool>());
        });
    }

    void Save() const {
        StateFile::Save("notifications", {{"scheduled", scheduled}, {"enabled", isEnabled}});
    }

    template <class Predicate>
    void Remove(Predicate isGone) {
        if (std::erase_if(scheduled, isGone) > 0) TryToSave(*this);
    }

    std::vector<Control::LocalNotification> scheduled;
    bool isEnabled = true;
    uint32_t badgeCount = 0;
};

// Returns the local notifications that are not due yet. Removes the others, and posts them if notifications
// are enabled. There is no timer, so a notification is only posted when the list is next used.
Locked<LocalNotifications> UseLocalNotifications() {
    auto notifications = Use<LocalNotifications>();
    const double now = static_cast<double>(Started().unixMicroseconds()) / 1e6;
    const auto isDue = [now](const Control::LocalNotification& notification) {
        return notification.fireDate <= now;
    };
    for (const Control::LocalNotification& notification : notifications->scheduled) {
        if (!isDue(notification) || !notifications->isEnabled) continue;
        nlohmann::json notice = notification.extras;
        notice.update(
            {{"id", notification.id}, {"title", notification.title}, {"message", notification.message}});
        PostNotice("kestrel.notification.localNotificationReceived",
                   notice.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace));
    }
    notifications->Remove(isDue);
    return notifications;
}

}  // namespace

std::vector<Control::LocalNotification> Control::ScheduledNotifications() {
    return UseLocalNotifications()->scheduled;
}

extern "C" {

// Does nothing, because notifications need no permission here.
void KestrelBridge_KestrelLocalNotifications_registerForLocalNotifications() {}

KestrelNativeError* KestrelBridge_KestrelLocalNotifications_scheduleNotification(
    const char* title, const char* message, double fireDate, const char* id, KestrelBridge_Map extras) {
    Control::LocalNotification added{Text(id), Text(title), Text(message), fireDate, Take(extras)};
    if (KestrelNativeError* failure = TakeScriptedFailure(__func__)) return failure;
    const auto notifications = UseLocalNotifications();
    std::erase_if(notifications->scheduled, [&](const auto& earlier) { return earlier.id == added.id; });
    notifications->scheduled.push_back(std::move(added));
    TryToSave(notifications.state);
    return nullptr;
}

void KestrelBridge_KestrelLocalNotifications_cancelAllNotifications() {
    UseLocalNotifications()->Remove([](const auto&) { return true; });
}

void KestrelBridge_KestrelLocalNotifications_cancelNotification(const char* id) {
    UseLocalNotifications()->Remove([id](const auto& notification) { return notification.id == Text(id); });
}

KestrelFlag8 KestrelBridge_KestrelLocalNotifications_isEnabled() {
    return UseLocalNotifications()->isEnabled;
}

void KestrelBridge_KestrelLocalNotifications_setEnabled(KestrelFlag32 enable) {
    const auto notifications = UseLocalNotifications();
    notifications->isEnabled = enable;
    TryToSave(notifications.state);
}

KestrelNativeError* KestrelBridge_KestrelLocalNotifications_setBadgeCount(uint32_t count, const char*,
                                                                          const char*) {
    UseLocalNotifications()->badgeCount = count;
    return nullptr;
}

uint32_t KestrelBridge_KestrelLocalNotifications_getBadgeCount() {
    return UseLocalNotifications()->badgeCount;
}
}

}  // namespace Kestrel
