#include <set>

#include "client/content/assets/AssetEvents.h"
#include "client/content/gameassets/AssetDiagnostics.h"
#include "client/content/gameassets/AssetFolders.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "client/content/gameassets/AssetNames.h"
#include "client/content/gameassets/Assets_testing.h"
#include "client/content/gameassets/ContentVersionUpdater.h"
#include "client/content/gameassets/GameHubAssetPreloader.h"
#include "client/content/gameassets/TallowAssetSystemContextProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/network/http/Http_testing.h"
#include "engine/content/Content_testing.h"
#include "engine/content/Installation.h"
#include "engine/content/Operation.h"
#include "engine/fields/Assets.h"
#include "engine/platform/SafeFile.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Engine::Content::Operation;
using Engine::Content::TestCatalog;
using testing::ElementsAre, testing::HasSubstr;
using Vantor::LocatablesAssets::AssetDownloadEventData, Vantor::LocatablesAssets::AssetDownloadStatus;

constexpr auto kHub = TallowGameStateId(3);

struct Listener : Larkhill::Object, Vantor::LocatablesAssets::ICatalogVersionUpdateCallbackListener {
    void OnStatus(const AssetDownloadEventData& data) { statuses.push_back(data); }
    void OnNoCatalogVersionUpdateNeeded() override { outcome = "not needed"; }
    void OnCatalogVersionUpdateComplete() override { outcome = "complete"; }
    void OnCatalogVersionUpdateFailed(const std::string& message) override { outcome = message; }

    std::vector<AssetDownloadEventData> statuses;
    std::string outcome;
};

struct AssetManagerTest : AssetsTest {
    AssetManagerTest() {
        shipped.Add("Town", "prefab.Pot.json", "{}")
            .Add("Town", "note.txt", "old")
            .Add("Persistent", "kept.txt", "k");
        shipped.Add("BackgroundUIs", "b.txt", "b")
            .Add("TownAudio", "t.txt", "t")
            .Add("rest", "prefab.Broken.json", R"({"nonsense": 1})");
        shipped.WriteTo(dataFolder.Path() + "/shipped");
        Engine::Content::OpenShipped(dataFolder.Path() + "/shipped");
        Reboot();
    }

    void Reboot() {
        Start();
        server.Connect();
        Settle();
        resting = Operation::CountUnreleased();
    }

    std::string Update(const TestCatalog& catalog) {
        server.files.merge(catalog.Files());
        Manager().CheckForAssetCatalogVersionUpdate({catalog.Hash(), &listener});
        Settle();
        return listener.outcome;
    }

    // Installs a catalog with 40 assets, each in a bundle of its own. One is on the device, and the other 39,
    // of ten bytes each, are still on the server.
    void InstallForty() {
        TestCatalog catalog = TestCatalog().Add("Persistent", "kept.txt", "k", true);
        for (int i = 11; i < 50; ++i)
            catalog.Add("b" + std::to_string(i), "far" + std::to_string(i) + ".txt",
                        "far away" + std::to_string(i));
        ASSERT_EQ(Update(catalog), "complete");
        Reboot();
        server.requests.clear();
    }

    ResourceHandle GetNow(const std::string& address) {
        ResourceHandle handle;
        Manager().GetAsset(address, [&](ResourceHandle loaded) { handle = loaded; });
        Settle();
        return handle;
    }

    static int64_t CountStoredBundles() {
        return std::ranges::count_if(
            std::filesystem::directory_iterator(AssetFolders::Downloads()),
            [](const auto& file) { return Engine::Content::IsHash(file.path().filename().string()); });
    }

    static IAssetManager& Manager() { return Get<IAssetManager>(); }
    static TallowAssetSystemContextProvider& States() { return Get<TallowAssetSystemContextProvider>(); }
    size_t Held() const { return Operation::CountUnreleased() - resting; }

