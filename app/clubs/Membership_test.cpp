#include "app/clubs/Clubs_testing.h"
#include "app/clubs/Faults_testing.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/models/ElapsedTime.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "engine/controls/ScrollRect.h"
#include "engine/fields/Assets.h"
#include "engine/platform/Screen.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIImage.h"
#include "server/LocalServer.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Membership : public ClubsTest {
  protected:
    std::vector<std::string> TakeGroupEvents() {
        std::vector<std::string> lines;
        for (const JsonNode& event : beacons.Named("group"))
            lines.push_back(event["status"].Value() + " " + event["status_code"].Value() + " " +
                            std::to_string(event["members"].Elements().size()));
        beacons.Events.clear();
        return lines;
    }

    // Founds a club, and opens the page with the join requests of Dandy, Rue and Wanderweed.
    void OpenThreeJoinRequests() {
        FoundClub();
        for (const char* drifter : {"7041", "7042", "7043"})
            KestrelClubs::AskToJoin(ClubId(), drifter);
        player.Tap("openJoinRequests");
        WaitForText("requester", "Wanderweed");
        player.Wait(0.6);
    }

    void WaitForOwnProfile() {
        player.WaitUntil("the player's profile", [] {
            return Player::Get<TallowPlayerInfoDataManager>().LocalPlayerInfo()->PublicPlayerInfo != nullptr;
        });
    }

    void Search(const std::string& name) {
        Fill("clubSearchText", name);
        player.Tap("searchClubs");
        player.Wait(0.3);
    }

    static float PlaceOf(const char* list) {
        return Engine::Hand::Find(list).Get<Engine::ScrollRect>()->NormalizedPosition(Engine::Axis::Vertical);
    }

    void ScrollDown(const char* list) {
        player.Wait(0.5);
        player.Drag(list, {0, 300});
        player.Wait(1.5);
        EXPECT_LT(PlaceOf(list), 0.9f);
    }

    // Leaves a club, but the game gets only errors, and can't find out that the player has left.
    void LeaveWithoutAnswer() {
        player.ExpectError("ClubsLeaveClubFailed");
        StartInClub();
        for (const char* lost : {"Group_leave", "GroupService_fetchUserGroups"})
            FailNextSdkCall(lost);
        player.Tap("leaveClub");
        player.Tap("option1");
        player.WaitFor("button1");
        KestrelClubs::Leave("club-1", OwnId());
        DismissError(player);
    }
};

TEST_F(Membership, RefreshFetchesTheClubsAgainAfterAFailure) {
    player.ReachHub();
    player.ExpectError("ClubsGroupRecommendationsFailed");
    FailNextSdkCall("GroupService_fetchGroupRecommendations");
    player.Tap("openClubs");
    DismissError(player);
    EXPECT_FALSE(player.Sees("showClub"));
    player.Tap("fetchGroups");
    player.WaitFor("showClub");
}

TEST_F(Membership, AFounderLeadsAfterARestartAndManagesHerMembers) {
    OpenClubs("noClub");
    player.Tap("foundClub");
    for (const char* invisible : {"", "\u3000", "\u2800\u200B"}) {
        Fill("nameField", invisible);
        player.Tap("saveClub");
        player.Wait(0.5);
        ASSERT_EQ(ClubId(), "") << "without a name";
    }
    Fill("nameField", "<size=900>");
    Fill("descriptionField", "We grow {0} things");
    for (const char* button : {"nextShape", "nextSign", "nextSign", "nextColor", "isFreeJoin"})
        player.Tap(button);
    Picture("found");
    player.Tap("saveClub");
    player.WaitForScreen("inClub");
    EXPECT_THAT(TakeGroupEvents(), ElementsAre("create Leader 1"));
    EXPECT_EQ(player.Server().Requests("groups/v1/synchronizeGroups").size(), 1u);

    player.Quit();
    OpenClubs("inClub");
    EXPECT_EQ(player.Read("currentName"), "<size=900>");
    EXPECT_EQ(player.Read("currentDescription"), "We grow {0} things");
    EXPECT_EQ(player.Read("ownRole"), "Leader");
    player.Tap("leaveClub");
    EXPECT_THAT(player.Read("message"), testing::HasSubstr("the club will close"));
    Picture("leave-last");
    player.Tap("option2");
    player.Tap("editClub");
    Fill("nameField", "Moss Bosses");
    Fill("descriptionField",
         "Everybody is welcome here, whether you play once a week or every night. Please share your seeds, "
         "ok?");
    player.Tap("saveClub");
    WaitForText("currentName", "Moss Bosses");
    for (const auto& [width, height] : {std::pair(1024, 768), {1560, 720}, {1280, 720}}) {
        Engine::Screen::Resize(width, height);
        Picture("description-" + std::to_string(width));
        EXPECT_FALSE(Engine::Hand::FindAll("currentDescription").at(0)->Get<Engine::Label>()->Layout().isCut)
            << width;
    }

    for (const char* drifter : {"7041", "7042", "7043"})
        KestrelClubs::AskToJoin(ClubId(), drifter);
    player.Tap("openJoinRequests");
    WaitForText("requester", "Rue");
    Picture("requests");
    player.ExpectError("ClubsApproveJoinRequestFailed");
    FailNextSdkCall("Group_approveJoinRequest");
    TapBeside("requester", "Dandy", "approve");
    DismissError(player);
    for (const auto& [name, answer] :
         {std::pair{"Dandy", "approve"}, {"Wanderweed", "deny"}, {"Rue", "approve"}}) {
        const size_t before = ReadOpenRequests().size();
        TapBeside("requester", name, answer);
        player.WaitUntil("the end of the request", [&] { return ReadOpenRequests().size() < before; });
    }
    Picture("requests-answered");
    player.PressBack();
    player.Tap("openJoinRequests");
    player.WaitFor("noRequests/_text");
    player.PressBack();

    const auto waitForRoles = [&](const std::vector<std::string>& roles) {
        player.WaitUntil("the members' roles", [&] { return ReadAll("memberRole") == roles; });
    };
    player.Tap("membersTab");
    player.ExpectError("ClubsRosterActionFailed");
    FailNextSdkCall("Group_updateUserRole");
    TapBeside("memberName", "Rue", "memberMenu");
    player.Tap("promote/_button");
    EXPECT_EQ(player.Read("prefab.ui_ErrorDialog/message"),
              "The clubs didn’t answer. Please try again later.");
    DismissError(player);
    waitForRoles({"Leader", "Member", "Member"});
    TapBeside("memberName", "Rue", "memberMenu");
    FailNextSdkCall("Group_fetchMembersWithDetails");  // so the game has to fetch the new role twice
    player.Tap("promote/_button");
    waitForRoles({"Leader", "Elder", "Member"});
    TapBeside("memberName", "Rue", "memberMenu");
    Picture("member-actions");
    player.Tap("memberProfile/_button");
    EXPECT_EQ(player.Read("publicAlias"), "Rue");
    player.Tap("closePublicProfile");
    player.Tap("demote/_button");
    waitForRoles({"Leader", "Member", "Member"});
    TapBeside("memberName", "Rue", "memberMenu");
    player.Tap("kick/_button");
    player.WaitFor("message");
    for (const char* closes : {"message", "kick/_button"}) {
        EXPECT_TRUE(player.Sees("kick/_button"));
        player.PressBack();
        player.WaitUntilGone(closes);
    }
    TapBeside("memberName", "Rue", "memberMenu");

    FailNextSdkCall("Group_removeUser");
    for (const bool fails : {true, false}) {
        player.Tap("kick/_button");
        player.WaitFor("message");
        EXPECT_THAT(player.Read("message"), testing::StartsWith("Rue "));
        Picture("kick");
        player.Tap("option1");
        if (fails) DismissError(player);
    }
    waitForRoles({"Leader", "Member"});
    EXPECT_THAT(ReadAll("memberName"), ElementsAre(testing::_, "Dandy"));
    EXPECT_EQ(player.Read("memberCount"), "2/20");
    EXPECT_THAT(TakeGroupEvents(), ElementsAre("request_accepted Leader 2", "request_denied Leader 2",
                                               "request_accepted Leader 3", "promote Leader 3",
                                               "demote Leader 3", "kick Leader 2"));

    player.Tap("openFriends");
    player.ExpectError("There is no such user");
    const auto invite = [&](const std::string& id, const std::string& answer) {
        Fill("friendField", id);
        player.Tap("inviteFriend");
        WaitForText("denyMessage", answer);
    };
    invite(OwnId(), "your own ID");
    invite("nobody", "Is the ID right?");
    invite(" 7001", "on its way");
    WaitForText("friendName", "Bramble Jo");
    invite("7001", "already friends");
    EXPECT_EQ(player.Read("friendField/_label"), "7001");
    Picture("friends");
    player.PressBack();

    player.Tap("leaveClub");
    EXPECT_THAT(player.Read("message"), testing::HasSubstr("lose your role"));
    Picture("leave");
    player.Tap("option1");
    player.WaitForScreen("noClub");
    EXPECT_EQ(ClubId(), "");
    Search("sprouts");
    player.Tap("showClub");
    player.WaitFor("prefab.clubs.ViewedMemberRow");
    player.Tap("joinClub");
    player.WaitForScreen("inClub");
    EXPECT_EQ(player.Read("currentName"), "Early Sprouts");
    EXPECT_FALSE(player.Sees("editClub"));
    EXPECT_THAT(TakeGroupEvents(), ElementsAre("leave Leader 2", "join Member 8"));
}

