#pragma once

#include "client/debug/menu/DebugManager.h"
#include "engine/core/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

// Opens the test screen of the UI and the preview of the camera's shots, both from the hub.
class PreviewDebugManager final : public DebugManager {
  private:
    void SetUp() override;
    void EnterUiSandbox();
    void EnterShotsPreview();

    Engine::Ref<Engine::SceneObject> _navSpace, _uiSandbox, _shotsPreview;
};

}  // namespace Tallow