    TestCatalog shipped;
    Engine::Content::FakeContentServer server;
    Listener listener;
    size_t resting = 0;
};

TEST_F(AssetManagerTest, ARequestReturnsItsAssetsInOrderAndActivatesItsInstancesTogether) {
    SceneObject& shelf = SceneObject::Create("shelf");
    auto request =
        Manager().GetAssets(AssetRequest().AddAsset("NOTE").AddAsset("prefab.Pot", 2), {}, {}, true, &shelf);
    EXPECT_FALSE(request.IsDone());
    Settle();
    ResourceCollection assets = request.Collection();
    ASSERT_EQ(assets.Count(), 2u);
    EXPECT_EQ(assets.begin()->second[0].Resource<Engine::RawAsset>()->bytes, "old");
    ResourceHandle pot = assets.GetFirst("PREFAB.POT");
    EXPECT_TRUE(pot.GO()->IsActive());
    pot.Clone(2);
    EXPECT_EQ(assets["prefab.Pot"].size(), 4u);
    EXPECT_EQ(shelf.Children().size(), 4u);

    assets.ReleaseAll();
    pot.Release();
    Settle();
    EXPECT_EQ(pot.Name(), "<INVALID RESOURCE>");
    EXPECT_TRUE(shelf.Children().empty());
    EXPECT_EQ(Held(), 2u);  // the two requested pots are kept for the next request
    EXPECT_TRUE(Manager().GetAsset("prefab.Pot", {}).IsDone());
}

TEST_F(AssetManagerTest, AssetsThatNobodyWaitsForAreReleased) {
    auto owner = std::make_unique<Larkhill::Object>();
    Manager().GetAsset("prefab.Pot", {owner.get(), [](ResourceHandle) { FAIL(); }});
    Manager().GetAsset("prefab.Pot", [](ResourceHandle) { FAIL(); }).Cancel();
    owner.reset();
    Settle();
    EXPECT_FALSE(Engine::Scene::Find("prefab.Pot"));
    States().MajorStateChangeTriggered();
    EXPECT_EQ(Held(), 0u);
}

TEST_F(AssetManagerTest, AnInstanceThatWasDestroyedInTheCacheIsReplaced) {
    ResourceHandle first = GetNow("prefab.Pot");
    SceneObject& instance = *first.GO();
    first.Release();
    Engine::DestroyNow(instance);
    EXPECT_TRUE(GetNow("prefab.Pot").GO());
}

TEST_F(AssetManagerTest, AnUnknownAddressIsReportedAsAnError) {
    std::string name;
    EXPECT_TRUE(Manager()
                    .GetAsset("nothing", {}, [&](const ResourceError& error) { name = error.ResourceName; })
                    .IsDone());
    EXPECT_EQ(name, "nothing");
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Can't load resource locations")));
}

TEST_F(AssetManagerTest, ALoadThatAlwaysFailsIsRetriedThreeTimes) {
    int failures = 0, retriesEnded = 0;
    Manager().GetAssets(
        AssetRequest({"note", "prefab.Broken"}), [](ResourceCollection) { FAIL(); },
        [&](const ResourceError&) { ++failures; });
    for (size_t prompt = 0; prompt < 3; ++prompt) {
        Settle();
        ASSERT_EQ(errorRouter.errors.size(), prompt + 1);
        EXPECT_EQ(failures, 0);
        const TallowError error = errorRouter.errors.back();
        EXPECT_EQ(error.UserMessageOverride(), "ERROR_GAME_MESSAGE") << "it blames the connection";
        error.RetryableObject()->Retry([&] { ++retriesEnded; }, error);
    }
    Settle();
    EXPECT_EQ(errorRouter.errors.back().DebugMessage(),
              "Unrecoverable Asset Download failure prefab.Broken.");
    EXPECT_FALSE(errorRouter.errors.back().IsRetryable());
    EXPECT_EQ(std::tuple(failures, retriesEnded, Held()), std::tuple(1, 3, 0u));
    EXPECT_EQ(std::exchange(errors, {}).size(), 4u);
}

