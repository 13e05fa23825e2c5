#pragma once

#include <deque>

#include "client/content/assets/ResourceHandle.h"
#include "client/foundation/events/Callback.h"

namespace Tallow {

class IAssetManager;
class PanelBase;

class IPanelProvider {
  public:
    // Gets the panel switched off, or none if it cannot be loaded. Whoever gets one releases it.
    using OnPanel = Larkhill::Callback<PanelBase*>;

    virtual void FetchPanel(const std::string& panelId, OnPanel onProvided) = 0;
    virtual void CancelPanelFetch(const std::string& panelId) = 0;  // it never calls back
    virtual void ReleasePanel(PanelBase& panel) = 0;
    virtual void CleanUp() {}  // another has taken its place
};

// Loads panels one at a time, in the order of the requests. Their id is their address.
class PanelProvider final : public Larkhill::Object, public IPanelProvider {
    INJECTABLE();

  public:
    void FetchPanel(const std::string& panelId, OnPanel onProvided) override;
    void CancelPanelFetch(const std::string& panelId) override;
    void ReleasePanel(PanelBase& panel) override;

  private:
    struct AssetRequestData {
        std::string AssetId;
        OnPanel OnAssetReadyCallback;  // none once it is cancelled
    };

    void LoadNext();
    void OnResourceLoaded(ResourceHandle handle);

    IAssetManager* _assetManager = nullptr;
    std::deque<AssetRequestData> _panelRequestQueue;
    bool _isLoading = false;  // the first of them
};

}  // namespace Tallow
