#include "app/Player_testing.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/liveops/notifications/PushNotifications.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "sdk/kestrel/NotificationControl.h"

namespace Tallow {
namespace {

struct Notices : PlayerTest {
    Notices() { player.UseOlderBoot(); }
};

TEST_F(Notices, ToastsShowOneAtATimeForFourSeconds) {
    player.ReachHub();
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.Wait(1);
    EXPECT_EQ(player.Read("toastText"), "Your reward has arrived.");
    player.SavePicture("toast");
    player.Wait(2.8);
    EXPECT_TRUE(player.Sees("toastTitle"));
    player.WaitUntilGone("toastTitle", 0.4);
    player.Wait(1);
    EXPECT_EQ(player.Read("toastText"), "Your reward has arrived.");

    player.SoftReboot();
    player.ReachHub();
    EXPECT_FALSE(player.Sees("toastTitle"));
}

TEST_F(Notices, APauseSchedulesNotificationsAndTheReturnCancelsThem) {
    player.ReachHub();
    auto& notifications = Player::Get<ILocalNotificationManager>();
    const auto remind = [](std::string title) {
        return [title](ILocalNotificationScheduler& scheduler) {
            scheduler.ScheduleLocalNotification(title, "", DateTime::UtcNow() + TimeSpan::FromHours(1));
        };
    };
    const auto scheduled = [](const char* title) {
        return std::ranges::count(Kestrel::Control::ScheduledNotifications(), title,
                                  &Kestrel::Control::LocalNotification::title);
    };
    const Larkhill::Object staying, leaving;
    notifications.RegisterLocalNotificationCallback(&staying, remind("stays"));
    notifications.RegisterLocalNotificationCallback(&leaving, remind("left"));
    notifications.RegisterLocalNotificationCallback(&staying, remind("stays"));
    notifications.UnregisterAllLocalNotificationCallbacksByContext(&leaving);

    Player::Get<IFrameEventNotifierSystem>().OnApplicationPaused(true);
    EXPECT_EQ(scheduled("stays"), 2);
    EXPECT_EQ(scheduled("left"), 0);
    Player::Get<IFrameEventNotifierSystem>().OnApplicationPaused(false);
    EXPECT_TRUE(Kestrel::Control::ScheduledNotifications().empty());

    // What a game that was ended in the background has left goes at the next start, which also applies the
    // push switch.
    Player::Get<KestrelPushNotificationManager>().DisablePushNotifications();
    Player::Get<IFrameEventNotifierSystem>().OnApplicationPaused(true);
    player.Quit();
    player.ReachHub();
    EXPECT_TRUE(Kestrel::Control::ScheduledNotifications().empty());
    auto& push = Player::Get<KestrelPushNotificationManager>();
    EXPECT_EQ(push.GetPushNotificationDisableStatus(), "opt_out");
    Kestrel::Control::AllowPush("token");
    push.EnablePushNotifications();
    EXPECT_TRUE(push.IsEnabled() && push.ArePushNotificationsRegistered());
}

}  // namespace
}  // namespace Tallow
