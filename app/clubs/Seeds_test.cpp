#include "app/clubs/Clubs_testing.h"
#include "app/clubs/Faults_testing.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/units/plants/PlantController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "server/LocalServer.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/group/GroupGameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

namespace {

using testing::ElementsAre;

class Seeds : public ClubsTest {
  protected:
    static int32_t SeedsOf(const std::string& plant) {
        return Player::Get<PlantDataManager>().GetPlantInfoBySeedItemAlias(plant + "_SEED")->SeedCount;
    }

    void OwnSeedsForOneUpgrade() {
        player.Server().Change([](GameServer::World& world) {
            GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, OwnId());
            GameServer::Owned(file).AddItems("burrbow_seed", 10 - SeedsOf("burrbow"));
            GameServer::PlayerStore::Save(world.dataFolder, OwnId(), file);
        });
    }

    void AskForSeeds() {
        player.Tap("seedsTab");
        player.Tap("openAsk");
        player.Tap("prefab.clubs.AskCard");
        player.Tap("requestSeed");
        player.WaitFor("ownRequest");
    }

    void EnterAgain() {
        player.Tap("closeClubs");
        OpenClubs("inClub");
    }

    // Returns the height of the topmost object with that name.
    static float HeightOf(const char* name) {
        float height = 0;
        for (const Engine::SceneObject* label : Engine::Hand::FindAll(name))
            height = std::max(height, Engine::Canvas::ScreenRectOf(*label).Center().y);
        return height;
    }

    static Engine::Rect PlaceOf(const char* name) {
        return Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll(name).at(0));
    }

    void Donate(const std::string& asker) {
        TapBeside("asker", asker, "give");
        player.Tap("confirmDonation");
    }

    // Adds the text of each toast that is shown in the next `seconds` to `toasts`.
    void WatchToasts(double seconds) {
        for (double time = 0; time < seconds; time += 0.5) {
            player.Wait(0.5);
            for (const std::string& text : ReadAll("toastText"))
                if (toasts.empty() || toasts.back() != text) toasts.push_back(text);
        }
    }

    std::vector<std::string> toasts;
};

TEST_F(Seeds, EachGiverGetsOneToastAndTheSeedsArrive) {
    player.ReachHub();
    KestrelClubs::SetName("7001", "WWWWWWWWWWWWWWWW");
    StartInClub();
    player.Tap("seedsTab");
    player.Tap("openDonationInfo");
    player.WaitFor("epicLater");
    Picture("donation-info");
    player.PressBack();

    player.Tap("openAsk");
    WaitForText("askName", "Burrbow");
    EXPECT_THAT(ReadAll("askName"), testing::Not(testing::Contains("Quillreed")))
        << "it is epic, and this is Monday";
    EXPECT_THAT(player.Read("askHint"), testing::HasSubstr("8h")) << "the hint must name the wait";
    player.Tap("prefab.clubs.AskCard");
    player.ExpectError("ClubsAskForSeedsFailed");
    player.ExpectError("ServerApi[");
    player.Server().Script("groups/v2/requestDonation", {GameServer::Response::Error(400, 16)});
    player.Tap("requestSeed");
    player.WaitFor("button1");
    player.PressBack();  // closes the error, and with it the screen
    player.WaitUntil("the list", [&] { return !player.IsOn("askForSeeds"); });

    player.Tap("openAsk");
    WaitForText("askName", "Burrbow");
    player.Tap("prefab.clubs.AskCard");
    Picture("ask");
    player.Tap("plantInfo");
    player.WaitForScreen("plantDetails");
    player.PressBack();
    player.Tap("requestSeed");
    player.WaitFor("ownRequest");
    player.Rest();
    EXPECT_GT(HeightOf("ownRequest"), HeightOf("asker")) << "it comes first";
    const SeedRequestPtr own = Player::Get<AskForSeedsInfoDataManager>().Find(OwnId());
    const PlantInfo& plant = *Player::Get<PlantDataManager>().GetPlantInfoBySeedItemAlias(own->SeedItemId);
    const int32_t before = plant.SeedCount;
    EXPECT_EQ(beacons.Named("soc_message").at(0)["items"]["consumable"].Elements().at(0)["seed_name"].Value(),
              own->SeedItemId);

    player.Skip(250);
    EnterAgain();
    player.WaitFor("toastText");
    Picture("toast");
    player.Tap("seedsTab");
    player.Wait(0.2);
    Picture("toast-seeds");
    EXPECT_FALSE(PlaceOf("prefab.toasts.Toast").Overlaps(PlaceOf("prefab.clubs.SeedRequestRow")))
        << "the toast is about that row";
    WatchToasts(9);
    EnterAgain();
    WatchToasts(1);
    EXPECT_THAT(toasts, ElementsAre(testing::EndsWith(" from WWWWWWWWWWWWWWWW"),
                                    testing::EndsWith(" from Old Turnip")));
    EXPECT_FALSE(player.Sees("toastText"));
    EXPECT_EQ(plant.SeedCount, before + 8);

    player.Tap("seedsTab");
    player.Skip(8 * 3600);
    player.WaitUntilGone("ownRequest");
}

