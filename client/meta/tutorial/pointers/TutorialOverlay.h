#pragma once

#include <optional>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/ui/core/UIHold.h"
#include "engine/core/Ref.h"

namespace Tallow {

// One template that the tutorial lays over the screen. No touch reaches the game while it is loaded.
class TutorialOverlay final : public Larkhill::Object {
  public:
    using Configure = Larkhill::Callback<Engine::SceneObject&>;

    TutorialOverlay(const char* prefabId, const char* inputBlockId)
        : _prefabId(prefabId), _inputBlockId(inputBlockId) {}

    // It takes the place of what it showed before. `configure` finds it on its layer and switched on.
    // `onShown` is called also if it can't be loaded: a lesson goes on without its pointer.
    void Show(Configure configure, Larkhill::Callback<> onShown);
    void Hide();
    Engine::SceneObject* Instance() const { return _instance; }

    static Engine::SceneObject& Layer();
    static float CanvasScale();

  private:
    void OnLoaded(ResourceHandle handle);
    void Finish();

    const char* const _prefabId;
    const char* const _inputBlockId;
    std::optional<BinderSingleAssetLoader> _loader;
    UIHold _block;
    Configure _configure;
    Larkhill::Callback<> _onShown;
    Engine::Ref<Engine::SceneObject> _instance;
};

}  // namespace Tallow
