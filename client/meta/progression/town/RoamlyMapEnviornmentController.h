#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "engine/core/Ref.h"

namespace Engine {
class Camera;
}

namespace Tallow {

class CameraManager;

// Loads and shows the town when code asks for it. The landing screen doesn't need this, because its
// navigation state contains the town.
class RoamlyMapEnviornmentController final : public Larkhill::Object {
  public:
    static constexpr const char* RoamlyMapPrefabName = "prefab.UI_NewTown";

    RoamlyMapEnviornmentController(IAssetManager& assetManager, CameraManager& cameraManager)
        : _assetManager(assetManager), _cameraManager(cameraManager) {}

    void ShowTownMap(Larkhill::Callback<> onShown);
    void HideTownMap(Larkhill::Callback<> onHidden);

  private:
    void OnLoaded(ResourceHandle town);
    void Present();

    IAssetManager& _assetManager;
    CameraManager& _cameraManager;
    ResourceLoadRequest _request;
    ResourceHandle _town;
    Engine::Ref<Engine::Camera> _camera;
    Larkhill::Callback<> _onShown;
};

}  // namespace Tallow
