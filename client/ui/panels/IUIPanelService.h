#pragma once

#include <string>

#include "client/foundation/events/Action.h"
#include "client/ui/core/Listeners.h"

namespace Tallow {

class PanelBase;

struct PanelPlacement {
    std::string PanelId;
    std::string LayerId = {};  // empty: the panel's own layer

    bool operator==(const PanelPlacement&) const = default;
};

// Loads, shows, hides and releases panels by their address.
class IUIPanelService {
  public:
    using Initializer = Larkhill::Action<PanelBase&>;

    Listeners<PanelBase&> OnPanelActivated;     // raised when a panel has been loaded, before it is shown
    Listeners<PanelBase&> PanelComesIntoSight;  // raised when its transition begins
    Listeners<std::string_view> PanelAnimatedIn, PanelDeactivationComplete;
    // True: skips the transitions of panels, except when a panel has just been loaded.
    bool SkipAllAnimations = false;

    // ---- Requests. Each caller has at most one request for a panel. If several callers have one, the caller
    // whose first request came last decides.

    virtual void RequestPanelActivation(int32_t callerId, const PanelPlacement& placement) = 0;
    void RequestPanelActivation(int32_t callerId, const std::string& panelId);  // also notifies the tutorial
    virtual void RequestPanelSuspension(int32_t callerId, const std::string& panelId,
                                        bool deactivateImmediately) = 0;
    virtual void UnregisterPanelRequest(int32_t callerId, const std::string& panelId, bool immediate) = 0;

    // ---- Direct calls. They do nothing for a panel that has ever had a request, even one for suspension.

    virtual void ActivatePanel(const PanelPlacement& placement, bool skipAnimation = false,
                               Initializer initializer = {}) = 0;
    virtual void DeactivatePanel(const std::string& panelId, bool skipAnimation = false) = 0;

    virtual bool IsPanelDisplayed(std::string_view panelId) const = 0;
    virtual bool IsPanelDisplayedOrPreparingForDisplay(std::string_view panelId) const = 0;
    virtual bool IsPanelDisplayedAndNotAnimatingOut(std::string_view panelId) const = 0;
    virtual bool IsPanelDisplayedAndNotAnimating(std::string_view panelId) const = 0;
    virtual bool IsPanelRequestedAndNotAnimatingOut(std::string_view panelId) const = 0;
    virtual bool AreAnyPanelsInTransition() const = 0;

    // Reset and SoftReset remove all panels and forget all requests.
    virtual void Reset(bool skipAnimation) = 0;
    virtual void SoftReset() = 0;   // removes the panels at once, without raising PanelDeactivationComplete
    virtual void LateUpdate() = 0;  // ends hide transitions that take too long
};

}  // namespace Tallow