TEST_F(Membership, ADoubleTapActsOnlyOnce) {
    OpenThreeJoinRequests();
    const auto tapTwice = [&](std::string_view button, double answerAfter = 0) {
        player.WaitFor(button);
        player.Wait(0.5);
        const Engine::Vector2 place = Engine::Hand::PointOf(*Engine::Hand::FindAll(button).at(0));
        HoldSdkReplies(answerAfter > 0);
        player.Hand().Tap(place);
        player.Wait(answerAfter);
        HoldSdkReplies(false);
        player.Wait(0.2);
        player.Hand().Tap(place);
        player.Wait(2);
    };

    tapTwice("approve");
    EXPECT_THAT(ReadOpenRequests(), ElementsAre("Rue", "Wanderweed"));
    tapTwice("deny", 1);
    EXPECT_THAT(ReadOpenRequests(), ElementsAre("Wanderweed"));
    player.PressBack();

    player.Tap("membersTab");
    WaitForText("memberRole", "Member");
    player.Rest();
    player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("memberMenu").at(1)));
    tapTwice("promote/_button");
    EXPECT_THAT(ReadAll("memberRole"), ElementsAre("Leader", "Elder"));
}

TEST_F(Membership, QuickAnswersToJoinRequestsLoseNoTapAndAnswerTheRowsThatThePlayerSaw) {
    player.NeedFastAnswers();
    OpenThreeJoinRequests();
    std::vector<Engine::Vector2> places;
    for (const Engine::SceneObject* button : Engine::Hand::FindAll("approve"))
        places.push_back(Engine::Hand::PointOf(*button));
    std::vector<std::string> open = ReadOpenRequests();
    for (const Engine::Vector2 place : places) {
        HoldSdkReplies(true);
        player.Hand().Tap(place);
        player.Wait(0.2);
        HoldSdkReplies(false);
        player.Wait(0.2);
        open.erase(open.begin());
        EXPECT_EQ(ReadOpenRequests(), open);
    }
}

TEST_F(Membership, FiveTapsOnDenyTurnAwayOnePlayer) {
    OpenThreeJoinRequests();
    const Engine::Vector2 place = Engine::Hand::PointOf(*Engine::Hand::FindAll("deny").at(0));
    HoldSdkReplies(true);
    for (int tap = 0; tap < 5; ++tap) {
        player.Hand().Tap(place);
        if (tap == 2) HoldSdkReplies(false);  // the answer to the first tap comes after about a second
        player.Wait(0.45);
    }
    player.WaitUntil("the answer", [] { return ReadOpenRequests().size() < 3; });
    player.Wait(1);
    EXPECT_THAT(ReadOpenRequests(), ElementsAre("Rue", "Wanderweed"));
}

// "Demote" appears where "Promote" was.
TEST_F(Membership, ATapThatWasMeantForPromoteDemotesNobody) {
    player.NeedFastAnswers();
    FoundClub();
    KestrelClubs::Join(ClubId(), "7042");
    player.Tap("membersTab");
    TapBeside("memberName", "Rue", "memberMenu");
    player.WaitFor("promote/_button");
    const Engine::Vector2 promote = Engine::Hand::PointOf("promote/_button");
    player.Tap("promote/_button");
    WaitForText("memberRole", "Elder");
    TapBeside("memberName", "Rue", "memberMenu");
    player.WaitUntil("the button", [] { return Engine::Hand::CanTouch("demote/_button"); });
    for (const char* role : {"Elder", "Member"}) {
        player.Hand().Tap(promote);
        player.Wait(0.6);
        EXPECT_THAT(ReadAll("memberRole"), ElementsAre("Leader", role));
    }
}

