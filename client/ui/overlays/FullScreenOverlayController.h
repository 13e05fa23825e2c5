#pragma once

#include "client/content/assets/ResourceHandle.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/layers/UILayerType.h"
#include "client/ui/overlays/IdReferenceCounter.h"

namespace Tallow {

class IAssetManager;
class IUILayerService;

// An overlay that covers the screen while at least one caller holds it. A hold begins with a call of Hold,
// and ends when the returned UIHold is released or destroyed.
class IFullScreenOverlayController {
  public:
    // Shows the overlay until the returned hold ends: _hold = _inputBlocker->Hold("Purchase"). Prefer this to
    // ShowIfFirstReference and HideIfLastReference.
    virtual UIHold Hold(std::string_view id) = 0;

    virtual void ShowIfFirstReference(std::string_view id) = 0;
    virtual void HideIfLastReference(std::string_view id) = 0;
    // Ends everything that Hold or ShowIfFirstReference has begun with this id.
    virtual void ForceHideIfReferenced(std::string_view id, bool logAsError) = 0;
};

// An overlay whose template is loaded by Initialize. If a hold begins before that, the overlay stays hidden
// until all holds have ended and a new one begins.
class FullScreenOverlayController : public Larkhill::Object,
                                    public IFullScreenOverlayController,
                                    public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    UIHold Hold(std::string_view id) override;
    void ShowIfFirstReference(std::string_view id) override;
    void HideIfLastReference(std::string_view id) override;
    void ForceHideIfReferenced(std::string_view id, bool logAsError) override;

    bool IsActive() const { return _references.IsReferenced(); }
    const IdReferenceCounter::Counts& GetRefCounts() const { return _references.GetRefCounts(); }

  protected:
    FullScreenOverlayController(const char* assetId, UILayerType layer) : _assetId(assetId), _layer(layer) {}

  private:
    void SetShown(bool isShown);

    IAssetManager* _assetManager = nullptr;
    IUILayerService* _uiLayerService = nullptr;

    const char* const _assetId;
    const UILayerType _layer;
    ResourceHandle _fullScreenOverlay;
    IdReferenceCounter _references;
};

// Blocks all touches and the back key, except on system dialogs.
class InputBlockerController final : public FullScreenOverlayController {
  public:
    InputBlockerController()
        : FullScreenOverlayController("prefab.ui_InputBlocker", UILayerType::LoadingLayer) {}
};

// The wait screen, which tells the player that the game is waiting for something, such as the server.
class WaitForNetworkScreenController final : public FullScreenOverlayController {
  public:
    WaitForNetworkScreenController()
        : FullScreenOverlayController("prefab.ui_WaitForNetworkScreen", UILayerType::LoadingLayer) {}
};

}  // namespace Tallow
