#include "client/content/gameassets/TallowAssetManager.h"

#include "client/content/assets/CatalogVersionUpdate.h"
#include "client/content/gameassets/AssetBundleNetworkStatTracker.h"
#include "client/content/gameassets/DownloadObservers.h"
#include "client/content/gameassets/TallowAssetSystemContextProvider.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/events/Action.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/network/http/HttpClient.h"
#include "engine/content/Downloads.h"
#include "engine/content/Installation.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

namespace Locatables = Vantor::LocatablesAssets;

AssetRequest& AssetRequest::AddAsset(const std::string& assetName, uint32_t instanceQuantity) {
    _assetsToRequest.insert(_assetsToRequest.end(), std::max(instanceQuantity, 1u), assetName);
    return *this;
}

AssetRequest& AssetRequest::AddAssets(const std::vector<std::string>& assetNames) {
    _assetsToRequest.insert(_assetsToRequest.end(), assetNames.begin(), assetNames.end());
    return *this;
}

AssetRequest& AssetRequest::AddAssetSet(AssetSet set) { return AddAsset(Larkhill::EnumUtil::ToString(set)); }

AssetRequest& AssetRequest::AddAssetSets(const std::vector<AssetSet>& sets) {
    for (AssetSet set : sets)
        AddAssetSet(set);
    return *this;
}

bool ResourceLoadRequest::IsDone() const { return !_request || _request->IsDone(); }

void ResourceLoadRequest::Cancel() {
    if (_request) _request->Cancel();
}

ResourceCollection ResourceLoadRequest::Collection() const {
    return _request ? _request->Collection : ResourceCollection();
}

namespace {

std::shared_ptr<Locatables::AssetRequest> ToPackageRequest(const AssetRequest& request,
                                                           Larkhill::Callback<> onDone = {}) {
    auto converted = std::make_shared<Locatables::AssetRequest>();
    for (const std::string& address : request.AssetsToRequest())
        converted->AddAsset(address);
    if (onDone)
        converted->CompleteCallback = [onDone = std::move(onDone)](ResourceCollection) mutable { onDone(); };
    return converted;
}

void CountDownload(const Engine::Content::Bundle& bundle, bool isStored) {
    auto& stats = Larkhill::Service<AssetBundleNetworkStatTracker>();
    (isStored ? stats.BundleDownloadSuccesses : stats.BundleDownloadFailures).push_back(bundle.name);
    if (isStored) stats.TotalBytesDownloaded += bundle.size;
}

void FetchFromCdn(const Engine::Content::Downloads::Request& download,
                  std::function<void(Engine::Content::Downloads::Answer)> onAnswer) {
    NetworkRequest request(Uri(AppSettingsModel::Instance().CdnServerBaseUrl + "/assets/" + download.path));
    if (download.timeoutInSeconds > 0)
        request.RequestTimeout = TimeSpan::FromSeconds(download.timeoutInSeconds);
    if (download.redirectLimit > 0) request.RedirectLimit = download.redirectLimit;
    if (download.mostBytes > 0) request.MaxResponseBytes = download.mostBytes;
    const std::string address = request.Uri.ToString();
    auto* observer =
        download.path.starts_with("bundles/") ? Larkhill::FindService<IBundleTransferObserver>() : nullptr;
    if (observer) observer->OnTransferStarted(address);
    Larkhill::Metrics::Start("Download " + download.path);
    const Larkhill::Action<bool> onEnded = [=, timer = "Download " + download.path](bool hasSucceeded) {
        Larkhill::Metrics::End(timer);
        if (observer) observer->OnTransferEnded(address, hasSucceeded);
    };
    HttpClient::Send(request, {}, {}, [onAnswer, onEnded](NetworkResponse response) {
        onEnded(response.HttpResponseCode == 200);
        if (response.HttpResponseCode == 200)
            onAnswer({"", std::move(response.Body)});
        else if (response.Exception)
            onAnswer({response.Exception->ToString()});
        else
            onAnswer({response.IsTimedOut ? "Request timeout"
                                          : "HTTP " + std::to_string(response.HttpResponseCode)});
    });
}

}  // namespace

INJECT_FIELDS(TallowAssetManager, Larkhill::Object, _contextProvider, _frames)

TallowAssetManager::TallowAssetManager() = default;
TallowAssetManager::~TallowAssetManager() = default;

void TallowAssetManager::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_package) {
        if (auto* telemetry = Larkhill::FindService<IAssetRequestTelemetry>())
            _contextProvider->AddObserver(telemetry->MakeObserver());
        _package = std::make_unique<Locatables::AssetManager>(_contextProvider->Provide(), _events);
        Engine::Content::Downloads::SetFetcher(FetchFromCdn);
        Engine::Content::Downloads::SetBundleObserver(CountDownload);
        Larkhill::Subscribe<&TallowAssetManager::OnAppReset>(_frames->OnApplicationExit, this);
    }
    onInitialized();
}

