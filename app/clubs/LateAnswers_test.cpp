#include <thread>

#include "app/clubs/Clubs_testing.h"
#include "app/clubs/Faults_testing.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/controls/Selectable.h"
#include "engine/platform/Input.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIImage.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

// Tests in which the player does something while an earlier request is still unanswered.
struct LateClubAnswers : ClubsTest {
    ~LateClubAnswers() override { HoldSdkReplies(false); }

    // Opens the club "Early Sprouts" or the form for a new club, and waits for its button: "joinClub" or
    // "saveClub".
    void OpenWayIntoAClub(const std::string& button) {
        if (button == "joinClub") {
            TapBeside("clubName", "Early Sprouts", "showClub");
        } else {
            player.Tap("foundClub");
            Fill("nameField", "Moss Bosses");
        }
        player.WaitFor(button);
        player.Wait(3);
    }

    void LetAnswersCome() {
        HoldSdkReplies(false);
        player.Wait(3);
    }

    void TapAndTryToGoBack(const char* button, const char* screen) {
        player.Wait(3);
        HoldSdkReplies(true);
        player.Tap(button);
        player.Wait(1);
        player.PressBack();
        player.Wait(1);
        EXPECT_TRUE(player.IsOn(screen));
        HoldSdkReplies(false);
    }
};

TEST_F(LateClubAnswers, BringBackNoAnsweredJoinRequestAndNoKickedMember) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    KestrelClubs::AskToJoin("club-1", "7041");
    KestrelClubs::AskToJoin("club-1", "7042");
    WaitForText("joinRequestCount/_label", "2");
    player.Wait(3);
    HoldSdkReplies(true);
    player.Tap("openJoinRequests");
    TapBeside("requester", "Rue", "deny");
    LetAnswersCome();
    EXPECT_THAT(ReadOpenRequests(), ElementsAre("Dandy"));

    player.PressBack();
    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    player.Tap("kick/_button");
    player.WaitFor("option1");
    HoldSdkReplies(true);
    Player::Get<GroupsController>().FetchGroupMembersWithDetails(
        Player::Get<CurrentGroupsDataManager>().CurrentClub());
    player.Tap("option1");
    LetAnswersCome();
    EXPECT_THAT(ReadAll("memberName"), testing::Not(testing::Contains("Old Turnip")));
    EXPECT_EQ(ReadAll("memberName").size(), 7u);
}

TEST_F(LateClubAnswers, ToAnEarlierFetchBringBackNoJoinRequestThatALaterFetchHasShown) {
    player.NeedFastAnswers();
    FoundClub();
    const std::string personas = "KeystoneService_requestPersonaForPersonaIds";
    DelaySdkAnswers(personas, 120);
    KestrelClubs::AskToJoin(ClubId(), "7041");  // the game fetches the requests, and then their personas
    player.Wait(0.5);
    DelaySdkAnswers(personas, 0);
    player.Tap("openJoinRequests");
    player.Tap("deny");
    player.Wait(5);
    EXPECT_FALSE(player.Sees("deny"));
}

TEST_F(LateClubAnswers, AboutTheMembersKeepApprovedPlayersInTheClub) {
    player.NeedFastAnswers();
    FoundClub();
    for (const char* drifter : {"7041", "7042"})
        KestrelClubs::AskToJoin(ClubId(), drifter);
    player.Tap("openJoinRequests");
    WaitForText("requester", "Rue");
    player.Wait(1);
    DelaySdkAnswers("KeystoneService_requestPersonaForPersonaIds", 30);
    for (const size_t open : {1, 0}) {
        player.Tap("approve");  // after that, the game fetches the members, and then their personas
        player.WaitUntil("the approval", [&] { return ReadOpenRequests().size() == open; });
    }
    const GroupInfoPtr club = Player::Get<CurrentGroupsDataManager>().CurrentGroupInfo();
    for (int i = 0; i < 30; ++i) {
        player.Wait(0.1);
        ASSERT_EQ(club->MemberIds().size(), 3u);
    }
}

