#include <gtest/gtest.h>

#include "ApiError.proto.h"
#include "engine/core/DeviceClock.h"
#include "engine/platform/GameFolder.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/Routes.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/dto/PublicProfile.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace GameServer {
namespace {

// Puts the player "ann" into the first invented club. There, member 7003 asks for 12 burrbow seeds, 7004
// still needs 8 lampberry seeds, and 7005 still needs 4 barrichoke seeds.
class Donations : public testing::Test {
  protected:
    Donations() {
        const std::string content = Engine::GameFolder::Path();
        const KestrelStartInfo info{.contentFolder = content.c_str(),
                                    .deviceUserId = "ann",
                                    .unixMicroseconds = Engine::DeviceClock::UnixMicroseconds};
        Kestrel_Start(&info);
        KestrelClubs::Join("club-1", "ann");
    }

    // Returns the error code, or 0 if the call succeeds.
    int Post(std::string_view path, const std::string& body = "") {
        const Request request{.body = body};
        PlayerFile copy = player;
        Call call{request, *std::ranges::find(routes, path, &Route::path), world, "ann", &copy};
        try {
            answer.ParseFromString(call.route.handler(call).body);
            player = copy;
            return 0;
        } catch (const Refusal& refusal) {
            grovenova::ApiErrorResponse error;
            EXPECT_TRUE(refusal.response.status == 400 && error.ParseFromString(refusal.response.body));
            return error.ErrorCode();
        }
    }

    int AskFor(const std::string& seed) {
        AskForSeedsRequest request;
        request.SetItemAlias(seed);
        return Post("groups/v2/requestDonation", request.SerializeAsString());
    }

    int Give(const std::string& asker, const std::string& seed, int32_t quantity) {
        GiveSeedsRequest request;
        request.SetAskerPersonaId(asker);
        request.SetItemAlias(seed);
        request.SetQuantity(quantity);
        return Post("groups/v2/donate", request.SerializeAsString());
    }

    int Collect() {
        Post("groups/v2/consumeDonationMailbox");
        return answer.GameState().GroupGameState().GiveSeedsInfos().size();
    }

    PublicProfile ProfileOf(const std::string& id) {
        GetPublicProfilesRequest asked;
        *asked.MutablePlayerIds()->Add() = id;
        const Request request{.body = asked.SerializeAsString()};
        Call call{request, *std::ranges::find(routes, "public-profile/v1/get-public-profiles", &Route::path),
                  world, "ann", &player};
        GetPublicProfilesResponse told;
        told.ParseFromString(call.route.handler(call).body);
        return told.publicProfiles().at(0);
    }

    int64_t Stock(const std::string& alias) { return Owned(player).AddItems(alias, 0).ItemCount(); }

