#pragma once

#include <vector>

#include "client/foundation/injection/New.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/ui/panels/PanelProvider.h"
#include "engine/core/Ref.h"

namespace Tallow {

class PopupBase;

class IPopupProvider {
  public:
    // The callback gets the popup, which is inactive, or null if it can't be loaded. The receiver must
    // release the popup.
    virtual void FetchPopup(const std::string& popupId, Larkhill::Callback<PopupBase*> onFetched) = 0;
    virtual void ReleasePopup(PopupBase& popup) = 0;
};

// Loads popups one at a time. Initialize, a step of the boot, loads the error dialogs and keeps them.
// Otherwise the question whether to retry a load would have to wait for that very load.
class PopupProvider final : public Larkhill::Object, public IPopupProvider, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void FetchPopup(const std::string& popupId, Larkhill::Callback<PopupBase*> onFetched) override;
    void ReleasePopup(PopupBase& popup) override;

  private:
    struct KeptPopup {
        Engine::Ref<PopupBase> popup;
        bool isInUse = false;
    };

    void KeepFrom(size_t index, Larkhill::Callback<> onDone);

    IAssetManager* _assetManager = nullptr;
    // Loads the popups. Panels are loaded by another PanelProvider, so popups don't wait for them.
    Larkhill::Owned<PanelProvider> _loader = Larkhill::New<PanelProvider>();
    std::vector<KeptPopup> _keptPopups;
};

}  // namespace Tallow
