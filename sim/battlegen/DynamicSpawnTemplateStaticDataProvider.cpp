/*
 * Resolves a template group into an ordered list of spawn templates. GetAllTemplatesInGroup
 * applies the group's own list to the index of all templates, then applies the optional filter to
 * that result; GetFilteredList does both steps. For subgroups the two methods call each other, so
 * the recursion ends only if no group contains itself, directly or through others.
 */
#include "sim/battlegen/DynamicSpawnTemplateStaticDataProvider.h"

#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace GroveNovaBattleGen {

DynamicSpawnTemplateStaticDataProvider::DynamicSpawnTemplateStaticDataProvider(
    const TallowSimCoreLib::Game::CombatData& data)
    : _data(data) {
    // The index holds pointers into data, which must outlive this object and the lists it returns.
    for (const auto& spawnTemplate : data.Database().WaveDatabase().DynamicWaveSpawnTemplates())
        _allTemplates.Set(spawnTemplate.Id(), &spawnTemplate);
}

SpawnTemplates DynamicSpawnTemplateStaticDataProvider::GetAllTemplatesInGroup(int32_t groupId) const {
    const DynamicWaveSpawnTemplateGroupDefinition& group =
        _data.Tables().DynamicWaveSpawnTemplateGroups.Get(groupId);
    SpawnTemplates selected =
        GetFilteredList(group.Type(), group.TemplateIds(), group.SubgroupIds(), _allTemplates);
    if (!group.HasFilter()) return selected;
    return GetFilteredList(group.FilterType(), group.FilterTemplateIds(), group.FilterSubgroupIds(),
                           selected);
}

template <class Ids>
SpawnTemplates DynamicSpawnTemplateStaticDataProvider::GetFilteredList(DynamicWaveSpawnTemplateGroupType type,
                                                                       const Ids& templateIds,
                                                                       const Ids& subgroupIds,
                                                                       const SpawnTemplates& current) const {
    SpawnTemplates named;
    // Subgroups are added first, which puts their templates ahead of the group's own ids in an
    // allow list.
    for (int32_t subgroupId : subgroupIds) {
        const SpawnTemplates subgroup = GetAllTemplatesInGroup(subgroupId);
        for (const auto* spawnTemplate : subgroup.ReadOnlyList())
            named.Add(spawnTemplate->Id(), spawnTemplate);
    }
    // Ids without a template are skipped.
    for (int32_t id : templateIds)
        if (const auto* found = _allTemplates.Find(id)) named.Add(id, *found);

    SpawnTemplates result;
    switch (type) {
        case DYNAMIC_WAVE_SPAWN_TEMPLATE_GROUP_TYPE_ALLOW_LIST:
            // Follows the order of the named ids, while the deny list below keeps the order of
            // current: allowing [3, 1] out of 1, 2, 3 gives 3, 1.
            for (const auto* spawnTemplate : named.ReadOnlyList())
                if (current.Find(spawnTemplate->Id())) result.Add(spawnTemplate->Id(), spawnTemplate);
            break;
        case DYNAMIC_WAVE_SPAWN_TEMPLATE_GROUP_TYPE_DENY_LIST:
            for (const auto* spawnTemplate : current.ReadOnlyList())
                if (!named.Find(spawnTemplate->Id())) result.Add(spawnTemplate->Id(), spawnTemplate);
            break;
        // An unknown type selects nothing.
        default:
            break;
    }
    return result;
}

}  // namespace GroveNovaBattleGen
