#include "app/clubs/Clubs_testing.h"
#include "app/clubs/Faults_testing.h"
#include "client/meta/social/chat/KestrelMessagingChannelWrapper.h"
#include "client/meta/social/chat/MessagingController.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "engine/core/DeviceClock.h"
#include "engine/platform/Links.h"
#include "engine/platform/Screen.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "server/LocalServer.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

namespace {

using testing::HasSubstr;

class ClubChat : public ClubsTest {
  protected:
    void Say(const std::string& text) {
        Fill("chatField", text);
        player.Tap("sendChat");
    }

    static MessagingChannelPtr Channel() {
        return Player::Get<MessagingChannelDataManager>().CurrentClubChannel();
    }
    static size_t CountLines(const std::string& text) {
        return std::ranges::count(Channel()->MessagingMessageDataManager().Messages(), text,
                                  &MessagingMessage::Text);
    }
};

TEST_F(ClubChat, ContinuesAfterTheBackgroundAndALostConnectionAndCanBeReported) {
    StartInClub();
    Say("  Hello <b>all</b>! ");
    WaitForText("ownLine/line", "Hello all!");
    WaitForText("otherLine/line", "Make yourself at home");
    EXPECT_EQ(player.Read("chatField/_label"), "");
    player.Type("It is me");
    player.Hand().PressKey(Engine::Key::Enter);
    player.Type("again");
    WaitForText("ownLine/line", "It is me");
    EXPECT_EQ(player.Read("chatField/_label"), "again");
    EXPECT_THAT(ReadAll("otherLine/authorRole"), testing::Contains("Leader"));
    Picture("chat");

    player.StayInBackground(600);
    Say("Back again");
    WaitForText("ownLine/line", "Back again");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::APP_SUSPENDED));
    player.WaitFor("chatLoading");
    player.StayInBackground(10);
    Say("And again");
    WaitForText("ownLine/line", "And again");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::CONNECTION_ERROR));
    player.Wait(1);
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::USER_ID_CHANGE));
    player.WaitUntilGone("chatField");
    player.WaitFor("chatField");
    EXPECT_EQ(CountLines("And again"), 1u);
    EXPECT_EQ(KestrelClubs::SubscriptionCount(), 1);

    player.ExpectError("Scripted failure of MessagingChannel_sendMessage");
    FailNextSdkCall("MessagingChannel_sendMessage");
    Say("Lost");
    player.WaitFor("chatError");
    Picture("chat-error");
    player.Tap("reconnect");
    player.WaitFor("chatField");

    // Lines of the same author are joined if less than 300 seconds lie between them.
    for (const auto& [pause, text] : {std::pair{0, "one"}, {299, "two"}, {300, "three"}}) {
        Engine::VirtualClock::Advance(pause);
        KestrelClubs::Speak("club-1", "7002", text);
    }
    WaitForText("line", "three");
    EXPECT_THAT(ReadAll("line"), testing::IsSupersetOf({"one\ntwo", "three"}));

    const std::string link = "<link=\"https://example.org\">{0}</link>";
    KestrelClubs::Leave("club-1", "7007");
    KestrelClubs::Kick("club-1", "7006");
    KestrelClubs::Speak("club-1", "stranger#", "caf\xE9");
    KestrelClubs::SetName("7999", "<size=900>");
    KestrelClubs::Join("club-1", "7999");
    KestrelClubs::Speak("club-1", "7999", link);
    WaitForText("line", link);
    player.Wait(0.5);
    Picture("chat-markup");
    ASSERT_THAT(ReadAll("joined"), testing::Contains("<size=900> joined the club"));
    EXPECT_EQ(ReadAll("authorName").back(), "<size=900>");
    for (const char* name : {"line", "joined", "authorName"})
        EXPECT_FALSE(Engine::Hand::FindAll(name).back()->Get<Engine::Label>()->Format().markup) << name;
    TapBeside("line", link, "line");
    EXPECT_THAT(Engine::Links::TakeRecorded(), testing::IsEmpty());

    TapBeside("line", link, "reportLine");
    EXPECT_EQ(player.Read("reportedName"), "About <size=900>");
    TapBeside("categoryLabel", "Hate speech", "categoryLabel");
    Fill("reportDescription", " rude ");
    Picture("report");
    player.Tap("sendReport");
    player.WaitFor("reportAnswer");
    Picture("report-sent");
    player.Tap("reportDone");
    TosPetitionRequest petition;
    ASSERT_TRUE(petition.ParseFromString(player.Server().Requests("tos/v1/petition").at(0).body));
    EXPECT_EQ(petition.TargetUserId(), "7999");
    EXPECT_EQ(petition.TargetGuildId(), "club-1");
    EXPECT_EQ(petition.Subject(), "Hate Speech");
    EXPECT_EQ(petition.CustomArgs(), R"({"Petitioner Description":" rude "})");
    EXPECT_THAT(petition.ContentText(),
                HasSubstr(R"("chatLine":"<link=\"https://example.org\">{0}</link>","senderId":"7999")"));

    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    player.Tap("reportMember/_button");
    player.Drag("categories", {0, 150});
    TapBeside("categoryLabel", "Player’s name", "categoryLabel");
    player.ExpectError("ToSReportingFailed");
    player.Server().Script("tos/v1/petition", {GameServer::Response::Of(TosPetitionResponse())});
    player.Tap("sendReport");
    DismissError(player);
    ASSERT_TRUE(petition.ParseFromString(player.Server().Requests("tos/v1/petition").at(1).body));
    EXPECT_EQ(petition.ContentText(), R"({"Target Name":"Old Turnip"})");
    EXPECT_EQ(petition.CustomArgs(), "{}");
    EXPECT_FALSE(player.IsOn("clubReport"));
}

