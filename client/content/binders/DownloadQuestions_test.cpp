#include "client/content/binders/DownloadUiModule.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/content/localization/Localization_testing.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/Network_testing.h"
#include "client/ui/popups/GenericMessageBox.h"
#include "engine/content/Content_testing.h"

namespace Tallow {
namespace {

struct RecordedDialogs final : Larkhill::Object, IUIPopupService {
    int32_t ActivatePopup(const std::string&, UILayerType, PopupDetails details, PopupPosition) override {
        shown.push_back(std::dynamic_pointer_cast<const GenericMessageBoxInitData>(details));
        return shown.size();
    }
    bool DeactivatePopup(UILayerType, int32_t) override { return false; }
    void DeactivateAllPopups() override {}
    bool IsPopupActive(int32_t) const override { return false; }
    bool IsPopupDisplayed(int32_t) const override { return false; }
    bool IsAnyPopupActive() const override { return false; }
    bool AreAnyPopupsInTransition() const override { return false; }

    std::vector<std::shared_ptr<const GenericMessageBoxInitData>> shown;
};

// Two megabytes of the catalog are not on the device yet.
struct DownloadQuestions : AssetsTest {
    DownloadQuestions() {
        Start();
        const auto catalog = Engine::Content::TestCatalog()
                                 .Add("Town", "a.txt", std::string(2 << 20, 'a'))
                                 .Add("Store", "b.txt", "b");
        server.files = catalog.Files();
        Engine::Content::StoreCatalog(Engine::Content::Catalog(catalog.Text()));
        Start([this](Larkhill::TestModule& module) {
            module.Install<LocalizationModule>();
            module.Install<DownloadUiModule>();
            module.BindConcreteType<NetworkConnectivityMonitor>();
            module.BindInterfaceFromTo<IKestrelNetwork, FakeKestrelNetwork>();
            module.BindInterfaceToInstance<IUIPopupService>(dialogs);
        });
        // Ignore the error that was logged because this catalog has no asset set "Persistent".
        errors.clear();
        server.Connect();
    }

    std::string Choose(size_t option) {
        dialogs.shown.back()->Options.at(option).ButtonCallback();
        Settle();
        return dialogs.shown.back()->Parameters.Message;
    }

    RecordedDialogs dialogs;
    Engine::Content::FakeContentServer server;
};

TEST_F(DownloadQuestions, NothingComesOverACellularNetworkUntilThePlayerAgrees) {
    Get<ServerNamedValueLayer>().Bools.SetValue(NamedBools::AskForPermissionToUseCellularData, true);
    Get<NetworkConnectivityMonitor>().FakeIsWifi = false;
    Initialize<ConnectionTypeChangeHandler>();
    for (AssetSet set : {AssetSet::Town, AssetSet::Store})
        Get<IAssetManager>().DownloadAssetsBlocking(set, {});
    EXPECT_EQ(dialogs.shown.size(), 1u);
    EXPECT_EQ(Choose(1), "CELLULAR_SWITCH_PERMISSION_DENIED");
    EXPECT_EQ(Choose(0), "SWITCHING_TO_CELLULAR_MESSAGE");
    EXPECT_TRUE(server.requests.empty());
    Choose(0);
    EXPECT_THAT(server.requests, testing::ElementsAre("Town", "Store"));
}

TEST_F(DownloadQuestions, TheBootWaitsUntilThePlayerAgreesToALargeDownload) {
    Get<TallowLocalizationManager>().AddOrUpdateStrings({{"DOWNLOAD_WARNING_MESSAGE", "{0} MB"}});
    Get<ServerNamedValueLayer>().Ints.SetValue(NamedInts::DownloadWarningSizeThresholdBytes, (2 << 20) + 1);
    DownloadWarningDisplayer::DownloadPermissionGranted = false;
    bool isDone = false;
    Get<DownloadWarningDisplayer>().Initialize([&] { isDone = true; });
    Settle();
    EXPECT_EQ(Choose(1), "DOWNLOAD_PERMISSION_DENIED_MESSAGE");
    EXPECT_EQ(Choose(0), "2 MB");
    EXPECT_FALSE(isDone);
    Choose(0);
    EXPECT_TRUE(isDone);
    Initialize<DownloadWarningDisplayer>();
}

}  // namespace
}  // namespace Tallow
