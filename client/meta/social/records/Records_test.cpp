/*
 * Checks the rights of roles, the limit on gifts, the shared club and player records, and the ids
 * of join requests. The tests of roles, gifts and join requests work on plain objects. The
 * ClubRecords tests run real data sources and managers together: they change a source, call Settle
 * so that the managers can follow, and then check what the managers show.
 */
#include <gmock/gmock.h>

#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/social/KestrelBridge_GroupService.h"
#include "engine/platform/GameFolder.h"

namespace Tallow {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(ClubRoles, SayWhoMayPromoteDemoteAndKickWhom) {
    // These are the SDK's spellings, so the table also tests the lookup by name.
    const char* const roles[] = {"Leader", "Co-Leader", "Elder", "Member"};
    // The row is the role that acts, and the column the other member's role.
    const char* const rights[4][4] = {
        {"---", "-DK", "PDK", "P-K"},
        {"---", "---", "-DK", "P-K"},
        {"---", "---", "---", "--K"},
        {"---", "---", "---", "---"},
    };
    for (int actor = 0; actor < 4; ++actor) {
        for (int other = 0; other < 4; ++other) {
            const auto &own = ClubRoles::GetClubRoleDefinition(roles[actor]),
                       &theirs = ClubRoles::GetClubRoleDefinition(roles[other]);
            // Builds one cell from three characters in the order promote, demote, kick. A leader
            // on an Elder gives "PDK"; a leader on a Member gives "P-K", because there is no role
            // below Member.
            const std::string found{own.CanPromote(theirs) ? 'P' : '-', own.CanDemote(theirs) ? 'D' : '-',
                                    own.CanKick(theirs) ? 'K' : '-'};
            EXPECT_EQ(found, rights[actor][other]) << roles[actor] << " on " << roles[other];
        }
    }
    EXPECT_EQ(ClubRoles::GetClubRoleDefinition("CoLeader").Role, ClubRole::CoLeader);
    // Wrong case, the name of the Invalid row and an empty name all end at the default role.
    for (const char* unknown : {"leader", "Invalid", ""})
        EXPECT_EQ(ClubRoles::GetClubRoleDefinition(unknown).Role, ClubRole::Member) << unknown;
}

TEST(SeedRequest, LimitsAGiftToTheCapTheMissingSeedsAndTheGiversSeeds) {
    const AskForSeedsInfo request{
        .ReceivedCount = 1, .RequestedCount = 4, .GiveSeedsInfos = {{"me", 1}, {"other", 9}, {"me", 1}}};
    // "me" has given 1 + 1 = 2 seeds, and 4 - 1 = 3 are still missing. A cap of 5 leaves 3, two
    // owned seeds limit the gift to 2, and a cap of 3 leaves 1. A cap of 9 leaves 7, but only 3
    // are missing. A cap of 1 would give -1, which becomes 0.
    for (const auto& [cap, owned, most] :
         {std::tuple{5, 10, 3}, {5, 2, 2}, {3, 10, 1}, {9, 10, 3}, {1, 10, 0}})
        EXPECT_EQ(request.MostToGive("me", cap, owned), most) << cap << " " << owned;
}

class ClubRecords : public BridgeTest {
  protected:
    ClubRecords() {
        Start([](Larkhill::TestModule& module) {
            // The dispatcher is bound under its own type and its interface, so that both lead to
            // the same binding.
            module.BindConcreteType<DataPropagationEventDispatcher>()
                .AndShareBindingWith<IDataPropagationEventDispatcher>();
            module.BindConcreteType<PersonaDataSource>();
            module.BindConcreteType<PublicProfilesDataSource>();
            module.BindConcreteType<GroupMemberDataSource>();
            module.BindConcreteType<CurrentGroupsDataSource>();
            module.BindConcreteType<GroupsViewedCacheDataSource>();
            module.BindConcreteType<CurrentGroupsDataManager>();
            module.BindConcreteType<GroupsViewedCacheDataManager>();
            module.BindConcreteType<TallowPlayerInfoDataManager>();
        });
        KestrelSdk::Start({.DeviceUserId = "me", .ContentFolder = Engine::GameFolder::Path()});
        // The order matters: the managers read their sources while they initialize, so the sources
        // come first.
        Initialize<DataPropagationEventDispatcher, PersonaDataSource, PublicProfilesDataSource,
                   GroupMemberDataSource, CurrentGroupsDataSource, GroupsViewedCacheDataSource,
                   CurrentGroupsDataManager, GroupsViewedCacheDataManager, TallowPlayerInfoDataManager>();
    }