TEST_F(Seeds, ARequestWhoseResponseWasLostAppearsWhenThePlayerAsksAgain) {
    for (const char* error : {"ClubsAskForSeedsFailed", "ServerApi[", "HttpKit"})
        player.ExpectError(error);
    StartInClub();
    player.Tap("seedsTab");
    // The client sends a request three times before it gives up.
    player.Server().Script("groups/v2/requestDonation", {.delivery = GameServer::Delivery::Dropped}, 3);
    for (int attempt = 0; attempt < 2; ++attempt) {
        for (const char* button : {"openAsk", "prefab.clubs.AskCard", "requestSeed"})
            player.Tap(button);
        DismissError(player);
    }
    player.WaitFor("ownRequest");
}

TEST_F(Seeds, ARequestThatFailedIsNotSentAtTheNextStart) {
    for (const char* error : {"ClubsAskForSeedsFailed", "HttpKit"})
        player.ExpectError(error);
    StartInClub();
    player.Tap("seedsTab");
    player.Server().Script("groups/v2/requestDonation",
                           {GameServer::Response(), GameServer::Delivery::Dropped}, 3);
    for (const char* button : {"openAsk", "prefab.clubs.AskCard", "requestSeed"})
        player.Tap(button);
    DismissError(player);
    player.Quit();

    OpenClubs("inClub");
    player.Tap("seedsTab");
    player.WaitFor("openAsk");
    EXPECT_FALSE(player.Sees("ownRequest"));
}

TEST_F(Seeds, QuickTapsOnAPlantRequestNothing) {
    StartInClub();
    player.Tap("seedsTab");
    player.Tap("openAsk");
    player.Tap("prefab.clubs.AskCard");
    player.WaitFor("requestSeed");
    const Engine::Vector2 place = Engine::Hand::PointOf("requestSeed");
    player.PressBack();
    player.Tap("openAsk");
    player.WaitFor("prefab.clubs.AskCard");
    player.Wait(0.5);
    for (int tap = 0; tap < 4; ++tap) {
        player.Hand().Tap(place);
        player.Wait(0.2);
    }
    EXPECT_TRUE(Engine::Hand::CanTouch("requestSeed"));
    player.Wait(1);
    EXPECT_FALSE(player.Sees("ownRequest"));
    player.Hand().Tap(place);
    player.WaitFor("ownRequest");
}

