#pragma once

#include <vector>

#include "client/ui/panels/IUIPanelService.h"
#include "engine/core/Ref.h"

namespace Tallow {

class IPanelProvider;
class IUILayerService;

enum class PanelLifecycleState { Loading, Initializing, Displaying };

// Takes each panel from its fetch to its release. Every notification may call it again.
class PanelManager : public Larkhill::Object, public IUIPanelService {
    INJECTABLE();

  public:
    // In place of the injected one. Panels that are there already are released to it too.
    void RegisterPanelProvider(IPanelProvider& provider);

    void ActivatePanel(const PanelPlacement& placement, bool skipAnimation, Initializer initializer) override;
    void DeactivatePanel(const std::string& panelId, bool skipAnimation) override;

    bool IsPanelDisplayed(std::string_view panelId) const override { return DisplayedPanel(panelId); }
    bool IsPanelDisplayedOrPreparingForDisplay(std::string_view panelId) const override {
        return Find(panelId);
    }
    bool IsPanelDisplayedAndNotAnimatingOut(std::string_view panelId) const override;
    bool IsPanelDisplayedAndNotAnimating(std::string_view panelId) const override;
    bool IsPanelRequestedAndNotAnimatingOut(std::string_view panelId) const override;
    bool AreAnyPanelsInTransition() const override;

    void Reset(bool skipAnimation) override;
    void SoftReset() override;
    void LateUpdate() override;

  private:
    struct ManagedPanelEntry {
        PanelPlacement Placement;
        Initializer Initialize;
        PanelLifecycleState LifecycleState = PanelLifecycleState::Loading;
        Engine::Ref<PanelBase> Panel;
        bool IsHiding = false;  // it is released at the end of that
        double HideBeginTimestamp = 0;
    };

    const ManagedPanelEntry* Find(std::string_view panelId) const;
    ManagedPanelEntry* Find(std::string_view panelId);
    PanelBase* DisplayedPanel(std::string_view panelId) const;

    void OnPanelProvided(const std::string& panelId, PanelBase* panel);
    void OnPanelReadyForDisplay(PanelBase& panel);
    void OnPanelAnimatedIn(PanelBase& panel);
    void OnPanelAnimatedOut(PanelBase& panel);
    void SetPanelLayer(PanelBase& panel, const std::string& requestedLayerId);
    void Remove(const std::string& panelId);
    void CompleteDeactivation(std::string panelId);

    IUILayerService* _layerManager = nullptr;
    IPanelProvider* _panelProvider = nullptr;
    std::vector<ManagedPanelEntry> _managedPanels;
};

}  // namespace Tallow
