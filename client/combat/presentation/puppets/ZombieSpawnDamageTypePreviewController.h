#pragma once

#include <vector>

#include "client/combat/presentation/Names.h"

namespace Tallow {

struct GenericVisualConfig;
class UnitPuppet;

// Shows each zombie's damage type for a while when the zombie has come near enough to the house.
class ZombieSpawnDamageTypePreviewController {
  public:
    explicit ZombieSpawnDamageTypePreviewController(const GenericVisualConfig& presentationConfig)
        : _presentationConfig(presentationConfig) {}

    void AddZombie(UnitPuppet& puppet);
    void Remove(InstanceId id);  // does not hide a preview that is already shown
    void Reset() { _zombies.clear(); }
    void Update(float deltaTime);

  private:
    struct ZombieEntry {
        InstanceId Id;
        UnitPuppet* Puppet;
        std::string Alias;
        bool HasPreview = false;
        float PreviewTimer = 0;
    };

    bool Advance(ZombieEntry& zombie, float deltaTime) const;  // false when the preview is over

    const GenericVisualConfig& _presentationConfig;
    std::vector<ZombieEntry> _zombies;
};

}  // namespace Tallow
