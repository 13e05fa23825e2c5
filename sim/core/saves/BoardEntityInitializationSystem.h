#pragma once

#include <unordered_set>

#include "sim/core/runtime/SimSystem.h"

class AbilityBoardInstance;
class ProjectileBoardInstance;
class UnitBoardInstance;

namespace TallowSimCoreLib::Systems {

// Restores the units of a saved battle, with their abilities and projectiles. SavedBoardCheck has already
// made sure that these objects fit together.
class BoardEntityInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;

  private:
    void RestoreUnit(const UnitBoardInstance& saved, bool isNewStage);
    void RestoreAbility(const AbilityBoardInstance& saved);
    void RestoreProjectile(const ProjectileBoardInstance& saved);

    std::unordered_set<int32_t> _unitsLeftOut;
};

}  // namespace TallowSimCoreLib::Systems
