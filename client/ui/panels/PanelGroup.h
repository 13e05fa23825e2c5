#pragma once

#include <vector>

#include "client/ui/core/DataProviderType.h"
#include "client/ui/core/WeakRef.h"
#include "client/ui/panels/IUIPanelService.h"

namespace Tallow {

class IUIDataProvidingService;

// Shows a group of panels together, and suspends other panels while the group is active. Both lists of panels
// can be changed only while the group isn't active.
class PanelGroup : public Larkhill::Object {
  public:
    Listeners<> AnimateInComplete, AnimateOutComplete;

    PanelGroup(int32_t groupId, IUIPanelService& panelManager, const std::vector<std::string>& panelIds = {});

    void AddPanels(const std::vector<PanelPlacement>& placements);
    void RemovePanels(const std::vector<PanelPlacement>& placements);
    void RemovePanels(const std::vector<std::string>& panelIds);  // whatever layer they are on
    void AddSuspendedPanels(const std::vector<std::string>& panelIds);
    void RemoveSuspendedPanels(const std::vector<std::string>& panelIds);
    const std::vector<PanelPlacement>& PanelPlacements() const { return _panelPlacements; }

    bool IsActive() const { return _isActive; }
    virtual void Show();
    virtual void Hide(bool immediate);
    bool AreAllPanelsInSight() const;  // true even while some are still animating in
    bool AreAllPanelsShown() const;
    virtual bool AreAllPanelsHidden() const;

  protected:
    // Called whenever a panel has been shown, even one of another group, until all panels of this group are
    // shown.
    virtual void OnPanelAnimatedIn();
    virtual void OnHidden() { AnimateOutComplete(); }
    void StopWaitingForAnimateOut();

    const int32_t _groupId;
    IUIPanelService& _panelManager;

  private:
    void HearPanelAnimatedIn() { OnPanelAnimatedIn(); }
    void OnPanelAnimatedOut();

    std::vector<PanelPlacement> _panelPlacements;
    std::vector<std::string> _suspensionPanelIds;
    bool _isActive = false;
};

// Shows the panels of a screen. The panels in `latePanelIds` are requested later, usually when the first of
// the other panels has been shown. Data providers are added before the panels are requested, and removed when
// the panels are hidden.
class UIPanelGroup final : public PanelGroup {
  public:
    UIPanelGroup(int32_t groupId, IUIPanelService& panelService,
                 IUIDataProvidingService* dataProvidingService,
                 const std::vector<std::string>& requiredPanelIds,
                 std::vector<std::string> latePanelIds = {});

    void AddDataProviders(const std::vector<DataProviderType>& types);
    void RemoveDataProviders(const std::vector<DataProviderType>& types);

    void Show() override;
    void Hide(bool immediate) override;
    bool AreAllPanelsHidden() const override;
    // Removes the data providers at once. Normally they are removed when all panels of the group are hidden.
    // But a panel stays visible if another caller requests it, too: call this function then.
    void TeardownDataProviders();

  private:
    void OnPanelAnimatedIn() override;
    void OnHidden() override;
    void SetupDataProviders();
    void ShowLatePanels();

    IUIDataProvidingService* _dataProvidingService;
    std::vector<std::string> _latePanels;
    std::vector<DataProviderType> _dataProviderClasses;
    std::vector<DataProviderType> _dataProviders;  // the providers that this group has added to the service
};

}  // namespace Tallow
