#include "client/combat/objects/CombatResourceListBuilder.h"

#include <fmt/format.h>

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/log/TallowLog.h"
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"

namespace Tallow {

namespace {

// Collects the templates of the battle's units or of a single unit, and of all units that these can spawn.
class UnitResourceWalk {
  public:
    UnitResourceWalk(const CombatDefinitionData& definition, IAssetManager& assetManager)
        : _definition(definition), _assetManager(assetManager) {}

    void AddUnitsToLoad() {
        const GameInitState& state = _definition.InitState();
        const GameSimDefinition& game = *_definition.GameDefinition;
        const GlobalCombatParametersDefinition& parameters = game.GlobalParameters();

        AddAll(state.LoadoutData().PlantLoadout());
        AddAll(state.InstantUseLoadoutData().Plants());
        const InstantUsePlantConfig& defense = state.InstantDefensePlant().CurrentInstantUsePlant();
        if (defense.Enabled()) AddUnitResources(defense.UnitId());
        for (int32_t zombieId : _definition.SpawnableZombieIds)
            AddUnitResources(zombieId);
        for (const BossParametersDefinition& boss : game.BossConfig().BossParameters())
            if (_unitIds.contains(boss.BossUnitId())) AddUnitResources(boss.RestrictedAreaObstacleId());
        AddAll(state.BoardState().Units());
        if (game.GameModeConfig().EnableAntiStallingZombie())
            AddUnitResources(parameters.AntiStallingZombieId());
        AddAll(state.PreSpawnData().Units());
        if (parameters.HasDefaultLossAversionUnit()) AddUnitResources(parameters.DefaultLossAversionUnitId());
        for (const CascadeUnitConfig& cascade : game.CascadeUnits()) {
            if (cascade.Id() == state.CascadeMeterData().CascadeUnitId() && cascade.HasUnitToSpawn())
                AddUnitResources(cascade.UnitToSpawn().UnitDefinitionId());
        }
    }

    // Adds the templates of the unit, and of all units that it can spawn. Does nothing if there is no unit
    // with this id, because effects and settings use such ids for "none".
    void AddUnitResources(int32_t unitId) {
        const UnitDefinition* found = _definition.UnitDatabase.FindUnitDefinition(unitId);
        if (!found || _unitIds.contains(unitId)) return;
        const UnitDefinition& unit = *found;
        if (!_assetManager.DoesAssetExist(unit.PrefabName())) {
            TallowLog::Error(LogCategory::Assets,
                             fmt::format("Missing prefab: {0} when loading in to Combat. If {1} is not a "
                                         "blacklisted unit, this is bad",
                                         unit.PrefabName(), unitId));
            return;
        }
        const std::string& alternative = unit.AlternativePrefabName();
        if (!alternative.empty() && _assetManager.DoesAssetExist(alternative)) Resources.insert(alternative);
        Resources.insert(unit.PrefabName());
        _unitIds.insert(unitId);

        for (const AbilityDefinition* ability : _definition.GetUnitAbilities(unitId))
            FollowAbility(*ability);
        for (const UnitAttributeDefinition& attribute : unit.Attributes()) {
            if (attribute.HasObstaclePusher()) AddUnitResources(attribute.ObstaclePusher().ObstacleId());
            if (attribute.HasUnitFormation()) AddUnitResources(attribute.UnitFormation().UnitId());
        }
    }

    ResourceIds Resources;

  private:
    template <class Entries>
    void AddAll(const Entries& entries) {
        for (const auto& entry : entries)
            AddUnitResources(entry.UnitId());
    }

    void FollowAbility(const AbilityDefinition& ability) {
        if (!_abilityIds.insert(ability.Id()).second) return;
        for (const AbilityTimelineGroupDefinition& group : ability.TimelineGroups())
            for (const AbilityTimelineDefinition& timeline : group.Timelines())
                FollowActions(timeline.Actions());
    }

