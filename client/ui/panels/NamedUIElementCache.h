#pragma once

#include <algorithm>
#include <climits>
#include <deque>

#include "client/ui/core/Listeners.h"
#include "engine/core/Ref.h"

namespace Tallow {

// Keeps a limited number of components that have a GetStringId. If there are too many, the oldest one
// expires.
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
    // Adds the entry, unless the cache has an entry with the same id.
    void AddEntry(T& entry) {
        if (TryGetEntry(entry.GetStringId())) return;
        _entries.emplace_back(entry);
        ExpireDownTo(_maxCacheSize);
    }
    // Removes the entry without raising EntryExpired.
    void RemoveEntry(std::string_view id) { std::erase(_entries, TryGetEntry(id)); }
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
