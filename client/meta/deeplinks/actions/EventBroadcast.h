#pragma once

#include <map>

#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"

namespace Tallow {

// A screen that can do something for a deeplink, such as selecting an offer. It must call the callback,
// either at once or later.
class IDeeplinkEventHandler {
  public:
    virtual void HandleDeeplinkEvent(const std::string& eventName, const std::string& eventParam,
                                     Larkhill::Callback<bool> onDeeplinkEventComplete) = 0;
};

// Keeps the handlers of deeplink events. Each event has at most one handler: a screen, which subscribes when
// it opens and unsubscribes when it closes.
class EventBroadcastHandlerRegistry final : public Larkhill::Object {
  public:
    // Replaces the event's earlier handler, if there is one.
    void SubscribeToEvent(IDeeplinkEventHandler& handler, const std::string& eventName);
    // Removes the event's handler. If the handler has not completed the event yet, the event fails.
    void Unsubscribe(const std::string& eventName);
    bool HasEventHandler(const std::string& eventName) const { return _eventHandlers.contains(eventName); }
    void InvokeDeeplinkEvent(const std::string& eventName, const std::string& eventParam,
                             Larkhill::Callback<bool> onEventComplete);

  private:
    // Owns the callback that is passed to the handler. This object is destroyed when the event ends, so a
    // handler that calls back too late does not end the next event.
    struct RunningEvent final : Larkhill::Object {
        std::string Name;
        Larkhill::Callback<bool> OnComplete;
    };

    void HandleDeeplinkEventComplete(bool actionSucceeded);

    std::map<std::string, IDeeplinkEventHandler*> _eventHandlers;
    std::optional<RunningEvent> _running;
};

// Passes an event of a deeplink to its handler.
class EventBroadcastNavigationAction final : public NavigationAction {
    INJECTABLE();

  public:
    explicit EventBroadcastNavigationAction(NavigationActionData item) : _item(std::move(item)) {}

  private:
    void Process() override;
    void OnEventComplete(bool actionSucceeded);

    EventBroadcastHandlerRegistry* _eventHandlerRegistry = nullptr;
    const NavigationActionData _item;
};

}  // namespace Tallow
