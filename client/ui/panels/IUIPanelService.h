#pragma once

#include <string>

#include "client/foundation/events/Action.h"
#include "client/ui/core/Listeners.h"

namespace Tallow {

class PanelBase;

struct PanelPlacement {
    std::string PanelId;
    std::string LayerId = {};  // empty for the panel's own

    bool operator==(const PanelPlacement&) const = default;
};

// Loads, shows, hides and releases panels by their address.
class IUIPanelService {
  public:
    using Initializer = Larkhill::Action<PanelBase&>;

    Listeners<PanelBase&> OnPanelActivated;  // it has been loaded
    Listeners<std::string_view> PanelComesIntoSight, PanelAnimatedIn, PanelDeactivationComplete;
    bool SkipAllAnimations = false;  // but for a panel's first showing

    // ---- Requests. Each caller has one for a panel, and that of the caller who came last decides.

    virtual void RequestPanelActivation(int32_t callerId, const PanelPlacement& placement) = 0;
    void RequestPanelActivation(int32_t callerId, const std::string& panelId);  // and tells the tutorial
    virtual void RequestPanelSuspension(int32_t callerId, const std::string& panelId,
                                        bool deactivateImmediately) = 0;
    virtual void UnregisterPanelRequest(int32_t callerId, const std::string& panelId, bool immediate) = 0;

    // ---- Direct calls. A panel that ever had a request, even a suspension, ignores them for good.

    virtual void ActivatePanel(const PanelPlacement& placement, bool skipAnimation = false,
                               Initializer initializer = {}) = 0;
    virtual void DeactivatePanel(const std::string& panelId, bool skipAnimation = false) = 0;

    virtual bool IsPanelDisplayed(std::string_view panelId) const = 0;
    virtual bool IsPanelDisplayedOrPreparingForDisplay(std::string_view panelId) const = 0;
    virtual bool IsPanelDisplayedAndNotAnimatingOut(std::string_view panelId) const = 0;
    virtual bool IsPanelDisplayedAndNotAnimating(std::string_view panelId) const = 0;
    virtual bool IsPanelRequestedAndNotAnimatingOut(std::string_view panelId) const = 0;
    virtual bool AreAnyPanelsInTransition() const = 0;

    // Both forget all requests.
    virtual void Reset(bool skipAnimation) = 0;
    virtual void SoftReset() = 0;   // at once, and without telling anybody
    virtual void LateUpdate() = 0;  // forces the hides that take too long
};

}  // namespace Tallow
