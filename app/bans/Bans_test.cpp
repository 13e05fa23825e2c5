#include "app/boot/Boot_testing.h"
#include "client/boot/compliance/PlayerBanManager.h"
#include "client/boot/compliance/PlayerBannedPopUp.h"
#include "client/boot/compliance/ShowPlayerWarnPopupMoment.h"
#include "client/foundation/injection/New.h"
#include "client/network/account/BootPlayerStateApi.h"
#include "engine/core/Scene.h"
#include "engine/platform/Links.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "shared/dto/BannedPlayer.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tos/TosGameState.proto.h"
#include "shared/dto/TosPetition.proto.h"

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
    const BannedPlayer* ban = player.Get<PlayerBanManager>().CurrentBannedPlayer();
    ASSERT_TRUE(ban);
    EXPECT_NE(ban->BannedUntil(), "");
    player.SavePicture("boot-suspended");
    player.Skip(80);
    EXPECT_NE(player.Read("timeLeft"), timeLeft);
    player.WaitForScreen("home", 15);
    EXPECT_EQ(player.CountInLog("Soft reboot reason: PlayerBanned"), 1);
}

TEST_F(Bans, WarningsArriveWithThePlayersStateAndABanStays) {
    player.UseFullBoot();
    player.ReachHub();
    ChangePlayerFile([](auto& file, int64_t) {
        file.MutableState()->MutableTosGameState()->MutableWarnings()->Add(GuildName);
        file.MutableState()->MutableTosGameState()->MutableWarnings()->Add(UserName);
    });
    auto& bans = player.Get<PlayerBanManager>();
    bool hasState = false;
    player.Get<BootPlayerStateInitializer>().Initialize([&] { hasState = true; });
    player.WaitUntil("the player's state", [&] { return hasState; });
    EXPECT_TRUE(bans.IsPlayerWarnedFor(GuildName));
    EXPECT_FALSE(bans.IsPlayerWarnedFor(CheatingGeneral));

    auto moment = Larkhill::New<ShowPlayerWarnPopupMoment>();
    bool hasEnded = false;
    ASSERT_TRUE(moment->ShouldTrigger({}));
    moment->ExecuteFromQueue({}, [&](bool) { hasEnded = true; });
    EXPECT_EQ(player.Read("reason"), "Inappropriate name");
    player.SavePicture("boot-warning");
    Engine::Links::TakeRecorded();
    player.Tap("rules");
    player.Rest();
    EXPECT_EQ(Engine::Links::TakeRecorded().size(), 1u);
    EXPECT_FALSE(player.IsOn("warning"));
    EXPECT_TRUE(hasEnded);
    EXPECT_FALSE(moment->ShouldTrigger({}));
    const auto cleared = player.Server().Requests("registration/v1/removeWarning");
    ASSERT_EQ(cleared.size(), 1u);
    EXPECT_EQ(cleared[0].query.at("gameContentType"), "GuildName");

    bans.ParseTosWarningsResponse({});
    EXPECT_FALSE(bans.IsPlayerWarnedFor(UserName));

    ChangePlayerFile([](auto& file, int64_t) { file.MutableBan(); });
    player.Get<BootPlayerStateApi>().RequestPlayerState();
    EXPECT_EQ(player.Read("heading"), "Banned");
    player.SavePicture("boot-banned");
    player.PressBack();
    player.Wait(2);
    EXPECT_TRUE(player.Sees("heading"));
    EXPECT_FALSE(player.Sees("timeLeft"));
    EXPECT_FALSE(player.Sees("continue"));
    EXPECT_EQ(player.Read("support"), "Help and support");
    player.Tap("support");
    EXPECT_EQ(Engine::Links::TakeRecorded().size(), 1u);

    Engine::Scene::GetAll<PlayerBannedPopUp>().front()->ActivateContinueButton(true);
    player.Rest();
    player.Tap("continue");
    player.WaitUntil("the reboot",
                     [this] { return player.CountInLog("Soft reboot reason: PlayerBanned") == 1; });
}

}  // namespace
}  // namespace Tallow