    void FollowActions(const google::protobuf::RepeatedPtrField<AbilityActionDefintion>& actions) {
        for (const AbilityActionDefintion& action : actions) {
            for (const AbilityEffectWrapper& wrapper : action.Effects()) {
                const AbilityEffect& effect = wrapper.Effect();
                AddUnitResources(effect.SpawnUnit().UnitId());
                AddUnitResources(effect.SpawnUnits().UnitId());
                AddUnitResources(effect.SpawnPushedObstacle().ObstacleId());
                FollowActions(effect.DeathSpotTrigger().Actions());
                FollowActions(effect.Explode().Actions());
                FollowActions(effect.ImpactActions().Actions());
                if (const auto* given =
                        _definition.AbilityDatabase.FindAbility(effect.ApplyAbility().AbilityId()))
                    FollowAbility(*given);
            }
        }
    }

    const CombatDefinitionData& _definition;
    IAssetManager& _assetManager;
    std::set<int32_t> _unitIds, _abilityIds;
};

}  // namespace

ResourceIds CombatResourceListBuilder::DetermineResourcesToLoad(const CombatDefinitionData& definitionData,
                                                                IAssetManager& assetManager) {
    UnitResourceWalk walk(definitionData, assetManager);
    walk.AddUnitsToLoad();
    walk.Resources.insert(definitionData.BattleProperties->BoardAssetInfo.PrefabId);
    if (const auto* battle = definitionData.BattleProperties->BattleElementaryDefinition)
        walk.Resources.insert(battle->Sight());
    AddCommonResources(walk.Resources);
    return std::move(walk.Resources);
}

void CombatResourceListBuilder::AddCommonResources(ResourceIds& resourcesToLoad) {
    resourcesToLoad.insert({
        kPresentationConfigId,
        "prefab.sharedCombat.PlantPuppetUi",
        "prefab.sharedCombat.ZombiePuppetUi",
        "prefab.sharedCombat.CombatUiContainer",
        "prefab.sharedCombat.ScorePop",
        "prefab.sharedCombat.ScoreBonusHighlight",
        "prefab.sharedCombat.GridCellView",
        "prefab.sharedCombat.MoveUiView",
        "prefab.CombatCamera",
        "prefab.tappableSun",
        "unit.Plant_SmartMowerTripwire",
        "prefab.OnBoardBoost_berryburst",
        "prefab.OnBoardBoost_firepepper",
        "prefab.OnBoardBoost_chillypepper",
        "prefab.OnBoardBoost_plantfood",
        "vfx.BoostDrop_boostdropberryburst",
        "vfx.BoostDrop_boostdropchillypepper",
        "vfx.BoostDrop_boostdropfirepepper",
        "vfx.BoostDrop_boostdropplantfood",
        "vfx.BoostDrop_boostdroprandom",
    });
}

void CombatResourceListBuilder::AddCheatResources(ResourceIds& resourcesToLoad) {
    resourcesToLoad.insert({
        "prefab.sharedCombat.PuppetDebugUi",
        "prefab.sharedCombatDebug.CombatDebugView",
        "prefab.sharedCombatDebug.DamageNumber",
    });
}

ResourceIds CombatUnitResourceListBuilder::DetermineUnitResourcesToLoadForUnit(
    int32_t unitId, const CombatDefinitionData& combatDef, IAssetManager& assetManager) {
    UnitResourceWalk walk(combatDef, assetManager);
    walk.AddUnitResources(unitId);
    return std::move(walk.Resources);
}

ResourceIds CombatUnitResourceListBuilder::DetermineAdditionalResourcesToLoad(
    const ResourceCollection& loaded) {
    ResourceIds ids;
    for (const auto& [address, handles] : loaded) {
        for (const ResourceHandle& handle : handles) {
            if (const Engine::SceneObject* object = handle.GO())
                for (auto* source : object->GetAllBelow<IPuppetResourceSource>(Engine::Include::Inactive))
                    source->AddResourceIds(ids);
            if (auto source = handle.Resource<IPuppetResourceSource>()) source->AddResourceIds(ids);
        }
    }
    return ids;
}

}  // namespace Tallow
