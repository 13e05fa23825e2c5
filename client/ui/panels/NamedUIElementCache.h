#pragma once

#include <algorithm>
#include <climits>
#include <deque>

#include "client/ui/core/Listeners.h"
#include "engine/core/Ref.h"

namespace Tallow {

// Keeps up to a number of components that have a GetStringId; the oldest makes room.
template <class T>
class NamedUIElementCache {
  public:
    Listeners<T&> EntryExpired;

    void SetMaxCacheSize(int size) { _maxCacheSize = std::max(size, 0); }

    T* TryGetEntry(std::string_view id) const {
        auto found =
            std::ranges::find_if(_entries, [&](T* entry) { return entry && entry->GetStringId() == id; });
        return found == _entries.end() ? nullptr : found->Get();
    }
    // One whose id is there already is ignored.
    void AddEntry(T& entry) {
        if (TryGetEntry(entry.GetStringId())) return;
        _entries.emplace_back(entry);
        ExpireDownTo(_maxCacheSize);
    }
    void RemoveEntry(std::string_view id) { std::erase(_entries, TryGetEntry(id)); }  // without the event
    void PurgeCache() { ExpireDownTo(0); }

  private:
    void ExpireDownTo(int size) {
        while (std::ssize(_entries) > size) {
            T* oldest = _entries.front();
            _entries.pop_front();
            if (oldest) EntryExpired(*oldest);
        }
    }

    std::deque<Engine::Ref<T>> _entries;
    int _maxCacheSize = INT_MAX;
};

}  // namespace Tallow