TEST_F(LateClubAnswers, FromBeforeThePlayerJoinedAClubDoNotEndTheirMembership) {
    player.NeedFastAnswers();
    OpenClubs("noClub");
    const std::string personas = "KeystoneService_requestPersonaForPersonaIds";
    DelaySdkAnswers(personas, 90);
    TapBeside("clubName", "Early Sprouts", "showClub");  // fetches the members, and then their personas
    player.WaitFor("joinClub");
    player.Wait(0.5);
    DelaySdkAnswers(personas, 0);
    player.Tap("joinClub");
    player.WaitForScreen("inClub");
    player.Wait(4);
    EXPECT_TRUE(player.IsOn("inClub"));
    player.Tap("membersTab");
    WaitForText("memberName", "Old Turnip");
    EXPECT_EQ(ReadAll("memberName").size(), 8u) << "with the player";
}

TEST_F(LateClubAnswers, DoNotReplaceTheResultOfALaterSearch) {
    player.ReachHub();
    player.Wait(3);
    HoldSdkReplies(true);
    player.Tap("openClubs");  // asks for recommendations
    player.WaitForScreen("noClub");
    player.Tap("clubSearchText");
    // The keyboard of a phone may send a word and the enter key in the same frame.
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::Text, .text = "night"});
    player.Hand().PressKey(Engine::Key::Enter);
    LetAnswersCome();
    EXPECT_THAT(ReadAll("clubName"), ElementsAre("The Night Watch"));

    // The earlier search fails. A search for " " asks for recommendations.
    for (const auto& [earlier, later, found] : {std::tuple{"lost", "night", "The Night Watch"},
                                                {"lost", " ", "Early Sprouts"},
                                                {" ", "night", "The Night Watch"}}) {
        player.Wait(3);
        HoldSdkReplies(true);
        FailNextSdkCall(*earlier == ' ' ? "GroupService_fetchGroupRecommendations"
                                        : "GroupService_searchGroup");
        for (const char* name : {earlier, later}) {
            Fill("clubSearchText", name);
            player.Tap("searchClubs");
        }
        LetAnswersCome();
        EXPECT_EQ(ReadAll("clubName").at(0), found);
        EXPECT_FALSE(player.Sees("button1")) << "the error of " << earlier;
    }
}

TEST_F(LateClubAnswers, ChangeTheHeadingOfASearchTogetherWithItsClubs) {
    OpenClubs("noClub");
    WaitForText("clubName", "Early Sprouts");
    EXPECT_EQ(player.Read("clubsHeading"), "Join in and share seeds:");
    player.Wait(3);
    HoldSdkReplies(true);
    Fill("clubSearchText", "night");
    player.Tap("searchClubs");
    player.Wait(1);
    EXPECT_EQ(player.Read("clubsHeading"), "Join in and share seeds:");
    EXPECT_TRUE(player.Sees("clubsLoading"));
    EXPECT_FALSE(Engine::Hand::CanTouch("showClub")) << "the clubs will change";
    Picture("search-again");
    LetAnswersCome();
    EXPECT_FALSE(player.Sees("clubsLoading"));
    EXPECT_EQ(player.Read("clubsHeading"), "Clubs found");
    EXPECT_THAT(ReadAll("clubName"), ElementsAre("The Night Watch"));
}

TEST_F(LateClubAnswers, AboutOneClubChangeNothingInTheNextOne) {
    OpenClubs("noClub");
    TapBeside("clubName", "The Night Watch", "showClub");
    player.WaitFor("askToJoin");
    player.Wait(3);
    HoldSdkReplies(true);
    player.Tap("askToJoin");
    player.PressBack();
    FailNextSdkCall("GroupService_fetchUserJoinRequests");
    TapBeside("clubName", "Early Sprouts", "showClub");
    player.Rest();
    LetAnswersCome();
    EXPECT_TRUE(player.Sees("joinClub"));
    player.PressBack();
    TapBeside("clubName", "The Night Watch", "showClub");
    player.WaitFor("joinRequested");
}

