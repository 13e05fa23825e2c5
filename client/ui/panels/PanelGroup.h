#pragma once

#include <vector>

#include "client/ui/core/DataProviderType.h"
#include "client/ui/core/WeakRef.h"
#include "client/ui/panels/IUIPanelService.h"

namespace Tallow {

class IUIDataProvidingService;

// Panels that are asked for together under one id, and others that are suspended meanwhile. Its lists change
// only while it is not active.
class PanelGroup : public Larkhill::Object {
  public:
    Listeners<> AnimateInComplete, AnimateOutComplete;

    PanelGroup(int32_t groupId, IUIPanelService& panelManager, const std::vector<std::string>& panelIds = {});

    void AddPanels(const std::vector<PanelPlacement>& placements);
    void RemovePanels(const std::vector<PanelPlacement>& placements);
    void RemovePanels(const std::vector<std::string>& panelIds);  // on whatever layer
    void AddSuspendedPanels(const std::vector<std::string>& panelIds);
    void RemoveSuspendedPanels(const std::vector<std::string>& panelIds);
    const std::vector<PanelPlacement>& PanelPlacements() const { return _panelPlacements; }

    bool IsActive() const { return _isActive; }
    virtual void Show();
    virtual void Hide(bool immediate);
    bool AreAllPanelsInSight() const;  // some may still be on their way in
    bool AreAllPanelsShown() const;
    virtual bool AreAllPanelsHidden() const;

  protected:
    virtual void OnPanelAnimatedIn();  // any panel, until its own are all shown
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

// What a screen shows: its panels, late panels that are asked for once one has appeared, and providers that
// live from before the panels come until they have gone.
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
    // For one who waits no longer for the panels to go, as when somebody else still asks for one of them.
    void TeardownDataProviders();

  private:
    void OnPanelAnimatedIn() override;
    void OnHidden() override;
    void SetupDataProviders();
    void ShowLatePanels();

    IUIDataProvidingService* _dataProvidingService;
    std::vector<std::string> _latePanels;
    std::vector<DataProviderType> _dataProviderClasses;
    std::vector<DataProviderType> _dataProviders;  // that it has asked the service for
};

}  // namespace Tallow
