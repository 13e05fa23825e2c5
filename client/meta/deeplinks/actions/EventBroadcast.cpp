/*
 * Passes deeplink events to the screens that have subscribed to them, and reports the result back
 * to the action. One event runs at a time, held in _running until its handler calls back or
 * unsubscribes.
 */
#include "client/meta/deeplinks/actions/EventBroadcast.h"

namespace Tallow {

void EventBroadcastHandlerRegistry::SubscribeToEvent(IDeeplinkEventHandler& handler,
                                                     const std::string& eventName) {
    // Only the address is kept, so a handler must unsubscribe before it is destroyed.
    _eventHandlers[eventName] = &handler;
}

void EventBroadcastHandlerRegistry::Unsubscribe(const std::string& eventName) {
    _eventHandlers.erase(eventName);
    // The handler is erased first, so a callback that starts the same event again no longer finds
    // it.
    if (_running && _running->Name == eventName) HandleDeeplinkEventComplete(false);
}

void EventBroadcastHandlerRegistry::InvokeDeeplinkEvent(const std::string& eventName,
                                                        const std::string& eventParam,
                                                        Larkhill::Callback<bool> onEventComplete) {
    const auto handler = _eventHandlers.find(eventName);
    if (handler == _eventHandlers.end()) return onEventComplete(false);
    _running.emplace();
    // The name and callback must be set before the handler is called, because it may complete the
    // event during that call.
    _running->Name = eventName;
    _running->OnComplete = std::move(onEventComplete);
    handler->second->HandleDeeplinkEvent(eventName, eventParam, {&*_running, [this](bool succeeded) {
                                                                     HandleDeeplinkEventComplete(succeeded);
                                                                 }});
}

void EventBroadcastHandlerRegistry::HandleDeeplinkEventComplete(bool actionSucceeded) {
    // The callback is moved out and _running is reset before the call, because the callback may
    // start the next event. A reset afterwards would destroy that new event.
    Larkhill::Callback<bool> onComplete = std::move(_running->OnComplete);
    _running.reset();
    onComplete(actionSucceeded);
}

INJECT_FIELDS(EventBroadcastNavigationAction, NavigationAction, _eventHandlerRegistry)

void EventBroadcastNavigationAction::Process() {
    if (!_eventHandlerRegistry->HasEventHandler(_item.Id))
        return OnActionCompleted(false, "Could not find event handler for event " + _item.Id);
    _eventHandlerRegistry->InvokeDeeplinkEvent(_item.Id, _item.Param,
                                               {this, &EventBroadcastNavigationAction::OnEventComplete});
}

void EventBroadcastNavigationAction::OnEventComplete(bool actionSucceeded) {
    OnActionCompleted(actionSucceeded,
                      "Event broadcast " + _item.Id + (actionSucceeded ? " complete" : " failed"));
}

}  // namespace Tallow
