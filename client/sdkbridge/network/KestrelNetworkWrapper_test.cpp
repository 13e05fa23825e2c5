/*
 * Feeds network numbers to the fake SDK and checks what a subscriber of the wrapper hears.
 */
#include "client/sdkbridge/network/KestrelNetworkWrapper.h"

#include "client/foundation/injection/New.h"
#include "client/sdkbridge/Bridge_testing.h"

namespace Tallow {
namespace {

using KestrelNetwork = BridgeTest;

TEST_F(KestrelNetwork, AnnouncesEachChangeAndAStrangeStatusAsUnknown) {
    struct Monitor : Larkhill::Object {
        void OnChanged(NetworkStatus status) { heard.push_back(status); }
        std::vector<NetworkStatus> heard;
    } monitor;
    Start();
    const auto network = Larkhill::New<KestrelNetworkWrapper>();
    Larkhill::Subscribe<&Monitor::OnChanged>(network->OnNetworkStatusChanged, &monitor);
    for (const int32_t status : {1, 77, 3}) {
        Kestrel::Control::SetNetwork(status, true);
        // Lets the notice arrive before the next status is set. The wrapper reads the current
        // status when it is notified, so without this step a subscriber could hear a later status
        // in place of an earlier one.
        Settle();
    }
    using enum NetworkStatus;
    EXPECT_THAT(monitor.heard, testing::ElementsAre(StatusNone, StatusUnknown, StatusOk));
}

}  // namespace
}  // namespace Tallow