TEST_F(LateClubAnswers, DoNotCostTheNextClubTheProfilesOfItsMembers) {
    OpenClubs("noClub");
    const char* const kProfiles = "public-profile/v1/get-public-profiles";
    player.Server().Script(kProfiles, {.delivery = GameServer::Delivery::HeldBack});
    for (const char* club : {"The Night Watch", "Early Sprouts", "The Night Watch", "Early Sprouts"}) {
        TapBeside("clubName", club, "showClub");
        player.WaitFor("prefab.clubs.ViewedMemberRow");
        player.PressBack();
    }
    player.Server().ReleaseHeld();
    player.WaitUntil("the profiles", [] {
        const PlayerInfoPtr member = Player::Get<TallowPlayerInfoDataManager>().Find("7001");
        return member && member->PublicPlayerInfo;
    });
    player.Wait(3);
    EXPECT_EQ(player.Server().Requests(kProfiles).size(), 2u) << "those of the first and of the last club";
}

TEST_F(LateClubAnswers, LeaveTheNextFriendsIdInItsField) {
    StartInClub();
    player.Tap("openFriends");
    Fill("friendField", "7001");
    player.Wait(3);
    HoldSdkReplies(true);
    player.Tap("inviteFriend");
    Fill("friendField", "7002");
    LetAnswersCome();
    EXPECT_EQ(player.Read("friendField/_label"), "7002");
    player.Tap("inviteFriend");
    WaitForText("friendName", "Old Turnip");
    EXPECT_EQ(player.Read("friendField/_label"), "");
}

TEST_F(LateClubAnswers, HoldTheScreenOnWhichThePlayerJoinsFoundsChangesOrLeavesAClub) {
    OpenClubs("noClub");
    player.Tap("foundClub");
    Fill("nameField", "Moss Bosses");
    TapAndTryToGoBack("saveClub", "clubFounding");
    player.Tap("editClub");
    Fill("nameField", "Fern Bosses");
    TapAndTryToGoBack("saveClub", "clubEditing");
    player.WaitUntilGone("nameField");
    EXPECT_EQ(player.Read("currentName"), "Fern Bosses");
    player.Tap("leaveClub");
    TapAndTryToGoBack("option1", "inClub");
    TapBeside("clubName", "Early Sprouts", "showClub");
    TapAndTryToGoBack("joinClub", "clubDetails");
    WaitForText("currentName", "Early Sprouts");
}

TEST_F(LateClubAnswers, HoldTheFormAlsoIfClubsAreDisabledMeanwhile) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    player.WaitFor("editClub");
    Player::Get<ServerNamedValueLayer>().Throttles.SetValue("Groups", ThrottleStatus::Disabled);
    player.Tap("leaveClub");
    player.Tap("option1");
    player.Tap("editClub");  // the request to leave isn't sent, so nothing waits for its answer
    TapAndTryToGoBack("saveClub", "clubEditing");
    player.WaitUntilGone("nameField");
}

TEST_F(LateClubAnswers, LeaveMembersWithoutFiguresAndWithTheDefaultPicture) {
    const auto count = [](const char* name) { return Engine::Hand::FindAll(name).size(); };
    const auto countPictures = [] {
        std::set<const Engine::Sprite*> pictures;
        for (const Engine::SceneObject* picture : Engine::Hand::FindAll("memberPicture"))
            pictures.insert(picture->Get<Engine::UIImage>()->Sprite().get());
        return pictures.size();
    };
    OpenClubs("noClub");
    player.Server().Script("public-profile/v1/get-public-profiles",
                           {.delivery = GameServer::Delivery::HeldBack});
    TapBeside("clubName", "Early Sprouts", "showClub");
    player.WaitFor("prefab.clubs.ViewedMemberRow");
    EXPECT_EQ(count("memberLevel"), 0u);
    EXPECT_EQ(countPictures(), 1u);
    player.Tap("joinClub");
    player.Tap("membersTab");
    player.WaitUntil("the members", [&] { return count("memberName") == 8; });
    EXPECT_EQ(count("memberBrindles"), 1u) << "the player's own";
    EXPECT_EQ(countPictures(), 1u);
    player.Server().ReleaseHeld();
    player.WaitUntil("the profiles", [&] { return count("memberBrindles") == 8 && countPictures() > 1; });
}