void TallowAssetManager::OnAppReset() {
    _isReset = true;
    if (_package) _package->SoftReset();
}

Locatables::AssetManager& TallowAssetManager::Package() const {
    if (!_package) throw std::logic_error("Assets were asked for before the asset manager was initialized");
    return *_package;
}

bool TallowAssetManager::DoesAssetExist(std::string_view assetName) const {
    const auto locations = Engine::Content::Locate(assetName);
    return locations && !locations->empty();
}

ResourceLoadRequest TallowAssetManager::Get(const AssetRequest& request, OnCollection onCollection,
                                            OnHandle onHandle, OnError onError, bool enabled,
                                            Engine::SceneObject* parent, ResourcePriority priority) {
    if (_isReset) return {};
    auto converted = ToPackageRequest(request);
    converted->CompleteCallback = std::move(onCollection);
    converted->FirstHandleCallback = std::move(onHandle);
    converted->ErrorCallback = std::move(onError);
    converted->ActiveStateForAssetsToSetOnComplete = enabled;
    converted->Parent = parent;
    // Fails the request instead of throwing, because addresses also come from the server's data.
    if (converted->AssetsToRequest.empty())
        converted->FailRequest({ResourceError::InvalidResourceName,
                                request.AssetsToRequest().empty() ? "" : request.AssetsToRequest().front(),
                                "There is no such asset"});
    else
        Package().GetAssetsAsync(converted, priority);
    return ResourceLoadRequest(converted);
}

ResourceLoadRequest TallowAssetManager::GetAsset(const std::string& assetName, OnHandle onLoaded,
                                                 OnError onError, bool enabled, Engine::SceneObject* parent) {
    return Get(AssetRequest().AddAsset(assetName), {}, std::move(onLoaded), std::move(onError), enabled,
               parent, ResourcePriority::Medium);
}

ResourceLoadRequest TallowAssetManager::GetAssets(const AssetRequest& request, OnCollection onLoaded,
                                                  OnError onError, bool enabled,
                                                  Engine::SceneObject* parent) {
    return Get(request, std::move(onLoaded), {}, std::move(onError), enabled, parent,
               ResourcePriority::Medium);
}

ResourceLoadRequest TallowAssetManager::GetAssetsBlocking(const AssetRequest& request, OnCollection onLoaded,
                                                          OnError onError, bool enabled,
                                                          Engine::SceneObject* parent) {
    return Get(request, std::move(onLoaded), {}, std::move(onError), enabled, parent,
               ResourcePriority::VeryHigh);
}

ResourceLoadRequest TallowAssetManager::PreloadAssets(const AssetRequest& request,
                                                      TallowGameStateId registeredOwner,
                                                      bool includeDownloads, Larkhill::Callback<> onDone,
                                                      OnError onError) {
    if (_isReset) return {};
    auto converted = ToPackageRequest(request, std::move(onDone));
    converted->ErrorCallback = std::move(onError);
    Package().PreloadAssetsAsync(converted, int32_t(registeredOwner), includeDownloads);
    return ResourceLoadRequest(converted);
}

void TallowAssetManager::DownloadAssetsBlocking(const AssetRequest& request, Larkhill::Callback<> onDone) {
    if (_isReset) return;
    auto converted = ToPackageRequest(request, std::move(onDone));
    if (converted->AssetsToRequest.empty())
        converted->FinalizeRequest({});
    else
        Package().DownloadAssetsAsync(converted, ResourcePriority::VeryHigh);
}

void TallowAssetManager::DownloadAssetsNonBlocking(AssetSet set, Larkhill::Callback<> onDone) {
    if (_isReset) return;
    auto converted = ToPackageRequest(set, std::move(onDone));
    if (converted->AssetsToRequest.empty())
        converted->FinalizeRequest({});
    else
        Package().DownloadAssetsBackgroundAsync(converted);
}

void TallowAssetManager::SetBackgroundDownloadingActive(bool isActive) {
    if (!_isReset) Package().SetBackgroundDownloadingActive(isActive);
}

bool TallowAssetManager::IsProcessingDownloadsOfPriority(ResourcePriority priority) const {
    return Engine::Content::Downloads::IsProcessing(int32_t(priority));
}

int64_t TallowAssetManager::CalculateSizeOfAssetsRemainingToDownload() {
    return Package().CalculateSizeOfAssetsRemainingToDownload(Engine::Content::Catalog::kAllAssetsLabel);
}

void TallowAssetManager::CheckForAssetCatalogVersionUpdate(const Locatables::CatalogVersionUpdateArgs& args) {
    if (!_isReset) Locatables::CheckForAssetCatalogVersionUpdate(args);
}

}  // namespace Tallow
