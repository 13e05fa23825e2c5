#include "app/clubs/Clubs_testing.h"
#include "app/clubs/Faults_testing.h"
#include "client/meta/social/chat/MessagingController.h"

namespace Tallow {
namespace {

// Other players decide or leave while one of the club's pages is open.
struct Decisions : ClubsTest {
    void StartAs(const std::string& role) {
        StartInClub();
        KestrelClubs::SetRole("club-1", OwnId(), role);
        player.WaitFor("openJoinRequests");
        player.WaitFor("chatField");
    }
    // Waits until the open page's requests are answered. A kick or a demotion would make them fail.
    void LetPageLoad() {
        player.Rest();
        player.Wait(2);
    }
};

TEST_F(Decisions, AKickClosesEveryPageAndDialogOfTheClub) {
    const std::vector<std::string> ways[] = {
        {"leaveClub"},
        {"editClub"},
        {"openJoinRequests"},
        {"openFriends"},
        {"membersTab", "memberMenu", "reportMember/_button"},
        {"membersTab", "memberMenu", "kick/_button"},
        {"seedsTab", "openAsk", "prefab.clubs.AskCard"},
        {"seedsTab", "give"},
    };
    for (const std::vector<std::string>& way : ways) {
        SCOPED_TRACE(way.back());
        StartAs("Leader");
        for (const std::string& name : way)
            name == "memberMenu" ? TapBeside("memberName", "Old Turnip", name) : player.Tap(name);
        LetPageLoad();
        KestrelClubs::Kick("club-1", OwnId());
        player.WaitForScreen("noClub");
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("prefab.GenericMessageBox"));
        player.Tap("closeClubs");
        player.WaitForScreen("home");
    }
}

TEST_F(Decisions, ADemotionClosesThePagesThatNeedTheOldRole) {
    StartAs("Leader");
    for (const char* page : {"openJoinRequests", "editClub"}) {
        KestrelClubs::SetRole("club-1", OwnId(), "Co-Leader");
        player.Tap(page);
        LetPageLoad();
        EXPECT_FALSE(player.IsOn("clubShown"));
        KestrelClubs::SetRole("club-1", OwnId(), "Member");
        player.WaitForScreen("clubShown");
        EXPECT_FALSE(player.Sees(page));
    }
}

TEST_F(Decisions, ADenialLetsThePlayerAskAgain) {
    OpenClubs("noClub");
    TapBeside("clubName", "The Night Watch", "showClub");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    KestrelClubs::Deny("club-2", OwnId());
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
}

TEST_F(Decisions, ADenialAppearsSoonEvenIfItsFirstFetchFails) {
    OpenClubs("noClub");
    TapBeside("clubName", "The Night Watch", "showClub");
    player.Tap("askToJoin");
    player.WaitFor("joinRequested");
    LetPageLoad();
    FailNextSdkCall("GroupService_fetchUserJoinRequests");
    KestrelClubs::Deny("club-2", OwnId());
    player.WaitFor("askToJoin", 35);
}

TEST_F(Decisions, ARemovedMemberIsAGuestInTheChat) {
    StartInClub();
    WaitForText("authorRole", "Co-leader");
    KestrelClubs::Kick("club-1", "7002");
    WaitForText("authorRole", "Guest");
}

TEST_F(Decisions, AMemberWhoLeavesWhileTheChatIsDisconnectedDisappearsFromTheOpenList) {
    using Reason = MessagingController::DisconnectionReason;
    StartInClub();
    player.Tap("membersTab");
    for (const auto& [reason, memberId, count] :
         {std::tuple{Reason::APP_SUSPENDED, "7002", 7u}, {Reason::CONNECTION_ERROR, "7003", 6u}}) {
        KestrelClubs::DropLine(static_cast<int32_t>(reason));
        KestrelClubs::Leave("club-1", memberId);
        player.StayInBackground(10);
        player.WaitUntil("the departure", [&] { return ReadAll("memberName").size() == count; });
    }
}

TEST_F(Decisions, ARemovedMemberCanAskAgainWhileTheChatIsDisconnected) {
    FoundClub();
    KestrelClubs::Join(ClubId(), "7041");
    WaitForText("memberCount/_value", "2/20");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::CONNECTION_ERROR));
    KestrelClubs::Kick(ClubId(), "7041");
    KestrelClubs::AskToJoin(ClubId(), "7041");
    WaitForText("joinRequestCount/_label", "1");
}

}  // namespace
}  // namespace Tallow
