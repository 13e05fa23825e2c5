#pragma once

#include <memory>

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/objects/CombatAssetLoader.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "engine/core/Ref.h"

namespace Tallow {

class CombatCameraUtils;
class CombatSceneState;
struct GenericVisualConfig;
class IExternalAllocationReporter;

// Owns the definition, the assets and the objects of one battle. The camera and the scene state are created
// when the assets are loaded.
class CombatRuntimeContext final : public Larkhill::Object {
  public:
    // allocationReporter: if null, the battle's objects are not pooled.
    CombatRuntimeContext(std::shared_ptr<StartCombatConfig> startCombatConfig,
                         IExternalAllocationReporter* allocationReporter);
    ~CombatRuntimeContext() override;

    // Calls exactly one of the two callbacks, or neither after CleanUp.
    void LoadCombatAssets(Larkhill::Callback<> onFinishedLoading,
                          Larkhill::Callback<const TallowError&> onError);
    void LoadForNextStage(std::shared_ptr<StartCombatConfig> initConfig,
                          Larkhill::Callback<> onFinishedLoading,
                          Larkhill::Callback<const TallowError&> onError);
    void CleanUp();  // can be called at any time, even while loading

    // Null until the battle is loaded.
    Tallow::CombatSceneState* CombatSceneState() const { return _combatSceneState.get(); }
    Tallow::CombatAssetLoader& CombatAssetLoader() { return _combatAssetLoader; }
    Engine::SceneObject& SceneRoot() const { return *_sceneRoot; }

    // Both are null until the battle is loaded.
    std::shared_ptr<const GenericVisualConfig> PresentationConfig;
    std::shared_ptr<Tallow::CombatCameraUtils> CombatCameraUtils;

  private:
    void OnLoadComplete();
    void OnLoadError(const TallowError& error);
    void CreateScene();

    CombatDefinitionData _definitionData;
    Engine::Ref<Engine::SceneObject> _sceneRoot;
    std::unique_ptr<ICombatObjectLifeCycleManager> _objectManager;
    Tallow::CombatAssetLoader _combatAssetLoader;

    std::unique_ptr<Tallow::CombatSceneState> _combatSceneState;
    Larkhill::Callback<> _onFinishedLoadingCallback;
    Larkhill::Callback<const TallowError&> _onErrorCallback;
};

}  // namespace Tallow
