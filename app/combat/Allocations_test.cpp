// Allocations_testing.h replaces the allocator, but the address sanitizer needs its own.
#ifndef __SANITIZE_ADDRESS__

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/input/CombatInputRootState.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatStateController.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/core/Allocations_testing.h"

namespace Tallow {

TEST_F(PlayedBattleTest, AFullBoardTicksWithoutAllocating) {
    EnterPractice();
    Scene().EnterUnlimitedResourcesMode();
    for (int32_t cell = 0; cell < 45; ++cell)
        Scene().CoreSim().PlacePlant(kWall, {cell % 5, cell / 5});
    for (int32_t zombie = 0; zombie < 60; ++zombie)
        SpawnZombie(kWalker, {zombie % 5, 8});
    player.Wait(1.5);
    ASSERT_EQ(Context().Puppets->GetAllUnits().size(), 105u);

    ASSERT_GT(std::exchange(Engine::allocations, 0), 0);
    for (int frame = 0; frame < 10; ++frame) {
        Player::Get<CombatStateController>().Input()->Update(Player::kFrameTime);
        Scene().CoreSim().Update(Player::kFrameTime, 1);
    }
    EXPECT_EQ(Engine::allocations, 0);
}

TEST_F(PlayedBattleTest, AskingTheTutorialsListsAllocatesNothing) {
    EnterPractice();
    auto& lists = Player::Get<IUiAllowDenyListSystem>();
    lists.AddTutorialIdToAllowList("SEED_PACKET_BURRBOW");
    lists.AddTutorialIdToAllowList("COMBAT_BOARD_3_2");
    lists.AddTutorialIdToDenyList("SEED_PACKET_1", "");
    const Engine::SceneObject& shooter = Engine::Hand::Find("packet0/card");
    const Engine::SceneObject& wall = Engine::Hand::Find("packet1/card");

    Engine::allocations = 0;
    const bool answers[] = {lists.IsObjectAllowed(shooter), lists.IsObjectAllowed(wall),
                            lists.IsGridCellAllowed(3, 2), lists.IsGridCellAllowed(2, 3)};
    EXPECT_EQ(Engine::allocations, 0);
    EXPECT_THAT(answers, testing::ElementsAre(true, false, true, false));
}

}  // namespace Tallow

#endif
