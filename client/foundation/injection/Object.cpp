#include "client/foundation/injection/Object.h"

#include <atomic>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/TypeName.h"

namespace Larkhill {

namespace {

struct Slot {
    std::atomic<Object*> object = nullptr;
    std::atomic<uint32_t> life = 0;
};

// Contains a slot for each object that has handles. Slots never move, so that any thread may take or free a
// slot while other threads read the table. Their memory is never freed, because handles may be used until the
// very end of the process.
class SlotTable {
  public:
    SlotTable() { Take(); }  // slot 0 stands for no object

    Slot& operator[](uint32_t slot) {
        return _blocks[slot / kBlockSize].load(std::memory_order_acquire)[slot % kBlockSize];
    }

    uint32_t Take() {
        std::lock_guard lock(_mutex);
        if (!_free.empty()) {
            uint32_t slot = _free.back();
            _free.pop_back();
            return slot;
        }
        if (_count % kBlockSize == 0) _blocks[_count / kBlockSize] = new Slot[kBlockSize];
        return _count++;
    }

    void Free(uint32_t slot) {
        (*this)[slot].object = nullptr;
        ++(*this)[slot].life;
        std::lock_guard lock(_mutex);
        _free.push_back(slot);
    }

  private:
    static constexpr uint32_t kBlockSize = 4096, kBlockCount = 4096;

    std::mutex _mutex;
    std::vector<uint32_t> _free;
    std::atomic<Slot*> _blocks[kBlockCount] = {};
    uint32_t _count = 0;
};

SlotTable& slots = *new SlotTable;

}  // namespace

Object* ObjectHandle::Get() const {
    Slot& slot = slots[_slot];
    Object* object = slot.object;
    return object && slot.life == _life && !object->HasEnded() ? object : nullptr;
}

ObjectHandle HandleSource::Of(const Object* object) {
    if (_slot == 0) {
        _slot = slots.Take();
        slots[_slot].object = const_cast<Object*>(object);
    }
    ObjectHandle handle;
    handle._slot = _slot;
    handle._life = slots[_slot].life;
    return handle;
}

void HandleSource::End() {
    if (_slot != 0) slots.Free(std::exchange(_slot, 0));
}

Object::~Object() = default;

std::string Object::TypeName() const { return Engine::TypeName(typeid(*this)); }

}  // namespace Larkhill
