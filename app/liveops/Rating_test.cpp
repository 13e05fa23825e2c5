#include "app/Player_testing.h"
#include "client/foundation/injection/New.h"
#include "client/meta/liveops/rating/RateMyAppService.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "engine/platform/Links.h"
#include "engine/pointer/Hand.h"

namespace Tallow {
namespace {

using Rating = PlayerTest;

TEST_F(Rating, EndsOnceOnEachOfItsFourWays) {
    const struct {
        const char *first, *second;
        const char *surveys, *opened;
        bool isByBackKey = false;
    } ways[] = {
        {"likeGame", "rateGame", "sentiment_check:yes rating_prompt:yes ",
         "market://details?id=com.vantor.grovesiege"},
        {"likeGame", "declineRating", "sentiment_check:yes rating_prompt:no ", ""},
        {"dislikeGame", "giveFeedback", "sentiment_check:no ", "https://example.org/feedback"},
        {"dislikeGame", "denyFeedback", "sentiment_check:no ", ""},
        {"likeGame", "declineRating", "sentiment_check:yes rating_prompt:no ", "", true},
        {"dislikeGame", "denyFeedback", "sentiment_check:no ", "", true},
    };
    player.UseFullBoot();
    player.SetLocale("ru_RU");
    player.SetString("AppRatingFeedbackUrl", "https://example.org/feedback");
    player.ReachHub();
    Engine::Links::TakeRecorded();
    for (const auto& way : ways) {
        SCOPED_TRACE(way.second);
        const BeaconLog beacons;
        const auto moment = Larkhill::New<RateMyAppPromptMoment>();
        int ends = 0;
        moment->ExecuteFromQueue(InterstitialPlacementId::TownMapEntry, [&](bool) { ++ends; });
        player.WaitFor(way.first);
        player.Hand().Tap(way.first);  // this tap comes too early, so it is ignored
        player.Wait(0.5);
        player.SavePicture("rating-question");
        player.Tap(way.first);
        player.WaitFor(way.second);
        player.SavePicture(std::string("rating-") + way.first);
        EXPECT_EQ(ends, 0);
        way.isByBackKey ? player.PressBack() : player.Tap(way.second);
        player.WaitUntilGone(way.second);
        EXPECT_EQ(ends, 1);

        std::string surveys, opened;
        for (const JsonNode& survey : beacons.Named("survey"))
            surveys += survey["type"].Value() + ":" + survey["json"]["responses"].Value() + " ";
        for (const std::string& address : Engine::Links::TakeRecorded())
            opened += address;
        EXPECT_EQ(surveys, way.surveys);
        EXPECT_EQ(opened, way.opened);
    }
}

TEST_F(Rating, EndsAtOnceIfDisabled) {
    player.SetBool("TurnOffAppRatingFlow", true);
    player.ReachHub();
    bool hasEnded = false;
    Player::Get<RateMyAppService>().ShowRateMyAppPromptIfPossible([&] { hasEnded = true; });
    EXPECT_TRUE(hasEnded);
}

}  // namespace
}  // namespace Tallow