TEST_F(LateClubAnswers, PutAMemberWithoutAProfileFirst) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    KestrelClubs::AskToJoin("club-1", "7041");
    player.Tap("membersTab");
    WaitForText("lastSeen", "Seen");
    player.Server().Script("public-profile/v1/get-public-profiles",
                           {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("openJoinRequests");
    player.Tap("approve");
    player.WaitUntil("the new member and the request for the profiles", [&] {
        return ReadAll("memberName").size() == 9 && player.Server().WaitingCount() == 1;
    });
    EXPECT_EQ(ReadAll("memberName").front(), "Dandy");
    player.Server().ReleaseHeld();
    player.WaitUntil("the leader's place", [] { return ReadAll("memberRole").front() == "Leader"; });
}

TEST_F(LateClubAnswers, PutANewMemberInTheSamePlaceAsAReopenedList) {
    StartInClub();
    player.Tap("membersTab");
    player.Server().Script("public-profile/v1/get-public-profiles",
                           {.delivery = GameServer::Delivery::HeldBack});
    KestrelClubs::Join("club-1", "7041");
    WaitForText("memberName", "Dandy");
    player.Server().ReleaseHeld();
    player.WaitUntil("the profile", [] { return ReadAll("memberBrindles/_value").size() == 9; });
    const std::vector<std::string> names = ReadAll("memberName");
    player.Tap("closeClubs");
    OpenClubs("inClub");
    player.Tap("membersTab");
    player.WaitFor("memberName");
    EXPECT_EQ(ReadAll("memberName"), names);
}

TEST_F(LateClubAnswers, PutANewMemberWhereTheirLevelBelongs) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    KestrelClubs::AskToJoin("club-1", "7041");
    player.Tap("membersTab");
    while (player.Read("sortMembers/_label") != "Level")
        player.Tap("sortMembers");
    player.Tap("openJoinRequests");
    player.Tap("approve");
    // Three members have a higher level than Dandy.
    player.WaitUntil("the new member's place", [] {
        const std::vector<std::string> names = ReadAll("memberName");
        return names.size() == 9 && names[3] == "Dandy";
    });
}

TEST_F(LateClubAnswers, AboutProfilesLeaveNobodyWithoutAName) {
    player.Start();
    player.Server().Script("public-profile/v1/get-public-profiles",
                           {.delivery = GameServer::Delivery::HeldBack});
    StartInClub();  // with a new player, who has not chosen a name
    WaitForText("joined", "Gardener ");
    player.Tap("membersTab");
    WaitForText("memberName", "Gardener ");
}

TEST_F(LateClubAnswers, AboutProfilesDoNotTakeAwayTheNameThatThePlayerHasChosenMeanwhile) {
    player.Start();
    player.Server().Script("public-profile/v1/get-public-profiles",
                           {.delivery = GameServer::Delivery::HeldBack}, 99);
    StartInClub();  // with a new player, who has not chosen a name
    player.Tap("chooseName");
    Fill("aliasInput", "Holly");
    player.Tap("saveAlias");
    WaitForText("joined", "Holly");
    player.Server().ReleaseHeld();
    player.WaitUntil("the profiles", [] {
        return Player::Get<TallowPlayerInfoDataManager>().Find("7001")->PublicPlayerInfo != nullptr;
    });
    player.Wait(0.5);
    EXPECT_THAT(ReadAll("joined"), ElementsAre("Holly joined the club"));
}

