#include "client/content/binders/DownloadDisplays.h"

#include <cmath>

#include "client/content/assets/AssetEvents.h"
#include "client/content/gameassets/AssetInitialization.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/screens/UIPanel.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

using Vantor::LocatablesAssets::AssetDownloadEventData;
using Vantor::LocatablesAssets::AssetDownloadStatus;

// Provides the numbers for the screen that blocks the game during a download. The progress does not go back
// when another download begins meanwhile.
class BlockingDownloadDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _assetManager);

  public:
    void Initialize() override {
        Larkhill::Subscribe<&BlockingDownloadDataProvider::OnStatus>(
            _assetManager->Events().OnBlockingLoadStatusChanged, this);
        Larkhill::Subscribe<&BlockingDownloadDataProvider::OnProgress>(
            _assetManager->Events().OnBlockingLoadProgressUpdated, this);
    }

  private:
    void OnStatus(const AssetDownloadEventData& data) {
        if (data.Status != AssetDownloadStatus::Paused) _highestFraction = 0;
        OnProgress(data);
    }

    void OnProgress(const AssetDownloadEventData& data) {
        _highestFraction = std::max(_highestFraction, data.NormalizedPercentComplete);
        _current->SetValue(std::ceil(_highestFraction * data.MBToDownload()));
        _target->SetValue(data.MBToDownload());
        _progress->SetValue(std::ceil(_highestFraction * 100));
    }

    IAssetManager* _assetManager = nullptr;
    float _highestFraction = 0;
    const ModelRef<IntModel> _current = AddModel(IntModel::Create("DownloadCurrentValue"));
    const ModelRef<IntModel> _target = AddModel(IntModel::Create("DownloadTargetValue"));
    const ModelRef<IntModel> _progress = AddModel(IntModel::Create("DownloadProgressValue"));
};

// Provides the numbers for the toast that shows background downloads.
class BackgroundDownloadDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _assetManager);

  public:
    void Initialize() override {
        Larkhill::Subscribe<&BackgroundDownloadDataProvider::Show>(
            _assetManager->Events().OnBackgroundDownloadStatusChanged, this);
        Larkhill::Subscribe<&BackgroundDownloadDataProvider::Show>(
            _assetManager->Events().OnBackgroundDownloadProgressUpdated, this);
        // A download that is already in progress may raise no event until it ends.
        Show({.BytesToDownload = _assetManager->CalculateSizeOfAssetsRemainingToDownload()});
    }

  private:
    void Show(const AssetDownloadEventData& data) {
        _current->SetValue(std::ceil(data.NormalizedPercentComplete * data.MBToDownload()));
        _target->SetValue(data.MBToDownload());
    }

    IAssetManager* _assetManager = nullptr;
    const ModelRef<IntModel> _current = AddModel(IntModel::Create("BackgroundDownloadCurrentMB"));
    const ModelRef<IntModel> _target = AddModel(IntModel::Create("BackgroundDownloadTargetMB"));
};

// Shows the screen or the toast for the downloads of one priority while they are in progress.
class AssetDownloadController final : public Larkhill::Object {
    INJECTABLE(Larkhill::Object, _assetManager, _layerService, _dataProvidingService);

  public:
    AssetDownloadController(std::string prefabName, DataProviderType dataProvider)
        : _prefabName(std::move(prefabName)), _dataProvider(dataProvider) {}

    void Follow(Vantor::LocatablesAssets::DownloadEvent& statusEvent, ResourcePriority priority) {
        Larkhill::Subscribe<&AssetDownloadController::OnDownloadStatusChange>(statusEvent, this);
        if (_assetManager->IsProcessingDownloadsOfPriority(priority)) OnDownloadStatusChange({});
    }

  private:
    void OnDownloadStatusChange(const AssetDownloadEventData& data) {
        _status = data.Status;
        if (_status == AssetDownloadStatus::Paused) _isPaused = true;
        // Don't open the display when a pause ends: downloads pause during battles, so the status may become
        // Active after a battle, even if there is nothing to download.
        const bool begins = _status == AssetDownloadStatus::Active && !std::exchange(_isPaused, false);
        if (_handle) return ShowStatus();
        if (!begins || !_request.IsDone()) return;
        _dataProvidingService->AddDataProvider(_dataProvider);
        _request =
            _assetManager->GetAsset(_prefabName, {this, &AssetDownloadController::OnLoaded}, {}, false);
    }

    void OnLoaded(ResourceHandle handle) {
        _handle = handle;
        _panel = handle.GO()->GetBelow<UIPanel>(Engine::Include::Inactive);
        _layerService->SetContentLayer(*_panel, _panel->GetLayerId());
        ShowStatus();
    }

    void ShowStatus() {
        if (_panel && _status == AssetDownloadStatus::Active) return _panel->Show();
        if (_panel) _panel->Hide(_status == AssetDownloadStatus::Complete);
        if (_status != AssetDownloadStatus::Complete) return;
        _handle.Release();
        _dataProvidingService->RemoveDataProvider(_dataProvider);
    }

    IAssetManager* _assetManager = nullptr;
    IUILayerService* _layerService = nullptr;
    IUIDataProvidingService* _dataProvidingService = nullptr;
    const std::string _prefabName;
    const DataProviderType _dataProvider;
    ResourceLoadRequest _request;
    ResourceHandle _handle;
    Engine::Ref<UIPanel> _panel;
    AssetDownloadStatus _status = AssetDownloadStatus::Complete;
    bool _isPaused = false;
};

INJECT_FIELDS(AssetDownloadInitializer, Larkhill::Object, _assetManager, _backgroundDownloadStarter)

void AssetDownloadInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    _toast = Larkhill::New<AssetDownloadController>("prefab.ui_DownloadAssetsToast",
                                                    DataProviderType::Of<BackgroundDownloadDataProvider>());
    _toast->Follow(_assetManager->Events().OnBackgroundDownloadStatusChanged, ResourcePriority::Low);
    _blockingDisplay = Larkhill::New<AssetDownloadController>(
        "prefab.ui_DownloadAssetsDisplay", DataProviderType::Of<BlockingDownloadDataProvider>());
    _blockingDisplay->Follow(_assetManager->Events().OnBlockingLoadStatusChanged, ResourcePriority::VeryHigh);
    _backgroundDownloadStarter->Initialize(std::move(onInitialized));
}

}  // namespace Tallow