    Engine::VirtualClock clock;
    World world;
    const std::vector<Route> routes = AllRoutes();
    PlayerFile player;
    GameApiResponse answer;
};

TEST_F(Donations, AGiftNeedsARequestAndStaysWithinTheCapAndTheStock) {
    Owned(player).AddItems("lampberry_seed", 1 - Stock("lampberry_seed"));
    const int64_t before = Stock("burrbow_seed");
    const std::tuple<const char*, const char*, int32_t, int> gifts[] = {
        {"7003", "triffid_SEED", 1, 2},    {"7003", "burrbow", 1, 2},
        {"7003", "lampberry_SEED", 1, 17}, {"7001", "burrbow_SEED", 1, 17},
        {"7003", "burrbow_SEED", 0, 16},   {"7003", "burrbow_SEED", -3, 16},
        {"7003", "burrbow_SEED", 5, 16},   {"7003", "burrbow_SEED", 3, 0},
        {"7003", "burrbow_SEED", 2, 16},   {"7004", "lampberry_SEED", 2, 15},
        {"7005", "barrichoke_SEED", 4, 0},
    };
    for (const auto& [asker, seed, quantity, code] : gifts)
        EXPECT_EQ(Give(asker, seed, quantity), code) << asker << " " << seed << " " << quantity;
    EXPECT_EQ(Stock("burrbow_seed"), before - 3);
    EXPECT_EQ(Owned(player).Balance("Brindles"), 35);
    EXPECT_TRUE(answer.GameState().HasInventoryGameState());
    EXPECT_EQ(answer.Notifications()[0].Inventory().PurchaseCompleted().ResourcesGained()[0].Quantity(), 20);

    EXPECT_EQ(Give("7005", "barrichoke_SEED", 1), 0);
    EXPECT_FALSE(answer.GameState().HasInventoryGameState()) << "it was complete";
    KestrelClubs::Kick("club-1", "ann");
    EXPECT_EQ(Give("7003", "burrbow_SEED", 1), 2);
    EXPECT_EQ(AskFor("burrbow_SEED"), 2);
    Collect();
    EXPECT_TRUE(answer.GameState().GroupGameState().AskForSeedsInfos().empty());
    KestrelClubs::Join("club-1", "ann");
    EXPECT_EQ(Give("7003", "burrbow_SEED", 2), 16) << "only one more is allowed, as before";
}

TEST_F(Donations, AProfileShowsOnlyTheBrindlesOfThisWeek) {
    const auto shown = [&] { return ProfileOf("ann").brindlesReceivedCurrentWeek(); };
    Give("7003", "burrbow_SEED", 2);
    EXPECT_EQ(shown(), 10);
    clock.Advance(7 * 24 * 3600);
    EXPECT_EQ(shown(), 0);
    Give("7003", "burrbow_SEED", 1);
    EXPECT_EQ(shown(), 5);
}

TEST_F(Donations, AMembersLastActivityAdvancesWithVisitsAndMessages) {
    for (const char* id : {"7001", "7003", "7004"}) {
        int64_t before = ProfileOf(id).lastActivityTime();
        std::set<int64_t> ages;
        for (int look = 0; look < 200; ++look) {
            clock.Advance(3700);
            const int64_t seen = ProfileOf(id).lastActivityTime();
            EXPECT_TRUE(before <= seen && seen <= world.Now()) << id;
            ages.insert(world.Now() - std::exchange(before, seen));
        }
        EXPECT_GT(ages.size(), 2u) << id;
    }
    clock.Advance(1000);
    KestrelClubs::Speak("club-1", "7004", "Back again!");
    EXPECT_EQ(ProfileOf("7004").lastActivityTime(), world.Now());
}

TEST_F(Donations, MembersGiveAsTimePassesAndEachGiftIsCollectedOnce) {
    const int64_t before = Stock("burrbow_seed");
    EXPECT_EQ(AskFor("triffid_SEED"), 2);
    EXPECT_EQ(AskFor("burrbow_SEED"), 0);
    EXPECT_EQ(answer.GameState().GroupGameState().DonationsStatus().lastDonationRequestTime(), world.Now());
    EXPECT_EQ(Give("ann", "burrbow_SEED", 1), 17) << "nobody pays himself";
    EXPECT_EQ(AskFor("lampberry_SEED"), 16);
    EXPECT_EQ(Collect(), 0);

    clock.Advance(130);
    EXPECT_EQ(ProfileOf("7001").brindlesReceivedCurrentWeek(), 125 + 20) << "the first giver earns ribbons";
    EXPECT_EQ(Give("7004", "lampberry_SEED", 1), 0);
    EXPECT_EQ(answer.GameState().GroupGameState().GiveSeedsInfos().size(), 0);
    EXPECT_EQ(answer.GameState().GroupGameState().AskForSeedsInfos().size(), 4);
    EXPECT_EQ(Collect(), 1);
    EXPECT_EQ(Collect(), 0);

    // Gifts to a request can still be collected after the request has expired.
    clock.Advance(9 * 3600);
    EXPECT_EQ(AskFor("lampberry_SEED"), 0);
    EXPECT_EQ(Collect(), 2);
    EXPECT_EQ(Stock("burrbow_seed"), before + 12);

    SetAskForSeedsCooldownCheatRequest cheat;
    cheat.SetCooldownInSeconds(60);
    EXPECT_EQ(Post("groups/v2/cheat/set-ask-for-seeds-cooldown", cheat.SerializeAsString()), 0);
    EXPECT_EQ(AskFor("burrbow_SEED"), 16);
    clock.Advance(60);
    EXPECT_EQ(AskFor("burrbow_SEED"), 0);
}

TEST_F(Donations, MembersAskForSeedsOnlyOnTheDaysWhenPlayersMay) {
    const struct {
        const char *club, *member, *days;  // the days from Monday to Sunday; 1: the member asks
    } cases[] = {{"club-2", "7010", "1111111"}, {"club-2", "7011", "0000011"}, {"club-3", "7016", "0000001"}};
    KestrelClubs::Leave("club-1", "ann");
    for (const auto& [club, member, days] : cases) {
        KestrelClubs::Join(club, "ann");
        std::string asked;
        for (int day = 0; day < 7; ++day, clock.Advance(24 * 3600)) {
            Collect();
            asked += std::to_string(std::ranges::count(answer.GameState().GroupGameState().AskForSeedsInfos(),
                                                       member, &AskForSeedsInfo::askerPersonaId));
        }
        EXPECT_EQ(asked, days) << member;
        KestrelClubs::Leave(club, "ann");
    }
}

TEST_F(Donations, ARequestFollowsItsPlayerToAnotherClubUntilItExpires) {
    const auto clubSeesIt = [&] {
        Post("groups/v2/consumeDonationMailbox");
        return std::ranges::count(answer.GameState().GroupGameState().AskForSeedsInfos(), "ann",
                                  &AskForSeedsInfo::askerPersonaId) == 1;
    };
    EXPECT_EQ(AskFor("burrbow_SEED"), 0);
    KestrelClubs::Leave("club-1", "ann");
    Collect();
    KestrelClubs::Join("club-2", "ann");
    clock.Advance(8 * 3600 - 1);
    EXPECT_TRUE(clubSeesIt());
    EXPECT_EQ(AskFor("burrbow_SEED"), 16);
    clock.Advance(1);
    EXPECT_FALSE(clubSeesIt());
    EXPECT_EQ(AskFor("burrbow_SEED"), 0);
}

}  // namespace
}  // namespace GameServer
