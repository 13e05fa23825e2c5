#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/stately/StatelyNavigator.h"

namespace Tallow {

class IUIPanelService;
class WaitForNetworkScreenController;

// Loads the panels of the next screen into the asset cache while the old screen is still shown. If that takes
// long, the player sees the wait screen.
class PanelsAhead final : public Larkhill::Object, public IPanelsAhead {
    INJECTABLE();

  public:
    void Load(const std::vector<std::string>& panelIds) override;
    bool IsLoading() const override { return !_request.IsDone(); }

  private:
    void OnLoaded(ResourceCollection panels);
    void OnFailed(const ResourceError&) { _hold.Release(); }  // its screen will request the panel again

    IUIPanelService* _panelService = nullptr;
    IAssetManager* _assetManager = nullptr;
    WaitForNetworkScreenController* _waitForNetworkScreen = nullptr;

    ResourceLoadRequest _request;
    UIHold _hold;
};

}  // namespace Tallow
