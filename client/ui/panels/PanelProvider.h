#pragma once

#include <deque>

#include "client/content/assets/ResourceHandle.h"
#include "client/foundation/events/Callback.h"

namespace Tallow {

class IAssetManager;
class PanelBase;

class IPanelProvider {
  public:
    // Gets the panel, which is inactive, or null if it can't be loaded. The receiver must release the panel.
    using OnPanel = Larkhill::Callback<PanelBase*>;

    virtual void FetchPanel(const std::string& panelId, OnPanel onProvided) = 0;
    virtual void CancelPanelFetch(const std::string& panelId) = 0;  // the callback isn't called any more
    virtual void ReleasePanel(PanelBase& panel) = 0;
    virtual void CleanUp() {}  // called when another provider replaces this one
};

// Loads panels one at a time, in the order of the requests. The id of a panel is its address.
class PanelProvider final : public Larkhill::Object, public IPanelProvider {
    INJECTABLE();

  public:
    void FetchPanel(const std::string& panelId, OnPanel onProvided) override;
    void CancelPanelFetch(const std::string& panelId) override;
    void ReleasePanel(PanelBase& panel) override;

  private:
    struct AssetRequestData {
        std::string AssetId;
        OnPanel OnAssetReadyCallback;  // null if the request was cancelled
    };

    void LoadNext();
    void OnResourceLoaded(ResourceHandle handle);

    IAssetManager* _assetManager = nullptr;
    std::deque<AssetRequestData> _panelRequestQueue;
    bool _isLoading = false;  // true: the first request is being loaded
};

}  // namespace Tallow