TEST_F(Seeds, ARequestMovesToThePlayersNextClubWithItsTimeLeftAndItsGivers) {
    StartInClub();
    AskForSeeds();
    player.Skip(130);
    WaitForText("giver", "Bramble Jo");

    player.Tap("leaveClub");
    player.WaitFor("message");
    Picture("leave-as-member");
    EXPECT_THAT(player.Read("message"), testing::Not(testing::HasSubstr("role"))) << "a member has none";
    player.Tap("option1");
    player.WaitForScreen("noClub");
    player.Tap("foundClub");
    Fill("nameField", "Moss Bosses");
    player.Tap("saveClub");
    player.WaitForScreen("inClub");
    player.Tap("seedsTab");
    player.WaitFor("ownRequest");
    player.Tap("openAsk");
    player.WaitFor("denyMessage");
    Picture("request-in-the-next-club");
    EXPECT_EQ(player.Read("denyMessage"), "You can ask again when your request has ended.");

    player.Quit();
    OpenClubs("inClub");
    player.Tap("seedsTab");
    WaitForText("giver", "Bramble Jo");
}

TEST_F(Seeds, ThePlayerCanAskAgainOnceTheirRequestEndsInTheOpenList) {
    StartInClub();
    AskForSeeds();
    const int64_t end = Player::Get<AskForSeedsInfoDataManager>().Find(OwnId())->Expiration;
    player.Skip(static_cast<double>(end - player.Server().Now() - 2));
    EXPECT_TRUE(player.Sees("ownRequest"));
    player.WaitUntilGone("ownRequest");
    player.Tap("openAsk");
    player.WaitForScreen("askForSeeds");
}

TEST_F(Seeds, ThePlayerSeesTheirSeedsArriveInTheOpenList) {
    StartInClub();
    AskForSeeds();
    player.Rest();
    EXPECT_EQ(player.Read("received"), "0 / 12");
    player.Server().Script("groups/v2/consumeDonationMailbox", {GameServer::Response{500}}, 3);
    player.ExpectError("Http[500]");
    player.Skip(60);
    player.Wait(10);
    EXPECT_FALSE(player.Sees("button2")) << "the player has not asked for anything";
    player.Skip(240);
    player.WaitUntil("the seeds", [&] { return player.Read("received") == "8 / 12"; });
    EXPECT_THAT(ReadAll("giver"), testing::SizeIs(2));
    player.Skip(120);
    player.WaitUntil("the last seeds", [&] { return player.Read("received") == "12 / 12"; });
    Picture("given");
}

TEST_F(Seeds, GiftsThatCouldNotBeFetchedAreAnnouncedAfterARestart) {
    player.ExpectError("Http[500]");
    StartInClub();
    AskForSeeds();
    player.Server().Script("groups/v2/consumeDonationMailbox", {GameServer::Response{500}}, 3);
    player.Skip(250);
    player.Wait(10);
    player.Quit();
    OpenClubs("inClub");
    player.WaitFor("toastText");
}

TEST_F(Seeds, GiftsForARequestThatHasEndedArriveWithoutANotice) {
    StartInClub();
    AskForSeeds();
    const SeedRequestPtr request = Player::Get<AskForSeedsInfoDataManager>().Find(OwnId());
    const auto seeds = [&] {
        return Player::Get<PlantDataManager>().GetPlantInfoBySeedItemAlias(request->SeedItemId)->SeedCount;
    };
    const int32_t before = seeds();
    player.Quit();
    player.TurnClock(9 * 3600);  // the request ends after 8 hours

    OpenClubs("inClub");
    player.WaitUntil("the seeds", [&] { return seeds() == before + request->RequestedCount; });
    AskForSeeds();
    WatchToasts(3);
    EXPECT_THAT(toasts, testing::IsEmpty());

    player.Skip(130);
    EnterAgain();
    WatchToasts(5);
    EXPECT_THAT(toasts, testing::SizeIs(1)) << "the new request has its first giver";
}

