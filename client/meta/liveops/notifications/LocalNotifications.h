#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/foundation/events/Action.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

class IFrameEventNotifierSystem;
class INamedValueService;
class KestrelTagsCache;

class ILocalNotificationScheduler {
  public:
    // Returns the notification's id, which is a new one if `id` is empty.
    virtual std::string ScheduleLocalNotification(const std::string& title, const std::string& message,
                                                  DateTime date, std::optional<std::string> id = {}) = 0;
    virtual void CancelNotification(const std::string& id) = 0;
};

// A scheduler that schedules nothing. The debug menu uses it to try out the callbacks that schedule
// notifications.
class EditorLocalNotificationScheduler final : public ILocalNotificationScheduler {
  public:
    std::string ScheduleLocalNotification(const std::string& title, const std::string& message, DateTime date,
                                          std::optional<std::string> id = {}) override;
    void CancelNotification(const std::string&) override {}
};

using NotificationScheduleCallback = Larkhill::Action<ILocalNotificationScheduler&>;

// Schedules notifications, but only while the game is in the background. When the game enters the background,
// every registered callback is called to schedule its notifications, unless the switch
// "ScheduleLocalNotifications" is off. When the game returns to the foreground, all notifications are
// cancelled.
class ILocalNotificationManager {
  public:
    struct Registration {
        const Larkhill::Object* Context;  // identifies the registration, for its removal and in logs
        NotificationScheduleCallback Callback;
    };

    virtual const std::vector<Registration>& NotificationRegistry() const = 0;
    virtual void EnableLocalNotifications() = 0;
    virtual void DisableLocalNotifications() = 0;
    virtual bool AreLocalNotificationsEnabled() const = 0;
    void RequestIosNotificationPermissions() {}  // not needed on this platform
    virtual void RegisterLocalNotificationCallback(const Larkhill::Object* context,
                                                   NotificationScheduleCallback callback) = 0;
    virtual void UnregisterAllLocalNotificationCallbacksByContext(const Larkhill::Object* context) = 0;
};

class KestrelLocalNotificationManager final : public Larkhill::Object,
                                              public ILocalNotificationManager,
                                              public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    const std::vector<Registration>& NotificationRegistry() const override { return _registry; }
    void EnableLocalNotifications() override { SetEnabled(true); }
    void DisableLocalNotifications() override { SetEnabled(false); }
    bool AreLocalNotificationsEnabled() const override;
    void RequestIosNotificationPermissionsConditionally();
    void RegisterLocalNotificationCallback(const Larkhill::Object* context,
                                           NotificationScheduleCallback callback) override;
    void UnregisterAllLocalNotificationCallbacksByContext(const Larkhill::Object* context) override;

  private:
    void SetEnabled(bool isEnabled);
    void OnApplicationPaused(bool isPaused);

    IFrameEventNotifierSystem* _frames = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    KestrelTagsCache* _tagsCache = nullptr;

    std::vector<Registration> _registry;
};

}  // namespace Tallow