TEST_F(Membership, AJoinRequestThatAnotherLeaderAnswersKeepsItsRowButNotItsButtons) {
    FoundClub();
    for (const char* drifter : {"7041", "7042"})
        KestrelClubs::AskToJoin(ClubId(), drifter);
    player.Tap("openJoinRequests");
    WaitForText("requester", "Rue");
    player.Wait(0.5);
    const Engine::Vector2 place = Engine::Hand::PointOf(*Engine::Hand::FindAll("approve").at(0));

    player.Hand().Press(place);
    KestrelClubs::Deny(ClubId(), "7041");
    KestrelClubs::AskToJoin(ClubId(), "7043");
    WaitForText("requester", "Wanderweed");
    player.Hand().Release();
    player.Wait(0.5);
    player.Hand().Tap(place);
    player.Wait(0.5);
    EXPECT_THAT(ReadAll("requester"), ElementsAre("Dandy", "Rue", "Wanderweed"));
    EXPECT_THAT(ReadOpenRequests(), ElementsAre("Rue", "Wanderweed"));

    KestrelClubs::Join(ClubId(), "7042");
    player.WaitUntil("the approval", [] { return ReadOpenRequests().size() == 1; });
    EXPECT_THAT(ReadOpenRequests(), ElementsAre("Wanderweed"));

    // The player taps before the page shows that another leader has denied the request.
    HoldSdkReplies(true);
    KestrelClubs::Deny(ClubId(), "7043");
    player.ExpectError("ClubsDenyJoinRequestFailed");
    player.Tap("deny");
    HoldSdkReplies(false);
    DismissError(player);
    player.WaitUntilGone("deny");
}

TEST_F(Membership, TheNumberOfOpenRequestsFallsWhenAnotherLeaderAnswersOne) {
    FoundClub();
    for (const char* drifter : {"7041", "7042", "7043"})
        KestrelClubs::AskToJoin(ClubId(), drifter);
    WaitForText("joinRequestCount/_label", "3");
    KestrelClubs::Join(ClubId(), "7041");
    WaitForText("joinRequestCount/_label", "2");
    KestrelClubs::Leave(ClubId(), "7041");
    WaitForText("memberCount/_value", "1/20");
    EXPECT_EQ(player.Read("joinRequestCount/_label"), "2") << "the approved request has come back";
    KestrelClubs::Deny(ClubId(), "7042");
    WaitForText("joinRequestCount/_label", "1");
}

TEST_F(Membership, ANewJoinRequestAppearsSoonAlthoughItCouldNotBeFetchedAtFirst) {
    FoundClub();
    player.Wait(3);
    FailNextSdkCall("Group_fetchJoinRequests");
    KestrelClubs::AskToJoin(ClubId(), "7041");
    player.Wait(3);
    EXPECT_FALSE(player.Sees("joinRequestCount/_label"));
    player.WaitFor("joinRequestCount/_label", 35);
}

TEST_F(Membership, AnAnsweredJoinRequestLosesItsButtonsAlthoughTheServersResponseWasLost) {
    player.ExpectError("JoinRequestFailed");
    OpenThreeJoinRequests();
    size_t open = 3;
    for (const std::string answer : {"approve", "deny"}) {
        LoseSdkAnswers("Group_" + answer + "JoinRequest");
        player.Tap(answer);
        DismissError(player);
        --open;
        player.WaitUntil("the answer", [&] { return ReadOpenRequests().size() == open; });
    }
    std::vector<bool> isTicked;
    for (const Engine::SceneObject* answer : Engine::Hand::FindAll("answer"))
        isTicked.push_back(answer->Get<Engine::UIImage>()->Sprite() ==
                           Engine::Assets::Load<Engine::Sprite>("atlas.ui.tick"));
    EXPECT_THAT(isTicked, ElementsAre(true, false));
}

TEST_F(Membership, ATapOnAMembersMenuOpensNoMenuOfAMemberWhoHasMovedUnderTheFinger) {
    StartInClub();
    player.Tap("membersTab");
    player.WaitFor("memberMenu");
    player.Wait(0.5);
    const std::vector<std::string> names = ReadAll("memberName");
    const Engine::Vector2 place = Engine::Hand::PointOf(*Engine::Hand::FindAll("memberMenu").at(1));

    player.Hand().Press(place);
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    Player::Get<GroupsController>().FetchGroupMembersWithDetails(
        Player::Get<CurrentGroupsDataManager>().CurrentClub());
    player.WaitUntil("another order", [&] { return ReadAll("memberName") != names; });
    player.Hand().Release();
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("memberProfile"));

    player.Hand().Tap(place);
    player.WaitFor("memberProfile");
}

TEST_F(Membership, ATapOnAFoundClubOpensNoClubThatHasMovedUnderTheFinger) {
    const auto search = [this](const char* text, size_t count) {
        Fill("clubSearchText", text);
        player.Hand().PressKey(Engine::Key::Enter);
        player.WaitUntil("the clubs", [&] { return ReadAll("clubName").size() == count; });
    };
    OpenClubs("noClub");
    search("Girasoles", 1);
    player.Wait(0.5);
    const Engine::Vector2 place = Engine::Hand::PointOf("showClub");
    search("", 5);
    player.Hand().Tap(place);
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("joinClub"));

    player.Hand().Tap(place);
    player.WaitFor("joinClub");
}

TEST_F(Membership, ANewSearchAndANewOrderAreShownFromTheirTopButNewsKeepThePlace) {
    const auto waitForTop = [&](const char* list) {
        player.WaitUntil("the top of the list", [&] { return PlaceOf(list) > 0.999f; });
    };
    OpenClubs("noClub");
    ScrollDown("clubs");
    Fill("clubSearchText", "e");
    player.Hand().PressKey(Engine::Key::Enter);
    waitForTop("clubs");

    KestrelClubs::Join("club-1", OwnId());
    player.Tap("fetchGroups");
    player.WaitForScreen("inClub");
    player.Tap("membersTab");
    ScrollDown("members");
    const float place = PlaceOf("members");
    Player::Get<GroupsController>().FetchGroupMembersWithDetails(
        Player::Get<CurrentGroupsDataManager>().CurrentClub());
    player.Wait(1.5);
    EXPECT_FLOAT_EQ(PlaceOf("members"), place);
    player.Tap("sortMembers");
    waitForTop("members");
}