TEST_F(AssetManagerTest, AFailedDownloadBlamesTheConnection) {
    InstallForty();
    server.BundleCalled("b30") = "spoilt";
    Manager().GetAsset("far30", [](ResourceHandle) { FAIL(); });
    Settle();
    ASSERT_EQ(errorRouter.errors.size(), 1u);
    EXPECT_EQ(errorRouter.errors[0].UserMessageOverride(), "") << "the usual text is about the network";
    errors.clear();
}

TEST_F(AssetManagerTest, PreloadedAssetsAreUsedOnlyWhileTheirStateIsActive) {
    Manager().PreloadAssets(AssetRequest().AddAsset("prefab.Pot", 2).AddAsset("note"), kHub, true, {});
    Settle();
    EXPECT_FALSE(Manager().GetAsset("note", [](ResourceHandle note) { note.Release(); }).IsDone());

    States().StateEntered(kHub);
    std::vector<ResourceLoadRequest> gets;
    for (bool isReady : {true, true, false})
        EXPECT_EQ(gets.emplace_back(Manager().GetAsset("prefab.Pot", {})).IsDone(), isReady);
    Settle();
    for (auto& get : gets)
        get.Collection().ReleaseAll();
    States().StateExited(kHub);
    States().MajorStateChangeTriggered();
    Settle();
    EXPECT_EQ(Held(), 0u);
    EXPECT_FALSE(Engine::Assets::IsLoaded("prefab.Pot"));
}

TEST_F(AssetManagerTest, APreloadCallsBackEvenIfItFailsOrItsStateIsExited) {
    std::string heard;
    const AssetRequest broken = AssetRequest().AddAsset("prefab.Broken");
    Manager().PreloadAssets(broken, kHub, true, [&] { heard += "done "; });
    Manager().PreloadAssets(
        broken, kHub, true, [] { FAIL(); }, [&](const ResourceError&) { heard += "failed "; });
    Settle();
    Get<GameHubAssetPreloader>().StartOrWaitForExecutingPreload(kHub, [&] { heard += "first "; });
    Get<GameHubAssetPreloader>().StartOrWaitForExecutingPreload(kHub, [&] { heard += "second"; });
    States().StateExited(kHub);
    EXPECT_EQ(heard, "done failed first second");
    EXPECT_TRUE(errorRouter.errors.empty());
    errors.clear();
}

TEST_F(AssetManagerTest, SoftRebootsWithLoadsInFlightLeaveNoHandle) {
    for (int reboot = 0; reboot < 20; ++reboot) {
        ResourceHandle pot = GetNow("prefab.Pot");
        Manager().GetAssets(AssetSet::Town, [](ResourceCollection) { FAIL(); });
        Manager().PreloadAssets(AssetSet::Town, kHub, true, [] { FAIL(); });
        Stop();
        EXPECT_EQ(Operation::CountUnreleased(), 0u);
        EXPECT_FALSE(pot.GO());
        Reboot();
    }
    EXPECT_FALSE(Engine::Scene::Find("prefab.Pot", Engine::Include::Inactive));
}

TEST_F(AssetManagerTest, ALoaderHoldsOnlyTheLastRequestedAsset) {
    BinderSingleAssetLoader loader(&Manager());
    std::vector<ResourceHandle> loaded;
    auto keep = [&](ResourceHandle handle) { loaded.push_back(handle); };
    loader.LoadAsset("prefab.Pot", keep);
    Settle();
    loader.LoadAsset("b", keep);
    loader.LoadAsset("note", keep);
    EXPECT_TRUE(loaded[0].IsValid());
    Settle();
    ASSERT_EQ(loaded.size(), 2u);
    EXPECT_FALSE(loaded[0].IsValid());
    loader.LoadAssetWithoutReload("NOTE", keep);
    EXPECT_EQ(loaded.at(2), loaded[1]);
    loader.LoadAsset("prefab.Pot", keep);  // calls back at once, because the asset is in the cache
    EXPECT_FALSE(loader.IsLoadingAsset());
    EXPECT_EQ(loaded.size(), 4u);
}

