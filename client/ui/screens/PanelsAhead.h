#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/stately/StatelyNavigator.h"

namespace Tallow {

class IUIPanelService;
class WaitForNetworkScreenController;

// Brings the panels of the next screen into the asset cache while the old screen still stands. Whoever waits too long
// sees the sign for it.
class PanelsAhead final : public Larkhill::Object, public IPanelsAhead {
    INJECTABLE();

  public:
    void Load(const std::vector<std::string>& panelIds) override;
    bool IsLoading() const override { return !_request.IsDone(); }

  private:
    void OnLoaded(ResourceCollection panels);
    void OnFailed(const ResourceError&) { _hold.Release(); }  // it is asked for again when the screen comes

    IUIPanelService* _panelService = nullptr;
    IAssetManager* _assetManager = nullptr;
    WaitForNetworkScreenController* _waitForNetworkScreen = nullptr;

    ResourceLoadRequest _request;
    UIHold _hold;
};

}  // namespace Tallow