TEST_F(Membership, TheListOfADialogOpensAtItsTopAndKeepsItsPlaceWhileTheDialogIsOpen) {
    StartInClub();
    for (const auto& [tab, opener, list] :
         {std::tuple{"", "reportLine", "categories"}, {"seedsTab", "openAsk", "askPlants"}}) {
        SCOPED_TRACE(list);
        if (*tab) player.Tap(tab);
        player.Tap(opener);
        ScrollDown(list);
        Engine::Screen::Resize(1024, 768);
        player.Wait(0.5);
        EXPECT_LT(PlaceOf(list), 0.9f);
        player.PressBack();
        player.Tap(opener);
        player.WaitFor(list);
        EXPECT_FLOAT_EQ(PlaceOf(list), 1);
        player.PressBack();
    }

    player.Tap("openAsk");
    ScrollDown("askPlants");
    const float place = PlaceOf("askPlants");
    for (const char* button : {"prefab.clubs.AskCard", "plantInfo", "closeDetails"})
        player.Tap(button);
    player.Rest();
    EXPECT_FLOAT_EQ(PlaceOf("askPlants"), place);
}

TEST_F(Membership, OnlyInvitedPlayersAreFriendsAlsoAfterARestart) {
    StartInClub();
    player.Tap("openFriends");
    player.WaitFor("noFriends/_text");
    Picture("no-friends");
    Fill("friendField", "7001");
    player.Tap("inviteFriend");
    WaitForText("friendName", "Bramble Jo");
    EXPECT_FALSE(player.Sees("noFriends/_text"));
    player.Quit();

    OpenClubs("inClub");
    player.Tap("openFriends");
    WaitForText("friendName", "Bramble Jo");
}

TEST_F(Membership, ClubsOfThePlayersLanguageAreSuggestedFirst) {
    for (auto [locale, name] : {std::pair{"ru_RU", "Дружная грядка"}, {"es_ES", "Los Girasoles"}}) {
        player.Quit();
        player.SetLocale(locale);
        OpenClubs("noClub");
        WaitForText("clubName", name);
        EXPECT_EQ(ReadAll("clubName").at(0), name);
        Picture(std::string("search-") + locale);
        player.Tap("showClub");
        player.WaitFor("joinClub");
        Picture(std::string("details-") + locale);
    }
}

TEST_F(Membership, BeginsAtHomeIfAClubApprovesARequestOfAnEarlierStart) {
    player.ReachHub();
    OpenClubs("noClub");
    Search("night");
    player.Tap("showClub");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    player.Quit();

    player.ReachHub();
    player.Wait(2);
    KestrelClubs::Join("club-2", OwnId());
    player.WaitUntil("the new club",
                     [] { return Player::Get<CurrentGroupsDataManager>().CurrentGroupInfo() != nullptr; });
}

TEST_F(Membership, ARequestIsApprovedAndAKickEndsIt) {
    player.ReachHub();
    Picture("home");
    OpenClubs("noClub");
    WaitForText("clubName", "Early Sprouts");
    EXPECT_THAT(ReadAll("clubName"), testing::Not(testing::Contains("Compost Kings"))) << "it is full";
    Picture("search");
    Search("nothing like it");
    player.WaitFor("noClubFound/_text");
    Picture("search-nothing");

    struct Progress final : Larkhill::Object {
        void OnStatus(bool isInProgress) { heard.push_back(isInProgress ? "begun" : "ended"); }
        void OnFailed(const KestrelErrorHandle&) { heard.push_back("failed"); }
        std::vector<std::string> heard;
    } progress;
    auto& groups = Player::Get<GroupsController>();
    Larkhill::Subscribe<&Progress::OnStatus>(groups.Events().OnNetworkRequestStatusChange, &progress);
    Larkhill::Subscribe<&Progress::OnFailed>(groups.Events().GroupSearchFailed, &progress);
    player.ExpectError("ClubsGroupSearchFailed");
    FailNextSdkCall("GroupService_searchGroup");
    groups.SearchForGroups("night", GroupsController::kClubGroupType, false, 1, {});
    EXPECT_THAT(progress.heard, ElementsAre("begun"));
    DismissError(player);
    EXPECT_THAT(progress.heard, ElementsAre("begun", "ended", "failed"));

    Search("night");
    player.Tap("showClub");
    player.WaitFor("askToJoin");
    Picture("details");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    player.PressBack();
    player.Tap("fetchGroups");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("joinClub"));
    KestrelClubs::Join("club-2", OwnId());
    player.Tap("fetchGroups");
    player.WaitForScreen("inClub");
    EXPECT_THAT(TakeGroupEvents(), ElementsAre("request_membership Member 6"));

    player.Tap("membersTab");
    WaitForText("memberName", "Lantern Lu");
    Picture("members");
    // Wait until all profiles have arrived, because members without one are listed above the leader.
    player.WaitUntil("the leader's row", [&] { return ReadAll("memberName").at(0) == "Lantern Lu"; });
    const std::vector<std::string> byRole = ReadAll("memberName");
    const std::string orderByRole = player.Read("sortMembers");
    player.Tap("sortMembers");
    player.Wait(0.2);
    EXPECT_THAT(ReadAll("memberName"),
                testing::AllOf(testing::UnorderedElementsAreArray(byRole), testing::Ne(byRole)));
    for (int tap = 0; tap < 3; ++tap)
        player.Tap("sortMembers");
    player.Wait(0.2);
    EXPECT_EQ(player.Read("sortMembers"), orderByRole) << "no order goes by trophies, which nobody has";
    KestrelClubs::SetRole("club-2", OwnId(), "Elder");
    player.WaitFor("openJoinRequests");
    KestrelClubs::Leave("club-2", "7013");
    player.WaitUntil("the departure", [] { return Engine::Hand::Read("memberCount") == "6/15"; });

    KestrelClubs::Kick("club-2", OwnId());
    player.WaitForScreen("noClub");
    EXPECT_THAT(Player::Get<CurrentGroupsDataManager>().CurrentGroups(), IsEmpty());
    EXPECT_THAT(Player::Get<MessagingChannelDataManager>().MessagingChannels(), IsEmpty());
    player.WaitUntil("the end of the chat", [] { return KestrelClubs::SubscriptionCount() == 0; });
}

TEST_F(Membership, DecisionsOfOthersTakeEffectOnAnyScreenWithoutANotice) {
    OpenClubs("noClub");
    Search("night");
    const auto lookAtIt = [&](const char* expected) {
        player.Tap("showClub");
        player.WaitFor(expected);
    };
    lookAtIt("askToJoin");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    player.PressBack();
    lookAtIt("joinRequested");
    player.PressBack();
    player.Tap("closeClubs");
    player.WaitForScreen("home");
    KestrelClubs::Join("club-2", "7043");  // this member asks for seeds that the player has
    KestrelClubs::Join("club-2", OwnId());
    const auto isMember = [] {
        return Player::Get<CurrentGroupsDataManager>().CurrentGroupInfo() != nullptr;
    };
    player.WaitUntil("the approval", isMember);
    player.Tap("openClubs");
    player.WaitForScreen("inClub");

    KestrelClubs::SetRole("club-2", OwnId(), "Elder");
    player.WaitFor("openJoinRequests");
    KestrelClubs::AskToJoin("club-2", "7041");
    WaitForText("joinRequestCount/_label", "1");
    player.Tap("closeClubs");
    player.WaitForScreen("home");
    player.WaitFor("openClubs/_berry");
    KestrelClubs::Kick("club-2", OwnId());
    player.WaitUntilGone("openClubs/_berry");
    player.Wait(1);
    EXPECT_FALSE(isMember());
    EXPECT_FALSE(player.Sees("toastTitle"));
}