TEST_F(AssetManagerTest, ABackgroundDownloadIsDividedIntoBatches) {
    InstallForty();
    Larkhill::Subscribe<&Listener::OnStatus>(Manager().Events().OnBackgroundDownloadStatusChanged, &listener);
    int ends = 0;
    Manager().DownloadAssetsNonBlocking(AssetSet::Everything, [&] { ++ends; });
    std::set<size_t> requestsSoFar;
    for (int frame = 0; frame < 10; ++frame, Settle(1))
        requestsSoFar.insert(server.requests.size());
    // A batch has sixteen assets, but one asset of the first batch is already on the device.
    EXPECT_THAT(requestsSoFar, ElementsAre(15, 31, 39));
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(listener.statuses.front().BytesToDownload, 390);
    EXPECT_EQ(listener.statuses.back().Status, AssetDownloadStatus::Complete);
    EXPECT_EQ(Manager().CalculateSizeOfAssetsRemainingToDownload(), 0);
}

TEST_F(AssetManagerTest, TwoBackgroundDownloadsOfTheSameAssetsCountThemOnce) {
    InstallForty();
    Larkhill::Subscribe<&Listener::OnStatus>(Manager().Events().OnBackgroundDownloadProgressUpdated,
                                             &listener);
    Manager().DownloadAssetsNonBlocking(AssetSet::Everything, {});
    Manager().DownloadAssetsNonBlocking(AssetSet::Everything, {});
    Settle(12);
    EXPECT_EQ(listener.statuses.back().BytesToDownload, 390);
    EXPECT_EQ(listener.statuses.back().NormalizedPercentComplete, 1);
}

TEST_F(AssetManagerTest, AFailedBatchEndsTheDownloadWithoutAskingThePlayer) {
    InstallForty();
    Larkhill::Subscribe<&Listener::OnStatus>(Manager().Events().OnBackgroundDownloadStatusChanged, &listener);
    server.BundleCalled("b30") = "spoilt";
    Manager().DownloadAssetsNonBlocking(AssetSet::Everything, [] { FAIL(); });
    Settle(12);
    EXPECT_EQ(server.requests.size(), 31u);
    EXPECT_EQ(listener.statuses.back().Status, AssetDownloadStatus::Complete) << "the toast would stay";
    EXPECT_TRUE(errorRouter.errors.empty());

    Manager().DownloadAssetsNonBlocking(AssetSet::Everything, {});
    EXPECT_EQ(listener.statuses.back().NormalizedPercentComplete, 0) << "the toast shows the old progress";
    errors.clear();
}

TEST_F(AssetManagerTest, BlockingDownloadsOvertakePausedDownloadsAndAddUpTheirBytes) {
    InstallForty();
    Larkhill::Subscribe<&Listener::OnStatus>(Manager().Events().OnBlockingLoadStatusChanged, &listener);
    Manager().SetBackgroundDownloadingActive(false);
    Manager().DownloadAssetsNonBlocking(AssetSet::Everything, {});
    for (const char* address : {"far11", "far40", "kept"}) {
        Manager().DownloadAssetsBlocking(AssetRequest().AddAsset(address), {});
        Settle();
    }
    EXPECT_THAT(server.requests, ElementsAre("b11", "b40"));
    ASSERT_EQ(listener.statuses.size(), 4u);
    EXPECT_EQ(listener.statuses[2].NormalizedPercentComplete, 0) << "the screen would show 100% at once";
    EXPECT_EQ(listener.statuses[3].BytesToDownload, 20);
    EXPECT_EQ(listener.statuses[3].NormalizedPercentComplete, 1);
}