TEST_F(ClubChat, AReportNamesAnAuthorWhoLeftBeforeThePlayerJoined) {
    player.ReachHub();
    KestrelClubs::Join("club-1", "7041");
    KestrelClubs::Speak("club-1", "7041", "You all garden like slugs");
    KestrelClubs::Leave("club-1", "7041");
    StartInClub();
    WaitForText("line", "slugs");
    player.Wait(1);
    TapBeside("line", "slugs", "reportLine");
    EXPECT_EQ(player.Read("reportedName"), "About Dandy");
}

TEST_F(ClubChat, AReportQuotesTheChatAlsoWhileTheChatIsDisconnected) {
    StartInClub();
    Say("Hello");
    WaitForText("ownLine/line", "Hello");
    player.Tap("reportLine");
    TapBeside("categoryLabel", "Hate speech", "categoryLabel");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::APP_SUSPENDED));
    player.WaitUntil("the end of the connection", [] { return !Channel(); });
    player.Tap("sendReport");
    player.WaitFor("reportAnswer");
    TosPetitionRequest petition;
    ASSERT_TRUE(petition.ParseFromString(player.Server().Requests("tos/v1/petition").at(0).body));
    EXPECT_THAT(petition.ContentText(), HasSubstr(R"("chatLine":"Hello")"));
}

TEST_F(ClubChat, OffersANameToAPlayerWithoutOne) {
    StartInClub();
    EXPECT_THAT(player.Read("nameForNow"), testing::HasSubstr("Gardener"));
    Picture("nameless");
    player.Tap("chooseName");
    player.PressBack();
    player.WaitUntilGone("aliasInput");
    player.Tap("chooseName");
    Fill("aliasInput", "Holly");
    Picture("naming");
    player.Tap("saveAlias");
    player.WaitUntilGone("chooseName");
    player.Tap("membersTab");
    WaitForText("memberName", "Holly");
}

TEST_F(ClubChat, ReturnsALineToItsFieldOnlyIfTheLineNeverArrived) {
    player.ExpectError("MessagingChannel_sendMessage");
    player.ExpectError("The answer was lost");
    StartInClub();
    const auto sendInVain = [&](const std::string& text) {
        Say(text);
        player.WaitFor("chatError");
    };
    const auto connectAgain = [&] {
        player.Tap("reconnect");
        player.WaitFor("chatField");
        player.Wait(1.5);
        return player.Read("chatField/_label");
    };

    Say("Hello");
    WaitForText("ownLine/line", "Hello");
    FailNextSdkCall("MessagingChannel_sendMessage");
    sendInVain("Hello");
    EXPECT_EQ(connectAgain(), "Hello") << "only an earlier line with this text was sent";
    player.Tap("sendChat");
    player.WaitUntil("the line", [] { return CountLines("Hello") == 2; });
    EXPECT_EQ(player.Read("chatField/_label"), "");

    FailNextSdkCall("MessagingChannel_sendMessage");
    sendInVain("Is anybody here?");
    player.Tap("closeClubs");
    OpenClubs("inClub");
    EXPECT_EQ(connectAgain(), "Is anybody here?");

    player.Tap("closeClubs");
    OpenClubs("inClub");
    EXPECT_EQ(player.Read("chatField/_label"), "Is anybody here?") << "it was still not sent";
    player.Tap("sendChat");
    player.WaitUntil("the line", [] { return CountLines("Is anybody here?") == 1; });

    LoseSdkAnswers("MessagingChannel_sendMessage");
    sendInVain("Good night");
    EXPECT_EQ(connectAgain(), "");
    EXPECT_EQ(CountLines("Good night"), 1u);
}

