#include "app/boot/Boot_testing.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/social/profiles/PublicProfileApi.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "engine/platform/Links.h"
#include "sdk/clubs/InventedClubs.h"
#include "server/clubs/ProfileCalls.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {
namespace {

struct Reports : BootTest {
    void OpenProfile(const std::string& id) {
        player.Get<IGlobalDataTransfer>().GiveData(PlayerUniqueId{id});
        player.Navigate("public_profile");
    }
    TosPetitionRequest LastReport() {
        TosPetitionRequest report;
        report.ParseFromString(player.Server().Requests("tos/v1/petition").back().body);
        return report;
    }
};

TEST_F(Reports, GoFromAnotherPlayersProfileToTheServer) {
    player.UseFullBoot();
    player.ReachHub();
    OpenProfile("nobody");
    player.WaitFor("noSuchPlayer");
    player.PressBack();
    OpenProfile(PlayerId());
    player.WaitFor("publicAlias");
    EXPECT_FALSE(player.Sees("reportPlayer"));
    player.Tap("closePublicProfile");

    const auto& [id, person] = *GameServer::ProfileCalls::Invented().people.begin();
    OpenProfile(id);
    EXPECT_EQ(player.Read("publicAlias"), person.name);
    player.SavePicture("report-profile");
    player.Tap("reportPlayer");
    player.WaitFor("cheating");
    player.SavePicture("report-reason");
    player.Tap("cheating");
    player.Tap("otherReason");
    player.Tap("badName");
    player.Tap("comment");
    player.Type("It is rude");
    player.SavePicture("report-comment");
    player.Tap("sendReport");
    player.WaitFor("thanks");
    player.SavePicture("report-sent");
    EXPECT_EQ(LastReport().TargetUserId(), id);
    EXPECT_EQ(LastReport().Subject(), "It is rude");
    EXPECT_EQ(LastReport().Category(), InappropriateName);
    player.Tap("closeReport");

    player.ExpectError("ToSReportingFailed");
    player.Server().Script("tos/v1/petition", {.answer = GameServer::Response::Of(TosPetitionResponse())});
    for (const char* button : {"reportPlayer", "cheating", "sendReport"})
        player.Tap(button);
    player.WaitFor("button1");
    player.SavePicture("report-failed");
    player.Tap("button1");
    EXPECT_EQ(LastReport().Subject(), "");
    player.WaitForScreen("publicProfileShown");

    player.Get<ServerNamedValueLayer>().Throttles.SetValue("UseIdFlowInsteadOfPlover",
                                                           ThrottleStatus::Enabled);
    player.Get<ServerNamedValueLayer>().Strings.SetValue("ToSReportCustomerSupportUrl",
                                                         "https://example.org/tos");
    player.Tap("reportPlayer");
    EXPECT_THAT(Engine::Links::TakeRecorded(),
                testing::ElementsAre(testing::StartsWith("https://example.org/tos")));
    EXPECT_TRUE(player.IsOn("publicProfileShown"));
}

TEST_F(Reports, TheBackKeyWaitsUntilAReportIsSent) {
    player.UseFullBoot();
    player.ReachHub();
    OpenProfile(GameServer::ProfileCalls::Invented().people.begin()->first);
    player.Tap("reportPlayer");
    player.Tap("cheating");
    player.PressBack();
    player.Tap("badName");
    player.Server().Script("tos/v1/petition", {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("sendReport");
    player.PressBack();
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("reportComment"));
    player.Server().ReleaseHeld();
    player.WaitFor("thanks");
}

TEST_F(Reports, AProfileIsThatOfTheChosenPlayerEvenIfOtherProfilesAreStillLoading) {
    player.UseFullBoot();
    player.ReachHub();
    auto person = GameServer::ProfileCalls::Invented().people.begin();
    const std::string otherId = person->first;
    const auto& [id, chosen] = *++person;
    const auto openDuring = [&](const std::string& call, const std::function<void()>& request) {
        const std::string path = "public-profile/v1/" + call;
        const size_t before = player.Server().Requests(path).size();
        player.Server().Script(path, {.delivery = GameServer::Delivery::HeldBack});
        request();
        player.WaitUntil("the request", [&] { return player.Server().Requests(path).size() > before; });
        OpenProfile(id);
        player.Server().ReleaseHeld();
        EXPECT_EQ(player.Read("publicAlias"), chosen.name) << path;
    };

    // The game calls GetPublicPlayerProfiles for the members of a club.
    openDuring("get-public-profiles",
               [&] { player.Get<PublicProfileApi>().GetPublicPlayerProfiles({otherId}, {}); });
    player.Tap("closePublicProfile");

    openDuring(otherId, [&] {
        OpenProfile(otherId);
        player.Tap("closePublicProfile");
    });
    for (const char* button : {"reportPlayer", "cheating", "sendReport"})
        player.Tap(button);
    player.WaitFor("thanks");
    EXPECT_EQ(LastReport().TargetUserId(), id);
}

TEST_F(Reports, TheGameGoesOnWithoutAProfileThatCannotBeLoaded) {
    player.UseFullBoot();
    player.ReachHub();
    player.ExpectError("Http[");
    for (const auto& [status, attempts, button] : {std::tuple(500, 3, "button2"), {400, 1, "button1"}}) {
        player.Server().Script("public-profile/v1/7001", {GameServer::Response{status}}, attempts);
        OpenProfile("7001");
        EXPECT_EQ(player.Read(button), "OK") << status;
        player.Tap(button);
        player.WaitUntilGone("closePublicProfile");
        OpenProfile("7002");
        player.Tap("reportPlayer");
        player.Tap("closeReport");
        player.Tap("closePublicProfile");
    }
}

}  // namespace
}  // namespace Tallow
