#include "client/debug/game/network/NetworkMenus.h"

#include <fmt/format.h>
#include <google/protobuf/wrappers.pb.h>

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/util/ByteFormattingUtility.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "shared/dto/EmptyBody.proto.h"

namespace Tallow {

INJECT_FIELDS(NetworkConnectivityDebugMenu, Larkhill::Object, _monitor)

void NetworkConnectivityDebugMenu::SetUp() {
    auto add = [this](const char* name, std::optional<bool>& fake, std::optional<bool> value) {
        Register(this, TallowDebugMenuPaths::Network::ConnectivitySettings + name,
                 [&fake, value] { fake = value; });
    };
    add("Fake cellular connection", _monitor->FakeIsWifi, false);
    add("Fake Wifi connection", _monitor->FakeIsWifi, true);
    add("Reset connection type cheats", _monitor->FakeIsWifi, std::nullopt);
    add("Fake No Network", _monitor->FakeIsNetworkAvailable, false);
    add("Fake Network Available", _monitor->FakeIsNetworkAvailable, true);
    add("Reset availability cheats", _monitor->FakeIsNetworkAvailable, std::nullopt);
}

INJECT_FIELDS(NetworkStatsDebugManager, Larkhill::Object, _networkStats)

void NetworkStatsDebugManager::SetUp() {
    Register(this, TallowDebugMenuPaths::Network::FormatBytes, [this] { _shouldFormatBytes ^= true; },
             {.DynamicLabel = [this] { return _shouldFormatBytes ? "Yes" : "No"; }});
    Register(this, TallowDebugMenuPaths::Network::Diagnostics,
             &NetworkStatsDebugManager::GenerateDiagnosticsMessage);
}

// The HTTP client has no cache, so the numbers about the cache are 0.
std::string NetworkStatsDebugManager::GenerateDiagnosticsMessage() const {
    auto bytes = [this](uint64_t count) {
        return _shouldFormatBytes ? ByteFormattingUtility::FormatBytes(count) : std::to_string(count);
    };
    const INetworkStatsProvider& stats = *_networkStats;
    return fmt::format(
        "Requests (Total): {}\n"
        "Requests (Active): {}\n"
        "Requests (Failed): {}\n"
        "Requests (Total Retries Scheduled): {}\n"
        "Requests (Total Retries Attempted): {}\n"
        "Requests (In Retry): {}\n"
        "Requests (Pending Retry): {}\n"
        "Bytes (Headers Generated): {}\n"
        "Bytes (Headers Received): {}\n"
        "Bytes (Downloaded): {}\n"
        "Cache (Bytes): {}\n"
        "Cache (Files): 0",
        stats.TotalRequestsMadeCount, stats.ActiveRequestCount, stats.TotalFailedRequestsCount,
        stats.TotalRetriesScheduledCount, stats.TotalRetriesAttemptedCount, stats.ActiveRetryCount,
        stats.RetriesPendingCount, bytes(stats.HeaderBytesGeneratedForSend), bytes(stats.HeaderBytesReceived),
        bytes(stats.TotalBytesDownloaded), bytes(0));
}

void TestApi::Test(Larkhill::Action<const std::string&> onAnswer) {
    using TestCall = GameServerCall<EmptyBody, google::protobuf::StringValue>;
    Send<TestCall>(
        HttpMethod::Get, UriFor(NamedStrings::TestUrl), {},
        [onAnswer](const TestCall::Response& response) { onAnswer(response ? response->value() : ""); });
}

void GameServiceDebugManager::SetUp() {
    Register(this, TallowDebugMenuPaths::GameService::TestApi, [] { Larkhill::Service<TestApi>().Test({}); });
}

}  // namespace Tallow
