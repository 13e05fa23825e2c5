#include "client/GameServerNetworkRequest.proto.h"
#include "client/meta/social/profiles/GetPublicProfileOperation.h"
#include "client/meta/social/profiles/PublicProfileDataManager.h"
#include "client/network/calls/GameServerNetworkRequestPersister.h"
#include "client/network/Network_testing.h"
#include "shared/dto/PublicProfile.proto.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

class Profiles : public NetworkTest {
  protected:
    Profiles() {
        StartClient([](Larkhill::TestModule& module) { module.Install<PublicProfileModule>(); });
        OpenSession();
    }

    void Begin(const std::string& id) {
        GetPublicProfileOperation::Begin(
            Get<PublicProfileApi>(), id,
            [this](const ::PublicProfile& profile) { heard.push_back(profile.Alias()); },
            [this](const std::string& missing, const TallowError&) { heard.push_back("no " + missing); });
    }

    std::vector<std::string> heard;
};

TEST_F(Profiles, AreFetchedOneAfterTheOtherWithTheIdEscapedInThePath) {
    for (const char* id : {"7001", "//example.org/x", "7002"})
        Begin(id);
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 3; }));
    EXPECT_THAT(heard, ElementsAre("Bramble Jo", "no //example.org/x", "Old Turnip"));
    EXPECT_EQ(server->Requests("public-profile/v1/%2F%2Fexample.org%2Fx").size(), 1u);
    EXPECT_THROW(GetPublicProfileOperation::Begin(Get<PublicProfileApi>(), "7001", {}, {}),
                 std::invalid_argument);
}

TEST_F(Profiles, TheScreensSecondRequestIsDroppedWhileTheFirstIsUnderWay) {
    auto& profiles = Get<PublicProfileDataManager>();
    profiles.RequestPublicProfile("7001");
    profiles.RequestPublicProfile("7002");
    EXPECT_EQ(Get<PublicProfileApi>().State(), PublicProfileApiState::RequestRejected);
    ASSERT_TRUE(StepUntil([&] { return Get<PublicProfileApi>().State() == PublicProfileApiState::Done; }));
    EXPECT_EQ(profiles.PlayerInfo()->GetAliasOrSafeName(), "Bramble Jo");
    EXPECT_EQ(server->Requests("public-profile").size(), 1u);
}

TEST_F(Profiles, AFetchOfSeveralProfilesLeavesOutUnknownIdsAndPassesA404ToItsHandler) {
    const auto fetch = [&] {
        Get<PublicProfileApi>().GetPublicPlayerProfiles(
            {"7001", "nobody", "7003"}, [&](const GetPublicProfilesEventArgs& answer) {
                heard.push_back(answer.Response ? std::to_string(answer.Response->publicProfiles().size())
                                                : answer.TallowError.CodeToString());
            });
        ASSERT_TRUE(StepUntil([&] { return !Get<PublicProfileApi>().IsApiBusy(); }));
    };
    fetch();
    server->Script("public-profile/v1/get-public-profiles", {GameServer::Response{404}});
    fetch();
    EXPECT_THAT(heard, ElementsAre("2", "Http[404]"));
    EXPECT_THAT(Get<GameServerNetworkRequestPersister>().FindAll(), testing::IsEmpty())
        << "the next start would wait for the answer, and drop it";
}

}  // namespace
}  // namespace Tallow
