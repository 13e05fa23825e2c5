#pragma once

#include <cstdint>

namespace Engine {

// What a Ref may name: a scene object or a component. It has a slot in a table for as long as it lives, and
// the slot's generation tells it from those that had the slot before.
class LiveObject {
  public:
    LiveObject(const LiveObject&) = delete;
    LiveObject& operator=(const LiveObject&) = delete;
    virtual ~LiveObject();

    // Above 0, and unique among those that live.
    int32_t Id() const { return static_cast<int32_t>(_slot); }

  protected:
    LiveObject();

    // From now on every Ref to it reads as none. The memory goes later, when no hook runs any more.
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
    uint32_t _generation = 0;  // 0 once its life has ended; no slot has that
};

}  // namespace Engine