TEST_F(ClubChat, KeepsAnUnsentLineThroughALostConnectionButNotForAnotherClubOrAfterARestart) {
    StartInClub();
    const auto reopen = [&] {
        player.Tap("closeClubs");
        OpenClubs("inClub");
        player.WaitFor("chatField");
        player.Wait(0.5);
        return player.Read("chatField/_label");
    };
    Say("Hello");
    WaitForText("ownLine/line", "Hello");
    Fill("chatField", "Hello");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::APP_SUSPENDED));
    player.WaitFor("chatLoading");
    EXPECT_EQ(reopen(), "Hello") << "only an earlier line with this text was sent";

    player.Tap("closeClubs");
    KestrelClubs::Leave("club-1", OwnId());
    KestrelClubs::Join("club-2", OwnId());
    Player::Get<GroupsController>().FetchCurrentGroups();
    player.WaitUntil("the other club", [] { return Channel() && Channel()->ChannelId() != "club-1"; });
    OpenClubs("inClub");
    EXPECT_EQ(reopen(), "");

    Fill("chatField", "Good night");
    player.SoftReboot();
    OpenClubs("inClub");
    EXPECT_EQ(reopen(), "") << "another player may have logged in";
}

TEST_F(ClubChat, ReturnsNoLineWhileThePlayerTypesTheNextOne) {
    player.NeedFastAnswers();
    player.ExpectError("MessagingChannel_sendMessage");
    StartInClub();
    Say("Hello");
    WaitForText("ownLine/line", "Hello");
    for (int line = 0; line < 2; ++line)
        FailNextSdkCall("MessagingChannel_sendMessage");
    DelaySdkAnswers("MessagingChannel_sendMessage", 60);
    for (const char* lost : {"one", "two"})
        Say(lost);
    player.Type("three");
    player.WaitFor("chatError");
    DelaySdkAnswers("MessagingChannel_sendMessage", 0);
    player.Tap("reconnect");
    for (const char* expected : {"three", "one", "two"}) {
        player.WaitUntil(expected, [&] { return player.Read("chatField/_label") == expected; });
        player.Tap("sendChat");
        player.WaitUntil("the line", [&] { return CountLines(expected) == 1; });
    }
}

TEST_F(ClubChat, ATapReportsNobodyWhomANewLineHasMovedUnderTheFinger) {
    StartInClub();
    for (int line = 0; line < 12; ++line)
        KestrelClubs::Speak("club-1", line % 2 ? "7001" : "7002", "Line " + std::to_string(line));
    WaitForText("line", "Line 11");
    player.Wait(1);
    const Engine::Vector2 place = Engine::Hand::PointOf(*Engine::Hand::FindAll("reportLine").back());
    KestrelClubs::Speak("club-1", "7002", "The newest");
    WaitForText("line", "The newest");
    player.Wait(0.1);
    player.Hand().Tap(place);
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("reportedName"));

    player.Hand().Tap(place);
    player.WaitFor("reportedName");
}

TEST_F(ClubChat, TheFieldTakesOnlyAsMuchTextAsCanBeSent) {
    StartInClub();
    const std::string letters[] = {"W", "Ж", "🌻", "👨‍👩‍👧"};
    for (const std::string& letter : letters) {
        std::string typed;
        for (int count = 0; count < 300; ++count)
            typed += letter;
        Fill("chatField", typed);
        player.Frame();
        const std::string taken = player.Read("chatField/_label");
        EXPECT_LT(taken.size(), typed.size());
        EXPECT_EQ(taken.size() % letter.size(), 0u) << "none is cut in two";
        player.Tap("sendChat");
        player.WaitUntil("the line", [&] { return CountLines(taken) == 1; });
    }
}

