#include <google/protobuf/util/json_util.h>

#include "app/Player_testing.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/meta/liveops/announcements/AnnouncementPopupModels.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/liveops/notifications/PushNotifications.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/meta/store/pinatas/PinataOpeningStateTracker.h"
#include "client/meta/units/models/ZombieModel.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/popups/IUIPopupService.h"
#include "combat/schemas/shared/ZombiePool.proto.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "sdk/kestrel/NotificationControl.h"
#include "server/ServerContent.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {
namespace {

struct Notices : PlayerTest {
    Notices() { player.UseFullBoot(); }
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

TEST_F(Notices, AToastHangsWhereTheTopmostScreenHasRoomOrAtTheTop) {
    player.ReachHub();
    const auto placeOf = [](const char* name) {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(name));
    };
    const Engine::Rect logo = placeOf("title");
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.WaitFor("toastTitle");
    EXPECT_TRUE(logo.Contains(placeOf("prefab.toasts.Toast").Center()));
    player.WaitUntilGone("title", 0.2);  // the logo gives way to the toast
    player.Navigate("show_refill_lives");
    EXPECT_GT(placeOf("prefab.toasts.Toast").Max().y, logo.Max().y);
    player.Navigate("close_refill_lives");
    Player::Get<IUIPopupService>().ActivateQuitConfirmationPopup();
    player.Rest();
    EXPECT_GT(placeOf("prefab.toasts.Toast").Max().y, logo.Max().y);
    player.Tap("option2");
    player.WaitUntilGone("option2");
    player.Wait(0.1);
    EXPECT_TRUE(logo.Contains(placeOf("prefab.toasts.Toast").Center()));
    player.WaitFor("title");
    EXPECT_EQ(placeOf("title").Center(), logo.Center());
}

TEST_F(Notices, AToastWaitsUntilATutorialIsOver) {
    // On the hub, this tutorial does nothing but wait for 3 seconds.
    grovenova::TutorialConfig lessons;
    ASSERT_TRUE(
        google::protobuf::util::JsonStringToMessage(
            R"({"Tutorials": [{"Id": 1, "Alias": "Wait", "Triggers": ["Begin"], "Actions": [{"WaitForTime": {"SecondsToWait": 3}}]}]})",
            &lessons)
            .ok());
    player.Content().SetPart("TutorialConfig", lessons.SerializeAsString());
    player.SetThrottle("TutorialsEnabled", true);
    player.ReachHub();
    auto& scripts = Player::Get<ITutorialScriptManager>();
    scripts.Trigger("Begin", false);
    player.Wait(0.2);
    ASSERT_TRUE(scripts.HasActiveTutorial());
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.Wait(1);
    EXPECT_FALSE(player.Sees("toastTitle"));
    player.WaitFor("toastTitle");
    EXPECT_FALSE(scripts.HasActiveTutorial());
}

TEST_F(Notices, AToastGivesWayToADialogThatOpensByItselfAndReturnsLater) {
    player.ReachHub();
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.WaitFor("toastTitle");
    player.Navigate("show_lmt_complete_popup");
    player.Wait(0.3);
    EXPECT_FALSE(player.Sees("toastTitle"));
    player.Wait(6);
    player.Navigate("hide_lmt_complete_popup");
    player.WaitFor("toastTitle", 1);
}

TEST_F(Notices, AToastWaitsWhileTheServersCheckpointForbidsLinks) {
    player.ReachHub();
    const auto preventDeepLinks = [&](bool isPrevented) {
        CheckpointsGameState state;
        state.SetPreventDeepLinks(isPrevented);
        Player::Get<CheckpointStateDataSource>().Override(state);
        player.Wait(0.2);
    };
    preventDeepLinks(true);
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.Wait(1);
    EXPECT_FALSE(player.Sees("toastTitle"));
    preventDeepLinks(false);
    player.WaitFor("toastTitle", 1);
}

TEST_F(Notices, ABadgeAppearsOnItsButtonAndIsNotClearedWhileAPinataOpens) {
    player.ReachHub();
    auto& events = Player::Get<GameEventManager>();
    const BadgeKey key{BadgeSource::Store, BadgeCondition::StoreFreeOffers};
    player.Wait(1);
    events.Broadcast(GameEvents::Badge::UpdateSource,
                     Player::Get<BadgeInfoUtil>().CreateBadgeInfoWithCount(key, 7));
    player.Wait(0.5);
    EXPECT_EQ(player.Read("openStore/badgeCount/_label"), "7");
    player.SavePicture("badge");

    Player::Get<PinataOpeningStateTracker>().StartOpeningPinata();
    events.Broadcast(GameEvents::Badge::ClearSource, BadgeSource::Store);
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("openStore/_berry"));
    Player::Get<PinataOpeningStateTracker>().FinishOpeningPinata();
    player.WaitUntilGone("openStore/_berry", 0.5);
}

TEST_F(Notices, AnnouncementsShowTheBossAndThePools) {
    player.ReachHub();
    ZombieInfo& boss = *Player::Get<ZombieDataManager>().GetAllZombies().front();
    const auto daily =
        NewModel<DailyAnnouncementPopupModel>("Daily", boss, std::vector<ZombiePoolDefinition>(2));
    const auto weekly = NewModel<WeeklyAnnouncementPopupModel>("Weekly", boss, 3, 40);
    std::map<std::string, ModelRef<ModelBase>> models;
    for (ModelBase* popup : std::initializer_list<ModelBase*>{daily, weekly})
        for (const ModelRef<ModelBase>& child : popup->GetAllModels(false))
            models[child->Name()] = child;
    EXPECT_EQ(models.at("DailyMiniboss")->Cast<ZombieModel>()->CurrentLevel(), 1);
    EXPECT_EQ(models.at("DailyPools")->Cast<ListModelCollection>()->Count(), 2);
    EXPECT_EQ(models.at("WeeklyBoss")->Cast<ZombieModel>()->UnitId(),
              models.at("DailyMiniboss")->Cast<ZombieModel>()->UnitId());
    EXPECT_EQ(models.at("CurrentClues")->Cast<LongModel>()->AsLong(), 3);
    EXPECT_EQ(models.at("BossPurchasePrice")->Cast<LongModel>()->AsLong(), 40);
}

TEST_F(Notices, TheButtonOfAToastNavigates) {
    player.ReachHub();
    auto metaData = std::make_shared<UIMetaData>(*Engine::Assets::Load<UIMetaData>("data.UIMetadata"));
    for (ToastMetaData& toast : metaData->Toasts)
        toast.NavigationActionName = "enter_settings";
    Player::Get<UIDatabaseProvider>().SetDataOnAssetLoaded(std::shared_ptr<const UIMetaData>(metaData));
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.Wait(0.5);
    player.Tap("openToast");
    player.WaitForScreen("settings");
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

    auto& throttles = Player::Get<ServerNamedValueLayer>().Throttles;
    throttles.SetValue("ScheduleLocalNotifications", NamedValueUtils::GetThrottleStatus(false));
    Player::Get<IFrameEventNotifierSystem>().OnApplicationPaused(true);
    EXPECT_TRUE(Kestrel::Control::ScheduledNotifications().empty());
    Player::Get<IFrameEventNotifierSystem>().OnApplicationPaused(false);
    throttles.SetValue("ScheduleLocalNotifications", NamedValueUtils::GetThrottleStatus(true));

    // If the game ends in the background, its scheduled notifications remain. The next start cancels them,
    // and applies the push setting.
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
