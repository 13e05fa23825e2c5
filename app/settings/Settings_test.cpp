#include "ApiError.proto.h"
#include "app/Player_testing.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/navigation/UriHelper.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/network/http/HttpClient.h"
#include "engine/audio/Recording_testing.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Links.h"
#include "engine/pointer/Hand.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Settings : PlayerTest {
    void Open() {
        player.ReachHub();
        player.Tap("openSettings");
        player.WaitForScreen("settings");
        Engine::Links::TakeRecorded();
    }
    static GameSoundManager& Sound() { return Player::Get<GameSoundManager>(); }
};

TEST_F(Settings, TheVolumesSurviveARestart) {
    Open();
    player.Drag("music/_knob", {-120, 0});
    const float music = Sound().GetMusicVolume();
    EXPECT_GT(music, 10);
    EXPECT_LT(music, 90);
    player.SavePicture("settings");
    player.Tap("sound");
    player.Tap("close");
    player.WaitForScreen("home");
    player.Quit();

    Open();
    EXPECT_TRUE(Sound().GetMuted());
    EXPECT_EQ(Sound().GetMusicVolume(), music);
    EXPECT_EQ(Sound().GetSfxVolume(), 100);
    player.Tap("sound");
    EXPECT_FALSE(Sound().GetMuted());
}

TEST_F(Settings, ATapIsHeardUntilTheGameIsMutedAlsoAfterARestart) {
    Engine::Audio::RecordingDevice speakers;
    Open();
    EXPECT_THAT(speakers.events, testing::Contains("ui_tap"));
    EXPECT_THAT(speakers.events, testing::Not(testing::Contains("ui_slider")));  // nobody has moved a slider
    EXPECT_GT(speakers.TakePeak(), 0);
    player.Tap("sound");
    player.Quit();

    speakers.TakePeak();
    Open();
    EXPECT_EQ(speakers.TakePeak(), 0);
    player.Quit();  // must quit before `speakers` is destroyed
}

TEST_F(Settings, ChangeTheLanguage) {
    Open();
    for (const char* row : {"language0", "language1", "language2"}) {
        if (!player.IsOn("languages")) player.Tap("language");
        if (player.Read(std::string(row) + "/choose") == "Русский") player.Tap(std::string(row) + "/choose");
    }
    player.SavePicture("settings-language");
    player.Tap("confirm");
    player.WaitForScreen("home");
    Open();
    EXPECT_EQ(player.Read("language"), "Язык");
    player.SavePicture("settings-ru");
}

TEST_F(Settings, OpenTheHelpPageUntilTheRealPagesExist) {
    player.SetLocale("es_ES");
    Open();
    player.SavePicture("settings-es");
    for (const char* button : {"eula", "privacyPolicy", "feedbackTerms", "support"}) {
        player.Tap(button);
        player.Wait(0.5);
    }
    const std::string help = player.Server().CdnServerBaseUrl() + "/help.html";
    EXPECT_THAT(Engine::Links::TakeRecorded(),
                ElementsAre(help + "#es", help + "#es", help + "#es", help + "#es"));
    std::string page;
    HttpClient::Send(NetworkRequest(Uri(help)), {}, nullptr,
                     [&](const NetworkResponse& response) { page = response.Body; });
    player.WaitUntil("the page", [&] { return !page.empty(); });
    EXPECT_THAT(page, HasSubstr("id=\"es\""));

    player.Get<ServerNamedValueLayer>().Strings.SetValue("IdFlowCustomerSupportBaseUrl",
                                                         "https://example.org");
    player.Tap("support");
    EXPECT_THAT(Engine::Links::TakeRecorded(),
                ElementsAre(testing::MatchesRegex("https://example.org/es-es/grove/grove-siege/5"
                                                  "\\?tptk=[A-Za-z0-9%]{200,}"
                                                  "&tpgid=grove-siege&platform=android-(tablet|phone)")));
}

TEST_F(Settings, ADoubleClickOpensAPageOnce) {
    Open();
    for (const char* way : {"support", "privacyPolicy"}) {
        const Engine::Vector2 point = Engine::Hand::PointOf(way);
        for (const double pause : {0.1, 1.0, 0.0}) {
            player.Hand().Tap(point);
            player.Wait(pause);
        }
        EXPECT_EQ(Engine::Links::TakeRecorded().size(), 2u) << way;
        player.Wait(1);
    }
}

TEST_F(Settings, OnlyWebAddressesAreOpenedAndTheyArePersonalized) {
    Open();
    auto& links = player.Get<UriHelper>();
    for (const char* refused :
         {"", " ", "file:///etc/passwd", "mailto:a@b.example", "a.example/page", "--help"})
        EXPECT_FALSE(links.TryOpenLink(refused)) << refused;
    EXPECT_TRUE(links.TryOpenLink("https://open/"));
    EXPECT_TRUE(links.TryOpenLink("https://example.org/?p=$pid&q=$PID&PLATFORM=$Platform"));
    EXPECT_TRUE(links.TryOpenLink(player.Get<ILocalizationManager>().Translate("URL_PRIVACY_POLICY")));
    EXPECT_THAT(Engine::Links::TakeRecorded(),
                ElementsAre("https://example.org/?p=" + player.Get<IIdentityProvider>().AnonymousPlayerKey() +
                                "&q=$PID&PLATFORM=Android",
                            player.Server().CdnServerBaseUrl() + "/help.html#en"));
}

// No browser takes an address that begins with a dash.
TEST_F(Settings, AnAddressThatNoBrowserOpensIsShownAndCopied) {
    player.SetString("ClientUpdateAppStoreUrl", "-store.example/grove-siege");
    Open();
    const std::string address = "-legal.vantor.example/legalapp/WEBPRIVACY/US/en/PC/";
    Player::Get<IOpenUrlHelper>().OpenUrl(address + "?tptk=secret");
    player.WaitFor("subtext");
    EXPECT_EQ(player.Read("subtext"), address);
    player.SavePicture("settings-no-browser");
    player.Tap("option1");
    player.WaitUntilGone("subtext");
    EXPECT_EQ(Engine::Clipboard::Text(), address + "?tptk=secret");

    player.ExpectError("ServerApi");
    player.Server().Script("client-variables/v1/",
                           {GameServer::Response::Error(400, grovenova::ClientUpdateRequired)});
    Player::Get<ClientVariablesApi>().SyncClientVariables({});
    for (int attempt = 0; attempt < 2; ++attempt) {
        player.Tap("button1");
        player.WaitFor("subtext");
        EXPECT_EQ(player.Read("subtext"), "-store.example/grove-siege");
        player.Tap("option2");
        player.WaitFor("button1");
    }
}

}  // namespace
}  // namespace Tallow
