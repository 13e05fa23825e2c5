#pragma once

#include <vector>

#include "client/ui/panels/IUIPanelService.h"
#include "engine/core/Ref.h"

namespace Tallow {

class IPanelProvider;
class IUILayerService;

enum class PanelLifecycleState { Loading, Initializing, Displaying };

// Manages each panel from its fetch to its release. Listeners of its events may call its functions.
class PanelManager : public Larkhill::Object, public IUIPanelService {
    INJECTABLE();

  public:
    // Replaces the injected provider. The new provider must also release the panels that the old one has
    // loaded.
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
        bool IsHiding = false;  // true: the panel is released as soon as it is hidden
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