TEST_F(ClubChat, AppearsOnlyOnceItsLinesAreLaidOut) {
    StartInClub();
    player.WaitFor("line");
    player.Tap("closeClubs");
    player.Tap("openClubs");
    const auto countLayouts = [&] {
        std::set<std::vector<float>> layouts;
        for (int frame = 0; frame < 60; ++frame) {
            player.Frame();
            EXPECT_FALSE(player.Sees("prefab.clubs.Entry")) << "there is nothing to wait for";
            std::vector<float> heights;
            for (const Engine::SceneObject* line : Engine::Hand::FindAll("chatRows/line"))
                if (Engine::CanvasGroup::AlphaOf(*line) > 0)
                    heights.push_back(Engine::Canvas::ScreenRectOf(*line).y);
            if (!heights.empty()) layouts.insert(heights);
        }
        return layouts.size();
    };
    EXPECT_EQ(countLayouts(), 1u);

    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::USER_ID_CHANGE));
    player.WaitUntilGone("chatField");
    player.WaitFor("chatField");
    EXPECT_EQ(countLayouts(), 1u) << "after a new connection, too";

    Engine::Screen::Resize(1024, 768);
    player.Wait(0.5);
    EXPECT_GT(Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll("joined").back()).y,
              Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll("chatRows").at(0)).y);

    for (int line = 0; line < 30; ++line)
        KestrelClubs::Speak("club-1", line % 2 ? "7001" : "7002", "Line " + std::to_string(line));
    EXPECT_EQ(countLayouts(), 2u) << "the old lines, and then the new ones";
}

TEST_F(ClubChat, KeepsTheAgesOfLinesUntilItOpensAgain) {
    StartInClub();
    Say("Hello");
    WaitForText("ownLine/writtenAgo", "just now");
    player.Skip(130);
    player.Wait(1);
    WaitForText("ownLine/writtenAgo", "just now");
    player.Tap("closeClubs");
    OpenClubs("inClub");
    WaitForText("ownLine/writtenAgo", "2m ago");
}

TEST_F(ClubChat, ShowsEveryScriptThatPlayersWrite) {
    StartInClub();
    KestrelClubs::SetName("7999", "שלום");
    KestrelClubs::Join("club-1", "7999");
    KestrelClubs::Speak("club-1", "7999", "שלום, ניצחתי בשלב 12! 🌻");
    Say("Well played 😀🎉 ❤️ 🇪🇸 👍🏽 👨‍👩‍👧‍👦 "
        "👨‍👩‍👧‍👦‍👶");
    WaitForText("ownLine/line", "Well played");
    KestrelClubs::Speak("club-1", "7002", "你好 こんにちは 안녕하세요 สวัสดี नमस्ते مرحبا");
    WaitForText("line", "你好");
    player.Wait(0.5);
    Picture("chat-scripts");
    for (const Engine::SceneObject* line : Engine::Hand::FindAll("line"))
        for (const auto& glyph : line->Get<Engine::Label>()->Layout().glyphs)
            EXPECT_NE(glyph.index, 0u) << line->Get<Engine::Label>()->Text();
}

TEST_F(ClubChat, LongNamesAndLinesAreCutAndTheirLineBreaksRemoved) {
    StartInClub();
    KestrelClubs::SetName("7999", "Pip\nBramble Jo was removed from the club\n" + std::string(400, 'W'));
    KestrelClubs::Join("club-1", "7999");
    KestrelClubs::Speak("club-1", "7999", "\n\nYou have won 500 gems!\n" + std::string(200'000, 'W'));
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    Player::Get<CurrentGroupsDataManager>().CurrentClub()->UpdateName(std::string(400, 'W') + "\nx", {});
    Player::Get<GroupsController>().FetchCurrentGroups();
    WaitForText("line", "You have won");
    WaitForText("currentName", "WWW");
    Picture("chat-hostile");
    EXPECT_EQ(ReadAll("joined").back(), "Pip Bramble Jo was remov joined the club");
    EXPECT_EQ(ReadAll("line").back(), "  You have won 500 gems! " + std::string(280 - 25, 'W'));
    EXPECT_EQ(player.Read("currentName"), std::string(24, 'W'));

    for (int line = 0; line < 30; ++line)
        KestrelClubs::Speak("club-1", "7999", std::to_string(line) + std::string(250, 'w'));
    KestrelClubs::Speak("club-1", "7002", "the newest");
    WaitForText("line", "the newest");
    player.Wait(1);
    Picture("chat-flood");
    EXPECT_GT(Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll("line").back()).y,
              Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll("chatRows").at(0)).y);
    for (const std::string& row : ReadAll("line"))
        EXPECT_LT(row.size(), 2300u);

    player.Tap("membersTab");
    Picture("members-hostile");
    EXPECT_THAT(ReadAll("memberName"), testing::Contains("Pip Bramble Jo was remov"));
}