TEST_F(Membership, AFounderWhoWaitsInTheirClubSeesNewMembers) {
    FoundClub();
    player.WaitUntil("a member", [&] { return player.Read("memberCount") == "2/20"; }, 150);
    player.Tap("membersTab");
    WaitForText("memberName", "Dandy");
}

TEST_F(Membership, APlayerWhoWaitsForTheirClubsApprovalSeesIt) {
    OpenClubs("noClub");
    TapBeside("clubName", "The Night Watch", "showClub");
    player.Tap("askToJoin");
    player.WaitForScreen("inClub", 120);
}

TEST_F(Membership, TheMenuOfTheLowestRowComesIntoView) {
    StartInClub();
    player.Tap("membersTab");
    player.WaitFor("memberMenu");
    std::vector<Engine::Vector2> menus;
    for (const Engine::SceneObject* menu : Engine::Hand::FindAll("memberMenu"))
        menus.push_back(Engine::Canvas::ScreenRectOf(*menu).Center());
    std::erase_if(menus, [](Engine::Vector2 point) { return point.y < 60; });
    player.Hand().Tap(std::ranges::min(menus, {}, &Engine::Vector2::y));
    player.Wait(0.6);
    Picture("lowest-menu");
    EXPECT_TRUE(Engine::Hand::CanTouch("memberProfile/_button"));
}

TEST_F(Membership, TheMenuOfAMemberTakesTheBackKeyOnlyWhileItIsInSight) {
    StartInClub();
    player.Tap("membersTab");
    player.WaitFor("memberMenu");
    player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("memberMenu").at(0)));
    player.WaitFor("memberProfile/_button");
    player.Tap("chatTab");
    player.PressBack();
    player.WaitForScreen("home");
}

TEST_F(Membership, DecisionsWhileTheGameWasClosedTakeEffectAtTheNextStart) {
    const auto look = [&] {
        OpenClubs("noClub");
        Search("night");
        player.Tap("showClub");
        player.Wait(0.5);
    };
    look();
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    player.Quit();
    look();
    EXPECT_TRUE(player.Sees("joinRequested")) << "the request still stands";
    KestrelClubs::Deny("club-2", OwnId());
    player.PressBack();
    player.Tap("showClub");
    player.WaitUntilGone("joinRequested");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    const std::string id = OwnId();

    player.Quit();
    player.Start();
    KestrelClubs::Join("club-2", id);
    OpenClubs("inClub");
    player.Quit();
    player.Start();
    KestrelClubs::Kick("club-2", id);
    OpenClubs("noClub");
    EXPECT_FALSE(player.Sees("toastTitle"));
}

TEST_F(Membership, APlayerWhoFailedToLeaveStaysInTheClub) {
    player.ExpectError("ClubsLeaveClubFailed");
    StartInClub();
    FailNextSdkCall("Group_leave");
    player.Tap("leaveClub");
    player.Tap("option1");
    player.WaitFor("button1");
    Picture("leave-failed");
    DismissError(player);
    EXPECT_TRUE(player.IsOn("inClub"));
}

TEST_F(Membership, AClubThatDidNotOpenAfterThePlayerHasJoinedOpensAtTheNextTry) {
    player.ExpectError("ClubsGroupModelUnavailable");
    player.ReachHub();
    for (int member = 0; KestrelClubs::MembershipOf("7001").memberIds.size() < 19; ++member)
        KestrelClubs::Join("club-1", "guest-" + std::to_string(member));  // leaves one place for the player
    OpenClubs("noClub");
    TapBeside("clubName", "Early Sprouts", "showClub");
    player.WaitFor("prefab.clubs.ViewedMemberRow");
    FailNextSdkCall("Group_fetchMembersWithDetails");
    player.Tap("joinClub");
    DismissError(player);
    player.Tap("joinClub");
    player.WaitForScreen("inClub");
}

TEST_F(Membership, AClubWhoseMembersCouldNotBeLoadedCanBeJoined) {
    player.ExpectError("ClubsGroupModelUnavailable");
    OpenClubs("noClub");
    FailNextSdkCall("Group_fetchMembersWithDetails");
    TapBeside("clubName", "Early Sprouts", "showClub");
    DismissError(player);
    player.Tap("joinClub");
    player.WaitForScreen("inClub");
}

TEST_F(Membership, APlayerWhoHasLeftNeedNotKnowThatTheAnswerWasLost) {
    LeaveWithoutAnswer();
    player.Tap("leaveClub");
    player.Tap("option1");
    player.WaitForScreen("noClub");
    player.Wait(2);
    EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog"));
}

TEST_F(Membership, TheClubsPageClosesOnceThePlayerHasLeftEvenIfAllAnswersWereLost) {
    LeaveWithoutAnswer();
    player.WaitForScreen("noClub");
}

TEST_F(Membership, APlayerWhoHasChangedClubsOnAnotherDeviceCanLeaveTheOldOne) {
    StartInClub();
    HoldSdkReplies(true);  // so that the game still shows the old club
    KestrelClubs::Leave("club-1", OwnId());
    KestrelClubs::Join("club-2", OwnId());
    player.Tap("leaveClub");
    player.Tap("option1");
    HoldSdkReplies(false);
    WaitForText("currentName", "The Night Watch");
}

TEST_F(Membership, AClubThatThePlayerHasJoinedOnAnotherDeviceOpensAlthoughTheOldOneHasEnded) {
    player.ReachHub();
    FoundClub();
    player.Tap("closeClubs");
    player.WaitForScreen("home");
    KestrelClubs::Leave(ClubId(), OwnId());  // ends the club, because it has no other members
    KestrelClubs::Join("club-2", OwnId());
    player.Tap("openClubs");
    WaitForText("currentName", "The Night Watch");
}

TEST_F(Membership, AClubOpensAlthoughTheAnswerToJoiningItWasLost) {
    OpenClubs("noClub");
    TapBeside("clubName", "Early Sprouts", "showClub");
    player.WaitFor("prefab.clubs.ViewedMemberRow");
    FailNextSdkCall("Group_join");
    HoldSdkReplies(true);
    player.Tap("joinClub");
    KestrelClubs::Join("club-1", OwnId());
    HoldSdkReplies(false);
    player.WaitForScreen("inClub");
    EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog"));
}

