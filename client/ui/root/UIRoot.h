#pragma once

#include <climits>

#include "client/ui/layers/UILayerManager.h"

namespace Tallow {

class IUIActionRegistry;
class IUIDataProvidingService;
class IUIPanelService;

// The component on the object above all layers. It updates the UI's services in each frame.
class UIRootBehaviour final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    // OnFrame runs after that of all other components. Otherwise screens would show the values of the
    // previous frame.
    static constexpr int FrameOrder = INT_MAX;

    void OnFrame(float dt) override;
    void OnLateFrame() override;

  private:
    IUIDataProvidingService* _dataProvidingService = nullptr;
    IUIActionRegistry* _actionRegistry = nullptr;
    IUIPanelService* _panelService = nullptr;
};

// Manages the layers below the UI root. The layers cover the whole screen, because panels fit themselves into
// the safe area.
class UILayerService final : public UILayerManager {
    INJECTABLE();

    void PostConstruct() override;

    ScrimProvider* _scrims = nullptr;
    UIRootBehaviour* _uiRootBehaviour = nullptr;
};

}  // namespace Tallow
