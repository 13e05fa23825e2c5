#include "client/content/assets/AssetEvents.h"
#include "client/content/binders/DownloadUiModule.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/ui/kit/Kit_testing.h"
#include "engine/fields/AuthoredValue.h"

#include <nlohmann/json.hpp>

namespace Tallow {
namespace {

using Vantor::LocatablesAssets::AssetDownloadStatus;

struct ContentScreens : KitTest {
    ContentScreens()
        : KitTest([](Larkhill::TestModule& module) {
              module.Install<DownloadUiModule>();
              module.BindInterfaceFromTo<ILifecycleController, RecordingLifecycleController>()
                  .AndShareBindingWith<RecordingLifecycleController>();
          }) {}
};

TEST_F(ContentScreens, ThePlayerPicksALanguageAndTheGameBootsAnew) {
    DataProviderType languages;
    languages.ReadFrom(Engine::AuthoredValue(nlohmann::json("LanguageDataProvider"), "test"));
    Data().AddDataProvider(languages);
    Panels().ActivatePanel({"prefab.ui_LanguageSelect"});
    Settle(30);
    EXPECT_FALSE(IsShown("confirm")) << "the game is in this language already";
    hand.Tap("language1/choose");
    Settle(15);
    KeepPicture("language");
    EXPECT_TRUE(IsShown("language2/present")) << "the game is still in this language";
    EXPECT_FALSE(IsShown("language1/present"));
    EXPECT_EQ(hand.Read("confirm"), "Switch to Русский");
    hand.Tap("confirm");
    Settle(15);
    EXPECT_THAT(Get<RecordingLifecycleController>().reboots,
                testing::ElementsAre(SoftRebootReason::LanguageChanged));
    EXPECT_EQ(Texts().CheckUserOrDeviceLanguage(), Language::Russian);
}

TEST_F(ContentScreens, DownloadsShowTheirProgressUntilTheyEnd) {
    constexpr int64_t kSize = 40 << 20;
    Initialize<AssetDownloadInitializer>();
    auto& events = Get<IAssetManager>().Events();
    Settle(30);
    for (AssetDownloadStatus status : {AssetDownloadStatus::Paused, AssetDownloadStatus::Active})
        events.OnBackgroundDownloadStatusChanged({.Status = status});
    Settle(30);
    EXPECT_FALSE(IsShown("toast")) << "a pause has ended, and nothing is downloaded";

    for (int download = 0; download < 2; ++download) {
        events.OnBackgroundDownloadStatusChanged({kSize, 0.25f});
        events.OnBlockingLoadStatusChanged({kSize, 0});
        for (float fraction : {0.5f, 0.4f})
            events.OnBlockingLoadProgressUpdated({kSize, fraction});
        events.OnBackgroundDownloadProgressUpdated({kSize, 0.25f});
        Settle(30);
        KeepPicture("downloads");
        EXPECT_EQ(hand.Read("percent"), "50%");
        EXPECT_EQ(hand.Read("toast"), "10 of 40\u00a0MB");

        events.OnBlockingLoadStatusChanged({kSize, 1, AssetDownloadStatus::Complete});
        events.OnBackgroundDownloadStatusChanged(
            {kSize, 1, download ? AssetDownloadStatus::Paused : AssetDownloadStatus::Complete});
        Settle(30);
        EXPECT_FALSE(IsShown("percent") || IsShown("toast") || IsInputBlocked());
    }
}

}  // namespace
}  // namespace Tallow
