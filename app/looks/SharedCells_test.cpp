#include "app/Player_testing.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"
#include "engine/render/Drawable.h"

namespace Tallow {
namespace {

struct SharedCells : PlayerTest {};

// Some units, such as boosts, can share a cell with a plant. If the plant covered them, a boost would burst
// unseen.
TEST_F(SharedCells, ShowTheSecondUnitInFrontOfThePlant) {
    player.ReachHub();
    int guests = 0;
    for (const UnitDefinition& unit :
         Player::Get<GameDataModelProvider>().GameplayDatabase().UnitDefinitions().Units()) {
        if (!unit.UnitProperties().Plant().DoesNotOccupyEntireCell()) continue;
        const auto prefab = Engine::Assets::Load<Engine::Template>(unit.PrefabName());
        const auto* figure = prefab->Root().GetBelow<Engine::DepthGroup>(Engine::Include::Inactive);
        ASSERT_TRUE(figure) << unit.Alias();
        EXPECT_LT(figure->Object().LocalPosition().z, 0) << unit.Alias();
        ++guests;
    }
    EXPECT_GT(guests, 3);
}

}  // namespace
}  // namespace Tallow
