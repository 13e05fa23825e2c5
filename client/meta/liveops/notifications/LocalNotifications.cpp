#include "client/meta/liveops/notifications/LocalNotifications.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/util/GuidGenerator.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/sdkbridge/notifications/KestrelBridge_LocalNotifications.h"

namespace Tallow {

namespace {

namespace Native = KestrelBridge_LocalNotifications;

std::string IdOrNew(const std::optional<std::string>& id) { return id ? *id : GuidGenerator().NewGuid(); }

class KestrelLocalNotificationScheduler final : public ILocalNotificationScheduler {
  public:
    std::string ScheduleLocalNotification(const std::string& title, const std::string& message, DateTime date,
                                          std::optional<std::string> id) override {
        const KestrelLocalNotification notification{title, message, date, IdOrNew(id), {}};
        Native::scheduleNotification(notification);
        return notification.notificationId;
    }

    void CancelNotification(const std::string& id) override { Native::cancelNotification(id); }
};

}  // namespace

std::string EditorLocalNotificationScheduler::ScheduleLocalNotification(const std::string&,
                                                                        const std::string&, DateTime,
                                                                        std::optional<std::string> id) {
    return IdOrNew(id);
}

INJECT_FIELDS(KestrelLocalNotificationManager, Larkhill::Object, _frames, _namedValueService, _tagsCache)

void KestrelLocalNotificationManager::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&KestrelLocalNotificationManager::OnApplicationPaused>(_frames->OnApplicationPaused, this);
    Native::cancelAllNotifications();
    onInitialized();
}

bool KestrelLocalNotificationManager::AreLocalNotificationsEnabled() const { return Native::isEnabled(); }

void KestrelLocalNotificationManager::RequestIosNotificationPermissionsConditionally() {
    Native::registerForLocalNotifications();
}

void KestrelLocalNotificationManager::RegisterLocalNotificationCallback(
    const Larkhill::Object* context, NotificationScheduleCallback callback) {
    _registry.push_back({context, std::move(callback)});
}

void KestrelLocalNotificationManager::UnregisterAllLocalNotificationCallbacksByContext(
    const Larkhill::Object* context) {
    std::erase_if(_registry,
                  [context](const Registration& registration) { return registration.Context == context; });
}

void KestrelLocalNotificationManager::SetEnabled(bool isEnabled) {
    Native::setEnabled(isEnabled);
    _tagsCache->StoreLocalNotificationEnabledState(isEnabled);
}

void KestrelLocalNotificationManager::OnApplicationPaused(bool isPaused) {
    if (!isPaused) return Native::cancelAllNotifications();
    if (!_namedValueService->IsEnabled(NamedThrottles::ScheduleLocalNotifications)) return;
    KestrelLocalNotificationScheduler scheduler;
    for (const Registration& registration : std::vector(_registry))  // a callback may change _registry
        registration.Callback(scheduler);
}

}  // namespace Tallow
