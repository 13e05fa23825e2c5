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
    // Gets the popup switched off, or none if it cannot be loaded. Whoever gets one releases it.
    virtual void FetchPopup(const std::string& popupId, Larkhill::Callback<PopupBase*> onFetched) = 0;
    virtual void ReleasePopup(PopupBase& popup) = 0;
};

// Loads popups one at a time. Its step of the boot loads the dialogs for errors, and keeps them: the question
// whether to retry a load must not wait behind that very load.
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
    Larkhill::Owned<PanelProvider> _loader =
        Larkhill::New<PanelProvider>();  // a queue apart from the panels'
    std::vector<KeptPopup> _keptPopups;
};

}  // namespace Tallow