TEST_F(LateClubAnswers, AreInSightInTheChatAfterALookAtAnotherPage) {
    StartInClub();
    for (int line = 0; line < 12; ++line)
        KestrelClubs::Speak("club-1", line % 2 ? "7001" : "7002", "Line " + std::to_string(line));
    WaitForText("line", "Line 11");
    player.Wait(3);
    HoldSdkReplies(true);
    Fill("chatField", "Hello");
    player.Tap("sendChat");
    player.Tap("seedsTab");
    LetAnswersCome();
    const auto expectInSight = [&](const std::string& text) {
        player.Tap("chatTab");
        player.Wait(1);
        const Engine::Rect view = Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll("chatRows").at(0));
        EXPECT_TRUE(std::ranges::any_of(Engine::Hand::FindAll("line"), [&](const Engine::SceneObject* line) {
            return line->Get<Engine::Label>()->Text().ends_with(text) &&
                   view.Contains(Engine::Canvas::ScreenRectOf(*line).Center());
        })) << text;
    };
    expectInSight("Hello");

    // The next line comes just before the page closes, so the list has no time to scroll.
    const Engine::Vector2 seedsTab = Engine::Hand::PointOf(*Engine::Hand::FindAll("seedsTab").at(0));
    const auto& messages =
        Player::Get<MessagingChannelDataManager>().CurrentClubChannel()->MessagingMessageDataManager();
    KestrelClubs::Speak("club-1", "7002", "Hello to you, too");
    player.WaitUntil("the line", [&] { return messages.Messages().back()->Text == "Hello to you, too"; });
    player.Hand().Tap(seedsTab);
    player.WaitUntilGone("chatRows");
    expectInSight("Hello to you, too");
}

TEST_F(LateClubAnswers, PushTheOldLinesOfTheChatUpWithoutHidingThem) {
    StartInClub();
    const auto speak = [](const std::string& text, int lines) {
        for (int line = 0; line < lines; ++line)
            KestrelClubs::Speak("club-1", line % 2 ? "7001" : "7002", text + std::to_string(line));
    };
    speak("Old line ", 12);
    WaitForText("line", "Old line 11");
    player.Wait(3);
    speak("New line ", 20);
    player.WaitUntil("the new lines", [&] {
        const std::vector<std::string> lines = ReadAll("line");
        EXPECT_GE(lines.size(), 4u);
        return !lines.empty() && lines.back().ends_with("New line 19");
    });
}

TEST_F(LateClubAnswers, LetNobodyChangeTheOldRoleOfAMemberWhoIsBeingPromoted) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    KestrelClubs::SetRole("club-1", "7002", "Elder");
    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    player.WaitFor("promote/_button");
    player.Wait(3);
    HoldSdkReplies(true);
    player.Tap("promote/_button");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    player.WaitFor("demote/_button");
    const auto& demote = *Engine::Hand::Find("demote/_button").Get<Engine::Selectable>();
    EXPECT_FALSE(demote.IsInteractable());
    LetAnswersCome();
    EXPECT_TRUE(demote.IsInteractable());
}

TEST_F(LateClubAnswers, AboutTheMembersNamesTakeNoRightsFromTheLeader) {
    player.NeedFastAnswers();
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    player.WaitFor("kick/_button");
    // Fetches the members and then their names, twice. The names of the first fetch arrive last.
    for (const int delay : {120, 60}) {
        DelaySdkAnswers("KeystoneService_requestPersonaForPersonaIds", delay);
        Player::Get<GroupsController>().FetchCurrentGroups();
        player.Wait(0.5);
    }
    for (int frame = 0; frame < 180; ++frame) {
        player.Frame();
        ASSERT_TRUE(player.Sees("kick/_button")) << frame;
    }
}

TEST_F(LateClubAnswers, BlockNoPlayerWhoIsKickedAsSoonAsTheyHaveJoinedOrFoundedAClub) {
    player.NeedFastAnswers();
    player.ExpectError("The player's role does not allow that");
    OpenClubs("noClub");
    for (const char* way : {"joinClub", "saveClub"}) {
        OpenWayIntoAClub(way);
        HoldSdkReplies(true);
        player.Tap(way);
        player.WaitUntil("the request", [] { return Player::Get<InputBlockerController>().IsActive(); });
        HoldSdkReplies(false);
        while (ClubId().empty())
            std::this_thread::yield();         // runs no frame, so the game doesn't get the answer yet
        KestrelClubs::Join(ClubId(), "7001");  // an empty club would disappear
        KestrelClubs::Kick(ClubId(), OwnId());
        player.Wait(3);
        EXPECT_FALSE(Player::Get<InputBlockerController>().IsActive()) << way;
        EXPECT_TRUE(player.IsOn("noClub"));
        player.PressBack();
    }
}