TEST_F(Membership, AClubIsRecommendedAlthoughTheAnswerToFoundingItWasLost) {
    player.ReachHub();
    LoseSdkAnswers("GroupService_createGroupWithParams");
    FoundClub();
    KestrelClubs::Join(ClubId(), "7042");  // or else the club would end when the player leaves it
    player.Tap("leaveClub");
    player.Tap("option1");
    player.WaitForScreen("noClub");
    WaitForText("clubName", "Moss Bosses");
}

TEST_F(Membership, ARequestStandsAlthoughTheAnswerToItWasLost) {
    OpenClubs("noClub");
    TapBeside("clubName", "The Night Watch", "showClub");
    LoseSdkAnswers("Group_join");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    player.Wait(1);
    EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog"));
}

TEST_F(Membership, ARequestIsKnownSoonAlthoughAllAnswersAboutItWereLost) {
    player.ExpectError("ClubsJoinFailed");
    OpenClubs("noClub");
    TapBeside("clubName", "The Night Watch", "showClub");
    player.WaitFor("prefab.clubs.ViewedMemberRow");
    player.Wait(2);  // until the page has fetched the player's requests
    LoseSdkAnswers("Group_join");
    FailNextSdkCall("GroupService_fetchUserJoinRequests");
    player.Tap("askToJoin");
    DismissError(player);
    player.WaitFor("joinRequested");
}

TEST_F(Membership, AClubThatCouldNotBeFetchedAtTheStartIsKnownSoonAfterwards) {
    StartInClub();
    player.Quit();
    player.Start();
    player.WaitUntil("the SDK's start", [] { return Larkhill::Injector::Instance() != nullptr; });
    for (const char* lost :
         {"GroupService_fetchUserGroups", "GroupService_fetchUserGroups", "Group_fetchMembersWithDetails"})
        FailNextSdkCall(lost);
    player.ReachHub();
    const auto isKnown = [] { return Player::Get<CurrentGroupsDataManager>().CurrentGroupInfo() != nullptr; };
    ASSERT_FALSE(isKnown());
    player.WaitUntil("the club", isKnown, 25);  // three failures, each with a pause of 5 seconds
}

TEST_F(Membership, NoErrorAppearsWhileTheGameTriesToFetchTheClubAgain) {
    StartInClub();
    player.Quit();
    player.Start();
    player.WaitUntil("the SDK's start", [] { return Larkhill::Injector::Instance() != nullptr; });
    for (int attempt = 0; attempt < 4; ++attempt)
        FailNextSdkCall("KeystoneService_requestPersonaForPersonaIds");
    player.ReachHub();
    player.Server().SetReachable(false);
    player.Wait(10);
    EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog"));

    player.Server().SetReachable(true);
    player.WaitUntil(
        "the members' profiles",
        [] { return Player::Get<PublicProfilesDataSource>().DataDictionary().contains("7001"); }, 30);
}

TEST_F(Membership, NoErrorAppearsWhenTheGameFetchesTheClubWhileThePlayerIsElsewhere) {
    constexpr const char* kProfiles = "public-profile/v1/get-public-profiles";
    const std::pair<const char*, void (*)()> causes[] = {
        {"somebody joins", [] { KestrelClubs::Join("club-1", "7041"); }},
        {"a failed fetch is repeated",
         [] {
             FailNextSdkCall("Group_fetchMembersWithDetails");
             KestrelClubs::Join("club-1", "7042");
         }},
        {"the chat fails", [] {
             FailNextSdkCall("MessagingChannel_subscribe");
             Player::Get<MessagingController>().Reconnect();
         }}};
    player.ExpectError("Scripted failure of MessagingChannel_subscribe");
    StartInClub();
    player.WaitFor("chatField");  // because the chat tells the game who joins
    player.Tap("closeClubs");
    player.WaitForScreen("home");
    player.Server().Script(kProfiles, {GameServer::Response{500}}, 99);
    for (const auto& [cause, happen] : causes) {
        const size_t before = player.Server().Requests(kProfiles).size();
        happen();
        player.WaitUntil("the request", [&] { return player.Server().Requests(kProfiles).size() > before; });
        player.Wait(5);
        EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog")) << cause;
    }
}

TEST_F(Membership, AFailedFetchOfANewMemberCanBeRepeatedInTheClub) {
    player.ExpectError("Http");
    StartInClub();
    player.WaitFor("chatField");
    player.Tap("closeClubs");
    player.WaitForScreen("home");
    player.Server().SetReachable(false);
    KestrelClubs::Join("club-1", "7041");
    const auto newcomer = [] { return Player::Get<TallowPlayerInfoDataManager>().Find("7041"); };
    player.WaitUntil("the new member", [&] { return newcomer() != nullptr; });
    player.Hand().Tap("openClubs");
    player.WaitFor("button1");  // "Try again"
    player.Server().SetReachable(true);
    player.Tap("button1");
    player.WaitUntil("the level", [&] { return newcomer()->PublicPlayerInfo != nullptr; });
}

TEST_F(Membership, AnErrorNamesTheActionThatFailed) {
    player.ExpectError("ClubsJoinFailed");
    player.ExpectError("ClubsGroupModelUnavailable");
    OpenClubs("noClub");
    Search("night");
    player.Tap("showClub");
    player.WaitFor("askToJoin");
    const auto members = [] { return KestrelClubs::MembershipOf("7008").memberIds; };
    FailNextSdkCall("Group_join");
    player.Tap("askToJoin");
    EXPECT_EQ(player.Read("prefab.ui_ErrorDialog/message"),
              "The clubs didn’t answer. Please try again later.");
    DismissError(player);
    while (members().size() < 15)
        KestrelClubs::Join("club-2", "guest-" + std::to_string(members().size()));
    player.Tap("askToJoin");
    EXPECT_EQ(player.Read("prefab.ui_ErrorDialog/message"),
              "This club can’t take you now. Perhaps it’s full.");
    DismissError(player);
    WaitForText("prefab.clubs.Details/_value", "15/15");
    player.PressBack();
    WaitForText("prefab.clubs.ClubRow/_value", "15/15");
    for (const std::string& member : members())
        KestrelClubs::Leave("club-2", member);
    player.Tap("showClub");
    EXPECT_EQ(player.Read("prefab.ui_ErrorDialog/message"), "This club can’t be found. It may have closed.");
    DismissError(player);
    EXPECT_FALSE(Engine::Hand::CanTouch("askToJoin"));
    EXPECT_TRUE(player.Sees("clubGone/_text"));
    player.PressBack();
    player.WaitForScreen("noClub");
    player.WaitUntilGone("showClub");
}