TEST_F(Seeds, AfterASleepTheOpenListShowsWhoNeedsSeedsNow) {
    StartInClub();
    player.Tap("seedsTab");
    WaitForText("asker", "Fennel");
    player.Skip(9 * 3600);
    player.WaitUntil("new requests", [] {
        EXPECT_THAT(ReadAll("asker"), testing::SizeIs(3)) << "it never says that nobody needs seeds";
        const SeedRequestPtr request = Player::Get<AskForSeedsInfoDataManager>().Find("7003");
        return request && request->Expiration > Player::Get<IServerClock>().ToTimestampSeconds();
    });
    player.Wait(2);  // until the list has been fetched for the last time

    player.ExpectError("Http[500]");
    player.Server().Script("groups/v2/consumeDonationMailbox", {GameServer::Response{500}}, 99);
    player.Skip(9 * 3600);
    player.WaitFor("button2");
    EXPECT_EQ(player.Read("button2"), "OK") << "the player has not asked for the list";
}

TEST_F(Seeds, TheOpenListIsStillFetchedEachMinuteAfterTheClockWasSetBack) {
    StartInClub();
    player.Tap("seedsTab");
    player.Wait(2);
    player.TurnClock(-7200);
    const auto countCalls = [&] {
        return player.Server().Requests("groups/v2/consumeDonationMailbox").size();
    };
    const size_t before = countCalls();
    player.Wait(130);
    EXPECT_GE(countCalls(), before + 2);
}

TEST_F(Seeds, ThePlayerCanAskEvenIfTheOpenRequestsCouldNotBeFetched) {
    player.ReachHub();
    player.ExpectError("Http[500]");
    player.Server().Script("groups/v2/consumeDonationMailbox", {GameServer::Response{500}}, 3);
    StartInClub();
    player.Tap("button2");
    player.Tap("seedsTab");
    player.WaitFor("listFailed");
    Picture("seeds-failed");
    AskForSeeds();
}

TEST_F(Seeds, TheWidestNameDoesNotCoverThePlant) {
    player.ReachHub();
    KestrelClubs::SetName("7003", "WWWWWWWWWWWWWWWW");
    StartInClub();
    player.Tap("seedsTab");
    WaitForText("asker", "WWWWWWWWWWWWWWWW needs Burrbow seeds");
    Picture("wide-name");
    for (Engine::SceneObject* asker : Engine::Hand::FindAll("asker")) {
        constexpr float kUnitsToAPixel = 1080 / 720.f;
        const Engine::Rect room = Engine::Canvas::ScreenRectOf(*asker);
        const auto& label = *asker->Get<Engine::Label>();
        EXPECT_LE(label.PreferredHeightAt(room.width * kUnitsToAPixel), room.height * kUnitsToAPixel + 1)
            << label.Text();
    }
}

TEST_F(Seeds, TheBadgeIgnoresRequestsForSeedsThatThePlayerHasSpent) {
    player.ReachHub();
    OwnSeedsForOneUpgrade();
    StartInClub();
    WaitForText("seedsTab/badgeCount/_label", "3");
    player.Tap("closeClubs");
    WaitForText("openClubs/badgeCount/_label", "3");
    Player::Get<PlantController>().AttemptPlantUpgradeOfType(
        Player::Get<PlantDataManager>().GetPlantInfoBySeedItemAlias("burrbow_SEED"), PlantUpgradeType::Level);
    player.WaitUntil("the upgrade", [] { return SeedsOf("burrbow") == 0; });
    WaitForText("openClubs/badgeCount/_label", "2");
}

TEST_F(Seeds, TheListOfPlantsToAskForShowsThatAnUpgradeHasSpentSeeds) {
    player.ReachHub();
    OwnSeedsForOneUpgrade();
    StartInClub();
    player.Tap("seedsTab");
    player.Tap("openAsk");
    const auto shownSeeds = [] { return ReadAll("prefab.clubs.AskCard/_value"); };
    player.WaitUntil("the seeds", [&] { return std::ranges::count(shownSeeds(), "10") == 1; });
    TapBeside("askName", "Burrbow", "askName");
    player.Tap("plantInfo");
    player.Tap("levelUp");
    player.WaitUntil("the upgrade", [] { return SeedsOf("burrbow") == 0; });
    player.PressBack();
    TapBeside("askName", "Lampberry", "askName");  // because the selected card doesn't show its seeds
    WaitForText("askName", "Burrbow");
    EXPECT_THAT(shownSeeds(), testing::Not(testing::Contains("10")));
}

