#pragma once

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/runtime/KeyedListCollection.h"
#include "sim/database/CombatData.h"

namespace GroveNovaBattleGen {

// Spawn templates by id. The generator picks random templates by index, so their order matters.
using SpawnTemplates =
    TallowSimCoreLib::Game::KeyedListCollection<int32_t, const DynamicWaveSpawnTemplateDefinition*>;

// Finds the spawn templates that a template group selects. The data must outlive this object.
class DynamicSpawnTemplateStaticDataProvider {
  public:
    explicit DynamicSpawnTemplateStaticDataProvider(const TallowSimCoreLib::Game::CombatData& data);

    // Returns all templates that the group with this id selects. Throws if the data has no such group.
    SpawnTemplates GetAllTemplatesInGroup(int32_t groupId) const;

  private:
    template <class Ids>
    SpawnTemplates GetFilteredList(DynamicWaveSpawnTemplateGroupType type, const Ids& templateIds,
                                   const Ids& subgroupIds, const SpawnTemplates& current) const;

    const TallowSimCoreLib::Game::CombatData& _data;
    SpawnTemplates _allTemplates;
};

}  // namespace GroveNovaBattleGen
