#include "engine/core/LiveObject.h"

#include <vector>

namespace Engine {

namespace {

uint32_t firstFree = 0;

}  // namespace

LiveObject::LiveObject() {
    if (firstFree == 0) {
        // The table is never freed, so that a Ref in a static variable can still be read while the
        // program ends.
        static auto& table = *new std::vector<Slot>(1);
        firstFree = static_cast<uint32_t>(table.size());
        table.emplace_back();
        _slots = table.data();
    }
    _slot = firstFree;
    Slot& slot = _slots[_slot];
    firstFree = slot.nextFree;
    slot.nextFree = 0;
    slot.object = this;
    _generation = ++slot.generation;
}

LiveObject::~LiveObject() { EndLife(); }

void LiveObject::EndLife() {
    if (_generation == 0) return;
    Slot& slot = _slots[_slot];
    slot.object = nullptr;
    ++slot.generation;
    slot.nextFree = firstFree;
    firstFree = _slot;
    _slot = 0;
    _generation = 0;
}

}  // namespace Engine
