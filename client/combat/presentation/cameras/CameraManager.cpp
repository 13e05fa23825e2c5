#include "client/combat/presentation/cameras/CameraManager.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/render/Camera.h"

namespace Tallow {

INJECT_FIELDS(CameraManager, Larkhill::Object, _assetManager, _namedValueService)

void CameraManager::Initialize(Larkhill::Callback<> onInitialized) {
    _initializedCallback = std::move(onInitialized);
    Subscribe<&CameraManager::OnNvsBoolsUpdated>(_namedValueService->BoolValuesUpdated, this);
    if (!_assetManager->DoesAssetExist(CameraPrefabName)) return UseAsFallback(nullptr);
    _assetManager->GetAsset(
        CameraPrefabName,
        [this](ResourceHandle handle) { UseAsFallback(handle.GO()->GetBelow<Engine::Camera>()); },
        [this](const ResourceError&) { UseAsFallback(nullptr); });
}

void CameraManager::UseAsFallback(Engine::Camera* camera) {
    if (!camera) {
        camera = &SceneObject::Create("BackupCamera").Add<Engine::Camera>();
        camera->Layers = 0;
        camera->Depth = INT_MIN;
    }
    _fallbackCamera = camera;
    SetupFallbackCamera();
    _initializedCallback();
}

void CameraManager::SetupFallbackCamera() {
    if (!_fallbackCamera) return;
    const bool isDebug = _namedValueService->BoolValue(NamedBools::ShowDebugCameraBackground);
    _fallbackCamera->Background = isDebug ? Engine::Color{1, 0, 0, 1} : Engine::kBlack;
}

Engine::Camera* CameraManager::MainCamera() const { return _mainCamera ? _mainCamera : _fallbackCamera; }

void CameraManager::SetMainCamera(Engine::Camera* camera) {
    _mainCamera = camera;
    OnMainCameraChanged();
}

void CameraManager::ClearMainCamera(const Engine::Camera* oldMainCamera) {
    if (_mainCamera && _mainCamera == oldMainCamera) SetMainCamera(nullptr);
}

}  // namespace Tallow
