#pragma once

#include <map>

#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"

namespace Tallow {

// A screen that does something for a link, such as selecting an offer. It answers now or later.
class IDeeplinkEventHandler {
  public:
    virtual void HandleDeeplinkEvent(const std::string& eventName, const std::string& eventParam,
                                     Larkhill::Callback<bool> onDeeplinkEventComplete) = 0;
};

// Knows the one handler of each event, for as long as its screen is open.
class EventBroadcastHandlerRegistry final : public Larkhill::Object {
  public:
    void SubscribeToEvent(IDeeplinkEventHandler& handler,
                          const std::string& eventName);  // in place of another
    void Unsubscribe(const std::string& eventName);       // an event that it has not answered fails
    bool HasEventHandler(const std::string& eventName) const { return _eventHandlers.contains(eventName); }
    void InvokeDeeplinkEvent(const std::string& eventName, const std::string& eventParam,
                             Larkhill::Callback<bool> onEventComplete);

  private:
    // The owner of the handler's callback, so that a late answer is not taken for the next event's.
    struct RunningEvent final : Larkhill::Object {
        std::string Name;
        Larkhill::Callback<bool> OnComplete;
    };

    void HandleDeeplinkEventComplete(bool actionSucceeded);

    std::map<std::string, IDeeplinkEventHandler*> _eventHandlers;
    std::optional<RunningEvent> _running;
};

// Hands an event of a link to its handler.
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
