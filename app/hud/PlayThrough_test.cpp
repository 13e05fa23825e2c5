#include "app/hud/Hud_testing.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/progression/TrackController.h"

namespace Tallow {

namespace {

using PlayThrough = HudTest;

TEST_F(PlayThrough, ALevelIsWonWithEveryControlOfTheHud) {
    constexpr int32_t kEarlyBud = 123;
    constexpr GridCell kFirstShooter{2, 1}, kSpare{0, 0};
    const auto plantFood = [] {
        return Context().GuiData->PlantFoodGuiData.CalculatePlantFoodUsesAvailable();
    };
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(3);
    const int64_t coins =
        Inventory().Coins() + Player::Get<ICoinConfigDefinitionProvider>().BaseEarnedForBattleWin();
    SetBoosts(kEarlyBud, 1);
    SetBoosts(kFirstBoost, 0);
    player.Tap("openPreview");
    player.Tap("boost");
    player.Tap("play");
    WaitUntilRunning();
    player.WaitUntilGone("countdown");
    EXPECT_EQ(Inventory().BoostsOnHand(kEarlyBud), 0);
    ASSERT_EQ(plantFood(), 3);

    for (Engine::Vector2 eater :
         {PointOf(kFirstShooter), PointOfPacket(0), Engine::Hand::PointOf("sunMeter")})
        player.Drag("plantFood", eater - Engine::Hand::PointOf("plantFood"));
    EXPECT_EQ(plantFood(), 0);

    player.WaitUntil("the wall", [] { return Model().IsSeedPacketPlantable(2); });
    Drag(PointOfPacket(2), kSpare);
    EXPECT_EQ(PlantOn(kSpare), kWall);
    player.Tap("shovel");
    TapCell(kSpare);
    player.WaitUntil("the empty cell", [&] { return PlantOn(kSpare) == UnitId::Invalid; });

    Play(20);
    const int32_t charges = Context().GuiData->InstantUseGuiData.GetCharges(kFirstBoost);
    player.Tap("boost0/use");
    TapCell({2, 7});
    EXPECT_EQ(Context().GuiData->InstantUseGuiData.GetCharges(kFirstBoost), charges - 1);
    for (const char* button : {"pause", "resume", "turbo"})
        player.Tap(button);
    EXPECT_GT(Scene().Speed(), 1);
    PlayToTheEnd();

    player.Tap("collect");
    player.WaitForScreen("landing");
    player.Quit();
    player.ReachHub();
    EXPECT_EQ(Inventory().Coins(), coins);
    EXPECT_EQ(Player::Get<TrackController>().GetCurrentLevelNumber(), 4);
}

}  // namespace

}  // namespace Tallow