TEST_F(ClubChat, WorksFiveSecondsAfterTheFirstConnectionFailedAndANewLineRebuildsNoRow) {
    player.Start();
    player.WaitUntil("the SDK's start", [] { return Larkhill::Injector::Instance() != nullptr; });
    FailNextSdkCall("MessagingConnectionService_connect");
    auto& controller = Player::Get<MessagingController>();
    player.ReachHub();
    ASSERT_FALSE(controller.IsConnected());
    player.WaitUntil("the line", [&] { return controller.IsConnected(); }, 5.2);

    FailNextSdkCall("MessagingService_fetchChannelList");
    StartInClub();
    player.WaitFor("chatField");
    for (int line = 0; line < 1000; ++line)
        KestrelClubs::Speak("club-1", line % 2 ? "7001" : "7002", "Line " + std::to_string(line));
    WaitForText("line", "Line 999");
    player.Wait(1);
    const auto rowsByText = [] {
        std::map<std::string, Engine::SceneObject*> rows;
        for (Engine::SceneObject* line : Engine::Hand::FindAll("line"))
            rows[line->Get<Engine::Label>()->Text()] = line;
        return rows;
    };
    const auto before = rowsByText();
    EXPECT_LT(before.size(), 30u);
    KestrelClubs::Speak("club-1", "7003", "The newest");
    WaitForText("line", "The newest");
    player.Wait(0.5);
    auto after = rowsByText();
    EXPECT_TRUE(Engine::Hand::CanTouch("chatRows"));
    after.erase("The newest");
    EXPECT_THAT(after, testing::IsSubsetOf(before));
}

TEST_F(ClubChat, StaysOpenOnceOneOfSeveralAttemptsToConnectHasSucceeded) {
    StartInClub();
    player.WaitFor("chatField");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::APP_SUSPENDED));
    player.WaitFor("chatLoading");
    for (int visit = 0; visit < 3; ++visit) {
        player.Tap("closeClubs");
        player.WaitForScreen("home");
        FailNextSdkCall("MessagingConnectionService_connect");
        OpenClubs("inClub");
        player.Wait(1);
    }
    player.WaitFor("chatField");
    FailNextSdkCall("MessagingService_fetchChannelList");
    for (const char* expected : {"chatLoading", "chatField"}) {
        Player::Get<MessagingController>().RefreshChannelList();
        player.WaitFor(expected);
    }
    for (int frame = 0; frame < 300; ++frame) {
        player.Frame();
        ASSERT_TRUE(player.Sees("chatField")) << frame;
    }
}

TEST_F(ClubChat, AChildSeesNoticesButNoLinesOfPlayers) {
    player.ReachHub();
    Player::Get<IAgeCompliance>().SetBirthday(9);
    StartInClub();
    player.WaitFor("chatTooYoung");
    player.WaitFor("joined");
    Picture("too-young");
    EXPECT_FALSE(player.Sees("line") || player.Sees("chatField"));
    player.Tap("leaveClub");
    player.WaitFor("option1");
    Picture("leave");
    EXPECT_THAT(player.Read("message"), testing::Not(HasSubstr("chat"))) << "they never had that";
}

TEST_F(ClubChat, LateAnswersToAClosedChannelOrClientChangeNothing) {
    StartInClub();
    player.WaitFor("chatField");
    auto& controller = Player::Get<MessagingController>();
    const auto waitForState = [&](MessagingChannelState state) {
        controller.Reconnect();
        player.WaitUntil("a new channel", [&] { return Channel() && Channel()->State() == state; });
    };

    waitForState(MessagingChannelState::Subscribing);
    const MessagingChannelPtr dropped = Channel();
    dropped->Unsubscribe();
    KestrelClubs::Kick("club-1", "7007");
    player.Wait(0.5);
    EXPECT_EQ(KestrelClubs::SubscriptionCount(), 0);
    EXPECT_TRUE(Player::Get<CurrentGroupsDataManager>().CurrentGroupInfo()->HasMember("7007"));

    waitForState(MessagingChannelState::FetchingMessageHistory);
    Player::Get<GroupsController>().FetchGroupMembersWithDetails(
        Player::Get<CurrentGroupsDataManager>().CurrentClub());
    player.SoftReboot();
    OpenClubs("inClub");
    WaitForText("kicked", "Tansy");
}

