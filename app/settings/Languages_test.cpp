#include <fmt/format.h>

#include "app/Events_testing.h"
#include "app/Player_testing.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "engine/content/Installation.h"
#include "engine/platform/GameFolder.h"
#include "server/LocalServer.h"
#include "server/ServerContent.h"

namespace Tallow {
namespace {

struct Languages : PlayerTest {
    void Confirm(const std::string& language) {
        player.Tap("openSettings");
        player.Tap("language");
        int row = 0;
        while (!player.Read(fmt::format("language{}/choose", row)).starts_with(language))
            ++row;
        player.Tap(fmt::format("language{}/choose", row));
        player.Tap("confirm");
    }
    void Choose(const std::string& language) {
        Confirm(language);
        player.WaitForScreen("home");
    }

    // Lets the server offer a new catalog, in which the bundle of this asset has changed. `change` must keep
    // the bundle's length, so that the offsets in it stay valid.
    void PublishNewer(const char* asset, const std::function<void(std::string&)>& change) {
        using namespace Engine::Content;
        OpenShipped();
        const Bundle& bundle = *CurrentCatalog().Find(asset)->bundles.front();
        std::string bytes = Engine::GameFolder::Read("assets/" + bundle.name);
        change(bytes);
        std::string catalog = CurrentCatalog().Text();
        catalog.replace(catalog.find(bundle.hash), bundle.hash.size(), Sha256(bytes));
        player.Content().assetFiles = {{"bundles/" + Sha256(bytes) + "/" + bundle.name, bytes},
                                       {"catalogs/" + Sha256(catalog), catalog}};
        player.SetString("AssetManifestHash", Sha256(catalog));
        player.UseFullBoot();
    }

    std::string LanguageButton() {
        player.Tap("openSettings");
        const std::string text = player.Read("language");
        player.Tap("close");
        player.WaitForScreen("home");
        return text;
    }
};

TEST_F(Languages, AFrenchDeviceStartsInEnglishAndEachChoiceSurvivesARestart) {
    player.SetLocale("fr_FR");
    RunWeeklyEventAtOnce(player);
    player.ReachHub();
    const auto closePopups = [&] {
        player.Wait(2);
        while (player.IsOn("eventStart")) {
            player.PressBack();
            player.Wait(2);
        }
    };
    closePopups();
    EXPECT_EQ(LanguageButton(), "Language");
    auto& inventory = player.Get<IPlayerInventoryDataManager>();
    inventory.AddCoins(12345 - inventory.Coins(),
                       {BackendResourceChangeType::Cheat, BackendResourceChangeSource::Cheat});

    struct Choice {
        std::string name, locale, button, coins;
    };
    for (const Choice& choice :
         {Choice{"Русский", "ru", "Язык", "12\u00a0345"}, {"Español", "es", "Idioma", "12.345"}}) {
        Choose(choice.name);
        player.Quit();
        player.ReachHub();
        closePopups();
        EXPECT_EQ(LanguageButton(), choice.button);
        EXPECT_EQ(player.Read("coins"), choice.coins);
        player.SavePicture("hub-" + choice.locale);
        player.Tap("openPreview");
        player.WaitForScreen("preview");
        player.SavePicture("hub-preview-" + choice.locale);
        player.Tap("closePreview");
    }
}

TEST_F(Languages, AChoiceAlsoChangesTheWordsOfAnOfferThatWasInTheCache) {
    constexpr int32_t kEarlyBud = 123;
    for (const bool isFullBoot : {false, true}) {
        SCOPED_TRACE(isFullBoot);
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        player.Get<IPlayerInventoryDataManager>().AddBoost(kEarlyBud, -1);
        const auto offeredBoost = [&] {
            player.Tap("openPreview");
            player.Tap("boost");
            const std::string name = player.Read("boostName");
            player.Tap("closeBoost");
            player.WaitForScreen("noPopup");
            player.Tap("closePreview");
            player.WaitForScreen("home");
            return name;
        };
        EXPECT_EQ(offeredBoost(), "Early Bud");
        Choose("Español");
        EXPECT_EQ(offeredBoost(), "Brote madrugador");
        Choose("English");
        EXPECT_EQ(offeredBoost(), "Early Bud");
        player.Quit();
    }
}

// A change of language starts a new boot, which needs the network.
TEST_F(Languages, AChoiceOutlivesAKillAndALostNetwork) {
    for (const char* error : {"HttpKitException", "BackendAuthenticationFailed"})
        player.ExpectError(error);
    for (const bool isFullBoot : {false, true}) {
        SCOPED_TRACE(isFullBoot);
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        std::vector<std::string> found;
        player.KillAtEachWrite([&] { Choose("Русский"); },
                               [&] {
                                   player.ReachHub();
                                   found.push_back(LanguageButton());
                               });
        found.erase(std::unique(found.begin(), found.end()), found.end());
        EXPECT_THAT(found, testing::ElementsAre("Language", "Язык"));

        player.Server().SetReachable(false);
        Confirm("English");
        player.WaitFor("button1");
        player.SavePicture(isFullBoot ? "language-no-network-full" : "language-no-network");
        player.Server().SetReachable(true);
        player.Tap("button1");
        player.WaitForScreen("home");
        EXPECT_EQ(LanguageButton(), "Language");
        player.Quit();
    }
}

TEST_F(Languages, TheFullBootShowsTheTextOfANewCatalog) {
    PublishNewer("loc.en-US.GameTranslations", [](std::string& bytes) {
        const std::string oldText = R"("Language")", newText = R"("Lingo!!!")";
        for (size_t at; (at = bytes.find(oldText)) != bytes.npos;)
            bytes.replace(at, oldText.size(), newText);
    });
    player.ReachHub();
    EXPECT_EQ(LanguageButton(), "Lingo!!!");
    EXPECT_EQ(player.CountInLog("ContentUpdate"), 1);
}

TEST_F(Languages, AToastShowsHowLargeTheNewFontsAreWhileTheyAreDownloaded) {
    player.NeedFastAnswers();
    PublishNewer("loc.global.FallbackFontMetadata", [](std::string& bytes) { bytes.back() ^= 1; });
    player.Start();
    player.Server().SetNetwork([](const std::string& path) {
        const bool isSlow = path.find("/bundles/") != path.npos;
        return GameServer::LocalServer::Scripted{.delay = isSlow ? 600 : 0};
    });
    player.ReachHub();
    EXPECT_EQ(player.Read("toast"), "0 of 15\u00a0MB");
    player.WaitUntilGone("toast");
}

}  // namespace
}  // namespace Tallow
