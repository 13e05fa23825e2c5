#include "app/boot/Boot_testing.h"
#include "client/boot/compliance/PlayerBanManager.h"
#include "client/network/account/BootPlayerStateApi.h"
#include "server/PlayerFile.pb.h"
#include "server/PlayerStore.h"

namespace Tallow {
namespace {

using testing::HasSubstr;

struct Bans : BootTest {
    void ChangePlayerFile(const std::function<void(GameServer::PlayerFile&, int64_t now)>& change) {
        player.Server().Change([&, id = PlayerId()](GameServer::World& world) {
            GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, id);
            change(file, world.Now());
            GameServer::PlayerStore::Save(world.dataFolder, id, file);
        });
    }
};

TEST_F(Bans, ASuspensionCountsDownAndThenLetsThePlayerIn) {
    player.ReachHub();
    ChangePlayerFile([](auto& file, int64_t now) { file.MutableBan()->SetUntil(now + 90); });
    player.SoftReboot();
    EXPECT_EQ(player.Read("heading"), "Suspended");
    EXPECT_THAT(player.Read("playerId"), HasSubstr(PlayerId()));
    const std::string timeLeft = player.Read("timeLeft");
    player.SavePicture("boot-suspended");
    player.Skip(80);
    EXPECT_NE(player.Read("timeLeft"), timeLeft);
    player.WaitForScreen("home", 15);
    EXPECT_EQ(player.CountInLog("Soft reboot reason: PlayerBanned"), 1);
}

TEST_F(Bans, WarningsArriveWithThePlayersStateAndABanStays) {
    player.UseOlderBoot();
    player.ReachHub();
    ChangePlayerFile([](auto& file, int64_t) {
        file.MutableState()->MutableTosGameState()->MutableWarnings()->Add(GuildName);
    });
    auto& bans = player.Get<PlayerBanManager>();
    bool hasState = false;
    player.Get<BootPlayerStateInitializer>().Initialize([&] { hasState = true; });
    player.WaitUntil("the player's state", [&] { return hasState; });
    EXPECT_TRUE(bans.IsPlayerWarnedFor(GuildName));
    EXPECT_FALSE(bans.IsPlayerWarnedFor(UserName));

    ChangePlayerFile([](auto& file, int64_t) { file.MutableBan(); });
    player.Get<BootPlayerStateApi>().RequestPlayerState();
    EXPECT_EQ(player.Read("heading"), "Banned");
    player.SavePicture("boot-banned");
    player.PressBack();
    player.Wait(2);
    EXPECT_TRUE(player.Sees("heading"));
    EXPECT_FALSE(player.Sees("timeLeft"));
}

}  // namespace
}  // namespace Tallow
