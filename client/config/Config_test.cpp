#include <filesystem>
#include <fstream>
#include "client/config/AppSettingsLoader.h"
#include "client/config/ConfigModule.h"
#include "client/config/gamedata/GameDataInitialization.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/config/overrides/GlobalNamedValueOverridesApi.h"
#include "client/config/overrides/GlobalNamedValueOverridesInitialization.h"
#include "client/config/overrides/VolatileOverridesService.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/Network_testing.h"
#include "client/network/session/LatestGameDataManifestHolder.h"
#include "client/persistence/files/IFileSystem.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "DeploymentManifest.proto.h"
#include "engine/platform/SafeFile.h"
#include "playerInventory/schemas/shared/CoinsConfig.proto.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "playerInventory/schemas/shared/NewPlayerConfig.proto.h"
#include "sim/database/CombatData.h"

namespace Tallow {

namespace {

using GameServer::Response;
using testing::ElementsAre;

struct Prompt final : Larkhill::Object, IRestartPrompt {
    void ShowRestartPrompt(const std::string&, const std::string&, const std::string&,
                           Larkhill::Callback<> onPressed) override {
        buttons.push_back(std::move(onPressed));
    }
    std::vector<Larkhill::Callback<>> buttons;
};

class Config : public NetworkTest, public Larkhill::Object {
  protected:
    Config() : NetworkTest(GameServer::ServerContent::Shipped()) {}

    void StartServices() {
        AppSettingsLoader::LoadFromStreamingAssets();
        StartClient([&](Larkhill::TestModule& module) {
            module.Install<ConfigModule>();
            module.BindInterfaceToInstance<IRestartPrompt>(prompt);
            module.BindInterfaceToInstance<ILifecycleController>(lifecycle);
        });
        Subscribe<&Config::OnSent>(Get<INetworkStatsProvider>().AttemptSent, this);
    }

    // Runs the boot's steps, and returns the number of parts that they downloaded.
    size_t Boot() {
        const size_t before = server->Requests("cdn/parts/").size();
        StartServices();
        Run(Get<GlobalNamedValueOverridesPrefetch>());
        Run(Get<GlobalNamedValueOverridesInitialization>());
        OpenSession();
        Run(Get<GameDataInitialization>());
        return server->Requests("cdn/parts/").size() - before;
    }

    void OnSent(const HttpKitRequestTracker&) {
        mostAtOnce = std::max(mostAtOnce, Get<INetworkStatsProvider>().ActiveRequestCount);
    }

    void SetOverrides(const std::string& json) {
        server->Change([&](GameServer::World& world) { world.content.SetOverrides(json); });
    }

    struct Entry {
        std::string name, id, location;
    };
    void LoadManifest(const std::vector<Entry>& entries) {
        StartServices();
        DeploymentManifest manifest;
        for (const auto& [name, id, location] : entries) {
            DeploymentConfig& config = *manifest.add_configs();
            config.set_name(name);
            config.set_id(id);
            config.set_location(location);
        }
        Get<LatestGameDataManifestHolder>().HandleSessionGameState(manifest);
        Get<GameDataInitialization>().Initialize({});
    }

    TallowError NextError() {
        EXPECT_TRUE(StepUntil([&] { return !router.errors.empty(); }));
        return std::exchange(router.errors, {}).at(0);
    }

    std::vector<std::string> CachedFiles() {
        return Get<IFileSystem>().EnumerateFiles(recordsFolder + "/config");
    }

