#pragma once

#include <optional>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/ui/core/UIHold.h"
#include "engine/core/Ref.h"

namespace Tallow {

// A template that the tutorial shows over the screen. All input is blocked while it is being loaded.
class TutorialOverlay final : public Larkhill::Object {
  public:
    using Configure = Larkhill::Callback<Engine::SceneObject&>;

    TutorialOverlay(const char* prefabId, const char* inputBlockId)
        : _prefabId(prefabId), _inputBlockId(inputBlockId) {}

    // Replaces what was shown before. When `configure` is called, the object is active and on its layer.
    // `onShown` is called even if the template can't be loaded, so that the tutorial goes on without it.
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