TEST_F(Membership, AListOfMembersThatComesAfterLeavingDoesNotBringTheClubBack) {
    StartInClub();
    auto& groups = Player::Get<GroupsController>();
    player.Wait(0.5);
    // The server sends the list of members before the player has left the club, and the members' personas
    // afterwards.
    groups.FetchGroupMembersWithDetails(Player::Get<CurrentGroupsDataManager>().CurrentClub());
    groups.LeaveCurrentClub();
    player.WaitForScreen("noClub");
    player.Wait(1);
    EXPECT_THAT(Player::Get<CurrentGroupsDataManager>().CurrentGroups(), IsEmpty());
}

// The next three tests call services that no screen uses: recommendations from a search, join options, and
// friends' invitations.

struct Recommendations final : Larkhill::Object {
    Recommendations() {
        auto& events = Player::Get<GroupsController>().Events();
        Larkhill::Subscribe<&Recommendations::OnClubs>(events.GroupRecommendationsSucceeded, this);
    }
    void OnClubs(const GroupEvents::Groups& found) { clubs = found; }
    GroupEvents::Groups clubs;
};

TEST_F(Membership, AHiddenRecommendationIsStillFoundByTheSearch) {
    player.ReachHub();
    const Recommendations recommendations;
    auto& groups = Player::Get<GroupsController>();
    Player::Get<KestrelGroupsApi>().HideGroupRecommendation("club-1");
    groups.FetchGroupRecommendations(GroupsController::kClubGroupType, "");
    player.WaitUntil("the recommendations", [&] { return recommendations.clubs.size() == 4; });
    groups.FetchGroupRecommendationsViaGroupSearch(GroupsController::kClubGroupType);
    player.WaitUntil("the search", [&] { return recommendations.clubs.size() == 5; });
}

TEST_F(Membership, AViewedClubIsForgottenOnceItsLastMemberHasLeft) {
    player.ReachHub();
    const Recommendations recommendations;
    auto& groups = Player::Get<GroupsController>();
    groups.FetchGroupRecommendationsViaGroupSearch(GroupsController::kClubGroupType);
    player.WaitUntil("the clubs", [&] { return recommendations.clubs.size() > 1; });
    const GroupHandle club = recommendations.clubs.at(1);
    const auto& viewed = Player::Get<GroupsViewedCacheDataManager>().ViewedGroups();
    groups.FetchJoinOptions(club);
    player.WaitUntil("the options", [&] { return viewed.contains("club-2"); });
    EXPECT_EQ(viewed.at("club-2")->JoinOptions, (KestrelBridge_GroupJoinOptions{false, true, false, true}));
    for (const char* member : {"7008", "7009", "7010", "7011", "7012", "7013"})
        KestrelClubs::Leave("club-2", member);
    groups.FetchGroupMembersWithDetails(club);
    player.WaitUntil("the end of the club", [&] { return !viewed.contains("club-2"); });
}

TEST_F(Membership, AFailureToFetchInvitationsIsLoggedAndTheNextTryWorks) {
    player.ReachHub();
    player.ExpectError("Had an error fetching invitations: ");
    FailNextSdkCall("FriendsService_fetchInboundInvitations");
    KestrelFriendsWrapper::FetchInboundInvitations();
    KestrelFriendsWrapper::FetchInboundInvitations();
    player.Wait(1.2);
    EXPECT_EQ(player.CountInLog("Had an error fetching invitations: "), 1);
}

TEST_F(Membership, AnUnchangedPersonaRaisesNoEvent) {
    player.ReachHub();
    struct Listener final : Larkhill::Object {
        void OnPersona() { ++personaChanges; }
        int personaChanges = 0;
    } listener;
    KestrelGroupsUserWrapper user({"7001"});
    Larkhill::Subscribe<&Listener::OnPersona>(user.PersonaChanged, &listener);
    const auto persona = std::make_shared<PersonaInfo>();
    user.SetPersona(persona);
    user.SetPersona(persona);
    EXPECT_EQ(listener.personaChanges, 1);
}

TEST_F(Membership, AgesOfChatLinesHaveTwoUnitsAtMost) {
    player.ReachHub();
    const std::pair<int, const char*> ages[] = {{25 * 3600, "1d 1h ago"}, {48 * 3600 + 59, "2d 0h ago"},
                                                {3660, "1h 1m ago"},      {60, "1m ago"},
                                                {59, "just now"},         {-9000, "just now"}};
    for (const auto& [seconds, text] : ages)
        EXPECT_EQ(ElapsedTime::Format(Player::Get<ILocalizationManager>(), ElapsedTime::kChatLine,
                                      TimeSpan::FromSeconds(seconds)),
                  text);
}

TEST_F(Membership, PressingEnterTwiceSendsOneLineOneInvitationAndOneSearch) {
    struct Searches final : Larkhill::Object {
        void OnRequest(bool begins) { count += begins; }
        int count = 0;
    } searches;
    OpenClubs("noClub");
    Fill("clubSearchText", "sprouts");
    player.Wait(0.5);
    Larkhill::Subscribe<&Searches::OnRequest>(
        Player::Get<GroupsController>().Events().OnNetworkRequestStatusChange, &searches);
    PressEnterTwice();
    WaitForText("clubName", "Early Sprouts");
    player.Wait(0.5);
    EXPECT_EQ(searches.count, 1);
    player.Tap("showClub");
    player.Tap("joinClub");
    player.WaitUntil("the club", [this] {
        EXPECT_TRUE(player.Sees("prefab.clubs.Search") || player.Sees("prefab.clubs.Club"))
            << "else the town shows between the two pages";
        return player.IsOn("inClub");
    });

    player.Tap("chatField");
    player.Type("Hello");
    PressEnterTwice();
    WaitForText("ownLine/line", "Hello");
    player.Wait(0.5);
    EXPECT_EQ(ReadAll("ownLine/line"), std::vector<std::string>{"Hello"});

    player.Tap("openFriends");
    player.ExpectError("There is no such user");
    Fill("friendField", "nobody");
    PressEnterTwice();
    WaitForText("denyMessage", "Is the ID right?");
    player.Wait(0.5);
    EXPECT_EQ(player.CountInLog("There is no such user"), 1);
}