    Prompt prompt;
    RecordingLifecycleController lifecycle;
    int32_t mostAtOnce = 0;
};

TEST_F(Config, EachVersionOfAPartIsDownloadedOnce) {
    EXPECT_EQ(Boot(), 8u);
    EXPECT_EQ(mostAtOnce, 2);
    EXPECT_FALSE(server->Requests("cdn/parts/")[0].headers.contains("authorization"));
    EXPECT_EQ(Boot(), 0u);

    const auto& data = Get<GameDataModelProvider>();
    const UnitDefinition& unit = data.GameplayDatabase().UnitDefinitions().Units()[0];
    EXPECT_EQ(data.FindUnit(unit.Id()), &unit);
    EXPECT_EQ(data.GetDamageTypeDefinition(-77).Alias(), "none");
    EXPECT_FALSE(Get<INamedValueService>().StringValue(NamedStrings::RemoteLogToken).empty());

    const auto before = CachedFiles();
    server->Change([](GameServer::World& world) { world.content.SetPart("LivesConfig", "\xf8\x07\x01"); });
    EXPECT_EQ(Boot(), 1u);
    EXPECT_EQ(CachedFiles().size(), 8u);
    EXPECT_NE(CachedFiles(), before);
}

TEST_F(Config, AfterAKillAtAnyWriteOfTheCacheTheNextStartDownloadsTheMissingParts) {
    namespace fs = std::filesystem;
    const std::string cache = recordsFolder + "/config";
    fs::create_directories(cache);
    std::vector<std::string> moments;
    Engine::SafeFile::Watch([&] {
        moments.push_back(dataFolder.Path() + "/moment" + std::to_string(moments.size()));
        fs::copy(cache, moments.back());
    });
    Boot();
    PlayerFiles::Flush();
    Engine::SafeFile::Watch({});

    std::set<size_t> downloads;
    for (const std::string& moment : moments) {
        PlayerFiles::Flush();
        PlayerFiles::Discard(cache);
        fs::remove_all(cache);
        fs::copy(moment, cache);
        std::ofstream(recordsFolder + "/unfinished") << "half a part";
        downloads.insert(Boot());
        EXPECT_TRUE(Get<GameDataModelProvider>().Model().CombatData);
    }
    EXPECT_THAT(downloads, testing::IsSupersetOf({1u, 2u, 3u, 4u, 5u, 6u, 7u, 8u}));
}

TEST_F(Config, ADamagedCacheFileCountsAsMissing) {
    SetOverrides(R"({"Ints": {"ParallelGameDataDownloadRequests": 0}})");
    Boot();
    EXPECT_EQ(mostAtOnce, 1);
    for (const char* damaged : {"\xff\xff\xff", ""}) {
        for (const std::string& path : CachedFiles())
            PlayerFiles::Write(path, damaged);
        EXPECT_EQ(Boot(), 8u);
        EXPECT_FALSE(std::exchange(errors, {}).empty());
    }
    EXPECT_EQ(Boot(), 0u);
}

TEST_F(Config, AManifestOrPartThatCannotBeUsedIsAnError) {
    server->Script("garbage", {Response{200, {}, "\xff"}});
    server->Script("empty", {Response{200}}, 4);
    const std::vector<Entry> manifests[] = {
        {},
        {{"Unknown", "1", "http://a.example/"}},
        {{"LivesConfig", "1", "file:///etc/hostname"}},
        {{"LivesConfig", "1", ""}},
        {{"LivesConfig", "1", server->GameServerBaseUrl() + "garbage"}},
        {{"LivesConfig", "1", server->GameServerBaseUrl() + "empty"}},
        {{"CoinsConfig", "1", server->GameServerBaseUrl() + "empty"}},
        {{"NewPlayerConfig", "1", server->GameServerBaseUrl() + "empty"}},
        {{"CombatDatabase", "1", server->GameServerBaseUrl() + "empty"}},
    };
    for (const auto& manifest : manifests) {
        LoadManifest(manifest);
        EXPECT_TRUE(NextError().IsCode(ClientErrorCode::FailedToParseResponse));
        EXPECT_THROW(Get<GameDataModelProvider>().Model(), std::logic_error);
    }
    errors.clear();
}

TEST_F(Config, AFailedPartWaitsForThePlayersRetryAndStaysInItsFolder) {
    server->Script("lives", {Response{502}}, 3);
    server->Script("lives", {Response{200, {}, "\x10\x05"}});
    LoadManifest({{"LivesConfig", "../../../PlayerData/x/lives", server->GameServerBaseUrl() + "lives"},
                  {"LivesConfig", "2", "wrong"}});
    const TallowError error = NextError();
    ASSERT_TRUE(error.IsCode(ErrorDomain::Http, 502) && error.IsRetryable());
    error.RetryableObject()->Retry({}, error);
    ASSERT_TRUE(StepUntil([&] { return Get<GameDataModelProvider>().IsReady(); }));
    EXPECT_EQ(CachedFiles().size(), 1u);
    EXPECT_FALSE(std::filesystem::exists(recordsFolder + "/PlayerData"));
}

TEST_F(Config, NewOverridesTakeEffectAfterARestart) {
    server->Script("nvs/v1/global", {Response{503}});  // the prefetch fails, so the boot fetches again
    Boot();
    const auto refresh = [&] {
        bool isDone = false;
        Get<GlobalNamedValueOverridesApi>().Refresh([&] { isDone = true; });
        ASSERT_TRUE(StepUntil([&] { return isDone; }));
    };
    refresh();
    EXPECT_TRUE(prompt.buttons.empty());

    SetOverrides(R"({"Ints": {"MaxTeamSize": 4}})");
    refresh();
    EXPECT_EQ(Get<INamedValueService>().IntValue(NamedInts::MaxTeamSize), 6);
    ASSERT_EQ(prompt.buttons.size(), 1u);
    prompt.buttons[0]();
    EXPECT_THAT(lifecycle.reboots, ElementsAre(SoftRebootReason::ContentUpdate));
    Boot();
    EXPECT_EQ(Get<INamedValueService>().IntValue(NamedInts::MaxTeamSize), 4);
}

TEST_F(Config, OverridesCanStopTheBoot) {
    const struct {
        const char* overrides;
        int64_t code;
        bool goesOn;
    } cases[] = {
        {R"({"Throttles": {"ForceServerUnavailable": 1}})", 1011, false},
        {R"({"Strings": {"MinClientVersion": "99.0"}})", 1003, false},
        {R"({"Strings": {"MinClientVersion": "1.0.a"}})", 1004, true},
    };
    for (const auto& [overrides, code, goesOn] : cases) {
        SetOverrides(overrides);
        StartServices();
        bool isDone = false;
        Get<GlobalNamedValueOverridesInitialization>().Initialize([&] { isDone = true; });
        EXPECT_EQ(NextError().ErrorCode(), code);
        EXPECT_EQ(isDone, goesOn) << overrides;
    }
    errors.clear();
}

TEST_F(Config, AWrongFileOfVolatileOverridesChangesNothing) {
    StartServices();
    auto& service = Get<VolatileOverridesService>();
    Run(service);
    ASSERT_TRUE(StepUntil([&] { return !service.ErrorDialogOverrides().empty(); }));
    const auto shipped = service.ErrorDialogOverrides();

    server->Change([](GameServer::World& world) { world.content.volatileOverrides = R"({"Other": 1})"; });
    service.RequestVolatileOverrides();
    ASSERT_TRUE(StepUntil([&] { return !errors.empty(); }));
    EXPECT_EQ(service.ErrorDialogOverrides(), shipped);
    errors.clear();
}

}  // namespace

}  // namespace Tallow