    // The fold over the comma operator initializes the services from left to right, in the order
    // of the template arguments.
    template <class... Services>
    static void Initialize() {
        (Get<Services>().Initialize(nullptr), ...);
    }

    // Fetches the club afresh, so two calls return different handles for the same id. The tests
    // use this to tell a comparison of handles from one of ids.
    static DetailedGroupHandle Club() {
        DetailedGroupHandle club;
        KestrelBridge_GroupService::FetchGroupById(
            "club-1", [&](const DetailedGroupHandle& found, auto&) { club = found; });
        // The callback writes to the local `club` by reference, so it has to run before this
        // function returns.
        Settle();
        return club;
    }
};

TEST_F(ClubRecords, AreSharedByCurrentAndViewedClubsAndKeptAfterThePlayerLeaves) {
    auto& current = Get<CurrentGroupsDataManager>();
    const DetailedGroupHandle club = Club(), sameClub = Club();
    Get<CurrentGroupsDataSource>().Update({club});
    // The first call brings the club to CurrentGroupsDataManager, which creates its record in the
    // viewed-club source. The second lets GroupsViewedCacheDataManager mirror that new record.
    Settle();
    Settle();
    const GroupInfoPtr record = Get<GroupsViewedCacheDataManager>().ViewedGroups().at("club-1");
    EXPECT_THAT(current.CurrentGroups(), ElementsAre(record));
    EXPECT_TRUE(record->IsCurrent && current.CurrentlyInGroup(club));
    EXPECT_FALSE(current.CurrentlyInGroup(sameClub));

    // The id is already listed, so the existing record gets the new handle and no second record
    // appears.
    Get<CurrentGroupsDataSource>().Update({sameClub});
    Settle();
    EXPECT_EQ(current.CurrentClub(), sameClub);

    record->SetMemberIds({{"a"}});
    // The blank id and the duplicate are ignored without an error. Only the nullopt below is
    // logged, which accounts for the single error.
    record->AddMemberId("  ");
    record->AddMemberId("a");
    record->SetMemberIds(std::nullopt);
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    // An empty list means that the player has left. The record leaves the current clubs but stays
    // in the viewed ones, with its members.
    Get<CurrentGroupsDataSource>().Override({});
    Settle();
    EXPECT_EQ(current.CurrentClub(), nullptr);
    EXPECT_FALSE(record->IsCurrent);
    EXPECT_THAT(Get<GroupsViewedCacheDataManager>().Get("club-1")->MemberIds(), ElementsAre("a"));
}

TEST_F(ClubRecords, CombineThreeDataSourcesForEachPlayer) {
    auto& players = Get<TallowPlayerInfoDataManager>();
    // Player "a" starts with a membership alone and "b" with a public profile alone; either is
    // enough to create a record.
    Get<GroupMemberDataSource>().Add("a", std::make_shared<TallowGroupUserInfo>(
                                              KestrelBridge_GroupsGroupUser{.userId = "a", .role = "Elder"}));
    Get<PublicProfilesDataSource>().Add("b", std::make_shared<PublicPlayerInfo>("b"));
    Settle();
    const PlayerInfoPtr a = players.Find("a");
    EXPECT_EQ(a->ClubRoleDefinition().Role, ClubRole::Elder);
    EXPECT_THAT(a->GameName(), IsEmpty());
    EXPECT_TRUE(players.Find("b")->PublicPlayerInfo);

    // Only the text after the last "#" is cut off, so a name that contains "#" itself survives as
    // "No#1".
    Get<PersonaDataSource>().Add("a", {.personaId = "a", .displayName = "No#1#77"});
    // The record stays when the membership goes, so the pointer `a` remains valid and its role
    // falls back to Member.
    Get<GroupMemberDataSource>().Remove("a");
    Settle();
    EXPECT_EQ(a->GameName(), "No#1");
    EXPECT_EQ(a->ClubRoleDefinition().Role, ClubRole::Member);
    a->OverrideGameName("Fern#77");
    EXPECT_EQ(players.GameNameOf("a"), "Fern");
    // No data was added for the local player, so the lookup returns null and logs the error that
    // is expected below.
    EXPECT_EQ(players.LocalPlayerInfo(), nullptr);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre("Local player info could not be found"));
}

TEST(JoinRequestIds, AreReplacedAndRemoved) {
    GroupsJoinRequestDataManager requests;
    requests.SetJoinRequestUsers({{"old"}});
    requests.SetJoinRequestUsers({{"a"}, {"b"}});
    requests.Remove("a");
    // An id that isn't in the list is ignored.
    requests.Remove("stranger");
    EXPECT_THAT(requests.JoinRequestUserIds(), ElementsAre("b"));
}

}  // namespace

}  // namespace Tallow
