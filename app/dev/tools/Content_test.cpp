#include <filesystem>
#include <fstream>

#include "app/dev/DevPlayer_testing.h"
#include "client/content/gameassets/AssetFolders.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/debug/game/content/AssetMenus.h"
#include "engine/content/Downloads.h"
#include "engine/content/Installation.h"
#include "engine/platform/Clipboard.h"
#include "server/LocalServer.h"

namespace Tallow {

struct ContentTools : DevPlayerTest {};

TEST_F(ContentTools, ShowIdsPadTextsAndChangeTheLanguage) {
    namespace Paths = TallowDebugMenuPaths::Localization;
    player.ReachHub();
    player.Run(Paths::PadStringWithExtraCharacters, 5);
    EXPECT_EQ(player.Read("openPreview"), "##Play##");
    player.Run(Paths::ShowStringId);
    EXPECT_THAT(player.Read("openPreview"), testing::EndsWith(" ||| Play"));
    player.Run(Paths::ShowStringId);
    EXPECT_EQ(player.Read("openPreview"), "Play");
    EXPECT_THROW(player.Run(Paths::PadStringWithExtraCharacters, -2), std::invalid_argument);
    EXPECT_EQ(player.Get<ILocalizationManager>().Translate("NOTHING"), "!# MISSING: NOTHING (English) #!");

    player.Run(Paths::GetPathForSetLanguageCheat("Russian"));
    player.WaitFor("LoadingScreen");
    player.WaitForScreen("landing");
    EXPECT_EQ(player.Page(Paths::InfoPath), "Language: Russian\nLocale: ru-RU");
}

TEST_F(ContentTools, ListCatalogsAndForceOne) {
    namespace Paths = TallowDebugMenuPaths::ContentUpdateDebug;
    player.SetString("AddressablesContentUpdateDebugHashes", "a,,b,4,5,6,7,8,9,10,11,12,13,14,15,16");
    player.ReachHub();
    EXPECT_EQ(player.Paths(Paths::ForceContentUpdateRootPath).size(), 15u);
    player.Run(Paths::ForceContentUpdateRootPath + "/03. b");
    player.WaitFor("LoadingScreen");
    player.WaitForScreen("landing");
    AssetManagerDebugPref& preferences = player.Get<AssetManagerDebugPref>();
    EXPECT_EQ(preferences.ForceContentUpdateHash(), "b");
    preferences.ClearForceContentUpdateHash();
    EXPECT_FALSE(preferences.HasForceContentUpdateHash());

    player.Run(TallowDebugMenuPaths::NamedValues::DebugOverrideStrings +
                   "/AddressablesContentUpdateDebugHashes/Update",
               " ");
    player.Run(Paths::RefreshPath);
    EXPECT_THAT(
        player.Paths(Paths::ForceContentUpdateRootPath),
        testing::ElementsAre(testing::EndsWith("/01. " + player.Page(Paths::CurrentContentHashPath))));
    player.Run(TallowDebugMenuPaths::AssetSystemDebug::OutputAllBundles);
    EXPECT_THAT(Engine::Clipboard::Text(),
                testing::ContainsRegex("rest.bundle is loaded with [0-9]+ references\n"));
}

TEST_F(ContentTools, CountDownloadsAndEmptyTheCacheAtEachBoot) {
    namespace Paths = TallowDebugMenuPaths::AssetBundles;
    player.ReachHub();
    const std::string hash = Engine::Content::Sha256("bytes");
    player.Server().Script("cdn/assets/bundles/" + hash + "/new.bundle",
                           {.answer = GameServer::Response{.status = 200, .body = "bytes"}});
    int ended = 0;
    for (const char* name : {"new.bundle", "lost.bundle"}) {
        const auto bundle = std::make_shared<Engine::Content::Bundle>(Engine::Content::Bundle{name, 5, hash});
        Engine::Content::Downloads::FetchBundle(bundle, [&](const std::string&) { ++ended; });
    }
    player.WaitUntil("the downloads", [&] { return ended == 2; });
    EXPECT_EQ(player.Page(Paths::BundleNetwork),
              "Bytes Downloaded: 5\nBundles Downloaded: 1\nDownload Failures: 1");
    EXPECT_EQ(player.Page(Paths::DownloadSuccesses) + player.Page(Paths::DownloadFailures),
              "new.bundlelost.bundle");

    // The catalog names this bundle, so a boot keeps it. But with the choice "On", the boot must delete it.
    const std::string cached =
        AssetFolders::Downloads() + '/' + Engine::Content::CurrentCatalog().Bundles().front()->hash;
    for (const std::string choice : {"Off", "On"}) {
        std::ofstream(cached) << "bytes";
        player.Run(TallowDebugMenuPaths::ContentUpdateDebug::ClearAssetBundleCacheOnBootPath, choice);
        player.SoftReboot();
        player.WaitForScreen("landing");
        EXPECT_EQ(std::filesystem::exists(cached), choice == "Off");
    }
}

}  // namespace Tallow
