/*
 * Runs local and push notifications against the fake SDK, with a clock and a push service that the
 * tests control. Notices and callbacks are collected in a string, which is compared after Settle
 * has let them arrive.
 */
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/notifications/KestrelBridge_LocalNotifications.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"
#include "client/sdkbridge/notifications/KestrelBridge_PushRelay.h"
#include "sdk/kestrel/NotificationControl.h"

namespace Tallow {
namespace {

struct DeviceNotifications : BridgeTest {
    DeviceNotifications() { Start(); }
};

TEST_F(DeviceNotifications, OutlastARestartAndArePostedWhenTheyAreDue) {
    using namespace KestrelBridge_LocalNotifications;
    const DateTime now = DateTime::UtcNow();
    KestrelTextMap extras;
    extras[KESTREL_LOCAL_NOTIFICATION_DEEP_LINK_URL] = "store";
    EXPECT_TRUE(scheduleNotification({"Soon", "", now + TimeSpan::FromMinutes(1), "soon", extras})->IsNull());
    scheduleNotification({"Cancelled", "", now + TimeSpan::FromMinutes(1), "gone", {}});
    scheduleNotification({"Late", "", now + TimeSpan::FromHours(1), "late", {}});
    cancelNotification("gone");
    // The fixture's constructor has already started the client, so this second Start is the
    // restart. The listener is registered only afterwards.
    Start();

    std::string heard;
    KestrelBridge_NotificationCenter::RegisterListener(
        NOTIFICATION_LOCAL_NOTIFICATION_RECEIVED,
        std::make_shared<KestrelBridge_NotificationListener>(
            [&](const std::string&, const KestrelDictionary& data, const auto&) {
                heard += KestrelBridge_NotificationCenter::UserDataToString(data);
            }));
    // Moves the clock by two minutes, past the notifications due in one minute but not past the
    // one due in an hour.
    clock.Advance(120);
    // Of the three, "soon" has been posted and "gone" was cancelled, which leaves "late".
    EXPECT_EQ(Kestrel::Control::ScheduledNotifications().size(), 1u);
    Settle();
    // The extras appear beside the ID, message and title. Comparing the whole text also proves
    // that neither "gone" nor "late" was heard.
    EXPECT_EQ(heard, R"({"deepLinkUrl":"store","id":"soon","message":"","title":"Soon"})");

    setBadgeCount(3, "", "");
    EXPECT_EQ(getBadgeCount(), 3u);
    setEnabled(false);
    EXPECT_FALSE(isEnabled());
}

TEST_F(DeviceNotifications, PushRegistersOnlyWhereThereIsAService) {
    using namespace KestrelBridge_PushRelay;
    std::string heard;
    const Listener hear = [&](int32_t code, const std::string&) { heard += std::to_string(code) + " "; };
    // The second place in Listeners is OnConnectionError, so this start, made before push is
    // allowed, reports its failure to hear.
    KestrelBridge_PushRelay::Start("me", 0, false, {{}, hear, {}, {}});
    EXPECT_FALSE(getRegistrationStatus());
    Kestrel::Control::AllowPush("token");
    KestrelBridge_PushRelay::Start("me", 0, false, {hear, {}, {}, {}});
    // Starting without listeners has to work as well, and adds nothing to heard.
    KestrelBridge_PushRelay::Start("me", 0, false);
    Settle();
    // 103 comes from the first start through OnConnectionError, and 200 from the second through
    // OnRegistrationSuccess.
    EXPECT_EQ(heard, "103 200 ");
    EXPECT_TRUE(getRegistrationStatus());

    StartDisabled("me", 0, DisabledReason::GAME_SERVER, false);
    EXPECT_FALSE(getRegistrationStatus());
    EXPECT_EQ(getDisableStatus(), "game_server");
}

}  // namespace
}  // namespace Tallow