TEST_F(Seeds, ClosingAZombiesPageDoesNotCloseTheListOfPlants) {
    StartInClub();
    player.Tap("seedsTab");
    player.Tap("openAsk");
    TapBeside("askName", "Puffsnare", "askName");
    player.Tap("plantInfo");
    player.Tap("beaten");
    player.Tap("closeZombie");
    player.Tap("closeDetails");
    player.WaitUntilGone("description");
    EXPECT_TRUE(player.IsOn("askForSeeds"));
}

TEST_F(Seeds, AVisitToTheStoreKeepsTheListOfPlantsBelowAPlantsPage) {
    StartInClub();
    for (const char* button : {"seedsTab", "openAsk", "prefab.clubs.AskCard", "plantInfo"})
        player.Tap(button);
    for (int visit = 0; visit < 2; ++visit) {
        player.WaitForScreen("plantDetails");
        player.Navigate("enter_store");
        player.WaitForScreen("store");
        player.Tap("closeStore");
    }
    player.Tap("closeDetails");
    player.Tap("prefab.clubs.AskCard");
    player.Tap("requestSeed");
    player.WaitForScreen("clubShown");
}

TEST_F(Seeds, TheRequestOfAMemberWhoLeavesDisappearsAtOnce) {
    StartInClub();
    player.WaitFor("chatField");  // because the chat tells the game who leaves
    WaitForText("seedsTab/badgeCount/_label", "3");
    KestrelClubs::Leave("club-1", "7003");
    WaitForText("seedsTab/badgeCount/_label", "2");
    player.Tap("seedsTab");
    WaitForText("asker", "Pip");
    EXPECT_THAT(ReadAll("asker"), testing::SizeIs(2));
    KestrelClubs::Kick("club-1", "7005");
    // The open list is fetched again only after a minute.
    player.WaitUntil("the end of the request", [] { return ReadAll("asker").size() == 1; }, 5);
}

TEST_F(Seeds, TheBadgeCountsRequestsUntilTheyAreSeenAndThenOnlyNewOnes) {
    StartInClub();
    WaitForText("seedsTab/badgeCount/_label", "3");
    player.Tap("closeClubs");
    WaitForText("openClubs/badgeCount/_label", "3");
    OpenClubs("inClub");
    player.Tap("seedsTab");
    player.WaitUntilGone("seedsTab/badgeCount/_label");

    for (const bool startsAnew : {false, true}) {
        if (startsAnew) {
            player.Quit();
            OpenClubs("inClub");
        } else {
            EnterAgain();
        }
        player.Wait(1);
        EXPECT_FALSE(player.Sees("seedsTab/badgeCount/_label"));
        player.Tap("closeClubs");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("openClubs/badgeCount/_label"));
        OpenClubs("inClub");
    }

    player.Skip(5 * 3600);  // the member's first request ends, and the member sends another one
    EnterAgain();
    WaitForText("seedsTab/badgeCount/_label", "1");
}

TEST_F(Seeds, TheBadgeDoesNotCountSeenRequestsAgainAfterThePlayerHasLeftAndComeBack) {
    StartInClub();
    for (const char* next : {"Los Girasoles", "Early Sprouts"}) {
        player.WaitFor("seedsTab/badgeCount/_label");
        player.Tap("seedsTab");
        player.WaitUntilGone("seedsTab/badgeCount/_label");
        player.Tap("leaveClub");
        player.Tap("option1");
        player.WaitForScreen("noClub");
        Fill("clubSearchText", next);
        player.Tap("searchClubs");
        WaitForText("clubsHeading", "Clubs found");
        TapBeside("clubName", next, "showClub");
        player.Tap("joinClub");
        player.WaitForScreen("inClub");
    }
    player.Wait(3);
    EXPECT_FALSE(player.Sees("seedsTab/badgeCount/_label"));
    player.Tap("seedsTab");
    player.WaitFor("asker");
}

