#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

class PurchaseCompletedNotification;

namespace Tallow {

// A notification that comes with a response, in addition to the player's state.
struct IServerNotificationData {
    virtual ~IServerNotificationData() = default;
};

struct PurchaseCompletedServerNotification final : IServerNotificationData {
    std::shared_ptr<const PurchaseCompletedNotification> Notification;
};

// The tutorial flags that the server expects at a checkpoint, by key.
struct CheckpointTutorialFlagExpectationNotificationData final : IServerNotificationData {
    std::map<std::string, bool> Expectations;
};
struct CheckpointTutorialCounterExpectationNotificationData final : IServerNotificationData {
    std::map<std::string, int32_t> Expectations;
};

// The notifications that came with one response of the server, in their order. Copies share the
// notifications.
class IServerNotificationsData {
  public:
    template <class T>
    std::vector<const T*> FindAllNotifications() const {
        std::vector<const T*> found;
        for (const auto& item : _items)
            if (const T* match = dynamic_cast<const T*>(item.get())) found.push_back(match);
        return found;
    }

    template <class T>
    const T* FindNotification() const {
        const std::vector<const T*> all = FindAllNotifications<T>();
        return all.empty() ? nullptr : all.front();
    }

  protected:
    std::vector<std::shared_ptr<IServerNotificationData>> _items;
};

// Collects the notifications of one response of the server. The GameApiResponseParser adds them one by one.
class ServerNotificationsData final : public IServerNotificationsData {
  public:
    template <class T>
    T& Add() {
        return static_cast<T&>(*_items.emplace_back(std::make_shared<T>()));
    }

    template <class T>
    T& FindOrAdd() {
        for (const auto& item : _items)
            if (T* match = dynamic_cast<T*>(item.get())) return *match;
        return Add<T>();
    }
};

}  // namespace Tallow
