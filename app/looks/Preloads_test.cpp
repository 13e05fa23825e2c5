#include "app/Player_testing.h"
#include "client/combat/objects/CombatResourceListBuilder.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

ResourceIds NamedBy(const std::string& address) {
    ResourceIds named;
    if (address.starts_with("aural.")) return named;
    const auto asset = Engine::Assets::Load(address);
    if (auto* source = dynamic_cast<const IPuppetResourceSource*>(asset.get())) source->AddResourceIds(named);
    if (auto* prefab = dynamic_cast<const Engine::Template*>(asset.get()))
        for (auto* source : prefab->Root().GetAllBelow<IPuppetResourceSource>(Engine::Include::Inactive))
            source->AddResourceIds(named);
    return named;
}

// Returns `loaded` and all resources that these resources name, directly or through others. Throws if a
// resource other than a sound does not exist.
ResourceIds LoadedWith(ResourceIds loaded) {
    for (std::vector waiting(loaded.begin(), loaded.end()); !waiting.empty();) {
        const ResourceIds named = NamedBy(waiting.back());
        waiting.pop_back();
        for (const std::string& address : named)
            if (loaded.insert(address).second) waiting.push_back(address);
    }
    return loaded;
}

struct Preloads : PlayerTest {};

// Showing an asset that the battle has not loaded throws. Players might meet that only late in a rare level,
// so this test checks all effects and drops.
TEST_F(Preloads, ContainEveryAssetThatUnitsAndDropsCanShow) {
    player.ReachHub();
    const auto& database = Player::Get<GameDataModelProvider>().GameplayDatabase();
    ResourceIds wanted;
    CombatResourceListBuilder::AddCommonResources(wanted);
    const ResourceIds common = LoadedWith(wanted);

    std::map<int32_t, std::string> aliases;
    for (const UnitDefinition& unit : database.UnitDefinitions().Units()) {
        aliases[unit.Id()] = unit.Alias();
        wanted.insert({unit.PrefabName(), unit.AlternativePrefabName()});
    }
    wanted.erase("");
    const ResourceIds all = LoadedWith(wanted);
    for (const std::string& address : Engine::Assets::Addresses()) {
        if (!address.starts_with("vfx.") || address.starts_with("vfx.parts.")) continue;
        EXPECT_TRUE(all.contains(address)) << "no battle loads " << address;
    }

    ASSERT_FALSE(database.WaveDatabase().DropTables().empty());
    for (const UnitDropTableDefinition& table : database.WaveDatabase().DropTables()) {
        EXPECT_THAT(common, testing::Contains("vfx.BoostDrop_" + table.Alias()));
        for (const auto& drop : table.Drops()) {
            if (!drop.HasOnBoardInstantUsePlantBoost()) continue;
            const int32_t boost = drop.OnBoardInstantUsePlantBoost().UnitId();
            EXPECT_THAT(common, testing::Contains("prefab.OnBoardBoost_" + aliases.at(boost)));
            // A dropped boost becomes a plant, and a battle loads that plant only for the default boosts. So
            // only default boosts may be dropped.
            EXPECT_EQ(std::ranges::count(database.GlobalParameters().DefaultInCombatBoosts(), boost), 1)
                << boost;
        }
    }
}

}  // namespace
}  // namespace Tallow
