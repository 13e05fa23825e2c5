#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace Engine {

// Changes the references in a copied tree, so that they point to the copies and no longer to the originals.
class CloneMap {
  public:
    CloneMap() = default;
    CloneMap(const CloneMap&) = delete;
    ~CloneMap() {
        for (const LiveObject* original : _originals)
            Slot(*original).clone = nullptr;
    }

    void Add(const LiveObject& original, LiveObject& copy) {
        _originals.push_back(&original);
        Slot(original).clone = &copy;
    }

    // Returns a reference to the copy of the target. If the target is not in the cloned tree, returns
    // `ref` itself.
    template <class T>
    Ref<T> operator()(const Ref<T>& ref) const {
        T* target = ref.Get();
        if (!target) return nullptr;
        const LiveObject::Slot& slot = LiveObject::_slots[ref._slot];
        if (!slot.clone) return ref;
        // The original and the copy have the same type, so the T lies at the same offset in both.
        auto offset = reinterpret_cast<const char*>(target) - reinterpret_cast<const char*>(slot.object);
        Ref<T> copy;
        copy._slot = slot.clone->_slot;
        copy._generation = slot.clone->_generation;
        copy._target = reinterpret_cast<T*>(reinterpret_cast<char*>(slot.clone) + offset);
        return copy;
    }

  private:
    static LiveObject::Slot& Slot(const LiveObject& object) { return LiveObject::_slots[object._slot]; }

    std::vector<const LiveObject*> _originals;
};

}  // namespace Engine