TEST_F(Seeds, RequestsThatArriveWhileTheListIsOpenCountAsSeen) {
    player.ReachHub();
    const char* const kMailbox = "groups/v2/consumeDonationMailbox";
    player.Server().Script(kMailbox, {.delivery = GameServer::Delivery::HeldBack});
    StartInClub();
    player.Tap("seedsTab");
    player.WaitUntil("the request", [&] { return !player.Server().Requests(kMailbox).empty(); });
    player.Server().ReleaseHeld();
    player.WaitFor("asker");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("seedsTab/badgeCount/_label"));
    player.Tap("closeClubs");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("openClubs/badgeCount/_label"));
}

TEST_F(Seeds, ATapOnGiveOpensNoRequestThatHasMovedUnderTheFinger) {
    StartInClub();
    player.Tap("seedsTab");
    WaitForText("asker", "Fennel");
    GameApiResponse answer;
    auto& requests = *answer.MutableGameState()->MutableGroupGameState()->MutableAskForSeedsInfos();
    for (const char* asker : {"7004", "7005", "7006"}) {
        auto& request = *requests.Add();
        request.SetAskerPersonaId(asker);
        request.SetItemAlias("burrbow_SEED");
        request.SetQuantityRequested(4);
        request.SetExpiration(player.Server().Now() + 600);
    }
    player.Server().Script("groups/v2/consumeDonationMailbox",
                           {GameServer::Response::Of(answer), GameServer::Delivery::HeldBack});
    EnterAgain();
    player.Tap("seedsTab");
    player.WaitFor("give");
    player.Wait(0.5);
    const std::vector<std::string> askers = ReadAll("asker");
    ASSERT_EQ(askers.size(), 3);
    const Engine::Vector2 place = Engine::Hand::PointOf("give");

    player.Hand().Press(place);
    player.Server().ReleaseHeld();
    player.WaitUntil("other requests", [&] { return ReadAll("asker") != askers; });
    player.Hand().Release();
    player.Wait(0.5);
    EXPECT_FALSE(player.IsOn("donation"));

    player.Hand().Tap(place);
    player.WaitForScreen("donation");
}

TEST_F(Seeds, TheDonationClosesWhenItsRequestChangesOrEndsButNotAtALateAnswer) {
    StartInClub();
    player.Tap("seedsTab");
    WaitForText("asker", "Fennel");
    for (const char* call : {"groups/v2/consumeDonationMailbox", "groups/v2/donate"})
        player.Server().Script(call, {.delivery = GameServer::Delivery::HeldBack});
    EnterAgain();
    player.Tap("seedsTab");
    Donate("Fennel");
    player.Server().ReleaseHeld();
    const auto donations = [&] { return player.Server().Requests("groups/v2/donate").size(); };
    player.WaitUntil("the donation", [&] { return donations() == 1; });
    player.Wait(0.5);
    ASSERT_TRUE(player.IsOn("donation"));
    const std::string given = player.Read("donateCount");
    for (const char* button : {"confirmDonation", "fewer"})
        player.Hand().Tap(button);
    player.Wait(0.2);
    EXPECT_EQ(player.Read("donateCount"), given);
    const auto hasClosed = [&] { return !player.IsOn("donation"); };
    player.Server().ReleaseHeld();
    player.WaitUntil("the end of the donation", hasClosed);
    player.Wait(0.5);
    EXPECT_EQ(donations(), 1) << "the second tap must not give again";

    TapBeside("asker", "Pip", "give");
    player.WaitForScreen("donation");
    player.Skip(8 * 3600);
    player.WaitUntil("the end of the request", hasClosed);
}

