#include "sim/core/messaging/MessagingSystem.h"

#include <algorithm>

namespace TallowSimCoreLib::Messaging {

void IMessageListener::Add(EventRange events, const Handler& handler) {
    for (int event = events.First; event < events.End; ++event) {
        auto handlers = std::make_shared<std::vector<Handler>>();
        if (_handlers[event] != nullptr) *handlers = *_handlers[event];
        std::erase_if(*handlers, [](const Handler& old) { return old.OwnerLife.expired(); });
        handlers->push_back(handler);
        _handlers[event] = std::move(handlers);
    }
}

void IMessageListener::Remove(EventRange events, const Handler& handler) {
    for (int event = events.First; event < events.End; ++event) {
        if (_handlers[event] == nullptr) continue;
        auto handlers = std::make_shared<std::vector<Handler>>(*_handlers[event]);
        const auto last = std::find_if(handlers->rbegin(), handlers->rend(), [&](const Handler& other) {
            return other.Owner == handler.Owner && other.Call == handler.Call;
        });
        if (last == handlers->rend()) continue;
        handlers->erase(std::prev(last.base()));
        _handlers[event] = handlers->empty() ? nullptr : std::move(handlers);
    }
}

void MessagingSystem::CallHandlers(int event, const void* argument) {
    const auto handlers = _handlers[event];
    for (const Handler& handler : *handlers)
        if (!handler.OwnerLife.expired()) handler.Call(handler.Owner, event, argument);
}

}  // namespace TallowSimCoreLib::Messaging
