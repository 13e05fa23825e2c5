#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IUILayerService;

// Loads the object that shows toasts above the screens, in the GlobalPopupLayer. Its ToastDataProvider takes
// them from the ToastController, one at a time.
class ToastPresenter final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IAssetManager* _assetManager = nullptr;
    const IUILayerService* _layers = nullptr;
};

}  // namespace Tallow