TEST_F(Membership, AChosenAvatarIsKeptAndTheClubSeesIt) {
    StartInClub();
    player.PressBack();
    for (const char* button : {"openSettings", "openProfile", "editAvatar"})
        player.Tap(button);
    player.WaitFor("prefab.clubs.AvatarCard");
    EXPECT_EQ(Engine::Hand::FindAll("prefab.clubs.AvatarCard").size(), 8u);
    EXPECT_EQ(Engine::Hand::FindAll("chosenAvatar").size(), 0u) << "the player has not chosen yet";
    player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("prefab.clubs.AvatarCard")[2]));
    Picture("avatars");
    EXPECT_EQ(Engine::Hand::FindAll("chosenAvatar").size(), 1u);
    const std::string avatar = "atlas.playerAvatars.avatar_03";
    for (const char* unknown : {"", "bark", "atlas.ui.coin", "atlas.playerAvatars.avatar_99"})
        EXPECT_EQ(PlayerAvatarUtils::SanitizeAvatar(unknown), PlayerAvatarUtils::DefaultPlayerAvatar);
    player.Tap("confirmAvatar");
    player.WaitForScreen("profileShown");
    Picture("own-avatar");
    player.Wait(1);
    const auto inClub = [] {
        return Player::Get<TallowPlayerInfoDataManager>().LocalPlayerInfo()->PublicPlayerInfo->Avatar;
    };
    EXPECT_EQ(inClub(), avatar);

    player.Kill();
    OpenClubs("inClub");
    WaitForOwnProfile();
    EXPECT_EQ(inClub(), avatar) << "as the server tells everybody";
    EXPECT_EQ(Player::Get<IPlayerDataManager>().GetOrChooseProfileAvatar(), avatar);
}

TEST_F(Membership, TheChatShowsThePlayersNewNameAtOnceAndNoLateAnswerBringsTheOldOneBack) {
    const char* const kProfiles = "public-profile/v1/get-public-profiles";
    StartInClub();
    WaitForText("joined", "Gardener ");
    WaitForOwnProfile();
    player.PressBack();
    player.Wait(3);
    const size_t requests = player.Server().Requests(kProfiles).size();
    player.Server().Script(kProfiles, {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("openClubs");
    player.WaitUntil("the request", [&] { return player.Server().Requests(kProfiles).size() > requests; });
    player.PressBack();
    for (const char* button : {"openSettings", "openProfile", "editAlias"})
        player.Tap(button);
    Fill("aliasInput", "Willow");
    player.Tap("saveAlias");
    WaitForText("alias", "Willow");
    player.PressBack();
    player.PressBack();
    player.Tap("openClubs");
    player.WaitForScreen("inClub");
    WaitForText("joined", "Willow");
    player.Server().ReleaseHeld();
    player.Wait(3);
    EXPECT_THAT(ReadAll("joined").back(), testing::HasSubstr("Willow"));
}

TEST_F(Membership, TheClubButtonIsShownOnlyIfClubsAreEnabled) {
    player.SetThrottle("Groups", false);
    player.ReachHub();
    EXPECT_FALSE(player.Sees("openClubs"));
    player.Quit();
    player.SetThrottle("Groups", true);
    player.UseFullBoot(false);
    player.ReachHub();
    EXPECT_FALSE(player.Sees("openClubs"));
    player.Navigate("enter_social");
    player.WaitForScreen("home");
}

TEST_F(Membership, AFailedFoundingOrEditCanBeRetriedAndTheResponseUpdatesTheBalance) {
    OpenClubs("noClub");
    player.Tap("foundClub");
    Fill("nameField", "Moss Bosses");
    player.ExpectError("ClubsGroupCreateFailed");
    FailNextSdkCall("GroupService_createGroupWithParams");
    player.Tap("saveClub");
    DismissError(player);
    EXPECT_EQ(ClubId(), "");

    SynchronizeGroupsResponse answer;
    CurrencyBalance& total = *answer.MutableInventoryDelta()->MutableChangedCurrencyTotals()->Add();
    total.SetCurrencyAlias("Brindles");
    total.SetBalance(77);
    player.Server().Script("groups/v1/synchronizeGroups", {GameServer::Response::Of(answer)});
    player.Tap("saveClub");
    player.WaitUntil("the new balance",
                     [] { return Player::Get<CurrencyDataSource>().GetCurrencyBalance("Brindles") == 77; });
    player.WaitForScreen("inClub");

    player.Tap("editClub");
    Fill("nameField", "Fern Friends");
    player.ExpectError("ClubsClubEditFailed");
    player.ExpectError("ClubsGroupModelUnavailable");
    for (const char* step : {"Group_updateName", "Group_setAttributes", "Group_updateJoinOptions",
                             "Group_fetchMembersWithDetails"}) {
        FailNextSdkCall(step);
        player.Tap("saveClub");
        player.WaitFor("button1");
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), testing::Not(testing::HasSubstr("closed")));
        DismissError(player);
    }
    // The members' page may fetch the club again, for example when somebody joins. That doesn't close the form.
    Player::Get<GroupsController>().FetchGroupMembersWithDetails(
        Player::Get<CurrentGroupsDataManager>().CurrentClub());
    player.Wait(1);
    player.Tap("saveClub");
    WaitForText("currentName", "Fern Friends");
    EXPECT_EQ(player.Server().Requests("groups/v1/synchronizeGroups").size(), 1u);
}

TEST_F(Membership, AnUnavailableServiceIsReportedUntilItAnswersAndTheThrottleWorksAtOnce) {
    player.ReachHub();
    FailNextSdkCall("GroupService_fetchUserGroups");
    auto& groups = Player::Get<GroupsController>();
    groups.FetchCurrentGroups();
    player.WaitUntil("the failure", [&] { return groups.LastError() != nullptr; });
    // Opening the search calls GroupService_fetchUserGroups again, so make that call fail, too.
    FailNextSdkCall("GroupService_fetchUserGroups");
    OpenClubs("noClub");
    player.WaitFor("clubsUnavailable");
    Picture("unavailable");
    player.Tap("fetchGroups");
    player.WaitUntilGone("clubsUnavailable");
    EXPECT_FALSE(groups.LastError());

    player.Tap("closeClubs");
    player.WaitFor("openClubs");
    Player::Get<ServerNamedValueLayer>().Throttles.SetValue("Groups", ThrottleStatus::Disabled);
    player.WaitUntilGone("openClubs", 1);
}

TEST_F(Membership, AClubWithUnknownMembersOpensOnceTheMembersAreFetched) {
    StartInClub();
    player.Tap("closeClubs");
    player.WaitFor("openClubs");
    const GroupInfoPtr club = Player::Get<CurrentGroupsDataManager>().CurrentGroupInfo();
    club->SetMemberIds(TallowGroupInfo::Ids());
    OpenClubs("inClub");
    EXPECT_TRUE(club->HasMember(OwnId()));
}

}  // namespace

}  // namespace Tallow