TEST_F(Seeds, ADonationCountsForThePlayersRowAlsoIfTheDialogHasClosedBeforeTheAnswer) {
    StartInClub();
    player.Tap("seedsTab");
    player.Server().Script("groups/v2/donate", {.delivery = GameServer::Delivery::HeldBack});
    Donate("Fennel");
    player.Wait(1);
    player.PressBack();
    player.WaitUntil("the end of the dialog", [&] { return !player.IsOn("donation"); });
    player.Server().ReleaseHeld();
    player.WaitUntil("the Brindles", [] {
        return Player::Get<TallowPlayerInfoDataManager>().Find(OwnId())->PublicPlayerInfo->WeeklyBrindles ==
               20;
    });
}

TEST_F(Seeds, GivingTakesSeedsAndBringsBrindles) {
    StartInClub();
    WaitForText("seedsTab/badgeCount/_label", "3");
    player.Tap("seedsTab");
    player.WaitUntilGone("seedsTab/badgeCount/_label");
    Picture("seeds");
    TapBeside("asker", "Fennel", "give");
    EXPECT_EQ(player.Read("donateCount"), "4");
    for (const char* button : {"more", "fewer", "fewer", "fewer", "fewer", "more", "more"})
        player.Tap(button);
    EXPECT_EQ(player.Read("donateCount"), "3");
    Picture("donate");
    const int32_t before = SeedsOf("burrbow");
    player.Server().Script("groups/v2/donate", {.delivery = GameServer::Delivery::Dropped});
    player.Server().Script("groups/v2/donate", {GameServer::Response{}});
    player.Tap("confirmDonation");
    WaitForText("brindles/_label", "15");
    player.WaitUntil(
        "flying Brindles", [] { return !Engine::Hand::FindAll("prefab.ui_CurrencyDoober").empty(); }, 2);
    Picture("brindles");
    EXPECT_EQ(SeedsOf("burrbow"), before - 3);
    EXPECT_FALSE(player.IsOn("donation"));
    player.Rest();
    player.Wait(0.2);
    EXPECT_FALSE(player.Sees("seedsTab/badgeCount/_label")) << "the requests are in sight";
    player.Tap("brindles");
    EXPECT_THAT(player.Read("tooltipText"), testing::HasSubstr("Your club’s thanks"));
    Picture("ribbons");
    player.Tap("seedsTab");

    GameApiResponse others;
    auto& unknown = *others.MutableGameState()->MutableGroupGameState()->MutableAskForSeedsInfos()->Add();
    unknown.SetAskerPersonaId("7002");
    unknown.SetItemAlias("triffid_SEED");
    unknown.SetQuantityRequested(4);
    unknown.SetExpiration(player.Server().Now() + 600);
    player.Server().Script("groups/v2/donate", {GameServer::Response::Of(others)});
    Donate("Fennel");
    EXPECT_THAT(player.Read("donationMessage"), testing::HasSubstr("quicker"));
    Picture("donation-completed");
    player.Tap("donationOk");
    player.WaitFor("unknownSeed");
    player.Tap("give");
    EXPECT_FALSE(player.IsOn("donation"));

    EnterAgain();
    player.Tap("seedsTab");
    player.Server().Script("groups/v2/donate", {GameServer::Response::Error(400, 17)});
    Donate("Fennel");
    EXPECT_THAT(player.Read("donationMessage"), testing::HasSubstr("no longer"));
    Picture("donation-invalid");
    player.Tap("donationOk");
    EXPECT_THAT(ReadAll("asker"), testing::Not(testing::Contains(testing::StartsWith("Fennel"))));

    player.ExpectError("Http[400]");
    player.Server().Script("groups/v2/donate", {GameServer::Response{400}});
    Donate("Pip");
    player.WaitUntil("the error", [&] { return player.CountInLog("Http[400]") > 0; });
    EXPECT_FALSE(player.Sees("donationMessage"));
}

}  // namespace

}  // namespace Tallow