TEST_F(LateClubAnswers, OpenTheClubThatApprovesThePlayerWhileTheyJoinOrFoundAnotherOne) {
    for (const char* way : {"joinClub", "saveClub"}) {
        OpenClubs("noClub");
        TapBeside("clubName", "The Night Watch", "showClub");
        player.Tap("askToJoin");
        player.WaitFor("joinRequested");
        player.PressBack();
        OpenWayIntoAClub(way);
        HoldSdkReplies(true);
        KestrelClubs::Join("club-2", OwnId());
        player.Tap(way);
        LetAnswersCome();
        EXPECT_EQ(player.Read("currentName"), "The Night Watch");
        EXPECT_FALSE(player.Sees("prefab.ui_ErrorDialog")) << way;
        player.Tap("leaveClub");
        player.Tap("option1");
        player.WaitForScreen("noClub");
        player.Tap("closeClubs");
    }
}

// The lists of the club screens. While a list is loading, it must not say that it is empty.
struct ClubLists : LateClubAnswers {
    void ExpectLoading(const char* nothing) {
        player.WaitFor("listLoading");
        player.Wait(1);
        EXPECT_TRUE(player.Sees("listLoading")) << nothing;
        EXPECT_FALSE(player.Sees(nothing));
    }
    void ExpectLoaded(const char* shown) {
        player.WaitFor(shown);
        EXPECT_FALSE(player.Sees("listLoading")) << shown;
    }
    // Taps `button`, which opens a list, and gets a late and empty answer. Then opens the list again, and
    // gets an error.
    void OpenAndFail(const char* button, const char* nothing, const std::string& call) {
        player.Wait(3);
        HoldSdkReplies(true);
        player.Tap(button);
        ExpectLoading(nothing);
        Picture(std::string(button) + "-loading");
        HoldSdkReplies(false);
        ExpectLoaded(nothing);
        Picture(std::string(button) + "-nothing");
        player.PressBack();
        FailNextSdkCall(call);
        player.Tap(button);
    }
};

TEST_F(ClubLists, ShowThatTheyAreLoadingUntilTheAnswerOrAnError) {
    const char* const kMailbox = "groups/v2/consumeDonationMailbox";
    player.ReachHub();
    player.Wait(3);
    HoldSdkReplies(true);
    player.Tap("openClubs");
    ExpectLoading("noClubFound/_text");
    Picture("search-loading");
    HoldSdkReplies(false);
    ExpectLoaded("clubName");
    player.ExpectError("ClubsGroupSearchFailed");
    FailNextSdkCall("GroupService_searchGroup");
    Fill("clubSearchText", "night");
    player.Tap("searchClubs");
    DismissError(player);
    ExpectLoaded("listFailed");
    Picture("search-failed");

    player.Server().Script(kMailbox, {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("foundClub");
    Fill("nameField", "Moss Bosses");
    player.Tap("saveClub");
    player.Tap("seedsTab");
    ExpectLoading("noSeedRequests/_text");
    Picture("seeds-loading");
    EXPECT_FALSE(player.Sees("openAsk")) << "the player may have a request already";
    player.WaitUntil("the request", [&] { return !player.Server().Requests(kMailbox).empty(); });
    player.Server().ReleaseHeld();
    ExpectLoaded("noSeedRequests/_text");
    EXPECT_TRUE(player.Sees("openAsk"));
    Picture("seeds-nothing");

    player.ExpectError("Had an error finding friends: ");
    OpenAndFail("openFriends", "noFriends/_text", "FriendsService_fetchConsolidatedFriendList");
    ExpectLoaded("listFailed");
    Picture("friends-failed");
    player.PressBack();

    player.ExpectError("ClubsFetchJoinRequestsFailed");
    OpenAndFail("openJoinRequests", "noRequests/_text", "Group_fetchJoinRequests");
    DismissError(player);
    ExpectLoaded("listFailed");
}

}  // namespace
}  // namespace Tallow