TEST_F(AssetManagerTest, AfterAnInterruptedUpdateTheNextBootHasACompleteCatalog) {
    const TestCatalog newer =
        TestCatalog().Add("Town", "note.txt", "new", true).Add("Persistent", "kept.txt", "k2", true);
    server.files = newer.Files();
    for (int frames = 0; listener.outcome.empty(); ++frames) {
        ASSERT_LT(frames, 10);
        Manager().CheckForAssetCatalogVersionUpdate({newer.Hash(), &listener});
        Settle(frames);
        Reboot();
        EXPECT_EQ(Engine::Assets::Load<Engine::RawAsset>("note")->bytes,
                  listener.outcome == "complete" ? "new" : "old");
    }
    EXPECT_EQ(Update(newer), "not needed");
}

TEST_F(AssetManagerTest, AfterARestartAnUpdateDownloadsOnlyWhatIsStillMissing) {
    const TestCatalog newer = TestCatalog()
                                  .Add("Town", "note.txt", "new", true)
                                  .Add("TownAudio", "t.txt", "t2", true)
                                  .Add("Persistent", "kept.txt", "k2", true);
    server.files = newer.Files();
    server.BundleCalled("Persistent") = "spoilt";
    EXPECT_THAT(Update(newer), HasSubstr("Failed to download"));
    errors.clear();

    Reboot();
    EXPECT_EQ(CountStoredBundles(), 2);
    // This catalog was published during the interruption, and needs only one of the stored bundles.
    const TestCatalog newest =
        TestCatalog().Add("Town", "note.txt", "new", true).Add("Persistent", "kept.txt", "k3", true);
    server.requests.clear();
    EXPECT_EQ(Update(newest), "complete");
    EXPECT_THAT(server.requests, ElementsAre(newest.Hash(), "Persistent"));
    Reboot();
    EXPECT_EQ(CountStoredBundles(), 2);
}

TEST_F(AssetManagerTest, AnUpdateThatFillsTheDiskMakesRoomAtTheNextBoot) {
    const TestCatalog newer =
        TestCatalog().Add("Town", "note.txt", "new", true).Add("Persistent", "kept.txt", "k2", true);
    int changes = 0;
    // The disk has room for the catalog and the second bundle, but not for the first bundle.
    Engine::SafeFile::Watch([&] {
        if (++changes == 2)
            std::filesystem::create_symlink("/dev/full", AssetFolders::Downloads() + "/unfinished");
    });
    EXPECT_THAT(Update(newer), HasSubstr("No space left"));
    Engine::SafeFile::Watch({});
    errors.clear();
    EXPECT_EQ(CountStoredBundles(), 1) << "the unfinished file still fills the disk";
    Reboot();
    EXPECT_EQ(CountStoredBundles(), 0);
}

TEST_F(AssetManagerTest, AnUpdateThatCannotBeCompletedFails) {
    EXPECT_THAT(Update(TestCatalog().Add("Town", "note.txt", "new")), HasSubstr("PackageInBuildTag not set"));
    std::filesystem::create_directories(AssetFolders::Downloads() + "/catalog/in the way");
    EXPECT_THAT(Update(TestCatalog().Add("Town", "note.txt", "new", true)), HasSubstr("directory"));
}

