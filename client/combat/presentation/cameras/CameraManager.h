#pragma once

#include "client/combat/presentation/Names.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/namedvalues/INamedValueService.h"

namespace Engine {
class Camera;
}

namespace Tallow {

// Provides the main camera. Provides a fallback camera while no scene has set a main camera.
class CameraManager final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr const char* CameraPrefabName = "prefab.BackupCamera";

    Larkhill::Event<> OnMainCameraChanged;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    Engine::Camera* MainCamera() const;
    Engine::Camera* FallbackCamera() const { return _fallbackCamera; }
    bool IsMainCameraFallbackOrInvalid() const { return MainCamera() == FallbackCamera(); }
    void SetMainCamera(Engine::Camera* camera);
    void ClearMainCamera(const Engine::Camera* oldMainCamera);  // ignores cameras other than the main camera

  private:
    void UseAsFallback(Engine::Camera* camera);
    void SetupFallbackCamera();
    void OnNvsBoolsUpdated(const NamedValueMap<bool>&) { SetupFallbackCamera(); }

    IAssetManager* _assetManager = nullptr;
    INamedValueService* _namedValueService = nullptr;

    Larkhill::Callback<> _initializedCallback;
    Ref<Engine::Camera> _mainCamera, _fallbackCamera;
};

}  // namespace Tallow
