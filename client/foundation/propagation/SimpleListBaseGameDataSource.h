/*
 * Keeps items in a list and passes each change on to the base class, which announces it. Update
 * replaces a held item or appends a new one, and the subclass decides through CompareMessage which
 * items count as the same. Override and Clear treat the whole old list as changed.
 */
#pragma once

#include <algorithm>

#include "client/foundation/propagation/BaseDataPropagator.h"

namespace Tallow {

template <class T>
class ISimpleListBaseGameDataSource : public virtual IDataPropagator<T> {
  public:
    virtual const std::vector<T>& DataList() const = 0;
};

template <class T>
class SimpleListBaseGameDataSource : public BaseGameDataSource<T>,
                                     public virtual IDataSource<std::vector<T>, T>,
                                     public virtual ISimpleListBaseGameDataSource<T> {
  public:
    const std::vector<T>& DataList() const final { return _list; }

    // Replaces the list. Announces the old items, and after them the new ones.
    void Override(const std::vector<T>& list) override {
        // Must come before the assignment, or listeners would not hear of items that disappear.
        // {1} replaced by {1, 2} gives 1, 1, 2.
        this->AddUpdatedItemRange(_list);
        _list = list;
        this->AddUpdatedItemRange(_list);
    }

    void Update(const std::vector<T>& list) override {
        for (const T& message : list) {
            // Searches the items added earlier in this loop too, so of two versions in one call
            // the later stays.
            auto held =
                std::ranges::find_if(_list, [&](const T& item) { return CompareMessage(item, message); });
            if (held == _list.end())
                _list.push_back(message);
            else
                *held = message;
            this->AddUpdatedItem(message);
        }
    }
    void ApplyDelta(const std::vector<T>& list) override { Update(list); }

    void Clear() {
        this->AddUpdatedItemRange(_list);
        _list.clear();
    }

  protected:
    // True if `existing` and `message` are versions of the same item.
    virtual bool CompareMessage(const T& existing, const T& message) const = 0;

  private:
    std::vector<T> _list;
};

}  // namespace Tallow