TEST_F(AssetManagerTest, TheFullBootFetchesTheCatalogThatTheServerNamesAndRebootsOnce) {
    const std::string longNote(65 << 20, 'n');  // longer than the default of MaxResponseBytes
    const TestCatalog newer =
        TestCatalog().Add("Persistent", "kept.txt", "k2", true).Add("Town", "note.txt", longNote);
    GameServer::LocalServer cdn({.dataFolder = dataFolder.Path() + "/server"});
    const std::string usualCdn =
        std::exchange(AppSettingsModel::Instance().CdnServerBaseUrl, cdn.CdnServerBaseUrl());
    RecordingLifecycleController lifecycle;
    bool isDone = false;
    auto boot = [&] {
        Start([&](Larkhill::TestModule& module) {
            module.BindInterfaceToInstance<ILifecycleController>(lifecycle);
        });
        Get<ServerNamedValueLayer>().Strings.SetValue(NamedStrings::AssetManifestHash, newer.Hash());
        Get<ContentVersionUpdater>().Initialize([&] { isDone = true; });
    };

    boot();
    ASSERT_TRUE(StepUntil([&] { return !errorRouter.errors.empty(); }));
    EXPECT_THAT(errorRouter.errors[0].DebugMessage(), HasSubstr("HTTP 404"));
    cdn.Change([&](GameServer::World& world) { world.content.assetFiles = newer.Files(); });
    errorRouter.errors[0].RetryableObject()->Retry({}, errorRouter.errors[0]);
    ASSERT_TRUE(StepUntil([&] { return !lifecycle.reboots.empty(); }));
    EXPECT_FALSE(isDone);

    boot();
    EXPECT_TRUE(isDone);
    auto note = Manager().GetAsset("note", {});
    ASSERT_TRUE(StepUntil([&] { return note.IsDone(); }));
    ASSERT_TRUE(errors.empty());
    EXPECT_TRUE(note.Collection().GetFirst("note").Resource<Engine::RawAsset>()->bytes == longNote);
    EXPECT_THAT(lifecycle.reboots, ElementsAre(SoftRebootReason::ContentUpdate));
    AppSettingsModel::Instance().CdnServerBaseUrl = usualCdn;
}

TEST_F(AssetManagerTest, ListsRequestedAssetsAndLoadedBundles) {
    PersistenceTest::Start([&](Larkhill::TestModule& module) {
        module.Install<NamedValueModule>();
        module.Install<GameResourcesModule>();
        module.BindInterfaceToInstance<IErrorRouter>(errorRouter);
    });
    const auto tracker = std::make_shared<RequestedAssetsListTracker>(Get<GameEventManager>());
    States().AddObserver(tracker);
    Initialize<AssetInitialization>();
    tracker->BeginTracking("hub");
    Manager().GetAssets(AssetSet::Town, {});
    Settle();
    EXPECT_THAT(*tracker->EndTracking("hub"), ElementsAre("prefab.Pot", "note"));
    EXPECT_FALSE(tracker->EndTracking("hub"));
    EXPECT_EQ(CountLoadedBundles()["Town"], 2);
}

TEST(TaggedAssetMappings, OnlyTheFirstTagCountsAndTheFirstAssetIsTheDefault) {
    const TaggedAssetMappings shots{{{"plain", {"vfx.pea"}}, {"ice", {"vfx.ice"}}}};
    EXPECT_EQ(shots.GetAssetId(std::vector<std::string>{"ice", "plain"}), "vfx.ice");
    EXPECT_EQ(shots.GetAssetId(std::vector<std::string>{"fire", "ice"}), "vfx.pea");
    EXPECT_EQ(TaggedAssetMappings().GetAssetId("ice"), "");
}

TEST_F(AssetManagerTest, FilesOfOlderVersionsAreTakenOver) {
    const std::string old = dataFolder.Path() + "/EngineCache/Bundles/";
    std::filesystem::create_directories(old);
    for (const char* name : {"1.aem", "a.ttf", "x.bundle"})
        std::ofstream(old + name) << "older";
    AssetFolders::Extract("1.aem", "new");
    Reboot();
    EXPECT_EQ(std::filesystem::file_size(AssetFolders::ExtractedFile("1.aem")), 3u);
    EXPECT_EQ(std::filesystem::file_size(AssetFolders::ExtractedFile("a.ttf")), 5u);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(old), {}), 1);
    EXPECT_THROW(AssetFolders::Extract("../x", "bytes"), std::invalid_argument);
}

}  // namespace
}  // namespace Tallow
