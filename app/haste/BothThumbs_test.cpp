// The player taps with two thumbs in turn. One thumb taps a costly button that has only just appeared.

#include "app/clubs/Clubs_testing.h"
#include "app/haste/HastyFinger_testing.h"
#include "app/hud/Hud_testing.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "engine/core/Time.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"

namespace Tallow {
namespace {

// Taps `other` until the button appears. Then taps the button and `other` in turn, for three seconds or until
// the button disappears.
void TapWithBothThumbs(Player& player, const std::string& button, Engine::Vector2 other, double pace) {
    HastyFinger thumb(player, pace);
    thumb.MoveTo(other);
    thumb.TapUntil([&] { return HastyFinger::IsInSight(button); });
    const auto tap = [&](Engine::Vector2 place) {
        player.Hand().Tap(place);
        player.Wait(pace);
    };
    for (const double end = Engine::Time::Real() + 3;
         Engine::Time::Real() < end && HastyFinger::IsInSight(button);) {
        tap(HastyFinger::RectOf(button).Center());
        tap(other);
    }
}

const auto kPacesOfThumbs = testing::Values(0.1, 0.35);  // seconds from tap to tap

struct ThumbsInAClub : ClubsTest, testing::WithParamInterface<double> {
    static int64_t SeedCount() {
        int64_t seeds = 0;
        for (const char* plant : {"burrbow", "barrichoke", "lampberry"})
            seeds += Player::Get<PlantDataManager>()
                         .GetPlantInfoBySeedItemAlias(std::string(plant) + "_SEED")
                         ->SeedCount;
        return seeds;
    }
};

TEST_P(ThumbsInAClub, GiveNoSeedsAndLeaveIt) {
    StartInClub();
    player.Tap("seedsTab");
    const struct {
        const char *opener, *button;
        std::function<std::string()> owned;
    } cases[] = {
        {"give", "confirmDonation", [] { return std::to_string(SeedCount()); }},
        {"leaveClub", "option1", ClubId},
    };
    for (const auto& [opener, button, owned] : cases) {
        SCOPED_TRACE(button);
        const std::string before = owned();
        player.WaitFor(opener);
        TapWithBothThumbs(player, button, HastyFinger::RectOf(opener).Center(), GetParam());
        EXPECT_EQ(owned(), before);
        player.Wait(1.2);
        player.Hand().Tap(button);  // after a pause, the first tap counts
        player.WaitUntil("the tap's effect", [&] { return owned() != before; });
    }
}

TEST_P(ThumbsInAClub, GiveAsManySeedsAsTheyHaveJustChosen) {
    StartInClub();
    player.Tap("seedsTab");
    player.Tap("give");
    player.WaitFor("fewer");
    const int64_t before = SeedCount();
    for (int tap = 0; tap < 3; ++tap) {
        player.Hand().Tap("fewer");
        player.Wait(GetParam());
    }
    player.Wait(0.5);
    player.Hand().Tap("confirmDonation");
    player.WaitUntilGone("confirmDonation");
    EXPECT_EQ(SeedCount(), before - 1);
}
INSTANTIATE_TEST_SUITE_P(, ThumbsInAClub, kPacesOfThumbs);

struct ThumbsAfterALoss : HudTest, testing::WithParamInterface<double> {
    static constexpr int32_t kLevel = 13;

    static int32_t Level() { return Player::Get<TrackController>().GetCurrentLevelNumber(); }
    void Lose() {
        player.ReachHub();
        Player::Get<TrackController>().SwitchLevel(kLevel);
        player.Tap("openPreview");
        player.Tap("play");
        WaitUntilRunning();
        Cheat<CheatLoseGameMessage>();
    }
};

TEST_P(ThumbsAfterALoss, SkipNoLevel) {
    Lose();
    TapWithBothThumbs(player, "skip", PointOf(GridCell{2, 4}), GetParam());
    EXPECT_EQ(Level(), kLevel);
}

TEST_P(ThumbsAfterALoss, SkipNoLevelOnTheirWayOut) {
    Lose();
    player.WaitUntil("the way out", [] { return HastyFinger::IsInSight("leave"); });
    TapWithBothThumbs(player, "skip", HastyFinger::RectOf("leave").Center(), GetParam());
    EXPECT_EQ(Level(), kLevel);
}
INSTANTIATE_TEST_SUITE_P(, ThumbsAfterALoss, kPacesOfThumbs);

struct ThumbsAtTheFirstStart : PlayerTest, testing::WithParamInterface<double> {};

TEST_P(ThumbsAtTheFirstStart, TellNoAgeAndAgreeToNothingUnseen) {
    player.UseFullBoot();
    player.Start();
    player.WaitUntil("the age gate", [] { return HastyFinger::IsInSight("ageSlider"); });
    TapWithBothThumbs(player, "confirmAge", HastyFinger::RectOf("ageSlider").Center(), GetParam());
    EXPECT_TRUE(player.IsOn("ageGate"));
    player.Tap("ageSlider");
    while (player.Read("age") != "15")
        player.Tap("younger");
    player.Tap("confirmAge");
    for (const char* button : {"acceptConsent", "accept"}) {
        SCOPED_TRACE(button);
        player.WaitUntil("its first moment", [&] { return Engine::Hand::CanTouch(button); });
        player.Hand().Tap(button);
        player.Wait(1);
        EXPECT_TRUE(HastyFinger::IsInSight(button));
        player.Hand().Tap(button);
        player.WaitUntilGone(button);
    }
    player.WaitForScreen("landing");
}
INSTANTIATE_TEST_SUITE_P(, ThumbsAtTheFirstStart, kPacesOfThumbs);

}  // namespace
}  // namespace Tallow
