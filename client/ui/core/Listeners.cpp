#include "client/ui/core/Listeners.h"

#include <bit>

#include "client/foundation/containers/WorryFreeList.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

using Larkhill::Delegate;

// The listeners of one event. If a listener destroys the event, the list stays in memory until the loop over
// it has ended.
struct ListenersBase::List {
    Bluefinch::Collections::WorryFreeList<Delegate> listeners;
    int walks = 0;
    bool isOrphan = false;
};

ListenersBase::~ListenersBase() {
    if (!_list) return;
    _list->listeners.Clear();
    _list->isOrphan = true;
    if (_list->walks == 0) delete _list;
}

void ListenersBase::Add(const Delegate& listener) {
    if (!_list) _list = new List;
    auto& listeners = _list->listeners;
    // Whenever the list has doubled, listeners that were destroyed without unsubscribing are removed.
    if (std::has_single_bit(static_cast<unsigned>(listeners.Count())))
        for (int index = listeners.Count() - 1; index >= 0; --index)
            if (!listeners[index].owner.Get()) listeners.RemoveAt(index);
    listeners.Add(listener);
}

void ListenersBase::Remove(const Delegate& listener) {
    if (_list) _list->listeners.RemoveBySwapBack(listener);
}

void ListenersBase::RemoveKeepingOrder(const Delegate& listener) {
    if (_list) _list->listeners.Remove(listener);
}

bool ListenersBase::Contains(const Delegate& listener) const {
    return _list && _list->listeners.Contains(listener);
}

bool ListenersBase::IsEmpty() const { return !_list || _list->listeners.Count() == 0; }

void ListenersBase::Walk(void (*call)(void*, const Delegate&), void* context, bool isGuarded) const {
    if (!_list) return;
    struct Walking {
        List* list;
        ~Walking() {
            if (--list->walks == 0 && list->isOrphan) delete list;
        }
    } walking{_list};

    auto tell = [&](Delegate listener) {
        if (!listener.owner.Get()) return;
        if (!isGuarded) return call(context, listener);
        try {
            call(context, listener);
        } catch (...) {
            TallowLog::Exception(LogCategory::Ui, std::current_exception(), listener.owner.Get());
        }
    };

    auto& listeners = _list->listeners;
    if (++_list->walks == 1) {
        int index;
        for (listeners.StartIteration(); listeners.NextIteration(index);)
            tell(listeners[index]);
        return;
    }
    // A listener has raised the event again. The list allows only one iteration at a time, so the inner
    // iteration uses a copy.
    for (const Delegate& listener : std::vector<Delegate>(listeners.begin(), listeners.end()))
        if (listeners.Contains(listener)) tell(listener);
}

}  // namespace Tallow
