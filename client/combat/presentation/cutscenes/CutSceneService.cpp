#include "client/combat/presentation/cutscenes/CutSceneService.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/overlays/CanvasLayersController.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

AUTHORED(CutSceneSequenceConfig);
INJECT_FIELDS(CutSceneService, Larkhill::Object, _assetManager, _uiLayerService, _frames,
              _canvasLayersController, _inputBlockerController, _namedValueService)

static constexpr const char* kInputBlockerId = "CutScene";

void CutSceneService::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&CutSceneService::OnUpdate>(_frames->OnUpdated, this);
    onInitialized();
}

void CutSceneService::OnAppReset() {
    _activeLoadRequest.Cancel();
    _playback.reset();
    _sequence.reset();
}

bool CutSceneService::AreCutScenesEnabled() const {
    return _namedValueService->IsEnabled(NamedThrottles::CutScenesEnabled);
}

void CutSceneService::Load(const std::string& address, IAssetManager::OnHandle onLoaded,
                           Larkhill::Callback<> onFailed) {
    if (!_assetManager->DoesAssetExist(address)) {
        TallowLog::Error(LogCategory::Assets, "Tried to load '" + address + "', but it does not exist");
        return onFailed();
    }
    auto fail = [onFailed = std::move(onFailed)](const ResourceError&) mutable { onFailed(); };
    ResourceLoadRequest request =
        _assetManager->GetAsset(address, std::move(onLoaded), std::move(fail), false);
    // Don't store a request that is done already, because its callback may have stored the next request here.
    if (!request.IsDone()) _activeLoadRequest = request;
}

void CutSceneService::PlayCutScene(const std::string& prefabId, Larkhill::Callback<> onFinished) {
    if (!AreCutScenesEnabled() || IsBusy()) return onFinished();
    Play(prefabId, std::move(onFinished));
}

void CutSceneService::Play(const std::string& prefabId, Larkhill::Callback<> onFinished) {
    _onPlaybackFinished = std::move(onFinished);
    auto fail = [this] {
        TallowLog::Error(LogCategory::Assets, "Could not load asset cut scene.");
        FinishPlayback();
    };
    auto start = [this, fail](ResourceHandle handle) {
        _resourceHandle = handle;
        if (!handle.GO()) return fail();
        StartPlayback(*handle.GO());
        if (!_playback->HasClips())
            TallowLog::Error(LogCategory::Gameplay,
                             "SingleCutScenePlayer: no animations found for cut scene");
    };
    Load(prefabId, start, fail);
}

void CutSceneService::StartPlayback(SceneObject& scene) {
    SetBlackBackgroundVisibility(false);
    _playback.emplace(
        scene, _canvasLayersController->HideLayersBelow(UILayerType::GlobalPopupLayer, "CutSceneService"));
}

void CutSceneService::FinishPlayback() {
    _playback.reset();
    _transitionTimeLeft.reset();
    _resourceHandle.Release();
    _onPlaybackFinished();
}

void CutSceneService::OnUpdate() {
    if (!_playback) return;
    if (_transitionTimeLeft) {
        if ((*_transitionTimeLeft -= Engine::Time::Delta()) <= 0) FinishPlayback();
        return;
    }
    _playback->Update(Engine::Time::Delta());
    if (_sequence && _playback->IsShowingTalkingHead())
        _sequence->InputBlock.Release();
    else if (_sequence && !_sequence->InputBlock)
        _sequence->InputBlock = _inputBlockerController->Hold(kInputBlockerId);
    if (_playback->IsOver()) FinishPlayback();
}

void CutSceneService::KillCurrentCutScene() {
    _activeLoadRequest.Cancel();
    _onPlaybackFinished = nullptr;
    FinishPlayback();
    if (_sequence) CompleteSequence();
}

void CutSceneService::PlayCutSceneSequence(const std::string& configId, Larkhill::Callback<> onFinished) {
    if (!AreCutScenesEnabled() || IsBusy()) return onFinished();
    _sequence = Sequence{.OnFinished = std::move(onFinished),
                         .InputBlock = _inputBlockerController->Hold(kInputBlockerId)};
    SetBlackBackgroundVisibility(true);
    Load(configId, {this, &CutSceneService::OnSequenceLoaded}, {this, &CutSceneService::CompleteSequence});
}

void CutSceneService::OnSequenceLoaded(ResourceHandle handle) {
    _sequence->Config = handle.Resource<CutSceneSequenceConfig>();
    handle.Release();
    if (!_sequence->Config) return CompleteSequence();
    if (_sequence->Config->OptionalTransition.empty()) return PlayNextCutScene();

    auto start = [this](ResourceHandle transition) {
        _sequence->Transition = transition;
        PlayNextCutScene();
    };
    Load(_sequence->Config->OptionalTransition, start, [this] {
        TallowLog::Error(LogCategory::Assets, "Failed to load transition for cut scene sequence.");
        CompleteSequence();
    });
}

void CutSceneService::PlayNextCutScene() {
    const auto config = _sequence->Config;
    if (!AreCutScenesEnabled() || _sequence->NextIndex == config->CutsceneSequenceInOrder.size())
        return CompleteSequence();
    const bool hasTransition = _sequence->Transition.GO();
    SetBlackBackgroundVisibility(!hasTransition);
    Play(config->CutsceneSequenceInOrder[_sequence->NextIndex++],
         {this, hasTransition ? &CutSceneService::PlayTransition : &CutSceneService::PlayNextCutScene});
}

void CutSceneService::PlayTransition() {
    // Load the next cut scene into the cache during the transition.
    const std::vector<std::string>& scenes = _sequence->Config->CutsceneSequenceInOrder;
    if (_sequence->NextIndex < scenes.size() && _assetManager->DoesAssetExist(scenes[_sequence->NextIndex]))
        _sequence->Preload = _assetManager->GetAsset(
            scenes[_sequence->NextIndex], [](ResourceHandle next) { next.Release(); }, {}, false);

    _onPlaybackFinished = {this, &CutSceneService::PlayNextCutScene};
    _transitionTimeLeft = _sequence->Config->TransitionLength;
    StartPlayback(*_sequence->Transition.GO());
}

void CutSceneService::CompleteSequence() {
    Larkhill::Callback<> onFinished = std::move(_sequence->OnFinished);
    _sequence->Preload.Cancel();
    _sequence->Transition.Release();
    _sequence.reset();
    SetBlackBackgroundVisibility(false);
    onFinished();
}

void CutSceneService::SetBlackBackgroundVisibility(bool isVisible) {
    if (isVisible && !_cutToBlackBackground) {
        _cutToBlackBackground = SceneObject::Create(
            "cutToBlack", &_uiLayerService->GetLayer(UILayerType::GlobalPopupLayer)->Object());
        _cutToBlackBackground->SetAnchors({0, 0}, {1, 1});
        _cutToBlackBackground->MoveToFirst();
        _cutToBlackBackground->Add<Engine::UIImage>().SetColor(Engine::kBlack);
    }
    if (_cutToBlackBackground) _cutToBlackBackground->SetActive(isVisible);
}

}  // namespace Tallow
