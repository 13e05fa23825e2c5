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
    // Runs after everything that changes models, or else screens would show the values of the frame before.
    static constexpr int FrameOrder = INT_MAX;

    void OnFrame(float dt) override;
    void OnLateFrame() override;

  private:
    IUIDataProvidingService* _dataProvidingService = nullptr;
    IUIActionRegistry* _actionRegistry = nullptr;
    IUIPanelService* _panelService = nullptr;
};

// The layers that stand below the UI root. Panels fit themselves to the safe area, so the layers don't.
class UILayerService final : public UILayerManager {
    INJECTABLE();

    void PostConstruct() override;

    ScrimProvider* _scrims = nullptr;
    UIRootBehaviour* _uiRootBehaviour = nullptr;
};

}  // namespace Tallow
