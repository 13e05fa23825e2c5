#pragma once

#include <map>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/ui/panels/PanelManager.h"

namespace Tallow {

// Shows or hides each panel as its requests say; IUIPanelService.h explains which of them counts.
class PanelService final : public PanelManager, public Larkhill::ILifecycleAware {
  public:
    using IUIPanelService::RequestPanelActivation;
    void RequestPanelActivation(int32_t callerId, const PanelPlacement& placement) override;
    void RequestPanelSuspension(int32_t callerId, const std::string& panelId,
                                bool deactivateImmediately) override;
    void UnregisterPanelRequest(int32_t callerId, const std::string& panelId, bool immediate) override;

    void ActivatePanel(const PanelPlacement& placement, bool skipAnimation, Initializer initializer) override;
    void DeactivatePanel(const std::string& panelId, bool skipAnimation) override;
    void Reset(bool skipAnimation) override;
    void SoftReset() override;
    void OnAppReset() override { SoftReset(); }

  private:
    struct PanelRequest {
        int32_t RequesterId;
        PanelPlacement Placement;
        bool IsDesiredActive;
    };

    bool File(PanelRequest request);
    void Reconcile(const std::string& panelId, bool immediate);

    std::map<std::string, std::vector<PanelRequest>> _panelRequests;  // by panel id; the oldest request first
};

}  // namespace Tallow
