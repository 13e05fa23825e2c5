#include "client/content/binders/DownloadQuestions.h"

#include "client/content/gameassets/IAssetManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/ui/popups/IUIPopupService.h"
#include "engine/content/Downloads.h"

namespace Tallow {

INJECT_FIELDS(ConnectionTypeChangeHandler, Larkhill::Object, _connectivity, _popups, _routineCreator,
              _namedValueService)

// From now on, the engine calls CheckIfNotWifiAndGetPermissionToDownload before each download. The asset
// manager removes this hook when it is reset.
void ConnectionTypeChangeHandler::Initialize(Larkhill::Callback<> onInitialized) {
    Engine::Content::Downloads::SetPermissionHook(Larkhill::Action<std::function<void()>>(
        this, &ConnectionTypeChangeHandler::CheckIfNotWifiAndGetPermissionToDownload));
    onInitialized();
}

void ConnectionTypeChangeHandler::CheckIfNotWifiAndGetPermissionToDownload(std::function<void()> start) {
    if (_isPermissionGranted ||
        !_namedValueService->BoolValue(NamedBools::AskForPermissionToUseCellularData) ||
        _connectivity->IsWifi() || !_connectivity->IsNetworkAvailable())
        return start();
    _waiting.push_back(std::move(start));
    if (_waiting.size() == 1) Ask();
}

void ConnectionTypeChangeHandler::Ask() {
    _popups->DisplaySystemDialog(
        {.Title = "SWITCHING_TO_CELLULAR_TITLE", .Message = "SWITCHING_TO_CELLULAR_MESSAGE"},
        {{"GENERIC_YES", [this] { OnGranted(); }},
         {"GENERIC_CANCEL", [this] { _routineCreator->DelayActionOneFrame([this] { OnDenied(); }); }}});
}

void ConnectionTypeChangeHandler::OnGranted() {
    _isPermissionGranted = true;
    for (const auto& start : std::exchange(_waiting, {}))
        start();
}

void ConnectionTypeChangeHandler::OnDenied() {
    _popups->DisplaySystemDialog(
        {.Title = "GENERIC_WARNING", .Message = "CELLULAR_SWITCH_PERMISSION_DENIED"},
        {{"GENERIC_OK", [this] { _routineCreator->DelayActionOneFrame([this] { Ask(); }); }}});
}

INJECT_FIELDS(DownloadWarningDisplayer, Larkhill::Object, _assetManager, _localizationManager,
              _namedValueService, _routineCreator, _popups)

void DownloadWarningDisplayer::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    if (DownloadPermissionGranted || !_namedValueService->BoolValue(NamedBools::showDownloadWarning))
        return PermissionGranted();
    _size = _assetManager->CalculateSizeOfAssetsRemainingToDownload();
    if (_size < _namedValueService->IntValue(NamedInts::DownloadWarningSizeThresholdBytes))
        return PermissionGranted();
    Warn();
}

void DownloadWarningDisplayer::Warn() {
    _routineCreator->DelayActionEndOfFrame([this] {
        const std::string message =
            _localizationManager->Translate("DOWNLOAD_WARNING_MESSAGE", {_size / (1024 * 1024)});
        _popups->DisplaySystemDialog(
            {.Title = "DOWNLOAD_WARNING_TITLE", .Message = message, .ShouldLocalizeMessage = false},
            {{"GENERIC_YES", [this] { PermissionGranted(); }}, {"GENERIC_CANCEL", [this] { OnDenied(); }}});
    });
}

void DownloadWarningDisplayer::OnDenied() {
    _routineCreator->DelayActionEndOfFrame([this] {
        _popups->DisplaySystemDialog(
            {.Title = "DOWNLOAD_PERMISSION_DENIED_TITLE", .Message = "DOWNLOAD_PERMISSION_DENIED_MESSAGE"},
            {{"GENERIC_OK", [this] { Warn(); }}});
    });
}

void DownloadWarningDisplayer::PermissionGranted() {
    DownloadPermissionGranted = true;
    _onInitialized();
}

}  // namespace Tallow
