#pragma once

#include <cstdint>

namespace Engine {

// The base of everything that a Ref can point to: scene objects and components. A LiveObject has a slot in a
// table for as long as it lives. The slot's generation tells it from the objects that had the slot before.
class LiveObject {
  public:
    LiveObject(const LiveObject&) = delete;
    LiveObject& operator=(const LiveObject&) = delete;
    virtual ~LiveObject();

    // Returns an id above 0 that is unique among the live objects.
    int32_t Id() const { return static_cast<int32_t>(_slot); }

  protected:
    LiveObject();

    // Makes every Ref to this object null. The memory is freed later, when no hook runs any more.
    void EndLife();

  private:
    template <class T>
    friend class Ref;
    friend class CloneMap;

    struct Slot {
        uint32_t generation = 0;
        uint32_t nextFree = 0;
        LiveObject* object = nullptr;
        LiveObject* clone = nullptr;  // only while a tree is being cloned
    };
    static inline Slot* _slots = nullptr;

    uint32_t _slot = 0;
    uint32_t _generation = 0;  // 0 once its life has ended; no live object has generation 0
};

}  // namespace Engine
