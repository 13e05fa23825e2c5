#pragma once

#include <cstdint>

namespace Engine {

// The base of everything that a Ref can point to: scene objects and components. A LiveObject has a slot in a
// table for as long as it lives. Later objects can get the same slot, but each of them has another
// generation number.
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
        LiveObject* clone = nullptr;  // this object's copy while its tree is being cloned, otherwise null
    };
    static inline Slot* _slots = nullptr;

    uint32_t _slot = 0;
    uint32_t _generation = 0;  // 0 once EndLife was called; no live object has generation 0
};

}  // namespace Engine