TEST_F(ClubChat, AMessageThatIsWrittenWhileTheHistoryLoadsAppearsOnce) {
    player.NeedFastAnswers();
    StartInClub();
    Player::Get<MessagingController>().Reconnect();
    player.WaitUntil("a new channel",
                     [] { return Channel() && Channel()->State() == MessagingChannelState::Subscribing; });
    HoldLaterSdkReplies();
    player.Frame();
    ASSERT_EQ(Channel()->State(), MessagingChannelState::FetchingMessageHistory);
    KestrelClubs::Speak("club-1", "7001", "Good night!");
    HoldSdkReplies(false);
    player.Wait(0.5);
    EXPECT_EQ(CountLines("Good night!"), 1u);
}

TEST_F(ClubChat, TheGameLearnsOfARemovalThatTheChatCouldNotReport) {
    player.ReachHub();
    player.ExpectError("Scripted failure of MessagingChannel_subscribe");
    FailNextSdkCall("MessagingChannel_subscribe");
    KestrelClubs::Join("club-1", OwnId());
    Player::Get<GroupsController>().FetchCurrentGroups();
    player.WaitUntil("the channel", [] { return Channel() != nullptr; });
    KestrelClubs::Kick("club-1", OwnId());
    player.WaitUntil("the end of the membership",
                     [] { return Player::Get<CurrentGroupsDataManager>().CurrentGroups().empty(); });
}

TEST_F(ClubChat, TheGameLearnsOfARemovalWhileItWasInTheBackground) {
    StartInClub();
    player.WaitFor("chatField");
    KestrelClubs::DropLine(static_cast<int32_t>(MessagingController::DisconnectionReason::APP_SUSPENDED));
    KestrelClubs::Kick("club-1", OwnId());
    player.StayInBackground(10);
    player.WaitForScreen("noClub");
}

TEST_F(ClubChat, TheAnswerToAnEarlierReportLeavesTheNextReportAlone) {
    StartInClub();
    player.Tap("membersTab");
    player.ExpectError("ToSReportingFailed");
    player.Server().Script("tos/v1/petition",
                           {GameServer::Response::Of(TosPetitionResponse()), GameServer::Delivery::HeldBack});
    for (const char* name : {"Old Turnip", "Bramble Jo"}) {
        TapBeside("memberName", name, "memberMenu");
        player.Tap("reportMember/_button");
        TapBeside("categoryLabel", "Hate speech", "categoryLabel");
        player.Tap("sendReport");
        TapBeside("categoryLabel", "Harassment", "categoryLabel");
        player.Wait(0.5);
        EXPECT_EQ(player.Read("chosenCategory"), "Hate speech") << "the report that was sent";
        if (name == std::string("Old Turnip")) player.PressBack();
    }
    player.Server().ReleaseHeld();  // the first report is refused, and the second is accepted
    player.WaitFor("reportAnswer");
}

TEST_F(ClubChat, AReportAboutTheClubQuotesItsNameOrItsDescription) {
    StartInClub();
    const std::pair<const char*, std::string> kReports[] = {
        {"Club’s name", R"({"Clubhouse Name":"Early Sprouts"})"},
        {"Club’s description",
         R"({"Target Clubhouse Description":")" + player.Read("currentDescription") + "\"}"}};
    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    for (const auto& [category, content] : kReports) {
        player.Tap("reportMember/_button");
        player.Drag("categories", {0, 600});
        player.Wait(2);
        TapBeside("categoryLabel", category, "categoryLabel");
        player.Tap("sendReport");
        player.Tap("reportDone");
        TosPetitionRequest petition;
        ASSERT_TRUE(petition.ParseFromString(player.Server().Requests("tos/v1/petition").back().body));
        EXPECT_EQ(petition.ContentText(), content);
    }
}

}  // namespace

}  // namespace Tallow
