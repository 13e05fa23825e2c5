#pragma once

#include "client/meta/units/info/IUnitInfo.h"

class ZombieDetailDefinition;
class ZombiePoolDefinition;

namespace Tallow {

// Gives screens the data of a zombie. All screens share this object, including the level at which the zombie
// was last shown.
class ZombieInfo final : public IUnitInfo {
  public:
    ZombieInfo(const UnitInfoDataDefinitions& data, const ZombieDetailDefinition& detail)
        : IUnitInfo(data), _detail(detail) {}

    int32_t Score() const;
    std::string RoleTypeLocId() const;
    std::string DescriptionLocId() const { return UnitInfoUtils::LocIdOf("UNIT_DESC_", Alias()); }
    std::string GetLocalizedDescription() const;
    std::span<const int32_t> PointOfLossTipIds() const override;

    int32_t CurrentLevel() const override { return _level; }
    UnitStatInfoList UpdateLevelAndCalculateStats(int32_t level);

    // `pool` must be part of the game data.
    void AddPool(const ZombiePoolDefinition& pool) { _pools.push_back(&pool); }
    const ZombiePoolDefinition& FamilyPool() const;  // the first pool, or an empty one
    bool HasAdditionalPools() const { return _pools.size() > 1; }
    std::string GetLocalizedAdditionalPools() const;

    const int32_t UnlockLevel = 0;
    bool IsUnlocked = false, CanBeUnlocked = false, IsNewToPlayer = false;

  private:
    UnitStatInfoList Stats() const;

    const ZombieDetailDefinition& _detail;
    std::vector<const ZombiePoolDefinition*> _pools;
    int32_t _level = 0;
};

using ZombieInfos = std::vector<ZombieInfo*>;

}  // namespace Tallow
