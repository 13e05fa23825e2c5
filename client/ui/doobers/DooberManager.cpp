#include "client/ui/doobers/DooberManager.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/doobers/FlyingDooberController.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"

namespace Tallow {

INJECT_FIELDS(DooberManager, Larkhill::Object, _assetManager, _gameSoundManager,
              _disparateUISequenceController)

bool DooberManager::Aim(DoobersConfig& config, const std::string& startUiTargetId,
                        const std::string& endUiTargetId) {
    if (startUiTargetId.empty() || endUiTargetId.empty()) {
        TallowLog::Error(LogCategory::Ui, startUiTargetId.empty()
                                              ? "[DooberBinder] Cannot have null start target ID'"
                                              : "[DooberBinder] Cannot have null end target ID'");
        return false;
    }
    auto* targets = Larkhill::FindService<ITutorialTargetingSystem>();
    if (!targets) return false;
    config.StartPosition = targets->GetScreenPosition(startUiTargetId);
    config.EndPosition = targets->GetScreenPosition(endUiTargetId);
    return true;
}

void DooberManager::StartDooberSequence(DoobersConfig config) {
    if (_isCurrentlyFlying) return;
    Larkhill::Inject(*this);
    CancelDoobers();  // drops a flight that still waits for its turn
    _config = std::move(config);
    _sequenceStep = std::make_shared<FlyingDooberSequenceStep>();
    _sequenceStep->OnStart = [this] { SpawnAndFlyDoobers(); };
    _disparateUISequenceController->Enqueue(_config.SequenceEntry, {this, _sequenceStep},
                                            _config.IsSequenced);
}

void DooberManager::SpawnAndFlyDoobers() {
    _isCurrentlyFlying = true;
    _gameSoundManager->PlayOptionalTallowAudioEvent(_config.EmissionStartAudioEvent.IdOrDefault());
    AssetRequest request;
    if (_handles.empty()) request.AddAsset(DooberPrefabName, MaxNumOfDoobersToFly);
    if (_atlas.Name() != _config.Picture.Atlas) request.AddAsset(_config.Picture.Atlas);
    if (request.AssetsToRequest().empty()) return TryFlying();
    _openedAssetRequest =
        _assetManager->GetAssets(request, {this, [this](ResourceCollection assets) { OnLoaded(assets); }},
                                 {this, [this](const ResourceError& error) { OnLoadFailed(error); }}, false);
}

void DooberManager::OnLoaded(ResourceCollection assets) {
    if (const auto* copies = assets.TryGetValue(DooberPrefabName)) _handles = *copies;
    _controllers.clear();
    for (const ResourceHandle& handle : _handles) {
        auto* controller = handle.GO() ? handle.GO()->Get<FlyingDooberController>() : nullptr;
        if (controller)
            _controllers.emplace_back(controller);
        else
            TallowLog::Error(LogCategory::Ui, "Could not find FlyingDooberController on loaded handle");
    }
    if (const ResourceHandle atlas = assets.GetFirst(_config.Picture.Atlas))
        std::exchange(_atlas, atlas).Release();
    TryFlying();
}

void DooberManager::OnLoadFailed(const ResourceError& error) {
    TallowLog::Error(LogCategory::Ui,
                     "Unable to load asset '" + error.ResourceName + "': " + error.ErrorMessage);
    EndFlight();
}

void DooberManager::TryFlying() {
    const auto atlas = _atlas.Resource<Engine::SpriteAtlas>();
    if (!atlas)
        TallowLog::Error(LogCategory::Assets, (_atlas ? "Unable to cast resource as atlas: "
                                                      : "Unable to find atlas in resource collection: ") +
                                                  _config.Picture.Atlas);
    const FlyingDooberController::FlyingDooberConfig flight{
        _config.StartPosition,
        _config.EndPosition,
        atlas ? atlas->Find(_config.Picture.Image) : nullptr,
        {this, [this] { OnLand(); }}};

    const int wanted = _config.UseFixedDooberCount ? MaxNumOfDoobersToFly : _config.DoobersToFly;
    for (FlyingDooberController* doober : _controllers) {
        if (!doober || !_config.DooberBinderTransform || _currentDoobersFlying >= wanted) continue;
        doober->Object().SetParent(_config.DooberBinderTransform);
        doober->Object().SetActive(true);
        doober->Initialize(flight);
        ++_currentDoobersFlying;
    }
    if (_currentDoobersFlying == 0) EndFlight();
}

void DooberManager::OnLand() {
    if (!std::exchange(_hasFirstDooberLanded, true))
        _gameSoundManager->PlayOptionalTallowAudioEvent(_config.EmissionEndAudioEvent.IdOrDefault());
    if (--_currentDoobersFlying == 0) return EndFlight();
    if (const auto step = std::exchange(_sequenceStep, nullptr)) step->End();
}

void DooberManager::EndFlight() {
    _isCurrentlyFlying = _hasFirstDooberLanded = false;
    _currentDoobersFlying = 0;
    if (const auto step = std::exchange(_sequenceStep, nullptr))
        _disparateUISequenceController->Cancel(step.get());
}

void DooberManager::CancelDoobers() {
    _openedAssetRequest.Cancel();
    for (FlyingDooberController* doober : _controllers)
        if (doober) doober->Disable();
    EndFlight();
}

void DooberManager::ReleaseDooberResources() {
    CancelDoobers();
    _controllers.clear();
    for (ResourceHandle& handle : std::exchange(_handles, {}))
        handle.Release();
    _atlas.Release();
}

}  // namespace Tallow
