#include "client/debug/cheats/meta/api/CheatApis.h"
#include "client/foundation/injection/New.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/Network_testing.h"

namespace Tallow {

struct CheatCalls : NetworkTest, Larkhill::Object {
    void OnSent(const HttpKitRequestTracker& sent) { timeout = sent.OriginalNetworkRequest->RequestTimeout; }

    // Waits for the error of a refused call. True if that error is kept out of the crash reports.
    bool AwaitRefusal() {
        EXPECT_TRUE(StepUntil([&] { return !router.errors.empty(); }));
        return std::exchange(router.errors, {}).at(0).IsFlagged(TallowErrorFlags::DontSendToCrashReport);
    }

    TimeSpan timeout;
};

TEST_F(CheatCalls, OnlyALevelSkipHasItsOwnTimeOutAndARefusalDoesNotCallBack) {
    StartClient();
    OpenSession();
    Subscribe<&CheatCalls::OnSent>(Get<INetworkStatsProvider>().AttemptSent, this);

    const auto features = Larkhill::New<FeatureUnlockCheatApi>();
    features->UnlockFeature(7);
    EXPECT_TRUE(AwaitRefusal());
    EXPECT_EQ(timeout.TotalSeconds(), 30);

    const auto skips = Larkhill::New<DebugProgressionCheatApiV2>();
    skips->ProgressToLevelCheat(6, [] { ADD_FAILURE(); });
    EXPECT_FALSE(AwaitRefusal());
    EXPECT_EQ(timeout.TotalSeconds(), 15);
    StepFor(0.2);
}

}  // namespace Tallow
