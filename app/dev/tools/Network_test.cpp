#include "app/dev/DevPlayer_testing.h"
#include "client/debug/game/network/EnvironmentPlayerPrefManager.h"
#include "client/debug/game/network/NetworkMenus.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/http/HttpClient.h"
#include "engine/pointer/Hand.h"
#include "server/LocalServer.h"

namespace Tallow {

namespace NetworkPaths = TallowDebugMenuPaths::Network;

struct NetworkTools : DevPlayerTest {
    void SetUp() override { player.ReachHub(); }

    // Replaces the proxy that the page shows by `text`.
    void TypeProxy(const std::string& text) {
        player.Run(NetworkPaths::HttpProxyEdit);
        for (size_t count = player.Page(NetworkPaths::HttpProxy).size() + 1; count > 0; --count)
            player.Hand().PressKey(Engine::Key::Backspace);
        player.TypeText(text + "ё");
        player.Hand().PressKey(Engine::Key::Backspace);
        EXPECT_EQ(player.Page(NetworkPaths::HttpProxy), text);
        player.Hand().PressKey(Engine::Key::Enter);
    }

    int32_t StatusOf(const std::string& uri) {
        std::optional<int32_t> status;
        HttpClient::Send(NetworkRequest(Uri(uri)), {}, {},
                         [&](NetworkResponse response) { status = response.HttpResponseCode; });
        player.WaitUntil("an answer", [&] { return status.has_value(); });
        return *status;
    }
};

TEST_F(NetworkTools, SendAllRequestsThroughATypedProxy) {
    const std::string overrides = player.Server().GameServerBaseUrl() + "nvs/v1/global",
                      deadProxy = "http://127.0.0.1:1";
    TypeProxy(deadProxy);
    EXPECT_EQ(StatusOf(overrides), -1);
    TypeProxy("no address");
    EXPECT_EQ(player.Page(NetworkPaths::HttpProxy), "No Proxy Setup Currently");
    EXPECT_EQ(StatusOf(overrides), -1);

    player.ExpectError("");
    player.Quit();
    player.Start();
    EXPECT_EQ(player.Page(NetworkPaths::HttpProxy), deadProxy);
    player.WaitFor("button1");
    EXPECT_TRUE(player.Server().Requests().empty());
    player.Run(NetworkPaths::HttpProxyReset);
    player.Tap("button1");
    player.WaitForScreen("landing");
}

TEST_F(NetworkTools, FakeTheConnectionAndCountTheRequests) {
    const NetworkConnectivityMonitor& monitor = player.Get<NetworkConnectivityMonitor>();
    player.Run(NetworkPaths::ConnectivitySettings + "Fake No Network");
    player.Run(NetworkPaths::ConnectivitySettings + "Fake cellular connection");
    EXPECT_FALSE(monitor.IsNetworkAvailable() || monitor.IsWifi());
    player.Run(NetworkPaths::ConnectivitySettings + "Reset availability cheats");
    EXPECT_TRUE(monitor.IsNetworkAvailable());

    std::string answer;
    player.Get<TestApi>().Test([&](const std::string& text) { answer = text; });
    player.WaitUntil("the test's answer", [&] { return answer.starts_with("Hello"); });
    EXPECT_THAT(player.Page(NetworkPaths::Diagnostics),
                testing::ContainsRegex("Downloaded\\): [1-9][0-9]+\n"));
    player.Run(NetworkPaths::FormatBytes);
    EXPECT_THAT(player.Page(NetworkPaths::Diagnostics),
                testing::ContainsRegex("Downloaded\\): [0-9.]+[KM]B\n"));
}

TEST_F(NetworkTools, RememberOtherAddresses) {
    using namespace EnvironmentPlayerPrefManager;
    const std::string server = GetCustomServerUrl(), cdn = GetCustomCdnUrl();
    SetCustomServerUrl("http://server.test/");
    EXPECT_FALSE(UseCustomCdnUrl());
    SetCustomCdnUrl("http://cdn.test");
    SetLastStreamSelection("main");
    player.Quit();
    player.Start();
    EXPECT_EQ(GetCustomServerUrl() + GetCustomCdnUrl() + GetLastSelectedStream(),
              "http://server.test/http://cdn.testmain");
    ClearCustomDevicePrefs();
    EXPECT_FALSE(UseCustomServerUrl());
    EXPECT_EQ(GetCustomServerUrl() + GetCustomCdnUrl() + GetLastSelectedStream(),
              server + cdn + "autodetect");
}

}  // namespace Tallow
