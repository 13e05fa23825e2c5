#include "client/foundation/events/Event.h"

#include <algorithm>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/Log.h"

namespace Larkhill {

// The listeners of an event. Each Walk in progress shares the list with the event. To change its listeners
// during a Walk, the event replaces the list by a changed copy.
struct EventBase::List {
    std::vector<Delegate> listeners;
    int owners = 1;
};

namespace {

std::mutex mutex;  // shared by all events, because it is held only for moments

}  // namespace

void EventBase::Drop(List* list) {
    if (list && --list->owners == 0) delete list;
}

std::vector<Delegate>& EventBase::Change() {
    if (!_list || _list->owners > 1) {
        List* copy = _list ? new List{_list->listeners} : new List;
        Drop(_list);
        _list = copy;
    }
    return _list->listeners;
}

void EventBase::Add(const Delegate& listener) {
    std::lock_guard lock(mutex);
    auto& listeners = Change();
    std::erase_if(listeners, [](const Delegate& other) { return !other.owner.Get(); });
    listeners.push_back(listener);
}

void EventBase::Remove(const Delegate& listener) {
    std::lock_guard lock(mutex);
    auto& listeners = Change();
    auto last = std::find(listeners.rbegin(), listeners.rend(), listener);
    if (last != listeners.rend()) listeners.erase(std::next(last).base());
}

void EventBase::Clear() {
    std::lock_guard lock(mutex);
    Drop(std::exchange(_list, nullptr));
}

void EventBase::LogException(const Delegate& listener) {
    Object* owner = listener.owner.Get();
    Engine::Log::CurrentException(owner ? "Listener " + owner->TypeName() : "Listener");
}

EventBase::Walk::Walk(const EventBase& event) {
    std::lock_guard lock(mutex);
    _list = event._list;
    if (_list) ++_list->owners;
}

EventBase::Walk::~Walk() {
    std::lock_guard lock(mutex);
    Drop(_list);
}

const Delegate* EventBase::Walk::Next() {
    while (_list && _next < _list->listeners.size()) {
        const Delegate& listener = _list->listeners[_next++];
        if (listener.owner.Get()) return &listener;
    }
    return nullptr;
}

}  // namespace Larkhill
