#include "client/combat/session/CombatRuntimeContext.h"

#include "client/combat/objects/CombatObjectLifeCycleManagers.h"
#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/session/CombatMusicController.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/combat/session/IBattleTools.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/diagnostics/metrics/Metrics.h"

namespace Tallow {

namespace {

CombatDefinitionData LoadDefinition(std::shared_ptr<StartCombatConfig> config) {
    Larkhill::Metrics::Start("CombatRuntimeContext:LoadCombatDefinition");
    CombatDefinitionData data = CombatDefinitionLoader::LoadCombatDefinition(
        Larkhill::Service<GameDataModelProvider>().Model().CombatData, std::move(config));
    Larkhill::Metrics::End("CombatRuntimeContext:LoadCombatDefinition");
    return data;
}

std::unique_ptr<ICombatObjectLifeCycleManager> MakeObjectManager(SceneObject& root,
                                                                 IExternalAllocationReporter* reporter) {
    if (!reporter) return std::make_unique<NonPoolingCombatObjectLifeCycleManager>(root);
    return std::make_unique<PooledCombatObjectLifeCycleManager>(root, *reporter);
}

}  // namespace

CombatRuntimeContext::CombatRuntimeContext(std::shared_ptr<StartCombatConfig> startCombatConfig,
                                           IExternalAllocationReporter* allocationReporter)
    : _definitionData(LoadDefinition(std::move(startCombatConfig))),
      _sceneRoot(SceneObject::Create("CombatSceneRoot")),
      _objectManager(MakeObjectManager(*_sceneRoot, allocationReporter)),
      _combatAssetLoader(Larkhill::Service<IAssetManager>(), _definitionData, *_objectManager) {
    Subscribe<&CombatRuntimeContext::OnLoadComplete>(_combatAssetLoader.OnCombatLoadComplete, this);
    Subscribe<&CombatRuntimeContext::OnLoadError>(_combatAssetLoader.OnCombatLoadError, this);
}

CombatRuntimeContext::~CombatRuntimeContext() = default;

void CombatRuntimeContext::LoadCombatAssets(Larkhill::Callback<> onFinishedLoading,
                                            Larkhill::Callback<const TallowError&> onError) {
    _onFinishedLoadingCallback = std::move(onFinishedLoading);
    _onErrorCallback = std::move(onError);
    Larkhill::Metrics::Start("CombatRuntimeContext:LoadCombatAssets");
    _combatAssetLoader.LoadCombatAssets(IBattleTools::Current().AddCheatResources(_definitionData));
}

void CombatRuntimeContext::LoadForNextStage(std::shared_ptr<StartCombatConfig> initConfig,
                                            Larkhill::Callback<> onFinishedLoading,
                                            Larkhill::Callback<const TallowError&> onError) {
    _definitionData = LoadDefinition(std::move(initConfig));
    _combatSceneState->Context().Reload();
    LoadCombatAssets(std::move(onFinishedLoading), std::move(onError));
}

void CombatRuntimeContext::OnLoadComplete() {
    Larkhill::Metrics::End("CombatRuntimeContext:LoadCombatAssets");
    if (!_combatSceneState) CreateScene();
    _onErrorCallback = {};
    _onFinishedLoadingCallback();
}

void CombatRuntimeContext::OnLoadError(const TallowError& error) {
    _onFinishedLoadingCallback = {};
    _onErrorCallback(error);
}

void CombatRuntimeContext::CreateScene() {
    auto* camera = _objectManager->Create("prefab.CombatCamera").GetBelow<Engine::Camera>();
    CombatCameraUtils = std::make_shared<Tallow::CombatCameraUtils>(camera);
    Larkhill::Service<CameraManager>().SetMainCamera(camera);

    PresentationConfig = _combatAssetLoader.GenericVisualConfig().Resource<GenericVisualConfig>();

    _combatSceneState = std::make_unique<Tallow::CombatSceneState>(_definitionData, *PresentationConfig,
                                                                   *_objectManager, *CombatCameraUtils);
}

void CombatRuntimeContext::CleanUp() {
    if (_combatSceneState) {
        if (_combatSceneState->IsActive()) _combatSceneState->Exit();
        _combatSceneState->Context().MusicController->Exit();
        Larkhill::Service<CameraManager>().ClearMainCamera(CombatCameraUtils->MainCamera());
    }
    _combatAssetLoader.CleanUp();
    if (_sceneRoot) {
        _sceneRoot->SetActive(false);  // so that nothing in it moves or shows in the rest of this frame
        Engine::Destroy(*_sceneRoot);
    }
    _objectManager->DecrementReportedAllocationsAfterSceneCleanup();
}

}  // namespace Tallow
