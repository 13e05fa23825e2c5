/*
 * Reduces a battle's state to one 64-bit number, so that two states can be compared cheaply.
 * HashState feeds the random generator's seed and call count into Hash, then each entity's
 * creation index and components. The result depends on the order in which the values are added.
 */
#include "sim/core/saves/StateHash.h"

#include <string_view>

#include "sim/core/runtime/MtRandom.h"
#include "sim/database/Serialization.h"

namespace TallowSimCoreLib::Game {

namespace {

// Calculates an FNV-1a hash.
class Hash {
  public:
    // The cast matters where char is signed: a byte of 0x80 or more would otherwise be
    // sign-extended and flip the upper bits too.
    void Add(std::string_view bytes) {
        for (const char byte : bytes) {
            _value ^= static_cast<unsigned char>(byte);
            _value *= 1099511628211u;
        }
    }
    // Adds the lowest byte first by shifting, so the result does not depend on the byte order of
    // the machine.
    void Add(uint64_t number) {
        for (int shift = 0; shift < 64; shift += 8) {
            const char byte = static_cast<char>(number >> shift);
            Add({&byte, 1});
        }
    }
    uint64_t Value() const { return _value; }

  private:
    // Must not be 0, because leading zero bytes would then leave the hash unchanged.
    uint64_t _value = 14695981039346656037u;
};

}  // namespace

uint64_t HashState(GameContext& context) {
    Hash hash;
    hash.Add(context.Rng.Seed());
    hash.Add(context.Rng.CallCount());
    for (const GameEntity* entity : context.GetEntities()) {
        hash.Add(static_cast<uint64_t>(entity->CreationIndex()));
        entity->Components().ForEach([&](int index) {
            const ComponentInfo& component = GameComponentsLookup::Get(index);
            hash.Add(static_cast<uint64_t>(component.SaveId));
            // A mark has no data to serialize, so its SaveId alone records that the entity has it.
            if (!component.Role.IsMark) hash.Add(Serialize(entity->GetAt(index)));
        });
    }
    return hash.Value();
}

}  // namespace TallowSimCoreLib::Game
