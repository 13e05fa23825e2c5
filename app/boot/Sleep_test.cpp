#include "app/boot/Boot_testing.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/network/session/PlayerSessionManager.h"

namespace Tallow {
namespace {

// The machine sleeps for hours, and the game gets no event about it.
class Sleep : public BootTest {
  protected:
    static constexpr double kSecondsAsleep = 12000;

    void Ask() {
        ++asked;
        player.Get<ClientVariablesApi>().SyncClientVariables([this](const auto&) { ++answered; });
    }

    void ExpectThatTheGameGoesOn() {
        player.Wait(2);
        Ask();
        player.WaitUntil("the answers", [this] { return answered == asked; }, 5);
        EXPECT_EQ(player.Get<PlayerSessionManager>().State(), PlayerSessionManager::SessionState::Scheduled);
        EXPECT_FALSE(player.Sees("button1"));
    }

    int asked = 0;
    int answered = 0;
};

TEST_F(Sleep, DoesNoHarmDuringACallOrWhileTheSessionReopens) {
    player.ReachHub();
    for (int frames = 0; frames < 4; ++frames) {
        SCOPED_TRACE(frames);
        player.Skip(kSecondsAsleep);
        player.Wait(frames * Player::kFrameTime);
        player.Skip(kSecondsAsleep);
        ExpectThatTheGameGoesOn();
    }
    Ask();
    player.Skip(kSecondsAsleep);
    ExpectThatTheGameGoesOn();
}

TEST_F(Sleep, ARetryDialogFromBeforeTheSleepStillOpensTheSession) {
    player.ExpectError("HttpKitException");
    player.ReachHub();
    FailNext("session/v1/init", 3);
    player.Skip(kSecondsAsleep);
    player.WaitFor("button1");
    player.Skip(kSecondsAsleep);
    player.Tap("button1");
    ExpectThatTheGameGoesOn();
}

}  // namespace
}  // namespace Tallow
